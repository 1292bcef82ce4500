/*
 * Plays keyframed clips on a tree of bones and draws the pictures attached to them. Bones and
 * slots have the same indices here as in the loaded data, and the methods rely on that throughout.
 * play() and update() set the frame and end in updatePose(), which adds blending and reach to the
 * clip's pose and computes the bones' transforms. draw() combines these with the clip's slot keys,
 * after rebuilding the atlas if a picture has changed.
 */
#include "engine/figure/Skeleton.h"

#include <cmath>
#include <set>

#include "engine/draw/Canvas.h"
#include "kit/Log.h"

namespace {

constexpr float framesPerSecond = 60;

// Difference of two angles, the shorter way round.
float turnBetween(float from, float to) { return std::remainder(to - from, 360.0f); }

// Entry 0 is the rotation and goes the shorter way: from 350 to 10 degrees is 20, not -340. The
// others are plain differences.
SkeletonData::Pose difference(const SkeletonData::Pose& from, const SkeletonData::Pose& to) {
    SkeletonData::Pose change{turnBetween(from[0], to[0])};
    for (size_t i = 1; i < change.size(); ++i) change[i] = to[i] - from[i];
    return change;
}

// "equips/white/faceM.png" and "_win" make "equips/white/faceM_win.png".
std::string variantName(const std::string& picture, const std::string& variant) {
    // Without a dot, rfind() returns npos, which min() turns into the full length, so the variant
    // goes at the end.
    const size_t end = std::min(picture.rfind('.'), picture.size());
    return picture.substr(0, end) + variant + picture.substr(end);
}

}  // namespace

bool Skeleton::init(const std::string& path, const std::string& atlas) {
    data = SkeletonData::open(path, atlas);
    if (!data) return false;

    bones.reserve(data->bones.size());  // bones point to each other, so the vector mustn't reallocate
    for (const SkeletonData::Bone& bone : data->bones) {
        // A parent must come before its children in the data: its address is taken here, and
        // updatePose() needs its finished transform.
        bones.push_back({bone.parent < 0 ? nullptr : &bones[size_t(bone.parent)]});
    }
    for (const SkeletonData::Slot& slot : data->slots) {
        Slot& own = slots.emplace_back(Slot{{}, !slot.hidden});
        for (const auto& [name, picture] : slot.variants) {
            // A variant without a picture keeps its place as null, so that variant numbers stay
            // valid as indices.
            own.pictures.push_back(picture.empty() ? nullptr : Picture::find(picture));
        }
    }
    // updatePose() writes to the blends, so they need their size first. Without a clip it shows
    // the setup pose.
    blends.resize(bones.size());
    updatePose(0);
    scheduleUpdate();
    return Node::init();
}

// ---- Clips

void Skeleton::play(const std::string& name, bool loops) {
    const Clip* next = data->findClip(name);
    if (!next) return Log::error("%s has no clip \"%s\"", data->path.c_str(), name.c_str());
    // Must come before `clip` changes, since the mix is looked up by the old clip. The first clip
    // starts without a blend.
    if (clip) startBlend(*next);
    // The reach belongs to the old clip's contact, and the new clip may have none. So reachFor()
    // has to be called after play().
    reach.clear();
    clip = next;
    frame = 0;
    loop = loops;
    updatePose(0);
}

void Skeleton::setMix(const std::string& from, const std::string& to, float seconds) {
    // Mixes have a direction: one from A to B doesn't apply from B to A. With 0 seconds the new
    // clip replaces the old at once.
    mixes[{data->findClip(from), data->findClip(to)}] = seconds;
}

