#pragma once

#include <string>

namespace scene {
struct Node;
struct Scene;
}  // namespace scene

// A scene file in memory: read once, and shared by all trees and timelines that come from it.
class SceneData {
public:
    // Null when the file is missing or broken; the log says so once. What is open stays so, entries of nodes included.
    static const SceneData* open(const std::string& path);
    // The open file that begins with this entry, or null.
    static const SceneData* withRoot(const scene::Node* root);

    const std::string& getPath() const { return path; }
    const scene::Scene& get() const;

private:
    std::string path, bytes;
};
