// Inverse kinematics: bends a stroke so that it meets a given point.

#include <numbers>

#include "engine/figure/Skeleton.h"
#include "engine/tree/Ease.h"

namespace {

constexpr float framesPerSecond = 60;
constexpr float recovery = 14;  // frames in which the reach fades out after the contact
constexpr float degree = std::numbers::pi_v<float> / 180;

// The symmetric 2 x 2 matrix of damped least squares, summed over all joints.
struct NormalMatrix {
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
    const float sinceContact = frame - clip->contact->frame;
    return sinceContact >= recovery ? 0
                                    : 1 - ease::smoothstep(sinceContact < 0 ? -sinceContact / clip->contact->frame
                                                                            : sinceContact / recovery);
}

// Damped least squares: finds a small change of the joints, weighted by their mobility, that brings the tip to the
// target. Iterates in short steps, for which a rotation is nearly linear.
void Skeleton::reachFor(Vec2 target, std::span<const Joint> joints, float seconds) {
    if (!clip || !clip->contact || clip->contact->frame <= 0 || seconds <= 0 || joints.empty()) return;
    const float contactFrame = clip->contact->frame;
    reachSpeed = contactFrame / framesPerSecond / seconds;
    blendDuration = std::min(blendDuration, contactFrame / framesPerSecond);

    std::vector<size_t> chain;
    for (const Joint& joint : joints) chain.push_back(data->findBone(joint.bone));
    std::vector<Pose> poses;
    for (size_t i = 0; i < bones.size(); ++i) poses.push_back(clip->poseAt(i, contactFrame));
    reach.assign(bones.size(), Pose{});
    std::vector<Transform> transforms(bones.size());

    for (int iterations = 60; iterations > 0; --iterations) {
        for (size_t i = 0; i < bones.size(); ++i) transforms[i] = data->getBoneTransform(i, poses[i], transforms);
        const Vec2 tip = transforms[chain.back()] * Vec2{data->bones[chain.back()].length, 0};
        const Vec2 offset = target - tip;
        if (offset.length() < 0.5f) return;

        // Movement of the tip when the joint turns, weighted.
        const auto rotationEffect = [&](size_t i) {
            return Vec2{transforms[chain[i]].ty - tip.y, tip.x - transforms[chain[i]].tx} *
                   (degree * joints[i].angularMobility);
        };
        NormalMatrix matrix;
        for (size_t i = 0; i < chain.size(); ++i) {
            matrix.add(rotationEffect(i));
            matrix.add({joints[i].linearMobility.x, 0});
            matrix.add({0, joints[i].linearMobility.y});
        }
        const Vec2 correction = matrix.solve(offset * std::min(1.0f, 30 / offset.length()));
        for (size_t i = 0; i < chain.size(); ++i) {
            const Vec2 mobility = joints[i].linearMobility;
            const float change[] = {joints[i].angularMobility * dot(rotationEffect(i), correction),
                                    mobility.x * mobility.x * correction.x, mobility.y * mobility.y * correction.y};
            for (size_t k = 0; k < std::size(change); ++k) {
                poses[chain[i]][k] += change[k];
                reach[chain[i]][k] += change[k];
            }
        }
    }
}
