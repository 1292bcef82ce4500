#include "app/NetSystemSceneUtils.h"

#include "app/GameApplication.h"
#include "app/UserLoginLayer_V2.h"
#include "engine/scene/Layer.h"

RefPtr<Scene> NetSystemSceneUtils::getUserLoginScene(bool automaticGuest) {
    return createScene(UserLoginLayer_V2::create(automaticGuest));
}
