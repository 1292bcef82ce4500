/*
 * Loads a scene file into a node that takes its root's size and is anchored in its middle.
 */
#include "ui/base/BaseNode.h"

void BaseNode::initRootNode(const std::string& path) {
    load(*this, path);
    setContentSize(rootNode->getContentSize());
    setAnchorPoint({0.5f, 0.5f});
}
