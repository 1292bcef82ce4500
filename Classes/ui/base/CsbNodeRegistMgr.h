#pragma once

#include "engine/scene/SceneFile.h"

// Makes the nodes of one class wherever a scene file names it.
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

// Knows every class of node that scene files name.
class CsbNodeRegistMgr {
public:
    // Before the first screen; again does no harm.
    static void registCsbNodes();
    static void add(const char* name, SceneFile::Accessor reader);
};

// Makes a class known to scene files, from where it is written:
//     const NodeClass<ShopNode> shopNode("ShopNode");
template <class T> struct NodeClass {
    explicit NodeClass(const char* name) { CsbNodeRegistMgr::add(name, ReaderOf<T>::getInstance); }
};
