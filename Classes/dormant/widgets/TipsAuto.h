#pragma once

#include "ui/dialogs/Tips.h"

// Tips with one bubble for all styles.
class TipsAuto : public Tips {
public:
    static RefPtr<TipsAuto> create() { return make<TipsAuto>(); }

protected:
    std::string getFile() const override { return "ANM_Tips_auto.csb"; }
};
