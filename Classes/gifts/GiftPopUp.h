#pragma once

#include "ui/base/BaseLayer.h"

struct Equip_abstract;

// Base of the pop-ups with gifts and offers.
class GiftPopUp : public BaseLayer {
public:
    // Called once by close(), not by leave().
    std::function<void()> closeCallback;

protected:
    using BaseLayer::init;
    bool init(const std::string& file, const std::string& animation);
    void close();
    // Adds the player's figure, which also wears `item` unless that is null.
    void addFigure(Node& parent, float scale, const Equip_abstract* item);
};
