/*
 * Shows one reward, with a layout chosen in init by its kind and its config entry. Each refresh
 * derives the lock, the received mark and the claimable mark from the given pass.
 */
#include "modes/pass/PassRewardNode.h"

#include <utility>

#include "economy/rewards/ItemIcon2023Help.h"
#include "engine/ui/Text.h"

bool PassRewardNode::init(const LevelPassItem& item, PassReward newKind) {
    if (!BaseNode::init()) return false;
    level = item.iID;
    kind = newKind;
    const bool isFree = kind == PassReward::Free;
    initRootNode(isFree    ? "2021LevelsPass/levelspassfreeitem.csb"
                 : item.st ? "2021LevelsPass/levelspasspay2item.csb"
                           : "2021LevelsPass/levelspasspay1item.csb");
    ItemIcon2023Help::fitIcon(isFree ? item.fid : item.pid, *find<Node>("SpriteIcon"));
    find<ui::Text>("TextCnt")->setString("+" + std::to_string(isFree ? item.fCnt : item.pCnt));
    return true;
}

void PassRewardNode::refresh(const LevelPass& pass) {
    const bool isLocked = kind == PassReward::Paid && !pass.hasPaidPass();
    // Only the paid layouts are searched for a lock.
    if (kind == PassReward::Paid) find<Node>("lock")->setVisible(isLocked);
    find<Node>("receive")->setVisible(!isLocked && pass.hasClaimed(level, kind));
    find<Node>("BoxR")->setVisible(pass.canClaim(level, kind));

    const bool isFirst = pass.getFirstClaimable(kind) == level;
    // Acts on changes only, so that repeated refreshes don't restart a running swing. When it
    // ends, the timeline goes back to its first frame.
    if (isFirst == std::exchange(swings, isFirst)) return;
    isFirst ? play("swing", true) : timeline->gotoFrameAndPause(0);
}
