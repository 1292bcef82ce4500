/*
 * Runs the two prize wheels, from the tap on a button to the display of what was won. A spin draws
 * its slots first, then puts payment and prizes into one batch, and turns the wheel to the drawn
 * slots once that batch has succeeded; the animation thus shows a result that is already settled.
 * Several slots are turned one after another and their rewards shown together at the end. While
 * this goes on, setTurning() covers the screen with a mask and disables the close button, and it
 * must be switched off again on failure.
 */
#include "gifts/LotteryTurntable2023Layer.h"

#include "NetSystem/connection/Batch.h"
#include "NetSystem/host/ADSdk.h"
#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "core/tables/Tables.h"
#include "economy/GameDataBaseManager.h"
#include "economy/rewards/IapNewSystemUtil.h"
#include "economy/rewards/ItemIcon2023Help.h"
#include "economy/rewards/ResourceDisplayManager.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "engine/loop/Events.h"
#include "engine/tree/Actions.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Button.h"
#include "gifts/LotteryTurntablePool2023Layer.h"
#include "kit/KeyValueStore.h"
#include "ui/base/BaseNode.h"
#include "ui/base/CommonUtils.h"

using Data = LotteryTurntable2023DataSingleton;

namespace {

constexpr const char* videoPage = "free";

const cfg::CommConfig& config() { return cfg::Tables::In().common(); }

void showPrize(Node* cell, const cfg::bd::goods& prize) {
    auto* const icon = BaseNode::find<Sprite>(cell, "icon");
    auto* const frame = BaseNode::find<Sprite>(cell, "Bg");
    // Has to come before setIcon(), which is handed the frame: hiding it later would undo whatever
    // setIcon() decides.
    frame->setVisible(false);  // only equipment has one
    icon->setScale(prize.iconScale);
    ItemIcon2023Help::setIcon(prize.rid, *icon, frame);
    // The caption takes the amount from the created model, the same source as the prize that
    // spin() gives, and not the raw table count.
    const int count = ResourceItemDataFactory::createModel(prize.rid, prize.count).amount;
    BaseNode::find<ui::Text>(cell, "CountText")->setString("X" + std::to_string(count));
}

// Pieces of one racket can be won more than once: each tile continues the count of the one before.
void add(std::vector<ResourceItemData>& won, ResourceItemData prize) {
    // Example: three tiles of 10 pieces for one racket, each created with piecesBefore = 4, end up
    // with 4, 14 and 24. The sum uses the amounts of the earlier tiles, not their piecesBefore,
    // which would count the start value again.
    for (const ResourceItemData& earlier : won) {
        const bool isSame = earlier.equipType == prize.equipType && earlier.equipIndex == prize.equipIndex;
        if (isSame) prize.piecesBefore += earlier.amount;
    }
    won.push_back(prize);
}

}  // namespace

// ---- A wheel

void TurntableWheel::show(Node* newPage, const Prizes& newPrizes) {
    page = newPage;
    prizes = newPrizes;
    const auto& cells = BaseNode::find<Node>(page, "Items")->getChildren();
    // Cells without a prize are hidden. The prizes are kept in the object because spin() later
    // looks up the drawn slot in them, so what is shown and what is won come from one list.
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->setVisible(i < prizes.size());
        if (i < prizes.size()) showPrize(cells[i], prizes[i]);
    }
}

void TurntableWheel::turn(int slot, std::function<void()> done) const {
    constexpr float degreesPerSecond = 720;
    Node* const cells = BaseNode::find<Node>(page, "Items");
    Node* const frame = BaseNode::find<Node>(page, "Sprite_Select");
    // With 8 cells, slot 2 gives 1440 - 45 * 2 = 1350 degrees, which takes 1350 / 720 = 1.875
    // seconds. The number of cells counts here, hidden ones included, since it sets their spacing.
    const float angle = getAngle(slot, int(cells->getChildren().size()));
    // Makes a new action at each call, as the background and the cells are separate nodes. Equal
    // angle, duration and easing keep them together.
    const auto turn = [angle] { return act::easeQuarticOut(act::rotateTo(angle / degreesPerSecond, angle)); };
    // Runs when the cells have come to rest. `done` is called at the end of the blinking, so a
    // following turn doesn't start before the frame is hidden again.
    const auto blink = [frame, done = std::move(done)] {
        frame->runAction(act::sequence({act::show(), act::blink(0.75f, 3), act::hide(), act::call(done)}));
    };
    frame->setVisible(false);
    BaseNode::find<Node>(page, "Sprite_ItemsBg")->runAction(turn());
    cells->runAction(act::sequence({turn(), act::call(blink)}));
}

