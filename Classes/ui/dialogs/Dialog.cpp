/*
 * Leads each bound button to answer(), which passes its number to the opener and then closes the
 * dialog.
 */
#include "ui/dialogs/Dialog.h"

#include "core/SoundControl.h"

bool Dialog::init(const std::string& sceneFile) {
    if (!BaseLayer::init()) return false;
    SoundControl::sharedCenter()->myPlayEffect("popUp");
    initRootNode(sceneFile, true);
    bind("CloseBtn", 0);
    return true;
}

void Dialog::bind(const std::string& button, int number) {
    onTap(button, [this, number] { answer(number); });
}

void Dialog::answer(int number) {
    // The callback may release the dialog, which must live until leave() has returned.
    const RefPtr<Dialog> kept = this;
    if (const auto callback = clickCallback) callback(number);
    leave();
}
