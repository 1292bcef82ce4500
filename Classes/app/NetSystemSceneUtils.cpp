/*
 * Wraps a new login layer in a scene, passing the flag on.
 */
#include "app/NetSystemSceneUtils.h"

#include "app/UserLoginLayer_V2.h"
#include "ui/base/Loading.h"

RefPtr<Scene> NetSystemSceneUtils::getUserLoginScene(bool automaticGuest) {
    return createScene(UserLoginLayer_V2::create(automaticGuest));
}
