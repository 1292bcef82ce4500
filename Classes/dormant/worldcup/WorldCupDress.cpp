/*
 * Puts the shirt, pants, shoes, socks and racket of one design on a figure; shoes, socks and
 * racket ignore `male`.
 */
#include "dormant/worldcup/WorldCupDress.h"

#include "economy/equip/DressUp.h"

void setWorldCupDress(Skeleton* figure, const std::string& id, bool male) {
    DressUp::setShirtFile(figure, id, male);
    DressUp::setPantsFile(figure, id, male);
    DressUp::setShoesFile(figure, id);
    DressUp::setSocksFile(figure, id);
    DressUp::setRacketFile(figure, id);
}
