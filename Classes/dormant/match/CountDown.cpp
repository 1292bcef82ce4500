// Who has nobody to wait for could be counted in.

#include "core/SoundControl.h"
#include "match/hud/VersusLayer.h"

void VersusLayer::countDown() {
    play("ready");
    for (const float second : {0.f, 1.f, 2.f}) {
        after(second, [] { SoundControl::sharedCenter()->myPlayEffect("count"); });
    }
    after(3, [this] { startGame(); });
}
