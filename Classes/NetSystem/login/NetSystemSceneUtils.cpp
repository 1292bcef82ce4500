/*
 * Wraps a new login layer in a scene and hands the guest flag on.
 */
#include "NetSystem/login/NetSystemSceneUtils.h"

#include "NetSystem/login/UserLoginLayer_V2.h"
#include "app/GameApplication.h"
#include "engine/scene/Layer.h"

RefPtr<Scene> NetSystemSceneUtils::getUserLoginScene(bool automaticGuest) {
    return createScene(UserLoginLayer_V2::create(automaticGuest));
}
