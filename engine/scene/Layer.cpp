/*
 * Makes a layer window-sized, with a centred anchor that its position ignores.
 */
#include "engine/scene/Layer.h"

#include "engine/loop/Director.h"
#include "engine/loop/Touch.h"

bool Layer::init() {
    setContentSize(Director::In().getWinSize());
    setAnchorPoint({0.5f, 0.5f});
    ignoreAnchorPointForPosition(true);
    return Node::init();
}
