/*
 * Builds yes/no dialogs on one kind of scene file. One init() looks up a prepared dialog by its
 * type and lets show() apply it, then adds what is special to a few types; the other takes text
 * ids directly. Both begin with open(), which loads the scene file and binds the answers, so the
 * widgets exist before any text is set.
 */
#include "ui/dialogs/PopUpLayer.h"

#include <algorithm>

#include "core/MultiLanguageUtils.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/LoadEffect.h"

// One prepared dialog. Ids are those of texts; 0 keeps the scene file's text.
struct PopUpContent {
    popUpType type = -1;
    int messageId = 0;
    int titleId = 0;
    int yesId = 0;
    int noId = 0;
    int moreId = 0;             // the message's second half
    bool singleButton = false;  // only one answer, in the middle
    const char* text = "";      // a message, or its first half, that is the same in every language
};

namespace {

// The types that init() treats specially; the others are described by their table row alone.
constexpr popUpType ratePrompt = 0, twoOffers = 28, modeOpened = 29, darkNotice = 32, withoutAnswers = 23;

// Dialogs whose text ids are plain numbers aren't opened anywhere: their texts are placeholders.
constexpr PopUpContent contents[] = {
    {.type = ratePrompt, .messageId = text::rateUs},
    {.type = 1, .messageId = text::rateUs},
    {.type = 2, .messageId = 206},
    {.type = 3, .messageId = 81},
    {.type = 4, .messageId = 232, .yesId = text::ok, .noId = text::cancel},
    {.type = 5, .messageId = text::newNameAndLook},
    {.type = 10, .messageId = 142},
    {.type = 17, .messageId = 230},
    {.type = 18, .messageId = 231},
    {.type = 20, .messageId = 349, .titleId = 344},
    {.type = 22, .messageId = 352, .titleId = 351, .yesId = text::yes, .noId = text::no},
    {.type = withoutAnswers, .messageId = text::oneMoment, .moreId = text::almostThere},
    {.type = 24, .messageId = text::rateUsForCoins},
    {.type = 27, .messageId = text::notice},
    {.type = twoOffers, .titleId = text::chooseOne},
    {.type = modeOpened, .yesId = text::go, .moreId = text::nowOpen, .singleButton = true, .text = "1VS1 "},
    {.type = 30, .messageId = 356, .yesId = text::go, .moreId = text::nowOpen, .singleButton = true},
    {.type = 31, .text = "Are you sure to quit?"},
    {.type = darkNotice, .messageId = 912, .titleId = 719, .yesId = text::gotIt, .singleButton = true},
};

// Names the mode that opens after this number of won matches.
PopUpContent withModeName(PopUpContent content, int wonMatches) {
    // After 3 or 8 wins the mode's name replaces the fixed text, and show() puts the "now open"
    // half behind it. Any other number leaves messageId at 0, so the message begins with "1VS1 ".
    // The row is passed by value, and the table stays as it is.
    if (wonMatches == 3) content.messageId = text::tournament;
    if (wonMatches == 8) content.messageId = text::newMode;
    if (content.messageId) content.text = "";
    return content;
}

}  // namespace

bool PopUpLayer::init(popUpType type) {
    if (!open("PopUp/PopUpConfirm.csb")) return false;
    const auto content = std::ranges::find(contents, type, &PopUpContent::type);
    // A type without a row still opens, with the texts of the scene file and working buttons. Wins
    // are counted only for the dialog that needs them.
    if (content != std::end(contents)) show(type == modeOpened ? withModeName(*content, countWonMatches()) : *content);
    // Comes after show(), which has just written the ordinary rating text to the same widget.
    if (type == ratePrompt && ratingPays) {
        setTextWithLanguage(find<ui::Text>("popupText"), text::rateUsForCoins, 35);  // offers coins for a rating
    }
    if (type == twoOffers) showTwoOffers();
    if (type == withoutAnswers) find<Node>("PanelOfYesNo")->setVisible(false);
    if (type == darkNotice) find<Node>("bgBlack")->setOpacity(220);
    return true;
}

