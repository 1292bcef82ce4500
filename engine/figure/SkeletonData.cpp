/*
 * Turns a skeleton file and its atlas into bones, slots and clips, and works out poses and
 * transforms from them. open() keeps one finished object for each full path, which figures then
 * share as const data. Reading runs from bones to slots to clips, because slots refer to bones by
 * index and each clip has one key list for each bone and slot, in the same order. For a frame,
 * poseAt() gives a bone's offset and getBoneTransform() turns that into a place in the skeleton.
 */
#include "engine/figure/SkeletonData.h"

#include <memory>
#include <numbers>
#include <unordered_map>

#include "kit/Files.h"
#include "kit/Json.h"
#include "kit/Log.h"

namespace {

float number(const Json& value, float otherwise = 0) { return float(value.toDouble(otherwise)); }

// A name that isn't in the table gives the linear curve.
ease::Curve curve(const Json& name) {
    constexpr std::pair<const char*, ease::Curve> curves[] = {
        {"in", ease::quadraticIn}, {"out", ease::quadraticOut}, {"inOut", ease::smoothstep}, {"step", ease::step}};
    const std::string wanted = name.toText();
    for (const auto& [key, curve] : curves) {
        if (wanted == key) return curve;
    }
    return ease::linear;
}

// Index of the element with this name, or -1.
template <class Elements> int indexOf(const Elements& elements, const std::string& name) {
    // With duplicate names, the first element wins. The lambda returns a reference, so no name is
    // copied during the search.
    const auto found = std::ranges::find(
        elements, name, [](const auto& element) -> const auto& { return element.name; });
    return found == elements.end() ? -1 : int(found - elements.begin());
}

// [frame, rotation, ease], [frame, rotation, x, y, ease] or [frame, rotation, x, y, scale x, scale y, ease]
std::vector<SkeletonData::BoneKey> boneKeys(const Json& keys) {
    std::vector<SkeletonData::BoneKey> all;
    for (const Json& key : keys.elements()) {
        SkeletonData::Pose pose = SkeletonData::setupPose;
        // The last element is the ease; those between it and the frame fill the pose in order.
        // [10, 45, "in"] has last = 2, so only the rotation becomes 45 and the rest keeps the
        // setup values. An empty key gives 0 here instead of wrapping around.
        const size_t last = key.size() ? key.size() - 1 : 0;
        for (size_t i = 1; i < last && i <= pose.size(); ++i) pose[i - 1] = number(key[i]);
        all.push_back({number(key[0u]), curve(key[last]), pose});
    }
    // The file may list keys in any order; keys on the same frame keep the order of the file.
    std::ranges::stable_sort(all, {}, &SkeletonData::BoneKey::frame);
    return all;
}

}  // namespace

const SkeletonData* SkeletonData::open(const std::string& path, const std::string& atlas) {
    // Never destroyed, so the returned pointers stay valid until the program ends. The key is the
    // skeleton's path alone: the atlas matters only when the file is first read.
    static auto& opened = *new std::unordered_map<std::string, std::unique_ptr<SkeletonData>>;
    const std::string fullPath = Files::fullPath(path);
    if (const auto known = opened.find(fullPath); known != opened.end()) return known->second.get();

    auto data = std::make_unique<SkeletonData>();
    data->path = path;
    // A failed read isn't stored, so the next call tries the file again.
    if (!data->read(Json::parse(Files::read(path)), Json::parse(Files::read(atlas)))) {
        Log::error("skeleton %s is missing or broken", path.c_str());
        return nullptr;
    }
    return (opened[fullPath] = std::move(data)).get();
}

bool SkeletonData::read(const Json& skeleton, const Json& atlas) {
    for (const Json& bone : skeleton["bones"].elements()) {
        // Searches only the bones read so far. A parent that is unknown or comes later gives -1,
        // which makes this bone a root.
        const int parent = indexOf(bones, bone["parent"].toText());
        bones.push_back({bone["name"].toText(),
                         parent,
                         {number(bone["x"]), number(bone["y"])},
                         number(bone["rotation"]),
                         number(bone["length"])});
    }
    for (const Json& json : skeleton["slots"].elements()) {
        const int bone = indexOf(bones, json["bone"].toText());
        // Unlike an unknown parent, an unknown bone makes the whole skeleton fail.
        if (bone < 0) return false;
        Slot slot{json["name"].toText(), size_t(bone)};
        slot.size = {number(json["width"]), number(json["height"])};
        const Transform middle = makeTransform({number(json["x"]), number(json["y"])}, number(json["rotation"]));
        // The file places the picture's middle. The shift to the corner is applied first, so it
        // turns with the picture: without rotation, a 40 x 20 picture at (100, 0) has its corner
        // at (80, -10).
        slot.place = middle * Transform::translation({-slot.size.width / 2, -slot.size.height / 2});
        // Must come before the lookup of the shown picture, so that the slot's own name has index
        // 0 even if nothing shows it.
        slot.variants.push_back({slot.name, atlas[slot.name].toText()});
        slot.shown = findOrAddVariant(slot, json["picture"], atlas);
        slot.hidden = json["hidden"].toBool();
        slots.push_back(std::move(slot));
    }
    // Comes last, as clips need the complete bones and slots and may add variants to the slots.
    for (const Json& clip : skeleton["clips"].elements()) readClip(clip, atlas);
    return !bones.empty() && !clips.empty();
}

