/*
 * Turns the refusal codes of the match server into texts for a tip; a code without a case of its
 * own gets the general text that the room can't be joined.
 */
#include "dormant/rooms/RoomRefusals.h"

#include "NetSystem/NetModels/MatchRooms.h"
#include "core/texts_generated.h"
#include "ui/dialogs/SnsTipLayer.h"

void SetTipByCode(SnsTipLayer& tip, int code) {
    switch (code) {
        case S2CCreateDeskRoot::NoSuchRoom: return tip.SetTipStr(text::roomNotFound);
        case S2CCreateDeskRoot::RoomIsFull: return tip.SetTipStr(text::roomIsFull);
        case S2CCreateDeskRoot::OtherVersion: return tip.SetTipStr(text::versionsDiffer);
        case S2CCreateDeskRoot::RoomIsClosed: return tip.SetTipStr(text::challengeCalledOff);
        default: return tip.SetTipStr(text::cannotJoinRoom);
    }
}
