#pragma once

#include "ui/base/SceneOwner.h"

// A node that shows a scene file of its own and is as large as that: a tile, a badge, a row.
class BaseNode : public Node, public SceneOwner {
public:
    void initRootNode(const std::string& path);
};
