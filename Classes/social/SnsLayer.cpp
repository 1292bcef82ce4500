/*
 * Shows the player's friends and id, and opens the screens for requests, profiles and challenges.
 * The page is first filled with what SnsDataSingleton already holds; init() then requests new
 * data, and each friendsEvent runs ResetListItem() again. Requests have an event of their own,
 * which only updates the red dot. Taps on a row ask the guest list who is in it at that moment.
 */
#include "social/SnsLayer.h"

#include <algorithm>

#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/friends/SnsDataSingleton.h"
#include "core/MultiLanguageUtils.h"
#include "core/tables/Tables.h"
#include "engine/loop/Events.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "social/SnsAddLayer.h"
#include "social/SnsApplyLayer.h"
#include "social/SnsDetailLayer.h"
#include "social/SnsPKStartLayer.h"
#include "ui/dialogs/SnsTipLayer.h"

namespace {

// Used only for the counter on this page. That a list is full is reported by the server, as
// ListIsFull.
constexpr int maxFriends = 50;
constexpr Size rowSize = {898, 93};

SnsDataSingleton& sns() { return *SnsDataSingleton::getInstance(); }
int maxMatches() { return cfg::Tables::In().common().pkDailyMax; }

}  // namespace

bool SnsLayer::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("sns/sns.csb", false);
    play(rootNode, "Rally", true);
    bindUI();
    friends.attachTo(find<ui::ListView>("ListView_1"), {"sns/snsitem.csb", rowSize, 350, 64},
                     [this](ui::Widget& row) { bindRow(row); });
    ResetListItem();
    Events::In().listen(
        SnsDataSingleton::friendsEvent, [this](void*) { ResetListItem(); }, this);
    // Comes after the listener is set up, so that the answer can't be missed.
    SnsDataSingleton::reqFriendData();
    return true;
}

void SnsLayer::bindUI() {
    find<ui::Text>("TextFcnt")->setString(getStringWithId(text::friends) + " : ");
    const int id = NetDataCenter::getInstance()->getUserId();
    find<ui::Text>("TextPlayID")->setString("ID:" + std::to_string(id));
    onTap("ButtonList", [] { openPopUp(SnsApplyLayer::create()); });
    onTap("ButtonAdd", [] { openPopUp(SnsAddLayer::create()); });
    showRedDot();
    Events::In().listen(
        SnsDataSingleton::requestsEvent, [this](void*) { showRedDot(); }, this);
}

void SnsLayer::showRedDot() {
    Node* const dot = find<Node>("ANM_Dot_Info");
    dot->setVisible(sns().isShowRedDot());
    // The animation is started only for a visible dot, and starts over with each requestsEvent
    // while the dot is shown.
    if (dot->isVisible()) play(dot, "Ready_Loop", true);
}

void SnsLayer::ResetListItem() {
    friends.show(sns().getFriends());
    showFriendsHint();
    const std::string count = std::to_string(sns().getFriends().size());
    find<ui::Text>("TextPlayerFriendNum")->setString(count + "/" + std::to_string(maxFriends));
    const std::string matches = std::to_string(sns().getPkCount()) + "/" + std::to_string(maxMatches());
    find<ui::Text>("daypkcnt")->setString(fillText(getStringWithId(text::friendMatchesToday), {matches}));
}

// Shows how to find friends, if the list leaves enough room.
void SnsLayer::showFriendsHint() {
    constexpr float gap = 8, height = 330, minScale = 0.8f;
    const size_t rows = sns().getFriends().size();
    // Each friend takes 93 + 8 = 101 of the height, so five friends take 505. More friends than
    // fit make the result negative, which hides the invitation below.
    const float freeHeight = find<Node>("ListView_1")->getContentSize().height - float(rows) * (rowSize.height + gap);
    Node* const invitation = find<Node>("Invitation");
    // The invitation shrinks to fit, but never grows beyond its own size. With 300 left, the scale
    // is 300 / 330, about 0.91; at 264 or less, which is 0.8 of its height, it is hidden instead.
    invitation->setScale(std::min(freeHeight / height, 1.0f));
    invitation->setVisible(freeHeight > minScale * height);
    setTextWithLanguage(find<ui::Text>("InvitationText"), rows == 0 ? text::noFriendsYet : text::tellYourId);
}

// ---- Taps on a row

void SnsLayer::bindRow(ui::Widget& row) {
    // The row itself takes taps for the profile, besides the button inside it.
    row.setTouchEnabled(true);
    onTap(row, [this, &row] { openPopUp(SnsDetailLayer::create(friends.getGuest(row))); });
    onTap(&row, "ButtonPK", [this, &row] { challenge(friends.getGuest(row)); });
}

void SnsLayer::challenge(const SnsGuestList::Guest& guest) {
    // A friend who is in a match gets the same tip as one who is offline. The state is the one
    // last received.
    if (guest.netState != SnsGuestList::Guest::Online)
        return openPopUp(SnsTipLayer::create())->SetTipStr(text::notFreeNow);
    // The limit itself is excluded: with a maximum of 10, a count of 9 still opens the challenge,
    // and 10 doesn't.
    if (sns().getPkCount() < maxMatches()) return void(openPopUp(SnsPKStartLayer::create(guest.guestId)));
    // Reuses the line that ResetListItem() wrote, so the tip and the page show the same numbers.
    openPopUp(SnsTipLayer::create())->setTipsInfo(find<ui::Text>("daypkcnt")->getString());
}
