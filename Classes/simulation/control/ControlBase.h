#pragma once

// State of the direction buttons, for on-screen controls and keyboard.
struct ControlBase {
    bool leftHeld = false, rightHeld = false;
};
