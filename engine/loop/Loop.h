#pragma once

// Runs the launched game on the real clock until it ends.
class Loop {
public:
    static void run();
};
