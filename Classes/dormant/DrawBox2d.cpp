/*
 * Shows a Box2D world on screen and pairs sprites with bodies, converting between pixels and
 * Box2D's metres wherever the two meet. For each frame DrawBox2d empties itself and has the world
 * call back its Draw... overrides, which collect dots, lines and polygons in the DrawNode; only
 * then is that collection drawn. Box2dSprite creates its body together with the picture, and the
 * methods that place or remove the one do the same to the other.
 */
#include "dormant/DrawBox2d.h"

#include <utility>
#include <vector>

namespace {

Vec2 pixels(const b2Vec2& metres) { return Vec2{metres.x, metres.y} * PixelsPerMetre; }
b2Vec2 metres(Vec2 pixels) { return {pixels.x / PixelsPerMetre, pixels.y / PixelsPerMetre}; }

Color4B ink(const b2Color& colour, float alpha = 1) {
    // Cuts off instead of rounding: 0.5 becomes 127, 1 becomes 255. Shares have to lie between 0
    // and 1, as larger ones don't fit the byte.
    const auto byte = [](float share) { return uint8_t(share * 255); };
    return {byte(colour.r), byte(colour.g), byte(colour.b), byte(colour.a * alpha)};
}

}  // namespace

// ---- The world

bool DrawBox2d::init(b2World* newWorld) {
    world = newWorld;
    // SetFlags() replaces the whole set, so AppendFlags() has an effect only after init().
    SetFlags(e_shapeBit | e_jointBit);
    return DrawNode::init();
}

void DrawBox2d::draw(Canvas& canvas, const Transform& toWorld, float alpha) {
    // Without this, the shapes of earlier frames would pile up.
    clear();
    // The world knows this drawer only during the call, so it keeps no pointer to a node that may
    // be gone later.
    world->SetDebugDraw(this);
    world->DebugDraw();
    world->SetDebugDraw(nullptr);
    DrawNode::draw(canvas, toWorld, alpha);
}

void DrawBox2d::DrawPolygon(const b2Vec2* corners, int32 count, const b2Color& colour) {
    // The remainder closes the outline: with four corners, the last line runs from 3 to 0.
    for (int i = 0; i < count; ++i) DrawSegment(corners[i], corners[(i + 1) % count], colour);
}

void DrawBox2d::DrawSolidPolygon(const b2Vec2* corners, int32 count, const b2Color& colour) {
    std::vector<Vec2> outline;
    for (int i = 0; i < count; ++i) outline.push_back(pixels(corners[i]));
    // The half-transparent filling comes first, so that the opaque outline lies on top.
    drawSolidPoly(outline, ink(colour, 0.5f));
    DrawPolygon(corners, count, colour);
}

void DrawBox2d::DrawCircle(const b2Vec2& middle, float radius, const b2Color& colour) {
    drawDot(pixels(middle), radius * PixelsPerMetre, ink(colour, 0.5f));
}

void DrawBox2d::DrawSolidCircle(const b2Vec2& middle, float radius, const b2Vec2& axis, const b2Color& colour) {
    DrawCircle(middle, radius, colour);
    // The line from the middle to the rim makes the rotation visible; the axis has length 1.
    DrawSegment(middle, middle + radius * axis, colour);
}

void DrawBox2d::DrawSegment(const b2Vec2& from, const b2Vec2& to, const b2Color& colour) {
    drawLine(pixels(from), pixels(to), ink(colour));
}

void DrawBox2d::DrawTransform(const b2Transform& place) {
    DrawSegment(place.p, place.p + 0.4f * place.q.GetXAxis(), {1, 0, 0});
    DrawSegment(place.p, place.p + 0.4f * place.q.GetYAxis(), {0, 1, 0});
}

void DrawBox2d::DrawPoint(const b2Vec2& at, float size, const b2Color& colour) {
    // Box2D gives the size of a point in pixels, unlike all lengths above, so it isn't scaled. It
    // is a diameter, while drawDot() takes a radius.
    drawDot(pixels(at), size / 2, ink(colour));
}

// ---- A body

bool Box2dSprite::init(const b2BodyDef& place, const std::string& picture, const PhysicsShape& shape,
                       b2World* newWorld) {
    if (picture.empty() ? !Sprite::init() : !Sprite::init(picture)) return false;
    world = newWorld;
    body = world->CreateBody(&place);
    shape.addFixtures(*body);
    setPosition(pixels(place.position));
    return true;
}

RefPtr<Box2dSprite> Box2dSprite::createBox(Size size, Vec2 middle, b2World* world) {
    b2BodyDef place;
    place.position = metres(middle);
    const RefPtr<Box2dSprite> box = create(place, "", {}, world);
    b2PolygonShape outline;
    // SetAsBox() wants half the width and height: 120 pixels become 60 / PixelsPerMetre.
    outline.SetAsBox(size.width / 2 / PixelsPerMetre, size.height / 2 / PixelsPerMetre);
    b2FixtureDef fixture;
    fixture.shape = &outline;
    fixture.friction = 1;
    fixture.restitution = 0.2f;
    fixture.density = 10;
    // The body copies the shape, so the local outline may go. A body definition is static by
    // default, which keeps the box in place.
    box->body->CreateFixture(&fixture);
    return box;
}

void Box2dSprite::setBox2dPosition(Vec2 at, float angle) {
    setPosition(at);
    body->SetTransform(metres(at), angle);
}

// Changes the shapes themselves, relative to their present size: scaling twice by 2 gives 4.
// Offsets from the body's origin grow too, so several fixtures keep their arrangement. Shapes
// other than circles and polygons stay as they are.
void Box2dSprite::setBox2dScale(float factor, b2Body& body) {
    for (b2Fixture* fixture = body.GetFixtureList(); fixture; fixture = fixture->GetNext()) {
        if (fixture->GetType() == b2Shape::e_circle) {
            auto& circle = static_cast<b2CircleShape&>(*fixture->GetShape());
            circle.m_radius *= factor;
            circle.m_p *= factor;
        } else if (fixture->GetType() == b2Shape::e_polygon) {
            auto& polygon = static_cast<b2PolygonShape&>(*fixture->GetShape());
            for (int i = 0; i < polygon.m_count; ++i) polygon.m_vertices[i] *= factor;
            polygon.m_centroid *= factor;
        }
    }
}

void Box2dSprite::destroy() {
    // The pointer is cleared along with the body, so a second call doesn't destroy it again.
    if (body) world->DestroyBody(std::exchange(body, nullptr));
    // Has to come last: the parent may hold the last reference to this sprite.
    removeFromParent();
}