// ---- The screen

bool LotteryTurntable2023Layer::init() {
    if (!GiftPopUp::init("2023LotteryTurntable/2023LotteryTurntable.csb", "ON")) return false;
    KeyValueStore::set("hasShowLottry", true);
    // Filling the pages may draw and store both the racket list and the pool index; the batch is
    // opened before them so that it spans both.
    const Batch batch("LotteryTurntable2023::init");
    setBtnsClick();
    setLuckyPage();
    setPoolPage();
    showTime();
    return true;
}

void LotteryTurntable2023Layer::setBtnsClick() {
    // `tab` is kept as a bare pointer in the tap handler. That works because the names passed
    // below are string literals, which live as long as the program.
    const auto bind = [this](const char* tab, bool showsRackets) {
        onTap(tab, [this, tab, showsRackets] {
            for (const RefPtr<Node>& button : find<Node>("BtnsNode")->getChildren()) {
                find<Node>(button, "select")->setVisible(button->getName() == tab);
            }
            find<Node>("LuckyNode")->setVisible(showsRackets);
            find<Node>("TreviNode")->setVisible(!showsRackets);
        });
    };
    bind("RacketBtn", true);
    bind("LuckyBtn", false);
}

void LotteryTurntable2023Layer::setLuckyPage() {
    rackets.show(find<Node>("LuckyNode"), Data::getRacketPrizes());
    const auto bind = [this](const char* name, int count, int price) {
        auto* const button = find<ui::Button>(name);
        const std::string caption = fillText(getStringWithId(text::spinTimes), {std::to_string(count)});
        find<ui::Text>(button, "IconButtonText")->setString(std::to_string(price));
        CommonUtils::localizeText(find<ui::Text>(button, "IconButtonText_0"), caption, 0);
        onTap(*button, [this, count, price] { buySpins(count, price); });
    };
    bind("BuyBtnL", 1, config().turntableOneSpinGems);
    bind("BuyBtnR", 5, config().turntableFiveSpinGems);
}

void LotteryTurntable2023Layer::setPoolPage() {
    prizes.show(find<Node>("TreviNode"), Data::getPoolPrizes(pool));
    Node* const mainPrize = find<Node>("PoolNode");
    // A pool without a main prize gives 0, and the icon stays as it was.
    if (const int rid = Data::getMainPrize(pool)) {
        ItemIcon2023Help::setIcon(rid, *find<Sprite>(mainPrize, "icon"), find<Sprite>(mainPrize, "Bg"));
    }
    onTap("ButtonPool", [this] { openPool(); });
    onTap("FreeBuyBtn", [this] { spinPool(false); });
    onTap("AdBtn", [this] { watchVideo(); });
    refreshPool();
}

void LotteryTurntable2023Layer::openPool() {
    const RefPtr<LotteryTurntablePool2023Layer> chooser = LotteryTurntablePool2023Layer::create();
    // The chosen pool is stored before setPoolPage() runs, because the prizes, the main prize and
    // the next draw are all taken from `pool`.
    chooser->setSelectPoolCB(pool, [this](int chosen) {
        pool = chosen;
        setPoolPage();
    });
    addChild(chooser);
}

// The free button gives way to the video button once the free spins are used up; the video button
// then depends on its own limit. Called again after each spin, as the counts have changed.
void LotteryTurntable2023Layer::refreshPool() {
    const bool isFree = Data::allowFreeOrSeeAd(false);
    find<ui::Button>("FreeBuyBtn")->setVisible(isFree);
    find<ui::Button>("AdBtn")->setVisible(!isFree);
    ADSdk::enableVideoButton(*find<ui::Button>("AdBtn"), videoPage, Data::allowFreeOrSeeAd(true));
}

void LotteryTurntable2023Layer::showTime() {
    const int left = int(CommonUtils::getLeftSecondsForThisDayOver());
    const std::string text =
        getStringWithId(text::newIn) + " " + CommonUtils::getLocalizedTimeStringWithTimeInSeconds(left);
    for (const char* wheel : {"LuckyNode", "TreviNode"}) {
        CommonUtils::localizeText(find<ui::Text>(find<Node>(wheel), "timeText"), text, 15);
    }
    // Schedules itself again, so the one call in init() keeps both countdowns running.
    after(1, [this] { showTime(); });
}

