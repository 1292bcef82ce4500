#pragma once

#include "economy/equip/DressUp.h"

// Changes clothes and racket of a figure to those of one design.
inline void setWorldCupDress(Skeleton* figure, const std::string& id, bool male) {
    DressUp::setShirtFile(figure, id, male);
    DressUp::setPantsFile(figure, id, male);
    DressUp::setShoesFile(figure, id);
    DressUp::setSocksFile(figure, id);
    DressUp::setRacketFile(figure, id);
}
