#pragma once

// The main loop: runs the game in real time until the program ends.
class Loop {
public:
    static void run();
};

// Fixed timestep: keeps the number of steps per second constant, whatever the frame rate.
class FixedTimestep {
public:
    explicit FixedTimestep(double now) : next(now) {}

    // Returns how many steps are due, at most 5; the caller runs them all before it draws the next frame. The rest is
    // dropped: after a hitch the game continues from where it is instead of catching up.
    int takeDueSteps(double now, double interval);
    // Time of the next step, in seconds.
    double getNextTime() const { return next; }
    // Called while the game is stopped: the next step is due one interval from now.
    void restart(double now, double interval) { next = now + interval; }

private:
    double next;
};
