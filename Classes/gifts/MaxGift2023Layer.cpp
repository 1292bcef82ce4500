/*
 * Shows the skin event, with tabs for two suits and a racket page. Both suit tabs share one page
 * and one MaxGift2023PkNode, which is given another event configuration on each switch. A timer
 * rewrites the remaining time every second and makes the pop-up leave when none is left.
 */
#include "gifts/MaxGift2023Layer.h"

#include "core/MultiLanguageUtils.h"
#include "core/tables/Tables.h"
#include "engine/ui/Text.h"
#include "progress/events/ActivityConfigDataSingleton.h"
#include "simulation/Global.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/Loading.h"

bool MaxGift2023Layer::init() {
    if (!GiftPopUp::init("2023BigGift/2023BigGift.csb", "ON")) return false;
    Inst = this;
    // The node comes first: SetConfig() at once looks up its labels and buttons in it.
    suit.setNode(find<Node>("PkNode"));
    suit.SetConfig(ActivityConfigDataSingleton::getPackagedEvent(0));
    setBtnsClick();
    onTap("BtnPk", [this] {
        suit.startMatch();
        leave();
    });
    onTap("TrialBtn", [] { tryRacket(); });
    timeSchedule();
    return true;
}

void MaxGift2023Layer::setBtnsClick() {
    const auto& tabs = find<Node>("BtnsNode")->getChildren();
    for (const auto& event : cfg::Tables::In().maxGift2023Config.rows()) {
        // The id serves as the index of the tab, so rows beyond the existing tabs are passed over,
        // as are rows without a name.
        if (event->nameId <= 0 || size_t(event->id) >= tabs.size()) continue;
        setTextWithLanguage(find<ui::Text>(tabs[size_t(event->id)], "text"), event->nameId);
    }
    const auto bind = [this](const char* tab, int config) {
        onTap(tab, [this, tab, config] {
            for (const RefPtr<Node>& button : find<Node>("BtnsNode")->getChildren()) {
                find<Node>(button, "select")->setVisible(button->getName() == tab);
            }
            // A negative config stands for the racket page, which has no suit to set up.
            const bool isSuit = config >= 0;
            find<Node>("PkNode")->setVisible(isSuit);
            find<Node>("GiftNode")->setVisible(!isSuit);
            if (isSuit) suit.SetConfig(ActivityConfigDataSingleton::getPackagedEvent(config));
        });
    };
    bind("SJPKBtn", 0);
    bind("ZYPKBtn", 1);
    bind("QPGiftBtn", -1);
}

// ---- Time

void MaxGift2023Layer::timeSchedule() {
    const int left = ActivityConfigDataSingleton::getInstance()->IsOpenGiftSkinActivity2023();
    // The first call comes from init(), so leaving is put off through the timer instead of
    // happening while the layer is still being set up.
    if (left <= 0) return after(0, [this] { leave(); });
    for (const char* page : {"PkNode", "GiftNode"}) {
        CommonUtils::localizeText(find<ui::Text>(find<Node>(page), "timeText"), getTimeString(left), 0);
    }
    after(1, [this] { timeSchedule(); });
}

std::string MaxGift2023Layer::getTimeString(int seconds) {
    constexpr int minute = 60, hour = 60 * minute, day = 24 * hour;
    const auto part = [](int count, int unit) {
        return (count < 10 ? "0" : "") + std::to_string(count) + getStringWithId(unit);
    };
    // 183840 seconds give 2 days, 11040 / 3600 = 3 hours and 240 / 60 = 4 minutes. Seconds are cut
    // off, so the last minute reads as zero.
    const std::string days = seconds >= day ? part(seconds / day, text::days) : "";
    return days + part(seconds % day / hour, text::hours) + part(seconds % hour / minute, text::minutes);
}

// ---- The racket

void MaxGift2023Layer::tryRacket() {
    Global::In().lentRacket = RacketLook::Racket9900;
    Global::In().gameMode = GameMode::Training;
    Loading::go(Loading::Match);
}
