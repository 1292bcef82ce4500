#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/tree/Action.h"

namespace scene {
struct Node;
}

// What a timeline reports when it passes a marked frame.
struct Frame {
    int index;
    std::string event;
    const std::string& getEvent() const { return event; }
};

// Plays the animations of one scene file on a tree that came from it. It is an action: it moves while it runs on a
// node. That is the root of the tree, or one above it; a tree from elsewhere will do if its nodes have the same names.
class Timeline : public Action {
public:
    // A new, independent one for a file. When that can't be read, whatever it plays is over at once.
    static RefPtr<Timeline> load(const std::string& path);
    // The one that runs on a node to play an animation of the file from which the node came; null, with a log line,
    // when that has no such animation.
    static Timeline* of(Node& node, const std::string& animation);

    // Starting an animation replaces the playing one and shows its first frame at once. Only what has a key inside the
    // played frames moves; where two timelines move the same thing, the one that was started later does.
    void play(const std::string& name, bool loop);
    void play(int from, int to, bool loop);
    void playFrom(int frame, bool loop);  // to the end of the file
    // Shows what the animation around this frame would show there.
    void gotoFrameAndPause(int frame);
    void stopPlaying();
    bool hasAnimation(const std::string& name) const;
    bool isPlaying() const { return playing; }
    int getCurrentFrame() const { return int(position); }
    int getEndFrame() const { return to; }  // of what it plays
    void setSpeed(float factor) { speed = factor; }

    // At the end of every pass; may start another animation, replace the scene or destroy the node.
    void setLastFrameCallback(std::function<void()> callback) { lastFrameCallback = std::move(callback); }
    void setFrameEventCallback(std::function<void(Frame&)> callback) { eventCallback = std::move(callback); }

    bool init(const std::string& path);
    void onRun(Node& node) override;
    float advance(float seconds) override;

private:
    struct Key;
    struct Track;
    struct Animations;
    struct Target {
        WeakPtr<Node> node;
        const Track* track;
        const scene::Node* entry = nullptr;  // from which the node was made; null if it was found by its name
        bool moves = false;                  // in the played frames
        const Key* shown = nullptr;          // whose picture it has

        Vec2 shift() const;
    };

    void start(int first, int last, bool again);
    void bind(Node& node);
    void bindTree(Node& node);
    void chooseTargets();
    void show();
    bool reportEvents();
    template <class Callback, class... Arguments> bool call(Callback callback, Arguments&... arguments);

    const Animations* animations;  // of the file, shared by all its timelines
    std::vector<Target> targets;

    int from = 0, to = 0;
    double position = 0;
    float speed = 1;
    bool loop = false, playing = false;
    bool unseen = false;  // went to a frame before it had a node to show it on
    size_t nextEvent = 0;
    int starts = 0;  // tells whether a callback has started or stopped something

    std::function<void()> lastFrameCallback;
    std::function<void(Frame&)> eventCallback;
};
