#pragma once

#include <deque>
#include <functional>
#include <string>

#include "ui/base/BaseNode.h"
#include "ui/base/ZOrder.h"

// Plays animations of a scene file: reward banners, sparks, the crowd, tip bubbles. Animations can be queued; at the
// end of the queue the effect can call back or remove itself.
class LoadEffect : public BaseNode {
public:
    static constexpr ZOrder zOrder = ZOrder::Rewards;
    static RefPtr<LoadEffect> create(const std::string& path) { return make<LoadEffect>(path); }
    static RefPtr<LoadEffect> createAnimate(const std::string& name) { return create("Riruvudur/Animate/" + name); }
    static RefPtr<LoadEffect> createEffect(const std::string& name) { return create("VFX/VFX/" + name); }
    using Node::init;
    bool init(const std::string& path);

    // Each of these clears the queue first.
    void play(const std::string& name, bool loop = false);
    void playLoop(const std::string& name) { play(name, true); }
    void playThenLoop(const std::string& first, const std::string& second);
    void playThenDelete(const std::string& name);
    void stopAt(int frame);
    // Adds an animation to the queue.
    void pushFrames(const std::string& name, bool loop) { pendingFrames.push_back({loop, name}); }

    // Called at the end of the queue, before the effect removes itself. A loop reaches its end after each pass.
    void setEndCallBack(std::function<void()> callback) { endCallback = std::move(callback); }
    // Whether the effect removes itself at the end of the queue.
    LoadEffect* deleteInEnd(bool flag);

    // "" before the first animation, or when stopped at a frame.
    const std::string& getCurAnimation() const { return currentAnimation; }
    void lastFrame();

protected:
    struct FrameToPlay {
        bool loop;
        std::string name;
    };
    void start(const FrameToPlay& frames);

    bool isDeleteInEnd = false;
    std::function<void()> endCallback;
    std::string currentAnimation;
    std::deque<FrameToPlay> pendingFrames;
};
