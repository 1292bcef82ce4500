#pragma once

#include <functional>
#include <map>
#include <optional>
#include <span>

#include "engine/draw/Picture.h"
#include "engine/figure/SkeletonData.h"
#include "engine/tree/Node.h"

// A figure of bones that wears pictures and plays clips. It moves before everything that is scheduled after it was
// made, so that this sees the bones of its own step.
class Skeleton : public Node {
public:
    // Null, with a log line, when a file is missing or broken.
    static RefPtr<Skeleton> create(const std::string& path, const std::string& atlas) {
        return make<Skeleton>(path, atlas);
    }
    bool init(const std::string& path, const std::string& atlas);

    // The figure glides from the pose that it has into the new clip.
    void play(const std::string& clip, bool loop);
    // How long it takes from one clip to another. Pairs without a time of their own take the usual one.
    void setMix(const std::string& from, const std::string& to, float seconds);
    static constexpr float usualMix = 0.08f;
    void setTimeScale(float factor) { timeScale = factor; }
    // Where a clip meets something by itself, if it is a stroke.
    std::optional<Vec2> findContact(const std::string& clip) const;
    // The stroke that plays will meet it here, with the tip of the last of these joints, and after this time. From the
    // first frame on the joints turn away from the clip, no further than they must, and are back soon after.
    struct Joint {
        const char* bone;
        float turns;  // how readily, against the others
        Vec2 steps;   // how readily it moves, in units for a degree
    };
    void meet(Vec2 place, std::span<const Joint> joints, float seconds);
    // At the end of every pass of every clip; may start another one.
    void setCompleteCallback(std::function<void()> callback) { completeCallback = std::move(callback); }

    struct Bone {
        const Bone* parent = nullptr;
        float rotation = 0;    // against the parent, counter-clockwise
        Transform toSkeleton;  // from the bone's own area, along whose x axis it lies
        Vec2 getPosition() const { return {toSkeleton.tx, toSkeleton.ty}; }
    };
    // The bone that carries a slot.
    const Bone* findBone(const std::string& slot) const;

    // Wears another picture in a slot, at the size of the slot's own. Where a clip shows a variant of that one, such as
    // "face_win", it shows the same variant of the new picture if there is one. Without a picture nothing changes.
    void setSlotPicture(const std::string& slot, Picture* picture);
    void setSlotVisible(const std::string& slot, bool visible);

    void update(float seconds) override;
    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    using Pose = SkeletonData::Pose;
    using Clip = SkeletonData::Clip;

    struct Slot {
        std::vector<RefPtr<Picture>> pictures;  // one for each variant
        bool visible;
    };

    void gatherPictures();
    Slot* findSlot(const std::string& name);
    void startGliding(const Clip& to);
    // What is left of a reach at this frame of the clip.
    float reaching() const;
    void pose(float seconds);

    const SkeletonData* data = nullptr;
    std::vector<Bone> bones;
    std::vector<Slot> slots;
    Picture::Copies copies;  // of what the slots can show; without them, it is drawn from where it lies
    bool isCopied = true;    // until something else is worn

    const Clip* clip = nullptr;
    float frame = 0;
    bool loop = false;
    float timeScale = 1;
    std::function<void()> completeCallback;

    // A stroke that is bent to meet something: how far each bone is from the clip's pose at that moment, and how fast
    // the clip runs until then.
    std::vector<Pose> reach;
    float reachPace = 1;

    // What is left of the movement before: how far each bone is from the clip's pose, and how fast it got there.
    struct Glide {
        Pose shown, speed;         // now, a second
        Pose offset, offsetSpeed;  // when the clip began
    };
    std::vector<Glide> glides;
    float gliding = 0, glideTime = 0;
    std::map<std::pair<const Clip*, const Clip*>, float> mixes;
};
