/*
 * Shows a looping spinner, which fades in unless the game is paused.
 */
#include "ui/dialogs/Waiting.h"

#include "engine/loop/Director.h"
#include "engine/tree/Actions.h"

bool Waiting::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("Riruvudur/Animate/Loading_Spinner.csb", true);
    play("on", true);
    // During a pause the fade might not run and would leave the spinner invisible.
    if (!Director::In().isPaused()) {  // most waits are short: it fades in
        rootNode->setOpacity(0);
        rootNode->runAction(act::fadeIn(0.2f));
    }
    setPosition({getContentSize().width / 2, getContentSize().height / 2});
    return true;
}
