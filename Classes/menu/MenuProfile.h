#pragma once

#include "ui/base/BaseLayer.h"

// The player's page: what he has played and won, and the way to another name and look.
class MenuProfile : public BaseLayer {
public:
    static RefPtr<MenuProfile> create() { return make<MenuProfile>(); }
    bool init() override;

private:
    void bindUI();
    void showPlayer();
};
