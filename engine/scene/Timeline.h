#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/tree/Action.h"

namespace scene {
struct Node;
}

// An event at a frame of a timeline.
struct Frame {
    int index;
    std::string event;
    const std::string& getEvent() const { return event; }
};

// Plays the keyframe animations of one scene file on a tree loaded from it. It is an action, to be run on the root of
// the tree or an ancestor. Trees from elsewhere work too if their nodes have the same names.
class Timeline : public Action {
public:
    // A new timeline for a file. If that can't be read, every animation ends at once.
    static RefPtr<Timeline> load(const std::string& path);
    // The timeline that runs on a node, created if needed, for an animation of the node's own scene file. Null, with an
    // error in the log, if the file has no such animation.
    static Timeline* of(Node& node, const std::string& animation);

    // Replaces the playing animation and shows the first frame at once. Only properties with a keyframe in the played
    // range are animated; if two timelines animate the same one, the one started later wins.
    void play(const std::string& name, bool loop);
    void play(int from, int to, bool loop);
    void playFrom(int frame, bool loop);  // to the end of the file
    // Shows this frame of the animation that contains it.
    void gotoFrameAndPause(int frame);
    void stopPlaying();
    bool hasAnimation(const std::string& name) const;
    bool isPlaying() const { return playing; }
    int getCurrentFrame() const { return int(position); }
    int getEndFrame() const { return to; }  // of the played range
    void setSpeed(float factor) { speed = factor; }

    // Called at the end of every pass; may start another animation, replace the scene or destroy the node.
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
        bool isAnimated = false;             // has a keyframe in the played range
        const Key* shownKey = nullptr;       // keyframe whose picture the node has

        Vec2 getLayoutOffset() const;
    };

    void start(int first, int last, bool loops);
    void bind(Node& node);
    void bindTree(Node& node);
    void selectTargets();
    void showFrame();
    bool reportEvents();
    template <class Callback, class... Arguments> bool call(Callback callback, Arguments&... arguments);

    const Animations* animations;  // of the file, shared by all its timelines
    std::vector<Target> targets;

    int from = 0, to = 0;
    double position = 0;
    float speed = 1;
    bool loop = false, playing = false;
    bool isFramePending = false;  // gotoFrameAndPause() was called before it had a node
    size_t nextEvent = 0;
    int startCount = 0;  // counts starts and stops, to detect those made by a callback

    std::function<void()> lastFrameCallback;
    std::function<void(Frame&)> eventCallback;
};
