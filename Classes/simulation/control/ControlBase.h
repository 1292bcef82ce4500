#pragma once

// The two direction buttons of whatever a player steers with.
struct ControlBase {
    bool leftHeld = false, rightHeld = false;
};
