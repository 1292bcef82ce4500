#pragma once

#include <functional>
#include <map>
#include <optional>
#include <span>

#include "engine/draw/Picture.h"
#include "engine/figure/SkeletonData.h"
#include "engine/tree/Node.h"

// Skeletal animation: plays clips on bones that carry pictures in slots. Its update is scheduled at creation, so
// updates scheduled later see the bones of the current step.
class Skeleton : public Node {
public:
    // Null, with an error in the log, if the skeleton file is missing or broken.
    static RefPtr<Skeleton> create(const std::string& path, const std::string& atlas) {
        return make<Skeleton>(path, atlas);
    }
    bool init(const std::string& path, const std::string& atlas);

    // Blends from the current pose into the new clip.
    void play(const std::string& clip, bool loop);
    // Sets the duration of the blend between two clips, `defaultMix` by default.
    void setMix(const std::string& from, const std::string& to, float seconds);
    static constexpr float defaultMix = 0.08f;
    void setTimeScale(float factor) { timeScale = factor; }
    // The contact point of a stroke; none for other clips.
    std::optional<Vec2> findContact(const std::string& clip) const;
    // Call it right after play() to bend a stroke by inverse kinematics: after `seconds`, the tip of the last joint
    // meets `target`, or comes close. The joints leave the clip's pose gradually and return soon after the contact.
    struct Joint {
        const char* bone;
        float angularMobility;  // relative to the other joints
        Vec2 linearMobility;    // in units per degree of rotation
    };
    void reachFor(Vec2 target, std::span<const Joint> joints, float seconds);
    // Called at the end of every pass of a clip; may play another clip.
    void setCompleteCallback(std::function<void()> callback) { completeCallback = std::move(callback); }

    struct Bone {
        const Bone* parent = nullptr;
        float rotation = 0;    // relative to the parent, degrees counter-clockwise
        Transform toSkeleton;  // from the bone's coordinates; it lies along their x axis
        Vec2 getPosition() const { return {toSkeleton.tx, toSkeleton.ty}; }
    };
    // The bone that carries a slot; null for an unknown slot.
    const Bone* findBoneOfSlot(const std::string& slot) const;

    // Replaces the picture in a slot, keeping the slot's size. Where a clip shows a variant such as "face_win", the new
    // picture's own variant is shown if there is one. Null changes nothing.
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

    void makeAtlas();
    Slot* findSlot(const std::string& name);
    void startBlend(const Clip& to);
    // Weight of the reach at this frame of the clip, 0 to 1.
    float getReachWeight() const;
    void updatePose(float seconds);

    const SkeletonData* data = nullptr;
    std::vector<Bone> bones;
    std::vector<Slot> slots;
    Picture::Copies copies;   // the slots' pictures, copied onto one texture; others are drawn from their own
    bool needsAtlas = false;  // a slot's picture was replaced

    const Clip* clip = nullptr;
    float frame = 0;
    bool loop = false;
    float timeScale = 1;
    std::function<void()> completeCallback;

    // See reachFor(): each bone's offset from the clip's pose at the contact, and the speed of the clip until then.
    std::vector<Pose> reach;
    float reachSpeed = 1;

    // Inertial blending of one bone: its current pose and speed, and their difference from the clip at its start.
    struct BoneBlend {
        Pose shown, speed;         // current pose, and its change per second
        Pose offset, offsetSpeed;  // at the start of the clip
    };
    std::vector<BoneBlend> blends;
    float blendTime = 0, blendDuration = 0;
    std::map<std::pair<const Clip*, const Clip*>, float> mixes;
};
