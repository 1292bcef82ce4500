/*
 * A card that a table fills and refills with items of equipment. Its owner passes in an item
 * whenever the item or the selection changes, and can play a short effect on top.
 */
#pragma once

#include "ui/base/SceneOwner.h"
#include "ui/base/WithTipsDot.h"
#include "ui/lists/WTableView.h"

struct Equip_abstract;

// The card of an item of equipment.
class EquipCell : public WTableViewCell, public SceneOwner, private WithTipsDot {
public:
    // EquipLayer reports this size to the table too, so card and slot match.
    static constexpr Size size = {154, 294};
    static RefPtr<EquipCell> create() { return make<EquipCell>(); }
    bool init() override;

    // Doesn't keep the pointer, so the card shows later changes of the item only after another
    // call.
    void updateCellWithData(const Equip_abstract* equip, bool isSelected);
    void playStartAnim() { playOnce("startAnim"); }
    void playUpgradeAnim() { playOnce("lightEffect"); }

private:
    void showProgress(const Equip_abstract& equip);
    void showBadge(const Equip_abstract& equip, bool isSelected);
    void playOnce(const std::string& animation) { effects->play(animation, false); }

    RefPtr<Timeline> effects;  // animations that play once; `timeline` loops the upgrade hint
    // Whether the looping hint is the current animation.
    bool isHinting = false;
};
