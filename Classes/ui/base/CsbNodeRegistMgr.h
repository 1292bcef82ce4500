#pragma once

#include "engine/scene/SceneFile.h"

// Factory by which the scene loader creates nodes of class T.
template <class T> class ReaderOf : public NodeReader {
public:
    static NodeReader* getInstance() {
        static ReaderOf reader;
        return &reader;
    }
    RefPtr<Node> createNodeWithFlatBuffers(const scene::Node& options) override {
        const RefPtr<T> node = make<T>();
        if (node) setPropsWithFlatBuffers(*node, options);
        return node;
    }
};

// Registry of the node classes that scene files can name.
class CsbNodeRegistMgr {
public:
    // Call it before the first screen; calling it again is harmless.
    static void registCsbNodes();
    static void add(const char* name, SceneFile::Accessor reader);
};

// Registers a class for scene files, in the class's own .cpp file:
//     const NodeClass<ShopNode> shopNode("ShopNode");
template <class T> struct NodeClass {
    explicit NodeClass(const char* name) { CsbNodeRegistMgr::add(name, ReaderOf<T>::getInstance); }
};
