/*
 * Puts each suit from the equipment data on a figure and takes it off again, comparing captured
 * pixels: the suit must change the picture, and taking it off must bring the first picture back
 * exactly.
 */
#include <algorithm>

#include "economy/GameDataBaseManager.h"
#include "economy/equip/DressUp.h"
#include "economy/equip/EquipDataManager.h"
#include "engine/loop/Window.h"
#include "kit/Files.h"
#include "simulation/avatar/PlayerAnimate.h"
#include "tests/journeys/WidgetTest.h"

TEST_F(WidgetTest, RemovedSuitRestoresTheClothes) {
    GameDataBaseManager::getInstance()->openDataBaseWithFullPath(Files::fullPath("riruvudur.db"));
    const RefPtr<PlayerAnimate> figure = PlayerAnimate::create();
    figure->setPosition({568, 200});
    background->addChild(figure);
    runSteps(1);
    // The list must reach EQUIP_SUIT to make that index valid. No steps are run between captures.
    const auto drawWith = [&](int suit) {
        S2CRoles role;
        role.equips.resize(EQUIP_SUIT + 1);
        role.equips[EQUIP_SUIT].equipId = suit;
        DressUp::setRole(figure->getSkeleton(), role);
        return Window::In()->capture();
    };
    // Reads as many elements from `other` as `one` has, so both captures need the same size.
    const auto isSame = [](const Pixels& one, const Pixels& other) {
        return std::equal(one.data.get(), one.data.get() + one.size(), other.data.get());
    };
    const Pixels before = drawWith(0);
    for (const Equip_abstract* suit :
         EquipDataManager::getInstance()->getEquipsCollection(EQUIP_SUIT)->getDisplayList()) {
        EXPECT_FALSE(isSame(before, drawWith(suit->index))) << suit->info.modelName;
        EXPECT_TRUE(isSame(before, drawWith(0))) << suit->info.modelName;
    }
}