void SkeletonData::readClip(const Json& json, const Json& atlas) {
    // A missing, zero or negative length becomes one frame.
    Clip clip{json["name"].toText(), std::max(number(json["length"]), 1.0f)};
    const Json& contact = json["contact"];
    if (contact.size() == 3) clip.contact = {number(contact[0u]), {number(contact[1]), number(contact[2])}};
    // Adds a list even for a bone without keys, so that bone indices also fit the clip.
    for (const Bone& bone : bones) clip.bones.push_back(boneKeys(json["bones"][bone.name]));
    for (Slot& slot : slots) {
        // [frame, picture, alpha, ease] or [frame, picture, alpha, tint, forward, ease]
        std::vector<SlotKey>& keys = clip.slots.emplace_back();
        for (const Json& key : json["slots"][slot.name].elements()) {
            // The long form has its ease at index 5, the short one at 3. [12, "face_win", 0.5,
            // "in"] is short and gets a white tint and no shift in the drawing order.
            const bool hasTint = key.size() >= 6;
            keys.push_back({number(key[0u]), curve(key[hasTint ? 5 : 3]), findOrAddVariant(slot, key[1], atlas),
                            number(key[2], 1), Color3B::hex(uint32_t(hasTint ? key[3].toInt64(0xFFFFFF) : 0xFFFFFF)),
                            hasTint ? key[4].toInt() : 0});
        }
        std::ranges::stable_sort(keys, {}, &SlotKey::frame);
    }
    clips.push_back(std::move(clip));
}

// Variants are only appended, so indices already stored in keys stay valid. A null name means that
// no picture is shown.
int SkeletonData::findOrAddVariant(Slot& slot, const Json& name, const Json& atlas) {
    if (name.isNull()) return -1;
    const int known = indexOf(slot.variants, name.toText());
    if (known >= 0) return known;
    slot.variants.push_back({name.toText(), atlas[name.toText()].toText()});
    return int(slot.variants.size()) - 1;
}

const SkeletonData::Clip* SkeletonData::findClip(const std::string& name) const {
    const int index = indexOf(clips, name);
    return index < 0 ? nullptr : &clips[size_t(index)];
}

size_t SkeletonData::findBone(const std::string& name) const { return size_t(std::max(indexOf(bones, name), 0)); }

// Go through the bones in index order and store each result in `parents` before asking for a
// child. The offset moves the bone along its parent's axes, and the parent's scale carries over to
// its children.
Transform SkeletonData::getBoneTransform(size_t bone, const Pose& pose, const std::vector<Transform>& parents) const {
    const auto& [turn, x, y, scaleX, scaleY] = pose;
    const Bone& setup = bones[bone];
    const Transform own = makeTransform(setup.at + Vec2{x, y}, setup.rotation + turn, {scaleX, scaleY});
    return setup.parent < 0 ? own : parents[size_t(setup.parent)] * own;
}

SkeletonData::Pose SkeletonData::Clip::poseAt(size_t bone, float frame) const {
    if (bones[bone].empty()) return setupPose;
    const auto keys = keyframesAt(bones[bone], frame);
    Pose pose;
    // Rotation is mixed as a plain number: keys at 350 and 10 degrees turn back through 180, not
    // across 0.
    for (size_t i = 0; i < pose.size(); ++i) pose[i] = keys.mix(keys.before.pose[i], keys.after.pose[i]);
    return pose;
}

Transform SkeletonData::makeTransform(Vec2 at, float rotation, Vec2 scale) {
    const float angle = rotation * std::numbers::pi_v<float> / 180, cos = std::cos(angle), sin = std::sin(angle);
    // Scales first, then rotates, then moves. At 90 degrees with scale (2, 1), the x axis becomes
    // (0, 2) and the y axis (-1, 0).
    return {cos * scale.x, sin * scale.x, -sin * scale.y, cos * scale.y, at.x, at.y};
}
