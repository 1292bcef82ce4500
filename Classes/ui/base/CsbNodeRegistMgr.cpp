#include "ui/base/CsbNodeRegistMgr.h"

#include "NetSystem/connection/ImageHttp.h"
#include "economy/equip/EquipWearing.h"
#include "simulation/avatar/ExpressionNode.h"
#include "ui/base/CommonUtils.h"
#include "ui/dialogs/PopUpConfirmButton.h"

namespace {

struct Entry {
    const char* name;
    SceneFile::Accessor reader;
};

constexpr Entry entries[] = {
    {"ImageHttp", ReaderOf<ImageHttp>::getInstance},
    {"EquipWearing", ReaderOf<EquipWearing>::getInstance},
    {"ExpressionNode", ReaderOf<ExpressionNode>::getInstance},
    {"PopUpConfirmButton", ReaderOf<PopUpConfirmButton>::getInstance},
};

}  // namespace

void CsbNodeRegistMgr::registCsbNodes() {
    for (const auto& [name, reader] : entries) CommonUtils::registerClassWithName(name, reader);
}
