/*
 * Shows the chapters as a list of cards and acts as the source of their sizes and contents for
 * TableViewExt. Rows are counted from 1 there, but the chapter table from 0. A tap on an open card
 * stores the chapter's id and goes on to openDetailUI, which picks the map or the congratulation.
 */
#include "modes/cup2022/Cup2022ListLayer.h"

#include "core/tables/Tables.h"
#include "economy/league/UserProfileNode.h"
#include "engine/ui/Button.h"
#include "kit/KeyValueStore.h"
#include "modes/cup2022/Cup2022DetailLayer.h"
#include "modes/cup2022/Cup2022PassLayer.h"
#include "modes/cup2022/CupCards.h"
#include "progress/cup2022/Cup2022DataSingleton.h"

namespace {

constexpr const char* clickKey = "Cup2022ClickKey";

const auto& rows() { return cfg::Tables::In().cup2022Items.rows(); }

}  // namespace

bool Cup2022ListLayer::init(bool fullWindow) {
    if (!BaseLayer::init()) return false;
    Inst = this;
    initRootNode("2022Cup/2022cupList.csb", fullWindow);
    onTap("ButtonClose", [this] { closeBtnCallBack(); });
    find<UserProfileNode>("UserProfileNode")->initAfterLoadFromCsb();
    bindJumpButton("ButtonLeft", 1);
    bindJumpButton("ButtonRight", int(rows().size()));

    auto* const list = find<ui::ListView>("ListView_1");
    list->setScrollBarEnabled(false);
    chapters->attachTo(list, sizeSource(1), this);
    chapters->initDefaultItems(int(rows().size()));
    // The stored chapter id serves as a row counted from 0, so id 2 jumps to row 3. Ids have to
    // follow the table's order from 0 for this to land on the tapped card.
    chapters->jumpTo(GetClickIndex() + 1);
    return true;
}

void Cup2022ListLayer::bindJumpButton(const char* button, int row) {
    onTap(button, [this, row] { chapters->jumpTo(row); });
}

void Cup2022ListLayer::closeBtnCallBack() {
    if (closeCallback) closeCallback();
    leave();
}

// ---- The cards

Size Cup2022ListLayer::sizeSource(int) { return {268, 461}; }

RefPtr<Node> Cup2022ListLayer::loadSource(int row) {
    const cfg::Cup2022Item& chapter = *rows()[size_t(row - 1)];
    RefPtr<Node> card = cupCards::make(chapter);
    // Only open chapters get a tap handler, so locked and unreleased cards don't react.
    if (cupCards::isOpen(chapter)) {
        chapters->addTapEvent(find<ui::Widget>(card, "Panel"), [this, id = chapter.id] {
            KeyValueStore::set(clickKey, id);
            openDetailUI(id);
        });
    }
    return card;
}

// ---- A chapter

int Cup2022ListLayer::GetClickIndex() { return KeyValueStore::getInt(clickKey); }

void Cup2022ListLayer::openDetailUI(int itemId) {
    // Keeps a further tap from stacking a second screen on an open one.
    if (Cup2022DetailLayer::Inst || Cup2022PassLayer::Inst) return;
    if (!Cup2022DataSingleton::getInstance()->IsPass(itemId)) {
        openPopUp(Cup2022DetailLayer::create(itemId));
        return;
    }
    const std::string seenKey = "Cup2022ListLayer_ANIM_" + std::to_string(itemId);
    // A passed chapter has no map to open any more. Its first tap leads to the congratulation, and
    // later ones do nothing.
    if (KeyValueStore::getBool(seenKey)) return;
    KeyValueStore::set(seenKey, true);
    openPopUp(Cup2022PassLayer::create(itemId));
}
