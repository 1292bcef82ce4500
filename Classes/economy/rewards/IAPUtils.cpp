/*
 * Reads all packs from the config database into a map by name and answers lookups from there.
 * Until initIAP() has run, every lookup finds nothing.
 */
#include "economy/rewards/IAPUtils.h"

#include "core/Session.h"
#include "economy/GameDataBaseManager.h"
#include "economy/rewards/ResourceItemDataFactory.h"

IAPUtils* IAPUtils::getInstance() { return &ofSession<IAPUtils>(); }

void IAPUtils::initIAP() {
    // Lets initIAP() run again without keeping old packs.
    packs.clear();
    SqliteRows rows = GameDataBaseManager::getInstance()->getQuery("SELECT * FROM IAPPackInfo");
    for (; !rows.atEnd(); rows.next()) {
        const std::string name = rows.getText("packName");
        const auto items = ResourceItemDataFactory::createModels(rows.getText("items"));
        // If a name occurs twice, the first row wins.
        packs.try_emplace(name, IAPPacks{name, items, rows.getInt("limitTime"), rows.getInt("extraRate")});
    }
}

const IAPPacks* IAPUtils::getPack(const std::string& name) const {
    const auto found = packs.find(name);
    return found == packs.end() ? nullptr : &found->second;
}

int IAPUtils::getPackLimitTime(const std::string& name) const {
    const IAPPacks* const pack = getPack(name);
    // A limit of 48 hours gives 172800. An unknown pack gives 0, the same as one whose limit is 0.
    return pack ? pack->limitTime * 3600 : 0;
}
