#pragma once

#include <deque>
#include <functional>
#include <string>

#include "ui/base/BaseNode.h"
#include "ui/base/Height.h"

// Plays the animations of one scene file: reward banners, sparks, the crowd, tip bubbles. Whatever is played can be
// followed by more, call back at its end, or remove the effect.
class LoadEffect : public BaseNode {
public:
    static constexpr Height height = Height::Rewards;
    static RefPtr<LoadEffect> create(const std::string& path) { return make<LoadEffect>(path); }
    static RefPtr<LoadEffect> createAnimate(const std::string& name) { return create("Riruvudur/Animate/" + name); }
    static RefPtr<LoadEffect> createEffect(const std::string& name) { return create("VFX/VFX/" + name); }
    using Node::init;
    bool init(const std::string& path);

    // Each of these drops what was to follow.
    void play(const std::string& name, bool loop = false);
    void playLoop(const std::string& name) { play(name, true); }
    void playThenLoop(const std::string& first, const std::string& second);
    void playThenDelete(const std::string& name);
    void stopAt(int frame);
    // Follows what plays, after all that was pushed before.
    void pushFrames(const std::string& name, bool loop) { pendingFrames.push_back({loop, name}); }

    // When the animations run out, in this order; a loop runs out at the end of each pass.
    void setEndCallBack(std::function<void()> callback) { endCallback = std::move(callback); }
    LoadEffect* deleteInEnd(bool flag);

    // "" when it stands.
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
