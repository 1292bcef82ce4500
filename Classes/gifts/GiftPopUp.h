#pragma once

#include "ui/base/BaseLayer.h"

struct Equip_abstract;

// What the pop-ups that offer something have in common.
class GiftPopUp : public BaseLayer {
public:
    // Hears once that the pop-up is closed.
    std::function<void()> closeCallback;

protected:
    using BaseLayer::init;
    bool init(const std::string& file, const std::string& animation);
    void close();
    // The player as he is, but with this piece.
    void addFigure(Node& place, float scale, const Equip_abstract* worn);
};
