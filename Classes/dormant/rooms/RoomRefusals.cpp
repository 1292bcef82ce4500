// Why the match server lets somebody into no room could be told.

#include "NetSystem/NetModels/MatchRooms.h"
#include "ui/dialogs/SnsTipLayer.h"

void SnsTipLayer::SetTipByCode(int code) {
    switch (code) {
        case S2CCreateDeskRoot::NoSuchRoom: return SetTipStr(955);
        case S2CCreateDeskRoot::RoomIsFull: return SetTipStr(956);
        case S2CCreateDeskRoot::OtherVersion: return SetTipStr(971);
        case S2CCreateDeskRoot::RoomIsClosed: return SetTipStr(946);
        default: return SetTipStr(957);
    }
}
