#pragma once

#include <functional>
#include <string>
#include <vector>

#include "ui/base/CsbNode.h"

// A part of the line, in its own colour.
struct TipsNodeTextConfig {
    std::string text;
    Color4B colour;
};

// A bubble with one line of text in several colours. It closes after two seconds, or when it is tapped.
class TipsNode : public CsbNode_abstract {
public:
    static RefPtr<TipsNode> create() { return make<TipsNode>(); }
    // Shows it in the middle of the running scene and removes the previous one.
    static void show(const std::string& message);
    static void show(int textId);
    void initAfterLoadFromCsb(const std::vector<TipsNodeTextConfig>& parts);

private:
    void addParts(const std::vector<TipsNodeTextConfig>& parts, float fontSize);
};
