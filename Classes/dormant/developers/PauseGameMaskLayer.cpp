/*
 * Puts a translucent layer over the running scene that pauses the director in init and resumes it
 * in cleanup. A fixed tag on the scene's child is the only record of the mask, so no pointer to it
 * is kept.
 */
#include "dormant/developers/PauseGameMaskLayer.h"

#include "engine/loop/Director.h"
#include "ui/base/ZOrder.h"

namespace {

constexpr int maskTag = 123321;

Node* findMask() {
    Scene* const scene = Director::In().getRunningScene();
    return scene ? scene->getChildByTag(maskTag) : nullptr;
}

}  // namespace

void PauseGameMaskLayer::createAndAddToRunningScene() {
    if (!Director::In().getRunningScene() || findMask()) return;
    const RefPtr<PauseGameMaskLayer> mask = make<PauseGameMaskLayer>();
    mask->setTag(maskTag);
    openPopUp(mask, ZOrder::Rewards);
}

bool PauseGameMaskLayer::removeIfExist() {
    Node* const mask = findMask();
    if (mask) mask->removeFromParent();
    // The mask may already be freed, so its pointer is only compared with null.
    return mask;
}

void PauseGameMaskLayer::pauseGame() { Director::In().pause(); }
void PauseGameMaskLayer::resumeGame() { Director::In().resume(); }

bool PauseGameMaskLayer::init() {
    if (!ColorLayer::init(Color4B{100, 0, 0, 100})) return false;
    touchListener = makeTouchListener(false);
    addListener(touchListener);
    pauseGame();
    return true;
}

bool PauseGameMaskLayer::onTouchBegan(Touch&) {
    removeFromParent();
    return true;
}

// Resuming here rather than in onTouchBegan also covers a mask that removeIfExist takes away.
void PauseGameMaskLayer::cleanup() {
    ColorLayer::cleanup();
    resumeGame();
}
