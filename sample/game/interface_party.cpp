// Images for the messenger, and for players who look for a party.
#include "sample/game/game_files.h"
#include "sample/game/interface_style.h"
#include "sample/game/parts.h"

namespace {

using style::ButtonState;

// --- The messenger's buttons: mail, chat, question, settings, leaving, locked, unlocked

using DrawMark = void (*)(Painter&, Vec2 at, Color);

// Like the other marks, it is painted around the point `at`, so that one loop can place them all
// and shift them together with a button. The two lines meet at one point below the middle and form
// the flap.
void DrawLetter(Painter& p, Vec2 at, Color color) {
    p.Fill(Ring(Box(at.x - 6, at.y - 4, 12, 9, 1), 1.2f), color);
    p.Fill(Line({at.x - 5.5f, at.y - 3.5f}, {at.x, at.y + 1}, 1.2f), color);
    p.Fill(Line({at.x, at.y + 1}, {at.x + 5.5f, at.y - 3.5f}, 1.2f), color);
}
void DrawTalk(Painter& p, Vec2 at, Color color) {
    p.Fill(Ring(Box(at.x - 6, at.y - 5, 12, 8, 3), 1.2f), color);
    // The tail begins one pixel above the lower end of the bubble, so that no gap appears between
    // them.
    p.Fill(Polygon({{at.x - 3, at.y + 2}, {at.x + 1, at.y + 2}, {at.x - 3, at.y + 6}}), color);
}
void DrawQuestion(Painter& p, Vec2 at, Color color) {
    p.DrawText(at.x, at.y - 5, "?", 13, color, Align::Center, true);
}
void DrawCogwheel(Painter& p, Vec2 at, Color color) {
    // Four lines through the centre give eight teeth. The diagonal arms use 4 and 4, a length of
    // about 5.7, to match the 5.5 of the straight ones.
    for (const Vec2 arm : {Vec2{5.5f, 0}, {0, 5.5f}, {4, 4}, {4, -4}})
        p.Fill(Line({at.x - arm.x, at.y - arm.y}, {at.x + arm.x, at.y + arm.y}, 2), color);
    p.Fill(Ellipse(at.x, at.y, 4, 4), color);
    // The hole is painted white, not cut out, so it stays white on a button of any colour.
    p.Fill(Ellipse(at.x, at.y, 1.7f, 1.7f), kWhite);
}
void DrawLeaving(Painter& p, Vec2 at, Color color) {
    p.Fill(Ellipse(at.x - 2, at.y - 3, 2.6f, 2.6f), color);
    p.Fill(Box(at.x - 6, at.y + 1, 8, 5, 2.5f), color);
    p.Fill(Line({at.x + 2.5f, at.y - 1}, {at.x + 7, at.y - 1}, 1.8f), color);
}
void DrawLock(Painter& p, Vec2 at, Color color) {
    // The shackle reaches down to 3 below the point, but the body starts at 1 above it. The
    // overlap hides the lower end of the ring.
    p.Fill(Ring(Box(at.x - 3.5f, at.y - 6, 7, 9, 3.5f), 1.5f), color);
    p.Fill(Box(at.x - 5, at.y - 1, 10, 7, 1), color);
}
void DrawOpenLock(Painter& p, Vec2 at, Color color) {
    // The shackle is moved to the right and the body to the left. Only the left leg still meets
    // the body, which ends at 4, while the right leg hangs free at 5.5 to 7.
    p.Fill(Ring(Box(at.x, at.y - 6, 7, 9, 3.5f), 1.5f), color);
    p.Fill(Box(at.x - 6, at.y - 1, 10, 7, 1), color);
}

void AddMessenger(GameFiles& files) {
    // The position in this list gives the number in the file name: DrawLetter becomes mesbtn_01
    // and DrawOpenLock mesbtn_07. A change of order would put the marks on other buttons.
    constexpr DrawMark kMarks[] = {DrawLetter,  DrawTalk, DrawQuestion, DrawCogwheel,
                                   DrawLeaving, DrawLock, DrawOpenLock};
    constexpr const char* kEndings[] = {"", "_a", "_b"};
    for (std::size_t i = 0; i < std::size(kMarks); ++i) {
        // The state is both a ButtonState and an index into kEndings, so the endings must stay in
        // the order of that enumeration.
        for (int state = 0; state < 3; ++state) {
            Painter button(24, 21);
            const auto look = static_cast<ButtonState>(state);
            // The face returns how far its content has to move in this state. The mark is shifted
            // by the same amount in both directions, so that it follows the face.
            const float moved = style::DrawButtonFace(button, look);
            kMarks[i](button, {12 + moved, 10.5f + moved},
                      state == 0 ? style::kCaption : style::LabelColor(look));
            AddInterfacePicture(
                files, BasicInterfacePath("mesbtn_0" + std::to_string(i + 1) + kEndings[state]), button);
        }
    }
    constexpr int kWidth = 7, kHeight = 40;
    for (const char* part : {"left", "mid", "right"}) {
        const bool isLeft = part[0] == 'l', isRight = part[0] == 'r';
        Painter bar(kWidth, kHeight);
        bar.Fill(Box(0, 0, kWidth, kHeight), style::kEdge);
        // Only the outer parts leave a column of the edge colour: the left one at x = 0, the right
        // one at x = 6. The middle part has edges just at the top and bottom, so copies of it can
        // stand side by side without a seam.
        const float left = isLeft ? 1 : 0, width = kWidth - (isLeft || isRight ? 1 : 0);
        bar.Fill(Box(left, 1, width, 22), style::kPanelShade);
        bar.Fill(Box(left, 23, width, 16), style::kPanel);
        AddInterfacePicture(files, BasicInterfacePath(std::string("mesbtn_") + part), bar);
    }
    Painter leader(11, 11);  // A crown.
    leader.Fill(Polygon({{0.5f, 2}, {3.4f, 5}, {5.5f, 0.8f}, {7.6f, 5}, {10.5f, 2}, {9.4f, 10}, {1.6f, 10}}),
                0xffc98e1e);
    // The gold shape is a little smaller than the dark one beneath, which remains visible as an
    // outline.
    leader.Fill(Polygon({{2, 5}, {3.7f, 6.4f}, {5.5f, 3}, {7.3f, 6.4f}, {9, 5}, {8.4f, 9}, {2.6f, 9}}),
                style::kGold);
    AddInterfacePicture(files, BasicInterfacePath("grp_leader"), leader);
}

// --- Players who look for a party

void AddSearch(GameFiles& files) {
    Painter talk(26, 20);
    style::DrawButtonFace(talk, ButtonState::Normal);
    DrawTalk(talk, {13, 10}, style::kCaption);
    AddInterfacePicture(files, BasicInterfacePath("direct_chat"), talk);
    Painter more(506, 36);
    more.Fill(Box(0, 0, 506, 36), style::kPanelShade);
    more.DrawText(253, 13, "More of them: double-click here", 12, style::kCaption, Align::Center);
    AddInterfacePicture(files, BasicInterfacePath("more_info"), more);
}

// Draws a meadow with a passing cloud. While the player looks for a party, a window shows an animal on this
// meadow.
Painter MakeMeadow(int frame, bool isNight) {
    constexpr int kWidth = 150, kHeight = 160;
    Painter scene(kWidth, kHeight);
    scene.Fill(Box(0, 0, kWidth, kHeight), isNight ? VerticalGradient(0, 0xff34406e, 110, 0xff8792c4)
                                                   : VerticalGradient(0, 0xff9fd0f5, 110, 0xffeef8ff));
    scene.Fill(Ellipse(118, 28, 13, 13), isNight ? 0xfff5f0cf : 0xffffdf7a);
    // The cloud moves 8 pixels to the right in each frame and starts at -20, partly outside the
    // picture. It would start again at frame 24, but the longest animation has 18 frames and ends
    // with the cloud at 116.
    const float cloud = static_cast<float>(frame * 8 % 190) - 20;
    for (const float x : {-11.0f, 0.0f, 12.0f})
        scene.Fill(Ellipse(cloud + x, 40 - (x == 0 ? 4 : 0), 12, 7), isNight ? 0xff9aa4cf : kWhite);
    scene.Fill(Ellipse(40, 160, 110, 52), isNight ? 0xff4d7a5c : 0xff9ccb74);
    scene.Fill(Ellipse(120, 172, 100, 52), isNight ? 0xff456f55 : 0xff88bd66);
    return scene;
}

// Describes one animation, not one animal: the same name can appear twice, awake and asleep. The
// name is used in the file names, and the number of frames decides how many pictures are made.
struct SearchAnimal {
    const char* name;
    int frames;
    Color fur;
    bool hasAntlers, isAsleep;
};
// The position in the table is the type number in the paths, so new entries belong at the end. All
// frame counts are multiples of 6, so the hop of 3 frames and the breath of 2 always finish a full
// cycle.
constexpr SearchAnimal kSearchAnimals[] = {{"tolotok", 6, 0xffc98d5a, false, false},
                                           {"tolotok", 6, 0xffc98d5a, false, true},
                                           {"별사슴", 18, 0xffb98b6a, true, false},
                                           {"별사슴", 12, 0xffb98b6a, true, true},
                                           {"mika", 12, 0xfff0e3d0, false, false}};

void DrawAntlers(Painter& scene, float y) {
    for (const float side : {-1.0f, 1.0f}) {
        // Mirrors a point at the animal's middle, x = 75, and measures upwards from y. For the
        // left side, at(10, 18) is (65, y - 18).
        const auto at = [=](float x, float up) { return Vec2{75 + side * x, y - up}; };
        scene.Fill(Line(at(10, 18), at(20, 40), 3.4f), 0xff8a6344);
        scene.Fill(Line(at(15, 29), at(28, 33), 3), 0xff8a6344);
    }
    scene.Fill(Polygon({{75, y - 46},
                        {79, y - 37},
                        {88, y - 36},
                        {81, y - 30},
                        {83, y - 21},
                        {75, y - 26},
                        {67, y - 21},
                        {69, y - 30},
                        {62, y - 36},
                        {71, y - 37}}),
               style::kGold);
}

// Draws the animal. It looks around and hops, or it breathes in its sleep.
Painter DrawSearchAnimal(const SearchAnimal& who, int frame) {
    constexpr Color kInk = 0xff3a2c26;
    Painter scene = MakeMeadow(frame, who.isAsleep);
    // Asleep, the body rises by 0 or 1 pixel. Awake, it rises by 0, 3 and 6.
    const float hop = who.isAsleep ? static_cast<float>(frame % 2) : static_cast<float>(frame % 3) * 3;
    const float y = 104 - hop;
    // The shadow does not use y. It stays on the ground at 143, where the feet are when hop is 0,
    // and this makes the hop visible.
    scene.Fill(Ellipse(75, 143, 32, 5), 0x50304030);
    scene.Fill(Ellipse(75, y + 22, 27, 20), who.fur);
    scene.Fill(Ellipse(75, y + 27, 17, 13), Mix(who.fur, kWhite, 0.55f));
    for (const float side : {-1.0f, 1.0f}) {
        scene.Fill(Ellipse(75 + side * 20, y - 19, 8, 10), who.fur);
        scene.Fill(Ellipse(75 + side * 14, y + 39, 9, 5), Mix(who.fur, kInk, 0.25f));
    }
    // The head comes after the ears, to cover their lower parts, and before the eyes, nose and
    // antlers, which lie on it.
    scene.Fill(Ellipse(75, y - 4, 28, 23), who.fur);
    // The eyes and the nose move together by -1.5, -0.5, 0.5 and 1.5, as if the head turned.
    const float look = who.isAsleep ? 0 : static_cast<float>(frame % 4) - 1.5f;
    const bool isBlinking = who.isAsleep || frame % 5 == 4;
    for (const float side : {-11.0f, 11.0f}) {
        const Vec2 eye{75 + side + look, y - 5};
        scene.Fill(
            isBlinking ? Line({eye.x - 4, eye.y}, {eye.x + 4, eye.y}, 1.8f) : Ellipse(eye.x, eye.y, 3, 4.2f),
            kInk);
    }
    scene.Fill(Ellipse(75 + look, y + 4, 3.4f, 2.4f), kInk);
    if (who.hasAntlers) DrawAntlers(scene, y);
    // The letters rise more than the body: they are at 70 when hop is 0, and at 103 - 34 - 3 = 66
    // when it is 1.
    if (who.isAsleep) scene.DrawText(106, y - 34 - hop * 3, "z z", 13, kWhite, Align::Left, true);
    return scene;
}

void AddSearchAnimals(GameFiles& files) {
    for (std::size_t type = 0; type < std::size(kSearchAnimals); ++type) {
        const std::string number = "0" + std::to_string(type);
        for (int frame = 0; frame < kSearchAnimals[type].frames; ++frame) {
            // Type 4 in frame 11 gives seekparty\type_04\seekparty_mika_04_11. The type has two
            // digits, but the frame is not padded.
            AddInterfacePicture(
                files,
                BasicInterfacePath("seekparty\\type_" + number + "\\seekparty_" + kSearchAnimals[type].name +
                                   "_" + number + "_" + std::to_string(frame)),
                DrawSearchAnimal(kSearchAnimals[type], frame));
        }
    }
}

}  // namespace

void AddPartyWindows(GameFiles& files) {
    AddMessenger(files);
    AddSearch(files);
    AddSearchAnimals(files);
}
