/*
 * Records the node's path and draws it as a textured strip. update() ages the points, drops those
 * that have reached the fade time and adds one when the node has moved far enough; draw() turns
 * each point into a pair of corners across the path, with age choosing the place in the picture.
 */
#include "engine/tree/MotionStreak.h"

bool MotionStreak::init(float fadeTime, float minLength, float strokeWidth, Color3B colour, const std::string& name) {
    fade = fadeTime;
    minSegment = minLength;
    width = strokeWidth;
    blend = Blend::Normal;
    setColor(colour);
    setPicture(name);
    reset();
    scheduleUpdate();
    return picture && Node::init();
}

void MotionStreak::setPicture(const std::string& name) {
    // An unknown name keeps the previous picture, so init() fails only if there has never been
    // one.
    if (const RefPtr<Picture> found = Picture::find(name)) picture = found;
}

void MotionStreak::update(float seconds) {
    for (Point& point : points) point.age += seconds;
    std::erase_if(points, [this](const Point& point) { return point.age >= fade; });
    // Forgets the path while hidden, so no ribbon leads from the old place to where the node shows
    // up again.
    if (!isVisible()) return reset();
    if (points.empty() || points.back().at.distance(getPosition()) >= minSegment) points.push_back({getPosition(), 0});
}

void MotionStreak::draw(Canvas& canvas, const Transform& toWorld, float alpha) {
    if (points.empty()) return;
    // Undoes the node's own transform, because the points are in the parent's coordinates.
    const Transform parentToWorld = toWorld * getTransform().inverse();
    const uint32_t colour = Canvas::colour(getColor(), alpha);
    const Size whole = picture->getSize();
    const Rect &visible = picture->getVisibleArea(), &texCoords = picture->getTexCoords();
    // Leaves out trimmed margins: with a height of 20, a visible part from 5 to 15 and a width of
    // 8, the strip reaches from -2 to 2.
    const float low = (visible.bottom() / whole.height - 0.5f) * width,
                high = (visible.top() / whole.height - 0.5f) * width;

    std::vector<Point> path = points;
    // Closes the gap to the node, which may be almost `minSegment` from the last point.
    if (path.back().at != getPosition()) path.push_back({getPosition(), 0});
    std::vector<Canvas::Vertex> edges;
    std::vector<uint16_t> order;
    for (size_t i = 0; i < path.size(); ++i) {
        const Vec2 along = path[std::min(i + 1, path.size() - 1)].at - path[i > 0 ? i - 1 : 0].at;
        if (along.length() == 0) continue;
        const Vec2 across = Vec2{-along.y, along.x} / along.length();
        // With a fade time of 2 and a picture width of 100, an age of 0.5 gives 75.
        const float x = (1 - path[i].age / fade) * whole.width;
        const float u =
            texCoords.left() + std::clamp((x - visible.left()) / visible.size.width, 0.0f, 1.0f) * texCoords.size.width;
        // Taken from the corners rather than from `i`, as points without a direction are skipped.
        const uint16_t next = uint16_t(edges.size());
        edges.push_back({parentToWorld * (path[i].at + across * low), {u, texCoords.top()}, colour});
        edges.push_back({parentToWorld * (path[i].at + across * high), {u, texCoords.bottom()}, colour});
        if (next >= 2)
            order.insert(order.end(),
                         {uint16_t(next - 2), next, uint16_t(next - 1), uint16_t(next - 1), next, uint16_t(next + 1)});
    }
    canvas.triangles({&picture->getTexture(), blend}, edges, order);
}
