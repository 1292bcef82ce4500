#pragma once

#include <cstdint>

// Actions of a player. Online matches send these numbers over the network.
enum class ActType : int32_t {
    MoveLeft = -1,
    Stop = 0,
    MoveRight = 1,
    Nothing = 2,
    ShortHit = 3,
    LongHit = 4,
    JumpSmash = 5,
    Land = 6,  // the end of a jump
    UseSkill = 7,
    ShowOff = 8,
    ShowWin = 9,
    ShowLose = 10,
    Drink = 11,
    FirstExpression = 12,
    LastExpression = 17
};

// An action with its priority, by which it can interrupt another one.
struct ActControl {
    ActControl(ActType type = ActType::Stop) : type(type), priority(priorityOf(type)) {}

    ActType type;
    int priority;

    bool isMove() const { return priority == 0; }
    bool isHit() const { return priority == 2; }
    bool operator==(const ActControl&) const = default;

private:
    static constexpr int priorityOf(ActType type) {
        if (type <= ActType::MoveRight) return 0;
        if (type <= ActType::JumpSmash) return 2;
        if (type == ActType::Land) return 3;
        if (type >= ActType::ShowOff && type <= ActType::ShowLose) return 1;
        return 4;
    }
};
