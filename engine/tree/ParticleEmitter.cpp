/*
 * Emits, ages and draws particles configured by a property list. init() has to succeed first: it
 * fills the settings, whose positive rate and non-empty colours the later code relies on, and
 * schedules update(). Each step ages the particles, drops expired ones and emits new ones along
 * the node's path. draw() derives place, size, alpha and colour from the age and the values drawn
 * at emission, so only the age changes in between.
 */
#include "engine/tree/ParticleEmitter.h"

#include <cmath>
#include <numbers>

#include "kit/Files.h"
#include "kit/Log.h"
#include "kit/PropertyList.h"

namespace {

constexpr float radians = std::numbers::pi_v<float> / 180;

// A node that moves farther than this in one step was repositioned: no particles on the way.
constexpr float farthestStep = 150;

Color3B mix(Color3B from, Color3B to, float share) {
    // Adding 0.5 rounds to the nearest value: 200 to 100 at share 0.25 gives 175.5, stored as 175.
    const auto part = [share](int a, int b) { return uint8_t(float(a) + float(b - a) * share + 0.5f); };
    return {part(from.r, to.r), part(from.g, to.g), part(from.b, to.b)};
}

}  // namespace

bool ParticleEmitter::init(const std::string& file) {
    const Value list = PropertyList::read(file);
    if (list.toMap().empty()) return false;
    const auto number = [&](const char* key) { return list[key].toFloat(); };
    const auto range = [&](const char* key, const char* spread) { return RandomRange{number(key), number(spread)}; };
    const auto colour = [](const Value& text) {  // "#FFC940"
        const std::string name = text.toText();
        return Color3B::hex(name.empty() ? 0 : uint32_t(std::strtoul(&name[1], nullptr, 16)));
    };
    constexpr float highestRate = 10000;  // a second
    // The negated form also refuses a NaN rate. update() divides by the rate and emits that many
    // particles a second.
    if (list["texture"].isNone() || !(number("rate") > 0 && number("rate") <= highestRate)) {
        Log::error("%s isn't a valid particle system: its texture or a valid rate is missing", file.c_str());
        return false;
    }
    settings = {
        .blend = list["blend"].toText() == "add" ? Blend::Add : Blend::Normal,
        .rate = number("rate"),
        .life = range("life", "lifeSpread"),
        .speed = range("speed", "speedSpread"),
        .angle = range("angle", "spread"),
        .rotation = range("rotation", "rotationSpread"),
        .spin = range("spin", "spinSpread"),
        .area = {number("areaX"), number("areaY")},
        .gravity = {number("gravityX"), number("gravityY")},
        .startSize = number("startSize"),
        .endSize = number("endSize"),
        .sizeSpread = number("sizeSpread"),
        .startAlpha = number("startAlpha"),
        .endAlpha = number("endAlpha"),
        .changesColour = !list["endColour"].isNone(),
        .endColour = colour(list["endColour"]),
    };
    for (const Value& text : list["colours"].toList()) settings.colours.push_back(colour(text));
    // emit() takes an index modulo the size, so the list needs at least one colour.
    if (settings.colours.empty()) settings.colours.emplace_back();
    setPicture(list["texture"].toText());
    scheduleUpdate();
    return Node::init();
}

void ParticleEmitter::setPicture(Picture* newPicture) {
    if (newPicture) picture = newPicture;
}

float ParticleEmitter::random(RandomRange value) {
    return value.centre + std::uniform_real_distribution<float>(-1, 1)(generator) * value.spread;
}

void ParticleEmitter::emit(Vec2 origin, float age) {
    const float angle = random(settings.angle) * radians, speed = random(settings.speed);
    particles.push_back({
        .origin = origin,
        .start = {random({0, settings.area.x}), random({0, settings.area.y})},
        .speed = {std::cos(angle) * speed, std::sin(angle) * speed},
        .age = age,
        .life = random(settings.life),
        .size = random({1, settings.sizeSpread}),
        .rotation = random(settings.rotation),
        .spin = random(settings.spin),
        .colour = settings.colours[emitted++ % settings.colours.size()],
    });
}

void ParticleEmitter::update(float seconds) {
    for (Particle& p : particles) p.age += seconds;
    std::erase_if(particles, [](const Particle& p) { return p.age >= p.life; });

    const Vec2 origin = convertToWorldSpace({});
    // After a jump, both ends of the path are the new position, so the particles of this step
    // start there.
    const Vec2 from = origin.distance(lastPosition) < farthestStep ? lastPosition : origin;
    lastPosition = origin;
    // lastPosition is already up to date here, so a node shown again leaves no trail from where it
    // was hidden.
    if (!isVisible()) return particles.clear();
    // Spreads the particles of one step along the node's path, or fast movements would leave clumps.
    pending += settings.rate * seconds;
    for (; pending >= 1; pending -= 1) {
        // The particle's age at the end of the step. At a rate of 100, a step of 0.05 s and 0.5
        // left from before, pending is 5.5: five particles aged 0.045 down to 0.005 s, the first
        // placed 0.9 of the way back, and 0.5 is carried over.
        const float ago = (pending - 1) / settings.rate;
        emit(origin + (from - origin) * (ago / seconds), ago);
    }
}

void ParticleEmitter::draw(Canvas& canvas, const Transform& toWorld, float alpha) {
    if (!picture) return;
    const Size whole = picture->getSize();
    Transform place = toWorld;
    for (const Particle& p : particles) {
        if (!isMovingWithNode) {
            // Replaces only the translation: the node's current rotation and scale still act on
            // particles emitted earlier.
            place.tx = p.origin.x;
            place.ty = p.origin.y;
        }
        const float share = p.age / p.life;
        // Points divided by the picture's width give a scale: 30 points for a picture 60 wide are
        // 0.5.
        const float size =
            p.size * (settings.startSize + (settings.endSize - settings.startSize) * share) / whole.width;
        const float angle = (p.rotation + p.spin * p.age) * radians;
        // Computed afresh from the age, so the step length doesn't shape the path. Speed 100 and
        // gravity -50 give 200 - 100 = 100 after 2 s.
        const Vec2 at = p.start + p.speed * p.age + settings.gravity * (p.age * p.age / 2);
        const float c = std::cos(angle) * size, s = std::sin(angle) * size;
        const Transform own{c, -s, s, c, at.x, at.y};
        const Transform centred = Transform::translation({-whole.width / 2, -whole.height / 2});
        const Color3B colour = settings.changesColour ? mix(p.colour, settings.endColour, share) : p.colour;
        const float shown = alpha * (settings.startAlpha + (settings.endAlpha - settings.startAlpha) * share);
        // The matrices act from right to left: the picture's middle moves to the origin, is scaled
        // and turned there, then placed. Without the first, it would turn about its corner.
        canvas.picture(*picture, place * own * centred, whole, Canvas::colour(colour, shown), settings.blend);
    }
}
