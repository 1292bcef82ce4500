#include "dormant/rooms/RoomRefusals.h"

#include "NetSystem/NetModels/MatchRooms.h"
#include "ui/dialogs/SnsTipLayer.h"

void SetTipByCode(SnsTipLayer& tip, int code) {
    switch (code) {
        case S2CCreateDeskRoot::NoSuchRoom: return tip.SetTipStr(955);
        case S2CCreateDeskRoot::RoomIsFull: return tip.SetTipStr(956);
        case S2CCreateDeskRoot::OtherVersion: return tip.SetTipStr(971);
        case S2CCreateDeskRoot::RoomIsClosed: return tip.SetTipStr(946);
        default: return tip.SetTipStr(957);
    }
}