// Inertial blending: the new clip starts at once; its difference from the current pose and speed is added and fades
// out. Movement stays smooth even if one blend interrupts another.
void Skeleton::startBlend(const Clip& next) {
    const auto mix = mixes.find({clip, &next});
    blendDuration = mix == mixes.end() ? defaultMix : mix->second;
    blendTime = 0;
    for (size_t i = 0; i < blends.size(); ++i) {
        // The new clip's own speed is taken from its first frame. If a bone is shown at 30 degrees
        // turning 60 per second, and the clip starts at 10 with 0.5 per frame, the offset is 20
        // and its speed 60 - 30 = 30.
        const Pose start = next.poseAt(i, 0), motion = difference(start, next.poseAt(i, 1));
        blends[i].offset = difference(start, blends[i].shown);
        for (size_t k = 0; k < motion.size(); ++k)
            blends[i].offsetSpeed[k] = blends[i].speed[k] - motion[k] * framesPerSecond;
    }
}

void Skeleton::update(float seconds) {
    if (!clip) return;
    // A reach is only set for a clip with a contact, so the pointer is valid here. Until the
    // contact, reachSpeed replaces timeScale so that it happens at the requested time.
    const bool isReaching = !reach.empty() && frame < clip->contact->frame;
    const float passed = seconds * (isReaching ? reachSpeed : timeScale);
    // Keeps a clip that rests on its last frame from reporting its end again; a looping clip
    // reports every round.
    const bool hadEnded = !loop && frame >= clip->length;
    blendTime += passed;
    frame += passed * framesPerSecond;
    const bool complete = !hadEnded && frame >= clip->length;
    // A loop keeps the excess: with a length of 40, frame 41.5 becomes 1.5.
    if (frame >= clip->length) frame = loop ? std::fmod(frame, clip->length) : clip->length;
    updatePose(passed);

    // Works on a copy, so the callback may replace completeCallback while it runs. It is called
    // last, so a clip it starts isn't advanced by this update.
    const auto callback = completeCallback;
    if (complete && callback) callback();
}

void Skeleton::updatePose(float passed) {
    // Once the blend is over, t is 1 and both weights are 0; this also avoids dividing by a
    // duration of 0. Halfway through 0.2 seconds the weights are 0.5 and 0.025, so an offset of 20
    // with speed 30 adds 10.75.
    const float t = blendTime < blendDuration ? blendTime / blendDuration : 1;
    // Hermite basis: the initial offset and its speed both fade to zero.
    const float offsetWeight = (1 - t) * (1 - t) * (1 + 2 * t), speedWeight = (1 - t) * (1 - t) * t * blendDuration;
    const float reachWeight = getReachWeight();
    for (size_t i = 0; i < bones.size(); ++i) {
        BoneBlend& blend = blends[i];
        Pose now = clip ? clip->poseAt(i, frame) : SkeletonData::setupPose;
        for (size_t k = 0; k < now.size(); ++k)
            now[k] += blend.offset[k] * offsetWeight + blend.offsetSpeed[k] * speedWeight;
        if (reachWeight > 0) {
            for (size_t k = 0; k < now.size(); ++k) now[k] += reach[i][k] * reachWeight;
        }
        // The speed is that of the pose as shown, with blend and reach, so the next blend can
        // continue it. It needs the previous pose, so it precedes the assignment below; play()
        // passes 0 and leaves it unchanged.
        if (passed > 0) {
            blend.speed = difference(blend.shown, now);
            for (float& speed : blend.speed) speed /= passed;
        }
        blend.shown = now;

        const SkeletonData::Bone& setup = data->bones[i];
        // Rotation and position are relative to the setup, while the scale is used as it is.
        const auto [turn, x, y, scaleX, scaleY] = now;
        Bone& bone = bones[i];
        bone.rotation = setup.rotation + turn;
        bone.toSkeleton = SkeletonData::makeTransform(setup.at + Vec2{x, y}, bone.rotation, {scaleX, scaleY});
        if (bone.parent) bone.toSkeleton = bone.parent->toSkeleton * bone.toSkeleton;
    }
}

// ---- Slots

