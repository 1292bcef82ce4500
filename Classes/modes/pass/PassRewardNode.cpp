#include "modes/pass/PassRewardNode.h"

#include <algorithm>
#include <iterator>

#include "core/Helpers.h"
#include "economy/rewards/ItemIcon2023Help.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Text.h"

namespace {

constexpr const char* files[] = {"2021LevelsPass/levelspassfreeitem.csb", "2021LevelsPass/levelspasspay1item.csb",
                                 "2021LevelsPass/levelspasspay2item.csb"};

// How large an icon is, and how far above the middle, in each of these files.
struct Icon {
    EN_RESOURCE_TYPE type;
    struct {
        float scale, up;
    } in[std::size(files)];
};
constexpr Icon icons[] = {{EN_RESOURCE_TYPE::Coins, {{1, 0}, {1.15f, 0}, {1.15f, 0}}},
                          {EN_RESOURCE_TYPE::Diamonds, {{1, 0}, {1.15f, 0}, {1.15f, 0}}},
                          {EN_RESOURCE_TYPE::EquipPieces, {{0.8f, 5}, {1, -10}, {1.15f, 10}}},
                          {EN_RESOURCE_TYPE::Chest, {{0.6f, 20}, {0.75f, 20}, {0.75f, 30}}},
                          {EN_RESOURCE_TYPE::EnergyDrink, {{0.75f, 0}, {0.85f, 0}, {0.85f, 0}}}};

void showIcon(Sprite& sprite, int rid, size_t file) {
    ItemIcon2023Help::setIcon(rid, sprite);
    const auto icon = std::ranges::find(icons, ResourceItemDataFactory::getResourceType(rid), &Icon::type);
    if (icon == std::end(icons)) return;
    sprite.setScale(icon->in[file].scale);
    sprite.setPositionY(sprite.getPosition().y + icon->in[file].up);
}

}  // namespace

bool PassRewardNode::init(const LevelPassItem& item, PassReward itsKind) {
    if (!BaseNode::init()) return false;
    level = item.iID;
    kind = itsKind;
    const bool isFree = kind == PassReward::Free;
    const size_t file = isFree ? 0 : item.st ? 2 : 1;
    initRootNode(files[file]);
    showIcon(*find<Sprite>("SpriteIcon"), isFree ? item.fid : item.pid, file);
    find<ui::Text>("TextCnt")->setString("+" + getNumString(isFree ? item.fCnt : item.pCnt));
    return true;
}

void PassRewardNode::refresh(const LevelPass& pass) {
    const bool isLocked = kind == PassReward::Paid && !pass.holdsPass();
    if (kind == PassReward::Paid) find<Node>("lock")->setVisible(isLocked);
    find<Node>("receive")->setVisible(!isLocked && pass.hasTaken(level, kind));
    find<Node>("BoxR")->setVisible(pass.canTake(level, kind));

    const bool isFirst = pass.getFirstToTake(kind) == level;
    if (isFirst == std::exchange(swings, isFirst)) return;
    isFirst ? play("swing", true) : timeline->gotoFrameAndPause(0);
}
