/*
 * Compares a price with the balance in the user info and shows a tip when it is too low. Nothing
 * is deducted here, and after a false result the caller needs no message of its own.
 */
#include "economy/rewards/IapNewSystemUtil.h"

#include "NetSystem/connection/NetDataCenter.h"
#include "core/texts_generated.h"
#include "ui/dialogs/TipsNode.h"

bool IapNewSystemUtil::canPayCoins(int price) {
    // A balance equal to the price is enough.
    if (NetDataCenter::getInstance()->getUserInfo().CoinsNum >= price) return true;
    popUpTipsWhenNotEnoughCoins();
    return false;
}

bool IapNewSystemUtil::canPayDiamonds(int price) {
    if (NetDataCenter::getInstance()->getUserInfo().DiamondsNum >= price) return true;
    popUpTipsWhenNotEnoughDiamonds();
    return false;
}

void IapNewSystemUtil::popUpTipsWhenNotEnoughCoins() { TipsNode::show(text::notEnoughCoins); }
void IapNewSystemUtil::popUpTipsWhenNotEnoughDiamonds() { TipsNode::show(text::notEnoughDiamonds); }
void IapNewSystemUtil::popUpTipsWhenNotEnoughPkScore() { TipsNode::show(text::notEnoughPoints); }