const Skeleton::Bone* Skeleton::findBoneOfSlot(const std::string& name) const {
    // Unlike findSlot(), this returns null for an unknown name without logging an error.
    const auto slot = std::ranges::find(data->slots, name, &SkeletonData::Slot::name);
    return slot == data->slots.end() ? nullptr : &bones[slot->bone];
}

Skeleton::Slot* Skeleton::findSlot(const std::string& name) {
    const auto slot = std::ranges::find(data->slots, name, &SkeletonData::Slot::name);
    if (slot != data->slots.end()) return &slots[size_t(slot - data->slots.begin())];
    Log::error("%s has no slot \"%s\"", data->path.c_str(), name.c_str());
    return nullptr;
}

void Skeleton::setSlotPicture(const std::string& name, Picture* picture) {
    Slot* slot = picture ? findSlot(name) : nullptr;
    if (!slot) return;
    const auto& variants = data->slots[size_t(slot - slots.data())].variants;
    for (size_t i = 0; i < variants.size(); ++i) {
        const std::string& variant = variants[i].name;
        RefPtr<Picture> chosen;
        // The first variant takes the picture itself. For a slot "face", the variant "face_win"
        // looks for the picture's own "_win" file and falls back to the picture if there is none.
        if (i > 0 && variant.starts_with(name)) {
            chosen = Picture::findOptional(variantName(picture->getName(), variant.substr(name.size())));
        }
        if (!chosen) chosen = picture;
        if (slot->pictures[i] != chosen) needsAtlas = true;
        slot->pictures[i] = chosen;
    }
}

void Skeleton::setSlotVisible(const std::string& name, bool visible) {
    if (Slot* slot = findSlot(name)) slot->visible = visible;
}

// Each piece of clothing has an atlas page of its own, and would take a draw call of its own.
void Skeleton::makeAtlas() {
    // Takes the pictures of all variants and of hidden slots too, so switching between them needs
    // no new atlas.
    std::set<const Picture*> all;
    for (const Slot& slot : slots) all.insert(slot.pictures.begin(), slot.pictures.end());
    all.erase(nullptr);
    copies = Picture::makeAtlas({all.begin(), all.end()});
    needsAtlas = false;
}

void Skeleton::draw(Canvas& canvas, const Transform& toWorld, float alpha) {
    if (needsAtlas) makeAtlas();
    struct VisibleSlot {
        float depth;
        size_t slot;
        const Picture* picture;
        uint32_t colour;
    };
    std::vector<VisibleSlot> all;
    all.reserve(slots.size());
    for (size_t i = 0; i < slots.size(); ++i) {
        if (!slots[i].visible) continue;
        SkeletonData::SlotKey state{.variant = data->slots[i].shown, .alpha = 1};
        if (clip && !clip->slots[i].empty()) {
            const auto keys = keyframesAt(clip->slots[i], frame);
            // Variant, tint and depth jump from key to key; only alpha is interpolated.
            state = keys.before;
            state.alpha = keys.mix(keys.before.alpha, keys.after.alpha);
        }
        const Picture* picture = state.variant < 0 ? nullptr : slots[i].pictures[size_t(state.variant)].get();
        if (!picture) continue;
        // Slot 3 moved forward by 2 gets depth 5, like slot 5. The stable sort then keeps slot 3
        // first, and so beneath.
        all.push_back({float(i) + float(state.forward), i, picture, Canvas::colour(state.tint, alpha * state.alpha)});
    }
    if (!std::ranges::is_sorted(all, {}, &VisibleSlot::depth)) std::ranges::stable_sort(all, {}, &VisibleSlot::depth);

    for (const VisibleSlot& visible : all) {
        const SkeletonData::Slot& slot = data->slots[visible.slot];
        const auto copy = copies.find(visible.picture);
        // Pictures without a copy in the atlas are drawn from their own texture.
        const Picture& picture = copy == copies.end() ? *visible.picture : *copy->second;
        canvas.picture(picture, toWorld * bones[slot.bone].toSkeleton * slot.place, slot.size, visible.colour);
    }
}
