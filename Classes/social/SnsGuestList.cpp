/*
 * Shows players in the rows of a list view, or a single one in a node of another screen.
 * attachTo() has to come before show(), which uses its list, look and callback. show() sorts the
 * guests, adjusts the number of rows and fills them in order, so that row i belongs to guests[i];
 * getGuest() relies on this. A picture that isn't on the device yet is downloaded and shown when
 * its event arrives.
 */
#include "social/SnsGuestList.h"

#include <algorithm>

#include "NetSystem/connection/HttpGetImg.h"
#include "NetSystem/login/PlayerName.h"
#include "core/MultiLanguageUtils.h"
#include "engine/loop/Events.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Text.h"
#include "kit/Files.h"
#include "ui/base/BaseNode.h"
#include "ui/base/CommonUtils.h"

using Guest = SnsGuestList::Guest;

namespace {

void showState(ui::Text& text, Guest::State netState) {
    constexpr struct {
        Guest::State state;
        int textId;
        Color4B colour;
    } states[] = {{Guest::Online, text::online, {104, 248, 0, 255}},
                  {Guest::InMatch, text::inMatch, {104, 248, 0, 255}},
                  {Guest::Offline, text::offline, {255, 255, 255, 255}}};
    for (const auto& [state, textId, colour] : states) {
        // A state that isn't in the table leaves text and colour unchanged.
        if (state != netState) continue;
        setTextWithLanguage(&text, textId);
        text.setTextColor(colour);
    }
}

// Without a picture, the portrait below it is visible.
void showFace(Sprite& head, const NetModelSpace::NetGuestInfo& guest, float size) {
    // A reused row may still wait for the picture of its previous guest, which would otherwise
    // appear beside the new name.
    Events::In().removeAllOf(&head);
    head.setVisible(false);
    if (guest.imageUrl.empty()) return;
    const std::string name = std::to_string(guest.guestId);
    const std::string file = Files::writableFolder() + "avt/" + name + ".png";
    const auto show = [&head, file, size](void*) {
        const RefPtr<Picture> picture = Picture::find(file);
        // If there is still no picture to load, the head stays hidden and the portrait remains.
        if (!picture) return;
        head.setPicture(picture);
        // Scales by the width alone: a picture 128 wide gets the scale 0.5 for a size of 64.
        head.setScale(size / picture->getSize().width);
        head.setVisible(true);
    };
    if (Files::exists(file)) return show(nullptr);
    // Listens before the download is requested, so that even a quick answer finds its listener.
    Events::In().listen("head_" + name, show, &head);
    HttpGetImg::getHttpImgWithSaveNameB(guest.imageUrl, name);
}

}  // namespace

void SnsGuestList::showGuest(Node& node, const Guest& guest, float nameWidth, float faceSize) {
    CommonUtils::showInOneLine(*BaseNode::find<ui::Text>(&node, "TextPlayName"), guest.username, nameWidth);
    BaseNode::find<Sprite>(&node, "Unknown")->setPicture(findPortrait(guest.drawnFace));
    showFace(*BaseNode::find<Sprite>(&node, "head"), guest, faceSize);
    const auto textOf = [&node](const char* name) {
        // The cast gives null for a node that isn't a text, and the caller then skips that value.
        return dynamic_cast<ui::Text*>(BaseNode::getNodeByName(&node, name));
    };
    if (ui::Text* const trophies = textOf("rankNumText")) trophies->setString(std::to_string(guest.ranksNum));
    if (ui::Text* const state = textOf("TextOnlineStatue")) showState(*state, guest.netState);
}

void SnsGuestList::attachTo(ui::ListView* newList, const Look& newLook, std::function<void(ui::Widget&)> newBind) {
    list = newList;
    look = newLook;
    bind = std::move(newBind);
    list->setScrollBarEnabled(false);
}

void SnsGuestList::show(std::vector<Guest> newGuests) {
    guests = std::move(newGuests);
    // The order follows the values of the state enum. Being stable, the sort keeps guests with
    // equal states in the order received.
    std::ranges::stable_sort(guests, {}, &Guest::netState);
    while (list->getItems().size() > guests.size()) list->removeItem(int(guests.size()));
    while (list->getItems().size() < guests.size()) {
        const RefPtr<Node> content = BaseNode::load(look.sceneFile);
        // The scene's origin is in its middle, so it goes to the middle of the row: (449, 46.5)
        // for a row of 898 by 93.
        content->setPosition({look.rowSize.width / 2, look.rowSize.height / 2});
        const RefPtr<ui::Layout> row = ui::Layout::create();
        row->setContentSize(look.rowSize);
        row->addChild(content);
        // Runs once for each row created, not for each guest shown in it.
        bind(*row);
        list->append(row);
    }
    for (size_t i = 0; i < guests.size(); ++i) {
        showGuest(*list->getItem(int(i)), guests[i], look.nameWidth, look.faceSize);
    }
}

SnsGuestList::Guest SnsGuestList::getGuest(const ui::Widget& row) const {
    // at() throws for an index beyond the guests instead of reading past the end.
    return guests.at(size_t(list->getIndex(&row)));
}
