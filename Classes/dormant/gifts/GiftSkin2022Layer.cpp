/*
 * Shows the announced skin event with a countdown, and leaves when its time is up or a match is
 * started.
 */
#include "dormant/gifts/GiftSkin2022Layer.h"

#include "engine/ui/Text.h"
#include "gifts/MaxGift2023Layer.h"
#include "ui/base/CommonUtils.h"

bool GiftSkin2022Layer::init() {
    if (!GiftPopUp::init("2022SkinGift/2022SkinGift.csb", "ON")) return false;
    ActivityConfigDataSingleton& events = *ActivityConfigDataSingleton::getInstance();
    events.checkGiftSkinIdActivity();
    suit.setNode(rootNode);
    suit.SetConfig(events.getAnnouncedEvent());
    onTap("BtnPk", [this] {
        suit.startMatch();
        leave();
    });
    timeSchedule();
    return true;
}

void GiftSkin2022Layer::timeSchedule() {
    const int left = ActivityConfigDataSingleton::getInstance()->IsOpenGiftSkinActivity();
    // init() makes the first call, so leaving is put off instead of happening while the pop-up is
    // still being set up.
    if (left <= 0) return after(0, [this] { leave(); });
    CommonUtils::localizeText(find<ui::Text>("timeText"), MaxGift2023Layer::getTimeString(left), 0);
    // Each call orders the next one, so the chain ends by itself with the event.
    after(1, [this] { timeSchedule(); });
}
