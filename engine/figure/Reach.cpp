// Inverse kinematics: bends a stroke so that it meets a given point.

#include <numbers>

#include "engine/figure/Skeleton.h"
#include "engine/tree/Ease.h"

namespace {

constexpr float framesPerSecond = 60;
constexpr float recovery = 14;  // frames in which the reach fades out after the contact
constexpr float degree = std::numbers::pi_v<float> / 180;

// The symmetric 2 x 2 matrix of damped least squares, summed over all joints.
struct Directions {
    float xx = 0.01f, xy = 0, yy = 0.01f;  // damping keeps it invertible

    void add(Vec2 d) { xx += d.x * d.x, xy += d.x * d.y, yy += d.y * d.y; }
    Vec2 solve(Vec2 offset) const {
        const float determinant = xx * yy - xy * xy;
        return Vec2{yy * offset.x - xy * offset.y, xx * offset.y - xy * offset.x} / determinant;
    }
};

float dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }

}  // namespace

std::optional<Vec2> Skeleton::findContact(const std::string& name) const {
    const Clip* found = data->findClip(name);
    if (!found || !found->contact) return std::nullopt;
    return found->contact->at;
}

float Skeleton::getReachWeight() const {
    if (reach.empty()) return 0;
    const float away = frame - clip->contact->frame;
    return away >= recovery ? 0 : 1 - ease::smooth(away < 0 ? -away / clip->contact->frame : away / recovery);
}

// Damped least squares: finds the smallest change of the joints, weighted by their mobility, that brings the tip to the
// place. Iterates in short steps, for which a rotation is nearly linear.
void Skeleton::reachFor(Vec2 target, std::span<const Joint> joints, float seconds) {
    if (!clip || !clip->contact || clip->contact->frame <= 0 || seconds <= 0 || joints.empty()) return;
    const float moment = clip->contact->frame;
    reachSpeed = moment / framesPerSecond / seconds;
    blendDuration = std::min(blendDuration, moment / framesPerSecond);

    std::vector<size_t> chain;
    for (const Joint& joint : joints) chain.push_back(data->findBone(joint.bone));
    std::vector<Pose> poses;
    for (size_t i = 0; i < bones.size(); ++i) poses.push_back(clip->poseAt(i, moment));
    reach.assign(bones.size(), Pose{});
    std::vector<Transform> limbs(bones.size());

    for (int rounds = 60; rounds > 0; --rounds) {
        for (size_t i = 0; i < bones.size(); ++i) limbs[i] = data->getBoneTransform(i, poses[i], limbs);
        const Vec2 tip = limbs[chain.back()] * Vec2{data->bones[chain.back()].length, 0};
        const Vec2 offset = target - tip;
        if (offset.length() < 0.5f) return;

        const auto turnOf = [&](size_t i) {
            return Vec2{limbs[chain[i]].ty - tip.y, tip.x - limbs[chain[i]].tx} * (degree * joints[i].turns);
        };
        Directions directions;
        for (size_t i = 0; i < chain.size(); ++i) {
            directions.add(turnOf(i));
            directions.add({joints[i].steps.x, 0});
            directions.add({0, joints[i].steps.y});
        }
        const Vec2 pull = directions.solve(offset * std::min(1.0f, 30 / offset.length()));
        for (size_t i = 0; i < chain.size(); ++i) {
            const Vec2 steps = joints[i].steps;
            const float change[] = {joints[i].turns * dot(turnOf(i), pull), steps.x * steps.x * pull.x,
                                    steps.y * steps.y * pull.y};
            for (size_t k = 0; k < std::size(change); ++k) {
                poses[chain[i]][k] += change[k];
                reach[chain[i]][k] += change[k];
            }
        }
    }
}
