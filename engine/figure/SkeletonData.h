#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/tree/Keyframes.h"

class Json;

// Bones, slots and clips of one skeleton file, shared by all figures made from it.
class SkeletonData {
public:
    // Cached. Null, with an error in the log, if the skeleton file is missing or broken. The atlas maps names to
    // pictures.
    static const SkeletonData* open(const std::string& path, const std::string& atlas);

    // A bone's offset from the setup pose: rotation, x, y, scale x, scale y.
    using Pose = std::array<float, 5>;
    static constexpr Pose setupPose{0, 0, 0, 1, 1};

    // Bones lie along their x axis and turn counter-clockwise, in degrees. Parents come before their children.
    struct Bone {
        std::string name;
        int parent;  // -1: none
        Vec2 at;
        float rotation;
        float length;
    };
    // One of the pictures that a slot can show.
    struct Variant {
        std::string name, picture;
    };
    // An attachment point for pictures on a bone. Slots are drawn back to front; the first variant has the slot's name.
    struct Slot {
        std::string name;
        size_t bone;
        Transform place;  // of the picture's lower left corner
        Size size;
        std::vector<Variant> variants;
        int shown;  // variant in the setup pose; -1: none
        bool hidden;
    };

    struct BoneKey {
        float frame;
        ease::Curve easing;
        Pose pose;
    };
    struct SlotKey {
        float frame;
        ease::Curve easing;  // of the alpha; the rest changes at once
        int variant;         // -1: none
        float alpha;
        Color3B tint;
        int forward;  // added to the slot's index in the drawing order
    };
    // When and where a stroke makes contact, with the tip of a bone.
    struct Contact {
        float frame;
        Vec2 at;
    };
    // Bones and slots without keys stay in the setup pose.
    struct Clip {
        std::string name;
        float length;  // in frames, 60 a second
        std::optional<Contact> contact;
        std::vector<std::vector<BoneKey>> bones;
        std::vector<std::vector<SlotKey>> slots;

        Pose poseAt(size_t bone, float frame) const;
    };

    const Clip* findClip(const std::string& name) const;
    // The bone's index; 0 for an unknown name.
    size_t findBone(const std::string& name) const;
    // Transform from a bone to the skeleton; `parents` holds those of all bones before it.
    Transform getBoneTransform(size_t bone, const Pose& pose, const std::vector<Transform>& parents) const;
    // Builds a transform from a position, a rotation in degrees counter-clockwise, and a scale.
    static Transform makeTransform(Vec2 at, float rotation, Vec2 scale = {1, 1});

    std::string path;
    std::vector<Bone> bones;
    std::vector<Slot> slots;
    std::vector<Clip> clips;

private:
    bool read(const Json& skeleton, const Json& atlas);
    void readClip(const Json& clip, const Json& atlas);
    int findOrAddVariant(Slot& slot, const Json& name, const Json& atlas);
};
