#pragma once

// Runs the launched game on the real clock until it ends.
class Loop {
public:
    static void run();
};

// Keeps the number of steps a second, however many pictures the machine draws.
class Pace {
public:
    explicit Pace(double now) : next(now) {}

    // How many steps are due by now, all to be made before the next picture. Beyond 5 they are dropped: after a hitch
    // the game goes on from where it is instead of running after the lost time.
    int takeDue(double now, double interval);
    // When the next one is.
    double getNext() const { return next; }
    // Nothing was to be done until now.
    void rest(double now, double interval) { next = now + interval; }

private:
    double next;
};