// Here a negative id keeps the scene file's text, while in PopUpContent it is 0 that does so. The
// message has no such value and is looked up in any case.
bool PopUpLayer::init(int messageId, int titleId, int yesTextId, int noTextId) {
    if (!open("PopUpConfirm.csb")) return false;
    setTextWithLanguage(find<ui::Text>("popupText"), messageId, 35);
    if (titleId >= 0) setTextWithLanguage(find<ui::Text>("Txt_Title"), titleId, 35);
    if (yesTextId >= 0) setCaption("YES", yesTextId);
    if (noTextId >= 0) setCaption("NO", noTextId);
    return true;
}

// With the close button, which Dialog binds to 0, the opener can get three answers: 0, 1 for NO
// and 2 for YES.
bool PopUpLayer::open(const std::string& sceneFile) {
    if (!Dialog::init(sceneFile)) return false;
    bind("NO", 1);
    bind("YES", 2);
    return true;
}

void PopUpLayer::show(const PopUpContent& content) {
    // The message is joined from up to three parts in a fixed order: text, messageId, moreId. Type
    // 23, for example, shows oneMoment followed directly by almostThere; no space is put between
    // them, so the texts must bring their own.
    std::string message = content.text;
    if (content.messageId) message += getStringWithId(content.messageId);
    if (content.moreId) message += getStringWithId(content.moreId);
    CommonUtils::localizeText(find<ui::Text>("popupText"), message, 35);
    if (content.titleId) setTextWithLanguage(find<ui::Text>("Txt_Title"), content.titleId, 35);
    if (content.yesId) setCaption("YES", content.yesId);
    if (content.noId) setCaption("NO", content.noId);
    // With a single answer NO disappears and YES moves to the middle of its parent, to 300 if that
    // is 600 wide. YES still answers 2.
    if (!content.singleButton) return;
    find<Node>("NO")->setVisible(false);
    Node* const yes = find<Node>("YES");
    yes->setPositionX(yes->getParent()->getContentSize().width / 2);
}

void PopUpLayer::setCaption(const std::string& button, int textId) {
    // The search starts at the button because both buttons have a child called "Txt"; from the
    // root it would find the same one for either.
    setTextWithLanguage(find<ui::Text>(find<Node>(button), "Txt"), textId, 30);
}

// Offers diamonds, or diamonds for watching a video.
void PopUpLayer::showTwoOffers() {
    // The offers take the place of the usual message and buttons, so these are hidden and not
    // removed: they stay in the tree, where find() still reaches them.
    for (const char* name : {"CloseBtn", "NO", "YES", "popupText"}) find<Node>(name)->setVisible(false);
    auto* const tips = find<ui::Text>("Txt_Tips");
    setTextWithLanguage(tips, text::eitherWillDo, 35);
    tips->setPositionY(84);  // below the offers
    tips->setVisible(true);
    find<Node>("Or")->setVisible(true);
    const Vec2 middle{getContentSize().width / 2, getContentSize().height / 2};
    for (int i : {0, 1}) {
        const RefPtr<LoadEffect> offer = LoadEffect::create("ANIMATIONS/T/diamond_Node.csb");
        // The offers stand 100 to the left and right of the middle and 35 above it. In a layer of
        // 1000 by 600 that is (400, 335) and (600, 335).
        offer->setPosition(middle + Vec2{i == 0 ? -100.0f : 100.0f, 35});
        addChild(offer, 111, 10 + i);
        // Both offers come from the same scene file and have equal names inside, so each search is
        // limited to its own offer. The effects carry the tags 10 and 11, their buttons 0 and 1.
        auto* const button = find<ui::Button>(offer, "Button_1");
        button->setTag(i);
        if (i == 0) {
            onTap(*button, [this] { diamondBtnCallBack(nullptr); });
            continue;
        }
        // Only the second offer gets here: it swaps the diamond picture and adds the looping video
        // icon.
        find<Node>(offer, "diamond_sp")->setPicture("shop_diamond_4.png");
        const RefPtr<LoadEffect> video = LoadEffect::createAnimate("ANM_Icon_Video.csb");
        video->playLoop("Ready_Loop");
        find<Node>(offer, "Node_2")->addChild(video);
    }
}

// Goes straight to leave() and not through answer(), where the opener's callback gets its number.
void PopUpLayer::diamondBtnCallBack(Ref*) { leave(); }
