#pragma once

#include "ui/base/BaseLayer.h"

// The profile page: the player's statistics, and a button to change name and look.
class MenuProfile : public BaseLayer {
public:
    static RefPtr<MenuProfile> create() { return make<MenuProfile>(); }
    bool init() override;

private:
    void bindUI();
    void showPlayer();
};
