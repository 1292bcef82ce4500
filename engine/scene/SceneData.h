#pragma once

#include <string>

namespace scene {
struct Node;
struct Scene;
}  // namespace scene

// A scene file in memory: read once, and shared by all trees and timelines that come from it.
class SceneData {
public:
    // Null, logged once, if the file is missing or broken. Open files stay in memory, so their entries stay valid.
    static const SceneData* open(const std::string& path);
    // The open file with this root entry, or null.
    static const SceneData* findByRoot(const scene::Node* root);

    const std::string& getPath() const { return path; }
    const scene::Scene& get() const;

private:
    std::string path, bytes;
};
