/*
 * Translates the second player's keys to those of set A before the base class sees them, and sends
 * the resulting acts to one side of the match.
 */
#include "dormant/match/SharedKeyBoard.h"

#include "engine/tree/Touch.h"

void SharedKeyBoard::setPlayerSide(GameClientServer& acts, StandSide side, bool useSetA) {
    usesSetA = useSetA;
    pushAct = [&acts, side](ActType act) { acts.pushAct(act, side); };
}

// Period becomes KeyA + 9, the J key. Keys outside set B become KeyNone.
int SharedKeyBoard::toSetA(int key) const {
    constexpr std::pair<int, char> setB[] = {
        {KeyLeft, 'A'}, {KeyRight, 'D'}, {KeyPeriod, 'J'}, {KeyEnter, 'K'}, {Key0 + 3, 'L'}};
    if (usesSetA) return key;
    for (const auto& [own, letter] : setB) {
        if (key == own) return KeyA + letter - 'A';
    }
    return KeyNone;
}
