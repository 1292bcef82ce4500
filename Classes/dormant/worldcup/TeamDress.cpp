/*
 * Dresses a skeleton in one design; `male` matters for shirt and pants alone.
 */
#include "economy/equip/DressUp.h"

void DressUp::setWorldCupDress(Skeleton* skeleton, const std::string& id, bool male) {
    setShirtFile(skeleton, id, male);
    setPantsFile(skeleton, id, male);
    setShoesFile(skeleton, id);
    setSocksFile(skeleton, id);
    setRacketFile(skeleton, id);
}