// ---- A spin

void LotteryTurntable2023Layer::buySpins(int count, int price) {
    if (!IapNewSystemUtil::canPayDiamonds(price)) return;
    std::vector<int> slots;
    // The draws are independent, so five spins can hit the same slot repeatedly; add() then takes
    // care of the piece counts.
    for (int i = 0; i < count; ++i) slots.push_back(Data::lotteryByRacket());
    // The payment is handed over as a function because it has to run inside the batch that spin()
    // opens. Called here, it would not be tied to the prizes.
    spin(rackets, slots, [=] {
        const std::string reason = "Turntable2023_" + std::to_string(count);
        GameDataBaseManager::getInstance()->addDaimond_network(-price, reason, nullptr);
    });
}

// A video watched to its end is rewarded even if the screen has closed meanwhile.
void LotteryTurntable2023Layer::watchVideo() {
    // The mask goes up before the video starts, so that no second spin can be begun while waiting.
    // A video that was broken off takes it down again and uses up no spin.
    setTurning(true);
    ADSdk::getInstance()->playVideoWithCallBack(
        [kept = RefPtr<LotteryTurntable2023Layer>(this)](bool isWatched) {
            if (!isWatched) return kept->setTurning(false);
            ADSdk::getInstance()->trackGameEvent("ad_play", {{"ad_type", "Lottery2023"}, {"count", 1}});
            kept->spinPool(true);
        },
        videoPage);
}

void LotteryTurntable2023Layer::spinPool(bool video) {
    // The spin is counted as the "payment", in one batch with the prize. It needs no callback of
    // its own, since spin() listens to the result of the batch.
    spin(prizes, {Data::lotteryByPool(pool)}, [video] { Data::addCount(video, 1, nullptr); });
}

void LotteryTurntable2023Layer::spin(const TurntableWheel& wheel, std::vector<int> slots,
                                     const std::function<void()>& pay) {
    if (wheel.getPrizes().empty()) return;
    std::vector<ResourceItemData> won;
    for (const int slot : slots) {
        const cfg::bd::goods& prize = wheel.getPrizes()[size_t(slot)];
        add(won, ResourceItemDataFactory::createModel(prize.rid, prize.count));
    }
    SoundControl::sharedCenter()->myPlayEffect("slot_spin");
    setTurning(true);
    // Must exist before pay() and give(), whose changes it gathers. Its callback learns the joint
    // result: success starts the wheel, failure only unlocks the screen. The callback holds the
    // wheel by reference, so `wheel` has to be a member of this layer, as both callers ensure;
    // ifAlive() skips the callback when the layer is gone.
    const Batch batch("LotteryTurntable2023::spin", ifAlive(this, [this, &wheel, slots, won](bool succeeded) {
                          succeeded ? turn(wheel, slots, won) : setTurning(false);
                      }));
    pay();
    for (const ResourceItemData& prize : won) {
        prize.give(nullptr, {}, prize.getReason("Turntable2023_Coins", "Turntable2023_diamond"));
    }
}

void LotteryTurntable2023Layer::turn(const TurntableWheel& wheel, std::vector<int> slots,
                                     const std::vector<ResourceItemData>& won) {
    // Calls itself with one slot fewer after each stop: {4, 1} turns to 4, then to 1, and the
    // empty list unlocks the screen and shows all rewards at once. The rewards were given in
    // spin(); this is just their display.
    if (slots.empty()) {
        setTurning(false);
        return ResourceDisplayManager::getInstance()->addRewardsToShow_delayTime(won, nullptr, 0);
    }
    const int slot = slots.front();
    slots.erase(slots.begin());
    wheel.turn(slot, [this, &wheel, slots, won] { turn(wheel, slots, won); });
}

void LotteryTurntable2023Layer::setTurning(bool on) {
    find<Node>("mask")->setVisible(on);
    find<ui::Button>("CloseBtn")->setEnabled(!on);  // the back key presses this button
    if (on) return;
    // Reached after failures too, so the buttons and the red point are brought up to date
    // whichever way a spin ends.
    refreshPool();
    Events::In().dispatch("CheckLotteryRedPoint");
}
