/*
 * Maps each emote to its skeleton files and the clip to play. Both functions use the same lookup,
 * so an emote that has no skeleton has no clip either.
 */
#include "simulation/avatar/Expression.h"

namespace {

struct Emote {
    const char *skeleton, *clip;
};
constexpr Emote emotes[] = {
    {"Proud/Expression_Proud_Big", "Proud"},
    {"Anger/Expression_Anger_Big", "Anger"},
    {"Cry/Expression_Cry_Big", "Cry"},
    {"Despise/Expression_Despise_Big", "Despise"},
    {"PickNose/Expression_Pick_Nose_Big", "Nose"},
    {"Fabulous/Expression_fabulous_Big", "fabulous"},
};

const Emote* find(ExpressionType type) {
    // The enum starts at 1 and the table at 0: Fabulous, 6, finds entry 5, while 0 and 7 give
    // null.
    const int index = int(type) - 1;
    return index >= 0 && index < int(std::size(emotes)) ? &emotes[index] : nullptr;
}

}  // namespace

RefPtr<Skeleton> Expression::createSkeleton(ExpressionType type) {
    const Emote* emote = find(type);
    if (!emote) return nullptr;
    const std::string path = std::string("Expression/") + emote->skeleton;
    return Skeleton::create(path + ".json", path + ".atlas");
}

void Expression::playAnimation(Skeleton* skeleton, ExpressionType type) {
    const Emote* emote = find(type);
    // A null skeleton is ignored, so the result of createSkeleton() can be passed on unchecked.
    if (skeleton && emote) skeleton->play(emote->clip, true);
}
