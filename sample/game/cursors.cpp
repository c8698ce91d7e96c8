// The mouse cursors: the arrow, and the other shapes, for example for talking to somebody, pressing a button,
// attacking, or turning the camera.
#include "sample/game/parts.h"
#include "sample/game/picture_sprite.h"

namespace {

constexpr int kSize = 36;
constexpr Vec2 kTip{4, 4};  // The pixel of the arrow's image that lies at the mouse position.
constexpr Color kDark = 0xff3a4668, kLight = 0xffffffff, kBlue = 0xff6f93dc, kShadow = 0x38202848;

Shape Arrow(Vec2 tip) {
    const auto at = [tip](float x, float y) { return Vec2{tip.x + x, tip.y + y}; };
    return Polygon({at(0, 0), at(0, 17.5f), at(4.2f, 13.8f), at(7.2f, 20), at(10.4f, 18.5f), at(7.5f, 12.4f),
                    at(13, 12)});
}

void DrawArrow(Painter& painter) {
    painter.Fill(Grow(Arrow({kTip.x + 1.5f, kTip.y + 2}), 0.8f), kShadow);
    painter.Fill(Grow(Arrow(kTip), 1), kDark);
    painter.Fill(Grow(Arrow(kTip), -0.3f), VerticalGradient(kTip.y, kLight, kTip.y + 20, 0xffb9ccf5));
}

// Draws a glove with a pointing forefinger.
void DrawHand(Painter& painter, bool isPressing) {
    const float down = isPressing ? 2 : 0;
    const auto glove = [down](float grow) {
        return std::vector{
            Grow(Line({6, 6 + down}, {12, 18}, 4.6f), grow),
            Grow(Line({13, 12 + down / 2}, {16, 19}, 4.4f), grow),
            Grow(Line({17.5f, 12.5f + down / 2}, {19, 19}, 4.2f), grow),
            Grow(Line({21.5f, 14.5f + down / 2}, {21.5f, 20}, 4), grow),
            Grow(Line({8, 18}, {14, 24}, 4.4f), grow),
            Grow(Ellipse(17.5f, 21.5f, 6.6f, 6), grow),
        };
    };
    for (const Shape& part : glove(1.1f)) painter.Fill(part, kDark);
    for (const Shape& part : glove(0)) painter.Fill(part, VerticalGradient(6, kLight, 27, 0xffd3dffa));
    painter.Fill(Box(13, 25.5f, 10.5f, 5, 2), kDark);
    painter.Fill(Box(14, 26.3f, 8.5f, 3.4f, 1), kBlue);
}

void DrawBalloon(Painter& painter) {
    for (const float grow : {1.0f, -0.2f}) {
        const Paint paint =
            grow > 0 ? VerticalGradient(0, kDark, 1, kDark) : VerticalGradient(4, kLight, 22, 0xffdde7fb);
        painter.Fill(Grow(Polygon({{9, 18}, {5, 26}, {16, 19}}), grow), paint);
        painter.Fill(Grow(Ellipse(17, 13, 12, 8.2f), grow), paint);
    }
    for (const float x : {12.0f, 17.0f, 22.0f}) painter.Fill(Ellipse(x, 13, 1.7f, 1.7f), kBlue);
}

// Draws two arrows around a point. This cursor appears while the player turns the camera.
void DrawTurn(Painter& painter) {
    for (const auto& [width, color] : {std::pair{5.0f, kDark}, std::pair{2.6f, kLight}}) {
        const float grow = (width - 2.6f) / 2;
        painter.Fill(Without(Ring(Ellipse(16, 16, 10.3f + grow, 7.3f + grow), width), Box(11, 18.4f, 10, 10)),
                     color);
        painter.Fill(Grow(Polygon({{12, 16}, {12, 26}, {5.5f, 21.5f}}), grow), color);
        painter.Fill(Grow(Polygon({{20, 16}, {20, 26}, {26.5f, 21.5f}}), grow), color);
    }
}

void DrawSword(Painter& painter) {
    const Shape blade = Polygon({{4, 4}, {9, 5.5f}, {22, 19}, {19, 22}, {5.5f, 9}});
    const Shape guard = Line({15.5f, 23.5f}, {23.5f, 15.5f}, 3);
    const Shape grip = Line({20, 20}, {27, 27}, 3.4f);
    for (const Shape& part : {blade, guard, grip}) painter.Fill(Grow(part, 1.1f), kDark);
    painter.Fill(blade, VerticalGradient(4, kLight, 22, 0xffb8c6dc));
    painter.Fill(Line({6, 6}, {19, 19}, 1), 0xff93a5c4);
    painter.Fill(grip, 0xffa8623c);
    painter.Fill(guard, 0xfff0c24c);
}

// Draws the mark on the ground under the actor that the player attacks or follows.
void DrawGroundMark(Painter& painter, float radius) {
    painter.Fill(Ring(Ellipse(18, 18, radius, radius * 0.7f), 2), 0xc0ffffff);
    painter.Fill(Ring(Ellipse(18, 18, radius * 0.6f, radius * 0.42f), 1.6f), 0xc06f93dc);
}

void DrawTarget(Painter& painter, Color color) {
    for (const auto& [grow, paint] : {std::pair{1.0f, kDark}, std::pair{0.0f, color}}) {
        painter.Fill(Ring(Ellipse(17, 17, 10 + grow, 10 + grow), 2.4f + 2 * grow), paint);
        for (const Vec2 side : {Vec2{0, -1}, Vec2{0, 1}, Vec2{-1, 0}, Vec2{1, 0}}) {
            painter.Fill(
                Grow(Line({17 + side.x * 6, 17 + side.y * 6}, {17 + side.x * 13, 17 + side.y * 13}, 2.2f),
                     grow),
                paint);
        }
    }
}

struct Cursor {
    Vec2 origin;
    float delay;
    std::vector<std::function<void(Painter&)>> pictures;
};

}  // namespace

