#include "economy/rewards/IapNewSystemUtil.h"

#include "menu/TipsNode.h"

void IapNewSystemUtil::popUpTipsWhenNotEnoughCoins() { TipsNode::show(126); }
void IapNewSystemUtil::popUpTipsWhenNotEnoughDiamonds() { TipsNode::show(408); }
void IapNewSystemUtil::popUpTipsWhenNotEnoughPkScore() { TipsNode::show(1204); }
