// Sprites that accompany people: emotions, marks for their status, the words that appear at hits, and the
// carts and falcons that follow them.
#include <cmath>
#include <initializer_list>
#include <numbers>
#include <string>

#include "sample/game/doll.h"
#include "sample/game/game_files.h"
#include "sample/game/parts.h"
#include "sample/game/picture_sprite.h"

namespace {

// Colours hold their opacity in the top byte, then red, green and blue. This one outlines most of
// the flat pictures below.
constexpr Color kInk = 0xff3a3350;

// Returns the angle in radians after `step` of `steps` equal parts of a full turn, so 1 of 4 gives
// a quarter turn. Steps beyond a full turn are fine, because the callers only take the sine and
// cosine.
float GetAngle(int step, int steps) {
    return 2 * std::numbers::pi_v<float> * static_cast<float>(step) / static_cast<float>(steps);
}

// ---- Emotions: a symbol in a bubble

// In the functions of this section, `m` is the middle of the symbol and `r` half its size.
Shape StarAt(Vec2 m, float r) {
    std::vector<Vec2> corners;
    for (int i = 0; i < 10; ++i) {
        // Even corners are tips and odd ones the notches between them, 36 degrees apart. Corner 0
        // points up, because y grows downwards and the cosine is subtracted.
        const float angle = GetAngle(i, 10), far = i % 2 == 0 ? r : r * 0.45f;
        corners.push_back({m.x + far * std::sin(angle), m.y - far * std::cos(angle)});
    }
    return Polygon(corners);
}

void DrawHeart(Painter& painter, Vec2 m, float r, Color color) {
    // Two overlapping lobes and a triangle make the heart. The colour should be opaque, as in the
    // table: each fill is blended over the last, so a translucent one would show the overlaps.
    for (const float side : {-1.0f, 1.0f})
        painter.Fill(Ellipse(m.x + side * r * 0.45f, m.y - r * 0.3f, r * 0.52f, r * 0.5f), color);
    painter.Fill(
        Polygon({{m.x - r * 0.92f, m.y - r * 0.1f}, {m.x + r * 0.92f, m.y - r * 0.1f}, {m.x, m.y + r}}),
        color);
}

void DrawNote(Painter& painter, Vec2 m, float r, Color color) {
    painter.Fill(Ellipse(m.x - r * 0.3f, m.y + r * 0.65f, r * 0.45f, r * 0.34f), color);
    // The stem stands at 0.08 of `r`, just inside the right edge of the head at -0.3 + 0.45 =
    // 0.15, so the two join.
    painter.Fill(Line({m.x + r * 0.08f, m.y + r * 0.6f}, {m.x + r * 0.08f, m.y - r * 0.9f}, r * 0.24f),
                 color);
    painter.Fill(Line({m.x + r * 0.08f, m.y - r * 0.9f}, {m.x + r * 0.7f, m.y - r * 0.4f}, r * 0.26f), color);
}

void DrawDrop(Painter& painter, Vec2 m, float r, Color color) {
    painter.Fill(Ellipse(m.x, m.y + r * 0.35f, r * 0.58f, r * 0.58f), color);
    painter.Fill(
        Polygon({{m.x - r * 0.5f, m.y + r * 0.1f}, {m.x + r * 0.5f, m.y + r * 0.1f}, {m.x, m.y - r}}), color);
}

void DrawBulb(Painter& painter, Vec2 m, float r, Color color) {
    painter.Fill(Ellipse(m.x, m.y - r * 0.25f, r * 0.68f, r * 0.68f), color);
    // The glass ends at -0.25 + 0.68 = 0.43 of `r` and the socket starts at 0.35, so no gap opens
    // between them. The socket has the ink colour whatever `color` is.
    painter.Fill(Box(m.x - r * 0.3f, m.y + r * 0.35f, r * 0.6f, r * 0.55f, 1), kInk);
}

// Draws the veins of an angry forehead, as in comics.
void DrawAnger(Painter& painter, Vec2 m, float r, Color color) {
    for (const float x : {-1.0f, 1.0f}) {
        for (const float y : {-1.0f, 1.0f}) {
            // Each quarter has a corner with two strokes that run outwards from it, sideways and
            // up or down. The space between the four corners stays open.
            const Vec2 corner{m.x + x * r * 0.3f, m.y + y * r * 0.3f};
            painter.Fill(Line(corner, {m.x + x * r * 0.9f, corner.y}, r * 0.24f), color);
            painter.Fill(Line(corner, {corner.x, m.y + y * r * 0.9f}, r * 0.24f), color);
        }
    }
}

void DrawStar(Painter& painter, Vec2 m, float r, Color color) { painter.Fill(StarAt(m, r), color); }

struct Emotion {
    const char* text;
    // Colours the text or the symbol. The bubble itself is white in each emotion.
    Color color;
    // Draws a symbol in place of the text. Null if the emotion shows its text.
    void (*draw)(Painter& painter, Vec2 middle, float radius, Color color) = nullptr;
};
// The emotions' sprite has one action (animation) for each emotion. The rows are in the order of the actions.
constexpr Emotion kEmotions[] = {
    {"!", 0xffd64a48},           {"?", 0xff4a7ac8},           {"", 0xff5a9a48, DrawNote},
    {"", 0xffe2507a, DrawHeart}, {"", 0xff4a9ad0, DrawDrop},  {"", 0xffe0b020, DrawBulb},
    {"", 0xffe07030, DrawAnger}, {"", 0xffc02828, DrawAnger}, {"$", 0xffc08a20},
    {"...", 0xff6a6478},         {"x", 0xffc02828},  // Emotion 10 ("x") also marks silenced players.
    {"", 0xffe0a020, DrawStar},
};
constexpr int kEmotionActions = 88;  // The actions without a row in `kEmotions` show a star.

// Adds one frame with the bubble and its symbol. `size` scales both around the middle of the
// picture, and 1 is the full size.
void AddBubble(PictureSprite& sprite, const Emotion& emotion, float size) {
    constexpr float kMiddle = 24;
    Painter painter(48, 48);
    const float radius = 17 * size;
    const auto draw = [&](float grow, Color color) {
        // The top of the tail, 11 below the middle, is hidden in the bubble, whose half height is
        // 17 * 0.86 = 14.6 at full size.
        painter.Fill(Polygon({{kMiddle - 5 * size - grow, kMiddle + 11 * size},
                              {kMiddle + 5 * size + grow, kMiddle + 11 * size},
                              {kMiddle, kMiddle + 22 * size + grow}}),
                     color);
        painter.Fill(Ellipse(kMiddle, kMiddle, radius + grow, radius * 0.86f + grow), color);
    };
    // The larger ink shape has to come first. The white one covers all but a rim of about 1.4
    // pixels.
    draw(1.4f, kInk);
    draw(0, kWhite);
    const float height = 20 * size;
    // A symbol takes half the height as its radius. `DrawText` wants the top of the capitals,
    // which are about 0.73 of the size high, so starting 0.36 above the middle centres them.
    if (emotion.draw != nullptr)
        emotion.draw(painter, {kMiddle, kMiddle}, height * 0.5f, emotion.color);
    else
        painter.DrawText(kMiddle, kMiddle - height * 0.36f, emotion.text, height, emotion.color,
                         Align::Center, true);
    // At full size the white tail ends at 24 + 22 = 46, the y given here, so its tip marks the
    // spot the bubble belongs to.
    sprite.AddFrame(painter, {kMiddle, 46});
}

void AddEmotions(GameFiles& files) {
    // The bubble pops up small, overshoots slightly, stays at full size for ten frames and shrinks
    // before it goes.
    constexpr float kSizes[] = {0.5f, 1.08f, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 0.6f};
    PictureSprite sprite;
    for (int action = 0; action < kEmotionActions; ++action) {
        // The table has 12 rows, so actions 0 to 11 are animated and 12 to 87 get a single still
        // frame. That frame uses the last row, so the star has to stay last.
        const bool isKnown = action < static_cast<int>(std::size(kEmotions));
        sprite.BeginAction(6);
        if (isKnown)
            for (const float size : kSizes) AddBubble(sprite, kEmotions[action], size);
        else
            AddBubble(sprite, kEmotions[std::size(kEmotions) - 1], 1);
    }
    sprite.AddButtonTo(files, "이팩트\\emotion");  // The list of emotions shows this sprite on buttons.
}

// ---- Status marks

void AddStars(GameFiles& files) {  // The stars that circle over a stunned actor's head.
    PictureSprite sprite;
    sprite.BeginAction(4);
    for (int frame = 0; frame < 8; ++frame) {
        Painter painter(64, 30);
        for (int star = 0; star < 3; ++star) {
            // The division is done in whole numbers, so the stars start at steps 0, 2 and 5 of 8,
            // about a third of a turn apart. Each frame moves them by one step, and a ninth frame
            // would equal the first.
            const float angle = GetAngle(frame + star * 8 / 3, 8);
            // The orbit is much wider than high, so it looks like a level circle seen from the
            // side. With a radius of 8 the stars reach from x = 1 to 63, just within the picture.
            const float x = 32 + 23 * std::cos(angle), y = 14 + 6 * std::sin(angle);
            painter.Fill(StarAt({x, y}, 8), kInk);
            painter.Fill(StarAt({x, y}, 6), 0xffffd84a);
        }
        // The y of 34 is below the picture's 30 rows, which lifts the stars clear of the point
        // they are attached to.
        sprite.AddFrame(painter, {32, 34});
    }
    sprite.AddTo(files, "이팩트\\Status-stun");
}

void AddSleep(GameFiles& files) {
    PictureSprite sprite;
    sprite.BeginAction(8);
    for (int frame = 0; frame < 6; ++frame) {
        Painter painter(48, 48);
        for (int letter = 0; letter < 3; ++letter) {
            // How far the letter is on its way, from 0 up to 1. The letters are a third apart and
            // start anew when they pass 1: frame 4 of letter 2 gives 0.67 + 0.67 = 1.33, which
            // becomes 0.33.
            const float way = std::fmod(static_cast<float>(frame) / 6 + static_cast<float>(letter) / 3, 1.0f);
            const Color color = WithAlpha(0xff7ab4f0, 1 - way * 0.8f);
            // On its way a letter moves right and up, grows from 9 towards 17 and fades towards a
            // fifth of its opacity.
            painter.DrawText(12 + 26 * way, 34 - 30 * way, "Z", 9 + 8 * way, color, Align::Center, true);
        }
        sprite.AddFrame(painter, {18, 54});
    }
    sprite.AddTo(files, "이팩트\\Status-sleep");
}

void AddCurse(GameFiles& files) {  // A cloud with the eyes of a skull. It looks the same from all sides.
    PictureSprite sprite;
    for (int direction = 0; direction < 8; ++direction) {
        sprite.BeginAction(8);
        for (int frame = 0; frame < 4; ++frame) {
            Painter painter(56, 52);
            // Moves the cloud by 0, 2, 0 and -2 pixels. The eyes are shifted by the same amount,
            // so they stay in place on it.
            const float sway = 2 * std::sin(GetAngle(frame, 4));
            for (const Vec2 puff : {Vec2{18, 28}, Vec2{38, 28}, Vec2{28, 20}, Vec2{28, 34}})
                painter.Fill(Ellipse(puff.x + sway, puff.y, 13, 12), 0xff4a3a5c);
            for (const float side : {-1.0f, 1.0f})
                painter.Fill(Ellipse(28 + sway + side * 7, 26, 3.6f, 4.6f), 0xffe04848);
            sprite.AddFrame(painter, {28, 70});
        }
    }
    sprite.AddTo(files, "이팩트\\Status-curse");
}

void AddIce(GameFiles& files) {
    const auto block = [](Painter& painter, float alpha) {
        // Both ends of the gradient are translucent, so what lies under the ice shows through.
        const auto paint = VerticalGradient(0, WithAlpha(0xffe8f8ff, 0.75f * alpha), 100,
                                            WithAlpha(0xff70b8f0, 0.7f * alpha));
        painter.Fill(Polygon({{14, 96}, {6, 40}, {24, 6}, {56, 4}, {76, 36}, {68, 96}}), paint);
        painter.Fill(Polygon({{26, 14}, {34, 12}, {24, 60}, {18, 58}}), WithAlpha(kWhite, 0.6f * alpha));
    };
    PictureSprite sprite;
    // Action 0 is the whole block, a single frame. Action 1, begun below, shows it bursting.
    sprite.BeginAction(4);
    Painter whole(82, 100);
    block(whole, 1);
    sprite.AddFrame(whole, {41, 92});
    sprite.BeginAction(3);
    for (int frame = 0; frame < 6; ++frame) {
        Painter painter(140, 120);
        // The shards start 8 pixels from the middle and fly 9 further in each frame, to 53 in the
        // last one.
        const auto far = static_cast<float>(frame) * 9 + 8;
        for (int shard = 0; shard < 9; ++shard) {
            const float angle = GetAngle(shard, 9), x = 70 + far * std::cos(angle),
                        y = 60 + far * std::sin(angle);
            // The opacity falls by a sixth for each frame, so the shards are still faintly visible
            // in the last one.
            painter.Fill(Polygon({{x - 8, y + 5}, {x, y - 9}, {x + 7, y + 4}}),
                         WithAlpha(0xffa8dcff, 1 - static_cast<float>(frame) / 6));
        }
        sprite.AddFrame(painter, {70, 100});
    }
    sprite.AddTo(files, "이팩트\\얼음땡");
}

void AddSmoke(GameFiles& files) {
    PictureSprite sprite;
    sprite.BeginAction(3);
    for (int frame = 0; frame < 8; ++frame) {
        Painter painter(120, 100);
        const auto age = static_cast<float>(frame);
        for (int puff = 0; puff < 7; ++puff) {
            const float angle = GetAngle(puff, 7), far = 10 + 4 * age;
            // The ring of puffs widens by 4 pixels a frame, is flattened to 0.7 of its width and
            // rises by 2 pixels a frame. The puffs shrink from 15 by 13 to 8 by 6 at the last age,
            // 7. More frames need a slower shrinking, because `Ellipse` divides by its radii and
            // the smaller one reaches 0 at age 13.
            painter.Fill(Ellipse(60 + far * std::cos(angle), 56 + far * 0.7f * std::sin(angle) - age * 2,
                                 15 - age, 13 - age),
                         WithAlpha(0xffe6e2ee, 0.85f - age / 10));
        }
        sprite.AddFrame(painter, {60, 82});
    }
    sprite.AddTo(files, "이팩트\\smoke");
}

// Returns the flash behind the damage of a critical hit.
Shape Burst(Vec2 m, float wide, float high) {
    constexpr int kSpikes = 11;
    std::vector<Vec2> corners;
    for (int i = 0; i < 2 * kSpikes; ++i) {
        // Even corners are the tips and odd ones the notches, at 0.62 of the way. `wide` and
        // `high` are scaled separately, so the flash can be flatter than a circle.
        const float angle = GetAngle(i, 2 * kSpikes), far = i % 2 == 0 ? 1 : 0.62f;
        corners.push_back({m.x + wide * far * std::sin(angle), m.y - high * far * std::cos(angle)});
    }
    return Polygon(corners);
}

// Adds the words that appear at hits. Like the digits of the damage, they are white, because the game colours
// them.
void AddWords(GameFiles& files) {
    // The position of a word is the number of its action, so the order matters. The null stands
    // for the flash, action 2.
    constexpr const char* kWords[] = {"miss", "guard", nullptr, "lucky"};
    for (const char* name : {"이팩트\\msg", "이팩트\\bluemsg"}) {
        PictureSprite sprite;
        for (const char* word : kWords) {
            sprite.BeginAction(4);
            // The flash has to be handled before any text is drawn, because `DrawText` takes a
            // `std::string_view`, which must not be made from a null pointer.
            if (word == nullptr) {
                Painter painter(72, 48);
                painter.Fill(Burst({36, 24}, 34, 22), kInk);
                painter.Fill(Burst({36, 24}, 31, 19.5f), kWhite);
                for (int frame = 0; frame < 2; ++frame) sprite.AddFrame(painter, {36, 24});
                continue;
            }
            for (int frame = 0; frame < 2; ++frame) {
                Painter painter(72, 20);
                // Four ink copies, each one pixel off in another direction, form the outline. The
                // white word has to come last to cover their middle.
                for (const Vec2 offset : {Vec2{-1, 0}, Vec2{1, 0}, Vec2{0, -1}, Vec2{0, 1}})
                    painter.DrawText(36 + offset.x, 4 + offset.y, word, 14, kInk, Align::Center, true);
                painter.DrawText(36, 4, word, 14, kWhite, Align::Center, true);
                sprite.AddFrame(painter, {36, 10});
            }
        }
        sprite.AddTo(files, name);
    }
}

// Adds the mask that hangs over an actor who is drawn with another job's sprite.
void AddMask(GameFiles& files) {
    PictureSprite sprite;
    sprite.BeginAction(4);
    Painter painter(36, 24);
    painter.Fill(Ellipse(18, 11, 16, 9), kInk);
    // This ellipse is 1.4 smaller in both radii than the ink below it, which leaves an even rim.
    painter.Fill(Ellipse(18, 11, 14.6f, 7.6f), 0xffd9a93c);
    for (const float x : {11.0f, 25.0f}) painter.Fill(Ellipse(x, 10.5f, 4, 2.6f), kInk);
    // The game draws this sprite high above the actor. The negative y moves the mask down.
    sprite.AddFrame(painter, {18, -26});
    sprite.AddTo(files, "이팩트\\costumebody");
}

// ---- Carts and falcons, which follow people and are seen from eight sides

struct Follower {
    const char* name;
    std::uint32_t wood = 0xa9754a;  // The colour of all parts made of `Material::Wood`.
};

// Renders the figure once for all directions and frames, then writes the same pictures for each
// kind with other shades of wood. `actions` must be at least 8, since the directions are always
// added.
void AddFollower(GameFiles& files, std::initializer_list<Follower> kinds, int actions, int frames,
                 void (*build)(Doll& doll, int frame)) {
    SpriteSheet sheet;
    sheet.colors = MakePeopleColors();
    ActionFile acts;
    for (int direction = 0; direction < 8; ++direction) {
        auto& motions = acts.actions.emplace_back();
        for (int frame = 0; frame < frames; ++frame) {
            Doll doll;
            build(doll, frame);
            Doll::View view = doll.Render(static_cast<float>(direction));
            // The image is appended only below, so the count so far is its index. The move there
            // comes after the size has been read.
            motions.push_back({{{.x = view.x,
                                 .y = view.y,
                                 .image = static_cast<int>(sheet.images.size()),
                                 .width = view.image.width,
                                 .height = view.image.height}}});
            sheet.images.push_back(std::move(view.image));
        }
    }
    // Further actions repeat the eight directions: action 17 is a copy of action 1. With 8 actions
    // the loop does nothing.
    for (int action = 8; action < actions; ++action) acts.actions.push_back(acts.actions[action % 8]);
    for (const Follower& kind : kinds) {
        // Only the colour table changes, so the pictures need no second rendering. Each kind
        // overwrites the shades of the one before.
        SetShades(sheet.colors, Material::Wood, kind.wood);
        const std::string path = std::string("sprite\\이팩트\\") + kind.name;
        files.Add(path + ".spr", WriteSpriteSheet(sheet));
        files.Add(path + ".act", WriteActions(acts));
    }
}

void BuildCart(Doll& doll, int frame) {
    // Seven planks, from -9 to 9. The steps are whole numbers, which floats hold exactly, so the
    // last plank is not lost to rounding.
    for (float x = -9; x <= 9; x += 3) doll.AddLimb({x, 9, -13}, {x, 9, 11}, 1.9f, 1.9f, Material::Wood);
    for (const float side : {-1.0f, 1.0f}) {
        doll.AddLimb({side * 11, 15, -13}, {side * 11, 15, 11}, 2, 2, Material::Wood);
        doll.AddLimb({side * 7, 10, 12}, {side * 5, 14, 25}, 1.2f, 1.2f, Material::Leather);
        // The rim is a ring of 24 balls around the axle at height 8. It is the same in each frame,
        // and only the spokes turn.
        for (int i = 0; i < 24; ++i) {
            const float angle = GetAngle(i, 24);
            doll.AddBall({side * 14, 8 + 7 * std::sin(angle), 7 * std::cos(angle)}, {1.3f, 1.3f, 1.3f},
                         Material::Leather);
        }
        for (int spoke = 0; spoke < 3; ++spoke) {
            // Three bars through the hub make six spokes, 60 degrees apart. Each frame turns them
            // by 15 degrees, so after the cart's four frames they look as they did at first and
            // the loop has no jump. Another number of frames needs another step.
            const float angle = GetAngle(spoke, 6) + GetAngle(frame, 24);
            const Vec3 way{0, 6.5f * std::sin(angle), 6.5f * std::cos(angle)};
            doll.AddLimb(Vec3{side * 14, 8, 0} - way, Vec3{side * 14, 8, 0} + way, 0.8f, 0.8f,
                         Material::Wood);
        }
    }
    doll.AddLimb({-11, 15, -13}, {11, 15, -13}, 2, 2, Material::Wood);
    doll.AddBall({-4, 15, -4}, {6, 6, 6}, Material::Cloth);
    doll.AddBall({5, 14, 4}, {5, 5, 6}, Material::Trim);
    doll.AddBall({4, 15, -7}, {4.5f, 5, 4.5f}, Material::Green);
}

void BuildFalcon(Doll& doll, int frame) {
    // A beat of the wings takes four frames: 0, 7, 0 and -7. The falcon's nine frames hold two
    // beats and end in the pose they began with.
    const float flap = 7 * std::sin(GetAngle(frame, 4));
    doll.AddBall({0, 20, 0}, {3.6f, 3.8f, 7}, Material::Wood);
    doll.AddBall({0, 23, 7}, {3, 3, 3.2f}, Material::White);
    doll.AddLimb({0, 22.5f, 10}, {0, 21, 12}, 1.1f, 0.4f, Material::Gold);
    doll.AddLimb({0, 20, -6}, {0, 18, -14}, 2.4f, 3, Material::Leather);
    for (const float side : {-1.0f, 1.0f}) {
        doll.AddBall({side * 1.8f, 24, 9}, {0.7f, 0.7f, 0.7f}, Material::Eye);
        // The inner wing moves 0.6 times as far as the tip, which bends the wing. Its end and the
        // start of the outer part are the same point, so these two expressions must change
        // together.
        doll.AddLimb({side * 3, 21, 0}, {side * 12, 21 + flap * 0.6f, -1}, 2.6f, 2.2f, Material::Wood);
        doll.AddLimb({side * 12, 21 + flap * 0.6f, -1}, {side * 20, 20 + flap, -4}, 2.2f, 0.8f,
                     Material::Leather);
    }
}

}  // namespace

// Each call builds its sprites from scratch, so none depends on one before it.
void AddOverhead(GameFiles& files) {
    AddEmotions(files);
    AddStars(files);
    AddSleep(files);
    AddCurse(files);
    AddIce(files);
    AddSmoke(files);
    AddWords(files);
    AddMask(files);
    // Kinds without a colour keep the default wood.
    AddFollower(files,
                {{"손수레"},
                 {"손수레1", 0xb0503c},
                 {"손수레2", 0x5f8f4a},
                 {"손수레3", 0x4f78b0},
                 {"손수레4", 0xd8cfc0},
                 {"슈노손수레"}},
                8, 4, BuildCart);
    // The falcon gets 24 actions, three rounds of the eight directions, all with the same
    // animation.
    AddFollower(files, {{"매"}, {"매2"}}, 24, 9, BuildFalcon);
}
