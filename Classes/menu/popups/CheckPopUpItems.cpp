#include "menu/popups/CheckPopUpItems.h"

#include "engine/loop/Events.h"
#include "kit/KeyValueStore.h"
#include "menu/SystemOpenConditionMgr.h"

void CheckPopUpItem_FinalStep::doSomething() {
    if (!SystemOpenConditionMgr::isOpenedByGameCnt_ShopSystem()) return;
    if (!KeyValueStore::getBool("dailyShopEnterTipsShowed")) Events::In().dispatch("Event_ShowDailyEquipTips");
}
