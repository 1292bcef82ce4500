#pragma once

#include <functional>
#include <string>

#include "engine/scene/Action.h"

// What a timeline reports when it passes a marked frame.
struct Frame {
    int index;
    std::string event;
    const std::string& getEvent() const { return event; }
};

// Plays the animations of one scene file on a tree that came from it. It is an action: it moves while it runs on a
// node.
class Timeline : public Action {
public:
    // A new, independent one for a file; null, with a log line, when there is no such file.
    static RefPtr<Timeline> load(const std::string& path);

    // Starting an animation replaces the playing one and shows its first frame at once.
    void play(const std::string& name, bool loop);
    void play(int from, int to, bool loop);
    void playFrom(int frame, bool loop);  // to the end of the file
    void gotoFrameAndPause(int frame);
    void stopPlaying();
    bool hasAnimation(const std::string& name) const;
    bool isPlaying() const;
    int getCurrentFrame() const;
    void setSpeed(float factor);

    // At the end of every pass; may start another animation, replace the scene or destroy the node.
    void setLastFrameCallback(std::function<void()> callback);
    void setFrameEventCallback(std::function<void(Frame&)> callback);

    void startWithTarget(Node* node) override;
    float advance(float seconds) override;
};
