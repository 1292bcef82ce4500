#pragma once

#include <functional>
#include <string>
#include <vector>

#include "ui/base/CsbNode.h"

// One piece of a tip's line, in its own colour.
struct TipsNodeTextConfig {
    std::string text;
    Color4B colour;
};

// A bubble with one line of coloured words. It closes after two seconds, or when it is tapped.
class TipsNode : public CsbNode_abstract {
public:
    static RefPtr<TipsNode> create() { return make<TipsNode>(); }
    // Shows it in the middle of the running scene and removes the previous one.
    static void show(const std::string& words);
    static void show(int textId);
    void initAfterLoadFromCsb(const std::vector<TipsNodeTextConfig>& words);

private:
    void write(const std::vector<TipsNodeTextConfig>& words, float height);
};