void AddCursors(GameFiles& files) {
    constexpr Vec2 kFinger{5, 5}, kMiddle{17, 17}, kBalloon{5, 26}, kMark{18, 18};
    constexpr float kSlow = 12, kFast = 4;
    const auto hand = [](bool isPressing) {
        return [isPressing](Painter& painter) { DrawHand(painter, isPressing); };
    };
    const auto mark = [](float radius) {
        return [radius](Painter& painter) { DrawGroundMark(painter, radius); };
    };
    const auto target = [](Color color) { return [color](Painter& painter) { DrawTarget(painter, color); }; };

    const Cursor cursors[] = {
        {kTip, kSlow, {DrawArrow}},
        {kBalloon, kSlow, {DrawBalloon}},             // Cursor 1: for talking to somebody.
        {kFinger, kSlow, {hand(false), hand(true)}},  // Cursor 2: over a button.
        // Number 3 isn't a cursor, but the mark under the actor that the player attacks or follows.
        {kMark, kFast, {mark(9), mark(12), mark(15)}},
        {kMiddle, kSlow, {DrawTurn}},  // Cursor 4: while the camera turns.
        {kTip, kSlow, {DrawSword}},    // Cursor 5: over an enemy.
        {kFinger, kSlow, {hand(true)}},
        {kFinger, kSlow, {hand(false)}},
        {kMiddle, kSlow, {target(kLight)}},
        {kFinger, kSlow, {hand(true)}},
        {kMiddle, kSlow, {target(0xff8fb0f0)}},  // Cursor 10: for choosing a skill's target.
        {kMiddle, kSlow, {target(0xffff8a70)}},  // Cursor 11: over a target that the skill can hit.
    };
    PictureSprite sprite;
    for (const Cursor& cursor : cursors) {
        sprite.BeginAction(cursor.delay);
        for (const auto& draw : cursor.pictures) {
            Painter painter(kSize, kSize);
            draw(painter);
            sprite.AddFrame(painter, cursor.origin);
        }
    }
    sprite.AddTo(files, "cursors");
}
