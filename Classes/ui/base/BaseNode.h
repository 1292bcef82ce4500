#pragma once

#include "ui/base/SceneOwner.h"

// A node that loads a scene file and takes its size: a tile, a badge, a row.
class BaseNode : public Node, public SceneOwner {
public:
    void initRootNode(const std::string& path);
};
