// Tests the characters of players: their appearance, their states, and the player's own character.
#include <set>

#include "core/act_res.h"
#include "core/spr_res.h"
#include "sample/writers/sprite_writer.h"
#include "session/character/job_names.h"
#include "session/character/jobs.h"
#include "session/character/player_state.h"
#include "session/map/server_clock.h"
#include "session/skills/skill_book.h"
#include "session/skills/skill_ids.h"
#include "session/skills/status_ids.h"
#include "tests/support/actor_scene.h"
#include "ui/mode_messages.h"
#include "world/actors/blur_pc.h"
#include "world/actors/player.h"
#include "world/actors/tables/status_looks.h"
#include "world/effects/vex_effect.h"
#include "world/objects/item.h"
#include "world/objects/skill.h"
#include "world/view/pick.h"
#include "world/view/view.h"

namespace {

// Keeps one tiny sprite in memory and writes it under whatever names a test needs. A test writes
// the files first and adds the character afterwards, because the layers are looked up by these
// names when the character appears or changes.
class PcTest : public ActorScene {
protected:
    PcTest() {
        LoadSpriteNames();
        // 104 actions are 13 poses with 8 directions each. The pose for skills begins at action
        // 96, so its last direction needs action 103.
        ActionFile body{.actions = {104, {4, ActionMotion{}}}};
        for (auto& action : body.actions)
            for (ActionMotion& motion : action) motion.clips = {{.image = 0, .width = 8, .height = 8}};
        m_act = WriteActions(body);
        m_spr = WriteSpriteSheet({.images = {{8, 8, std::vector<std::uint8_t>(64, 1)}}});
        WriteSprite("인간족\\몸통\\남\\검사_남");
    }

    void WriteSprite(const std::string& name) {
        screen.Folder().Write("sprite\\" + name + ".act", m_act);
        screen.Folder().Write("sprite\\" + name + ".spr", m_spr);
    }
    // The id is a parameter so that one test can tell several characters apart. Fields that aren't
    // set here keep their defaults, and the tests change them before they add the character.
    static ActorRecord Swordsman(int id = 7) {
        ActorRecord record;
        record.id = id;
        record.job = kSwordman;
        record.sex = 1;
        record.cell = {10, 10};
        record.speed = 100;
        return record;
    }
    CPc* AddPc(const ActorRecord& record) {
        // The world owns the character. The returned pointer is valid until the world removes the
        // object, for example through RemoveObject.
        CPc* pc = world.AddActor(std::make_unique<CPc>());
        pc->AppearStanding(record);
        return pc;
    }
    // A layer without a resource gives an empty name, so a missing sprite can be compared like any
    // other.
    static std::string NameOf(const CRes* resource) { return resource != nullptr ? resource->GetName() : ""; }
    static std::string GetActName(const CPc& pc, int layer) {
        const std::string name = NameOf(pc.m_layers[layer].act);
        // Without a backslash, rfind returns npos, and npos + 1 is 0, so the whole name is kept.
        return name.empty() ? name : name.substr(name.rfind('\\') + 1);
    }

private:
    std::string m_act, m_spr;
};

TEST_F(PcTest, WeaponSpriteIsThatOfTheItemOrItsClass) {
    // Item 1102 gets files of its own and must show them. Item 1101 has none, so it falls back to
    // the sprite of its weapon class.
    WriteSprite("인간족\\검사\\검사_남_1102");
    WriteSprite("인간족\\검사\\검사_남_1102_검광");
    const struct {
        // The low 16 bits of `items` hold one item and the high 16 bits the other. The shift binds
        // tighter than the bitwise or, so 1101 | 1201 << 16 is item 1101 with item 1201 above it.
        int job, items;
        const char *weapon, *trail;
    } kCases[] = {
        {1, 0, "", ""},
        {1, 1101, "검사_남_검", "검사_남_검_검광"},
        {1, 1102, "검사_남_1102", "검사_남_1102_검광"},
        {1, 501, "", ""},
        {2, 1450, "마법사_남_롯드", ""},  // A magician shows a lance as a staff.
        {12, 1101 | 1201 << 16, "어세신_남_검", "어세신_남_검_검광"},
        {12, 1201 | 1201 << 16, "어세신_남_단검_단검", "어세신_남_단검_단검_검광"},
        {4046, 1101, "", "태권소년_남_발광"},
        {4050, 1101, "", ""},
    };
    const auto lastPart = [](const std::string& path) { return path.substr(path.rfind('\\') + 1); };
    for (const auto& test : kCases) {
        const WeaponFiles files = GetWeaponItemFiles(test.job, 1, test.items);
        EXPECT_EQ(lastPart(files.weapon), test.weapon) << test.job << " " << test.items;
        EXPECT_EQ(lastPart(files.trail), test.trail) << test.job << " " << test.items;
    }
}

TEST_F(PcTest, AppearanceFollowsTheRecord) {
    for (const char* name :
         {"인간족\\검사\\검사_남_검", "방패\\검사\\검사_남_가드", "인간족\\머리통\\남\\7_남"})
        WriteSprite(name);
    ActorRecord record = Swordsman();
    // The number of a head isn't the number in its file name: head 3 is drawn from file 7.
    record.head = 3;
    // The low half is the weapon and the high half the shield. Item 2101 is stored as shield 1,
    // which is the kind of shield and not the item.
    record.weapon = 1101 | 2101 << 16;
    record.bodyPalette = 1;
    record.pose = ActorRecord::kSits;
    record.headDirection = 9;
    const CPc* pc = AddPc(record);
    EXPECT_EQ(GetActName(*pc, kLayerBody), "검사_남.act");
    EXPECT_EQ(GetActName(*pc, kLayerHead), "7_남.act");
    EXPECT_EQ(GetActName(*pc, kLayerWeapon), "검사_남_검.act");
    EXPECT_EQ(GetActName(*pc, kLayerShield), "검사_남_가드.act");
    EXPECT_EQ(pc->m_shield, 1);
    EXPECT_EQ(pc->m_useOwnPalette, 0);
    EXPECT_EQ(pc->m_state, kStateSit);
    // While a character sits, its motion is the direction of its head, not a step of an animation.
    // So 9 is limited to 2.
    EXPECT_EQ(pc->m_curMotion, 2) << "the head can only turn to two sides";

    record.head = 99;
    record.weapon = 0;
    // Number 99 isn't a known head and is replaced by 13.
    EXPECT_EQ(AddPc(record)->m_headNum, 13);
}

TEST_F(PcTest, WingsCantBeClicked) {
    constexpr int kSpan = 300;
    // The image is 8 pixels wide and is stretched by 300 / 8 = 37.5 to the full span.
    ActionMotion spread{.clips = {{.width = kSpan, .height = 8, .scaleX = kSpan / 8.0f}}};
    const std::string name = "sprite\\로브\\wings\\남\\검사_남";
    screen.Folder().Write(name + ".act", WriteActions({.actions = {104, {4, spread}}}));
    screen.Folder().Write(name + ".spr",
                          WriteSpriteSheet({.images = {{8, 8, std::vector<std::uint8_t>(64, 1)}}}));
    // The script answers 'wings' for any robe, which is the folder that the files above were
    // written to.
    screen.RunLua("function ReqRobSprName() return 'wings' end");
    ActorRecord record = Swordsman();
    record.robe = 1;
    CPc* pc = AddPc(record);
    // If the robe weren't loaded, the place beside the body would be empty anyway and the test
    // would prove nothing.
    ASSERT_TRUE(pc->m_robeLayer.IsLoaded());
    CView view(world);
    view.m_targetAt = pc->m_pos;
    view.JumpToTargets();
    // Rendering enters the character into this global tree. Entries from before would answer the
    // search as well, so they are removed first.
    g_actorPickTree.Clear();
    pc->Render(view.m_viewMatrix);
    const auto isFoundAt = [&](int x) {
        return g_actorPickTree.FindAt(static_cast<float>(pc->m_screenX + x),
                                      static_cast<float>(pc->m_screenY)) != nullptr;
    };
    // At a scale of 1, the wings reach 150 pixels to each side and the body 4. The second place,
    // 75 pixels from the middle, is on the wings but off the body.
    EXPECT_TRUE(isFoundAt(0) && !isFoundAt(kSpan / 4));
}

// A change of the body must be visible at once. If its file is missing, nothing is drawn.
TEST_F(PcTest, MountsAndCostumesChangeTheBody) {
    WriteSprite("인간족\\몸통\\남\\기사_남");
    WriteSprite("인간족\\몸통\\남\\페코페코_기사_남");
    WriteSprite("인간족\\몸통\\남\\결혼_남");
    ActorRecord record = Swordsman();
    record.job = kKnight;
    CPc* pc = AddPc(record);
    // The cases run in this order on one character, so each option is also taken away again and
    // the usual body has to come back.
    const struct {
        std::uint32_t option;
        const char* body;
    } kCases[] = {{kOptionMount, "페코페코_기사_남.act"},
                  {0, "기사_남.act"},
                  {kOptionWedding, "결혼_남.act"},
                  {0, "기사_남.act"}};
    for (const auto& test : kCases) {
        pc->SetEffectState(kBodyWell, test.option, 0, true);
        EXPECT_EQ(GetActName(*pc, kLayerBody), test.body) << test.option;
        // The same option must give the same body to a character that appears with it as to one
        // that changes while it is in view.
        record.option = test.option;
        EXPECT_EQ(GetActName(*AddPc(record), kLayerBody), test.body) << test.option;
    }
}

TEST_F(PcTest, ShowsTwoWeaponsOrWeaponAndShield) {
    constexpr int kDaggers = 1201 | 1201 << 16, kDaggerAndGuard = 1201 | 2101 << 16;
    WriteSprite("인간족\\어세신\\어세신_남_단검_단검");
    ActorRecord record = Swordsman();
    record.job = kAssassin;
    record.weapon = kDaggers;
    // The character appears in wedding clothes. When this option ends, both daggers from the
    // record must be shown, so they mustn't be lost in the meantime.
    record.option = kOptionWedding;
    CPc* pc = AddPc(record);
    pc->SetEffectState(kBodyWell, 0, 0, true);
    EXPECT_EQ(GetActName(*pc, kLayerWeapon), "어세신_남_단검_단검.act");
    // The high half can hold a shield or a second weapon. A change from one to the other has to
    // set or clear m_shield too.
    pc->SetWeaponAndShield(kDaggerAndGuard);
    EXPECT_EQ(pc->m_shield, 1);
    pc->SetWeaponAndShield(kDaggers);
    EXPECT_EQ(pc->m_shield, 0);
}

TEST_F(PcTest, MissingActionShowsTheStandingOne) {
    // Actions are grouped by pose, 8 directions each, so 16 + 3 is the third pose in direction 3.
    // The file below has the first 8 actions and no more.
    constexpr int kDirection = 3, kStrikes = 16 + kDirection;
    screen.Folder().Write("sprite\\figure.act", WriteActions({.actions = {8, {2, ActionMotion{}}}}));
    CRenderObject shape;
    shape.LoadSprite("figure");
    shape.m_curAction = kStrikes;
    shape.m_curMotion = 1;
    const CActRes& act = *shape.GetActRes();
    // Action 19 is missing, so its direction, 19 % 8 = 3, is kept and the pose becomes the first
    // one. The motion goes back to 0, although the object is at motion 1. The addresses are
    // compared, so it must be that very motion.
    EXPECT_EQ(&shape.GetMotionToDraw(act), &act.GetMotion(kDirection, 0));
}

// Returns where the centre of the upper edge (`side` is -1) or of the lower edge (1) is drawn.
Vec3 GetEdge(const SpriteQuad& quad, float side) {
    // The quad holds an upright rectangle and the angle by which it is turned about its centre.
    // The edge must be turned in the same way.
    const int angle = static_cast<int>(quad.angle);
    // The distance from the centre to the edge, negative for the upper one. For a height of 16 and
    // an angle of 90 degrees, the upper edge has -8 and ends up 8 pixels to the right of the
    // centre.
    const float half = side * (quad.bottom - quad.top) / 2;
    return {(quad.left + quad.right) / 2 - half * SinDeg(angle),
            (quad.top + quad.bottom) / 2 + half * CosDeg(angle), 0};
}

TEST_F(PcTest, VisualFlagsMoveAllLayersTogether) {
    constexpr int kSize = 16;
    CView view(world);
    view.JumpToTargets();
    CPc* pc = AddPc(Swordsman());
    view.m_targetAt = pc->m_pos;
    view.JumpToTargets();
    SprImage image;
    image.width = image.height = kSize;
    // The head is placed exactly one image height above the body, so its lower edge lies on the
    // upper edge of the body as long as both move alike.
    const CSprClip body{.x = -8, .y = -kSize}, head{.x = -8, .y = -2 * kSize};
    for (const VisualFlags flag : {kVisualSquash, kVisualShake, kVisualBounce, kVisualSpin}) {
        pc->m_visualFlags = flag;
        pc->m_effectCounter = 10;
        const BodyPlace place = pc->ProjectBody(view.m_viewMatrix);
        SpriteQuad bodyQuad, headQuad;
        ASSERT_TRUE(pc->RenderLayer(place, {.clip = &body, .image = &image}, bodyQuad));
        ASSERT_TRUE(pc->RenderLayer(place, {.clip = &head, .image = &image}, headQuad));
        // The angle is cut to whole degrees in GetEdge, so the edges needn't meet exactly. About
        // one pixel is accepted.
        EXPECT_LE((GetEdge(headQuad, 1) - GetEdge(bodyQuad, -1)).Length(), 1.01f) << flag;
    }
}

// A character in front is translucent, either in its image or as a whole. The one behind must stay visible.
TEST_F(PcTest, TranslucentCharacterDoesntHideTheOneBehind) {
    const auto write = [this](const std::string& name, int size, std::uint32_t color) {
        const Picture picture{size, size, std::vector<std::uint32_t>(std::size_t{1} * size * size, color)};
        const ActionClip clip{.y = -size / 2, .width = size, .height = size, .kind = kTrueColorImage};
        const std::string path = "sprite\\인간족\\몸통\\남\\" + name;
        screen.Folder().Write(path + ".spr", WriteSpriteSheet({.trueColorImages = {picture}}));
        screen.Folder().Write(path + ".act", WriteActions({.actions = {104, {4, {.clips = {clip}}}}}));
    };
    write("검사_남", 80, 0xffff0000);
    // This blue image has an alpha of 0x40 in its own pixels, while the next one is opaque and
    // gets the same alpha, 64, through SetColor. Both ways must look the same.
    write("마법사_남", 40, 0x400000ff);
    write("궁수_남", 40, 0xff0000ff);
    CView view(world);
    view.JumpToTargets();
    AddPc(Swordsman());
    for (const auto& [job, alpha] : {std::pair{kMagician, 255}, {kArcher, 64}}) {
        ActorRecord record = Swordsman(8);
        record.job = job;
        record.cell.y -= 1;  // In front of the swordsman.
        CPc* small = AddPc(record);
        small->SetColor(alpha, 255, 255, 255);
        // Green is in neither character. If the one in front hid the one behind, the background
        // would shine through and the colour would be far off.
        g_3dDevice.Clear(0xff00ff00);
        world.RenderObjects(view.m_viewMatrix);
        g_renderer->DrawScene();
        const std::uint32_t seen = screen.Pixel(small->m_screenX, small->m_screenY - 25);
        // A quarter of blue over red: 255 * 64 / 255 = 0x40 of blue, and 255 * 191 / 255 = 0xbf of
        // red remains.
        EXPECT_TRUE(AreColorsSimilar(seen, 0xbf0040, 8)) << job << std::hex << ' ' << seen;
        // Otherwise the next character would be blended with this one too.
        world.RemoveObject(small);
    }
}

// The marks and windows of a character are placed beside its position on the screen, in whole pixels. This
// position mustn't tremble while the camera turns.
TEST_F(PcTest, ScreenPositionStaysWhileTheCameraTurns) {
    CView view(world);
    CPlayer* player = world.GetPlayer();
    std::set<std::pair<int, int>> pixels;
    for (int i = 0; i < 1000; ++i) {
        // 1000 steps of 0.36 degrees are one full turn of the camera.
        view.m_targetLongitude = static_cast<float>(i) * 0.36f;
        view.JumpToTargets();
        player->UpdateScreenPos(view.m_viewMatrix);
        pixels.emplace(player->m_screenX, player->m_screenY);
    }
    // The set keeps different positions once, so a tremble by a single pixel would add a second
    // entry.
    EXPECT_EQ(pixels.size(), 1);
}

TEST_F(PcTest, ReturnsToTheReadyPoseAfterAnAttack) {
    CPc* pc = AddPc(Swordsman());
    EXPECT_EQ(pc->m_baseAction, 0);
    pc->SetState(kStateAttack);
    EXPECT_EQ(pc->m_baseAction, 80);
    AdvanceTime(1000);
    EXPECT_EQ(pc->m_state, kStateStand);
    // The state is standing again, but the pose is the ready one at 32 and not the idle one at 0
    // that the character began with.
    EXPECT_EQ(pc->m_baseAction, 32);
    pc->SetState(kStateUseSkill);
    EXPECT_EQ(pc->m_baseAction, 96);
    AdvanceTime(1000);
    EXPECT_EQ(pc->m_state, kStateStand);
    pc->SetState(kStateSit);
    pc->SetState(kStateUseSkill);
    // A skill doesn't interrupt sitting: SetState leaves the state as it was.
    EXPECT_EQ(pc->m_state, kStateSit);
    pc->TurnHead(1);
    AdvanceTime(32);
    // The motion follows the head that was turned to side 1 and doesn't run on with time.
    EXPECT_EQ(pc->m_curMotion, 1);
    pc->SetState(kStateDead);
    AdvanceTime(2000);
    EXPECT_TRUE(IsInWorld(pc)) << "a dead character stays until the server removes it";
    // The motion of death stops at the last of the four motions instead of starting again.
    EXPECT_EQ(pc->m_curMotion, 3);
    pc->StartFadeOut();
    AdvanceTime(600);
    EXPECT_FALSE(IsInWorld(pc));
}

// A character that doesn't stand up again could neither sit down nor talk to anybody.
TEST_F(PcTest, StandsAgainAfterEverySkill) {
    constexpr int kLongestMotion = 3000, kSong = 16, kDance = 17;
    std::vector<CPc*> people;
    for (int state = kStateSpecial; state <= kStateArchbishop; ++state) {
        // The id of each character is the number of its state, so a failure below names the state
        // that got stuck.
        people.push_back(AddPc(Swordsman(state)));
        people.back()->SetState(ActorState{state});
    }
    AdvanceTime(kLongestMotion + 100);
    for (const CPc* pc : people) {
        EXPECT_EQ(pc->m_state, kStateStand) << pc->m_gid;
        // For the song and the dance, the special motion goes on after the state has returned to
        // standing.
        EXPECT_EQ(pc->HasSpecialMotion(), pc->m_gid == kSong || pc->m_gid == kDance) << pc->m_gid;
    }
}

// For each footprint, its effect and the direction in which it points.
std::vector<std::pair<int, int>> s_prints;

// An effect row holds a plain function without data of its own. The template makes one function
// for each id, so that the record tells the left print from the right one.
template <int kPrint>
void RecordFootprint(CVexEffect& fx) {
    // The function runs in every frame of the effect, but a print must be counted once, in its
    // first frame.
    if (fx.GetFrame() == 0) s_prints.emplace_back(kPrint, static_cast<int>(fx.m_owner->m_rotation));
}

TEST_F(PcTest, LeavesFootprintsWhereItWalks) {
    constexpr int kLeft = 326, kRight = 327, kEast = 135;
    // Registration takes a pointer to the rows. Static storage keeps them valid after the test has
    // ended.
    static constexpr EffectRow kPrints[] = {{kLeft, 340, {}, RecordFootprint<kLeft>},
                                            {kRight, 340, {}, RecordFootprint<kRight>}};
    RegisterEffectRows(kPrints, std::size(kPrints));
    // The list is shared by the whole program, so prints from an earlier run must go.
    s_prints.clear();
    CPc* pc = AddPc(Swordsman());
    pc->m_option |= kOptionFootprints;
    AdvanceTime(800);
    EXPECT_TRUE(s_prints.empty()) << "an actor that stands leaves no footprints";
    for (int tick = 0; tick < 24; ++tick) {
        // The position is moved directly, without a walk. 24 ticks cover 24 units to the east,
        // enough for one print of each foot.
        pc->m_pos.x += 1;
        AdvanceTime(16);
    }
    // One more tick lets a print from the last step run its first frame.
    AdvanceTime(16);
    // It doesn't matter which foot comes first.
    std::ranges::sort(s_prints);
    EXPECT_EQ(s_prints, (std::vector<std::pair<int, int>>{{kLeft, kEast}, {kRight, kEast}}));
}

TEST_F(PcTest, AfterImagesHaveTheColourOfTheirStatus) {
    static constexpr EffectRow kRow{.id = kAfterImagesEffect, .duration = 100, .tick = [](CVexEffect&) {}};
    RegisterEffectRows(&kRow, 1);
    const auto colorOf = [](const AfterImageTint& tint) { return Rgb(tint.red, tint.green, tint.blue); };
    CPc* pc = AddPc(Swordsman());
    for (const StatusLook& look : kStatusLooks) {
        // Looks without a tint have no colour to compare, and a tint counts here if the first
        // effect is the one with the after-images.
        if (look.tint == nullptr || look.effects.first != kAfterImagesEffect) continue;
        pc->ShowStatus(look.status, true, 0);
        CVexEffect* images = pc->FindEffect(kAfterImagesEffect);
        ASSERT_NE(images, nullptr) << look.status;
        EXPECT_EQ(colorOf(images->GetState<AfterImageTint>()), colorOf(*look.tint)) << look.status;
        // The status ends before the next one begins, so FindEffect can't return the images of an
        // earlier status.
        pc->ShowStatus(look.status, false, 0);
    }
}

TEST_F(PcTest, CopiesFadeWithoutTheirSource) {
    CPc* pc = AddPc(Swordsman());
    // Counts the calls of OnProcess up to and including the one that returns false. The copies
    // aren't in the world, so AdvanceTime wouldn't reach them.
    const auto livesFor = [this](CBlurPC* copy) {
        for (int tick = 1;; ++tick)
            if (!copy->OnProcess()) return tick;
    };
    auto blur = std::make_unique<CBlurPC>(*pc);
    auto vision = std::make_unique<CHalluPC>(*pc);
    // This destroys the source, and `pc` mustn't be used any more. The copies must live on with
    // what they took over when they were made.
    world.RemoveObject(pc);
    blur->SetTint(1, 2, 3);
    // The tint sets red, green and blue. The top byte, 0xb4 or 180, is the opacity at the
    // beginning of the fade.
    EXPECT_EQ(blur->m_color, 0xb4010203);
    EXPECT_EQ(GetActName(*blur, kLayerBody), "검사_남.act");
    EXPECT_EQ(livesFor(blur.get()), 23);
    EXPECT_GT(livesFor(vision.get()), 160);
}

// --- The player's own character

class PlayerTest : public PcTest {
protected:
    // The player is built from the session, so speed, range and position are set before
    // CreatePlayer. After one tick the recorded requests are cleared, and each test counts from
    // zero.
    PlayerTest() {
        g_session.m_status.speed = 100;
        g_session.m_status.attackRange = 1;
        g_session.SetPlayerPos(5, 5, 0);
        world.ClearObjects();
        world.CreatePlayer();
        me = world.GetPlayer();
        AdvanceTime(16);
        screen.requests.clear();
    }
    // Plays the part of the server: it confirms a walk that begins now, at the place where the
    // player is drawn, even in the middle of a cell.
    void AnswerWalk(const Cell& to) {
        const SubCell here = ConvertToCellSub(me->m_pos.x, me->m_pos.z);
        me->Walk(WalkRecord{g_session.m_serverClock.Now(), here, to});
    }

    void PutItem(int id, const Cell& cell) {
        auto item = std::make_unique<CItem>();
        item->m_objectId = id;
        const GroundPoint place = ConvertToWorld(cell);
        item->m_pos = {place.x, 0, place.z};
        world.AddItem(std::move(item));
    }

    // The template accepts any kind of request, whatever its result and arguments are. Calls are
    // matched by number alone, so their arguments don't matter.
    template <typename Result, typename... Args>
    int CountRequests(Request<Result, Args...> request) const {
        return static_cast<int>(std::ranges::count(screen.requests, request.number, &RequestCall::Number));
    }

    // Belongs to the world. After ClearObjects and CreatePlayer it must be fetched again.
    CPlayer* me = nullptr;
};

TEST_F(PlayerTest, RequestsOneWalkAtATime) {
    me->WalkTo({8, 5});
    me->WalkTo({9, 5});
    EXPECT_EQ(CountRequests(kModeWalk), 1);
    AdvanceTime(1040);
    me->WalkTo({9, 5});
    EXPECT_EQ(CountRequests(kModeWalk), 2) << "the request is repeated after a timeout";
    AnswerWalk({9, 5});
    EXPECT_EQ(me->m_state, kStateWalk);
    // Four cells at 100 ms each take 400 ms, so the walk is over by then.
    AdvanceTime(600);
    EXPECT_EQ(me->m_state, kStateStand);
    EXPECT_EQ(ConvertToCell(me->m_pos.x, me->m_pos.z), (Cell{9, 5}));
}

TEST_F(PlayerTest, WalksToTheLastClickedCell) {
    constexpr Cell kClicks[] = {{8, 5}, {5, 8}, {8, 8}, {5, 8}, {3, 5}};
    for (const int travelTime : {0, 64, 256}) {
        for (const int pause : {32, 112, 176, 304}) {
            screen.requests.clear();
            // `due` is the time when the answer to the pending request arrives, and 0 means that
            // none is on its way. With a travel time of 0, the answer comes in the same tick.
            int answers = 0, due = 0;
            for (int time = 0; time < 3200; time += 16) {
                // All pauses are multiples of the tick of 16 ms, so no click is skipped. Even with
                // the longest pause, the last click is at 4 * 304 = 1216 ms and leaves about 2
                // seconds for the walk.
                if (time % pause == 0 && time / pause < std::ssize(kClicks))
                    me->WalkTo(kClicks[time / pause]);
                if (me->m_walkRequest.IsWaiting() && due == 0) due = time + travelTime;
                if (me->m_walkRequest.IsWaiting() && time >= due) {
                    AnswerWalk(me->m_askedCell);
                    ++answers;
                    due = 0;
                }
                AdvanceTime(16);
            }
            EXPECT_EQ(ConvertToCell(me->m_pos.x, me->m_pos.z), kClicks[std::size(kClicks) - 1])
                << "a click every " << pause << " ms, responses after " << travelTime;
            EXPECT_EQ(CountRequests(kModeWalk), answers) << "only one request is pending at a time";
        }
    }
}

TEST_F(PlayerTest, AttackWaitsUntilThePlayerCanMove) {
    AddActor(9, kMonster, {6, 5});
    me->SetEffectState(kBodyFrozen, 0, 0, true);
    me->BeginAttacks(9, PlayerIntent::kDone);
    AdvanceTime(100);
    // The attack is held back but not forgotten: it is requested in the first tick after the
    // player thaws.
    EXPECT_EQ(CountRequests(kModeAction), 0);
    me->SetEffectState(kBodyWell, 0, 0, true);
    AdvanceTime(16);
    EXPECT_EQ(CountRequests(kModeAction), 1);
}

TEST_F(PlayerTest, OutdatedConditionsDontHoldThePlayerBack) {
    // This job has a sprite in these tests. Without one, an attack would end at once.
    g_session.m_playerJob = kSwordman;
    g_session.SetPlayerSex(1);
    for (const BodyState condition : {kBodyStone, kBodyFrozen, kBodyStunned, kBodyAsleep}) {
        // The session still holds a condition when the player is created. It may be outdated, so
        // it mustn't block anything until the server sends it again.
        g_session.m_appearance.bodyState = condition;
        world.ClearObjects();
        world.CreatePlayer();
        me = world.GetPlayer();
        AddActor(9, kMonster, {6, 5});
        screen.requests.clear();
        me->BeginAttacks(9, PlayerIntent::kDone);
        AdvanceTime(16);
        EXPECT_EQ(CountRequests(kModeAction), 1) << condition;
        me->SetState(kStateAttack);
        AdvanceTime(1000);
        EXPECT_EQ(me->m_state, kStateStand) << "the attack ends: " << condition;
        me->WalkTo({8, 5});
        EXPECT_EQ(CountRequests(kModeWalk), 1) << condition;
        AnswerWalk({8, 5});

        me->SetEffectState(condition, 0, 0, false);
        // The walk that was just answered ends in this time, so the condition alone can stop the
        // next request.
        AdvanceTime(1040);
        me->WalkTo({9, 5});
        EXPECT_EQ(CountRequests(kModeWalk), 1) << "the server has sent the condition again: " << condition;

        me->OnDied();
        me->Revive();
        me->WalkTo({9, 5});
        EXPECT_EQ(CountRequests(kModeWalk), 2) << "the condition has ended with the death: " << condition;
    }
}

TEST_F(PlayerTest, WalksIntoAttackRangeIfThereIsAPath) {
    constexpr int kRange = 3;
    // The player comes from x = 5 and needs a distance of 3, so on free ground it stops at x = 15
    // - 3 = 12.
    constexpr Cell kPrey{15, 5};
    constexpr struct {
        const char* what;
        // The columns from `water` to `waterEnd` are water, from the southern edge up to the row `top`.
        int water, waterEnd, top;
        Cell islet, place;
    } kCases[] = {
        {"free ground", 0, 0, 0, {}, {12, 5}},
        {"an obstacle where the player would stop", 12, 13, 6, {}, {13, 5}},
        {"a pond on the way", 8, 14, 8, {}, {14, 5}},
        {"a pond with an island on the way", 8, 14, 8, {12, 5}, {14, 5}},
        {"a monster on an island, within range of the shore", 8, 19, 8, kPrey, {13, 8}},
        {"a monster on an island, out of range of the shore", 8, 19, 20, kPrey, kNoCell},
    };
    g_session.m_status.attackRange = kRange;
    AddActor(9, kMonster, kPrey);
    for (const auto& [what, water, waterEnd, top, islet, place] : kCases) {
        // Water from earlier cases stays on the map. This works because each case covers at least
        // the columns and rows of the one before, and turns its island into water unless it has
        // the same one.
        for (int x = water; x < waterEnd; ++x)
            for (int y = 0; y < top; ++y) world.GetAttr()->GetCell(x, y)->type = Cell{x, y} == islet ? 0 : 5;
        // Where no path exists, nothing is asked, and the cell from the previous case would still
        // be here.
        me->m_askedCell = kNoCell;
        me->BeginAttacks(9, PlayerIntent::kDone);
        // Nobody answers these walks. The time is long enough for the pending request to expire,
        // so the next case can ask again.
        AdvanceTime(1100);
        EXPECT_EQ(me->m_askedCell, place) << what;
        EXPECT_EQ(me->GetIntent().IsAttack(), place != kNoCell) << what;
    }
    // The last case has left this cell as an island in the water.
    PutItem(44, kPrey);
    me->BeginPickUp(44);
    AdvanceTime(16);
    EXPECT_EQ(me->GetIntent().kind, PlayerIntent::kNothing) << "there is no path to the item";
}

TEST_F(PlayerTest, CastsBesideAHugeMonster) {
    AddActor(9, kMonster, {15, 15})->m_modelKind = kHugeModel;
    me->BeginSkillOnActor(9, {.skillId = 600, .level = 1});
    AdvanceTime(16);
    // The test doesn't say where the player should stop. Whichever cell it asks for must be near
    // enough to use the skill.
    AnswerWalk(me->m_askedCell);
    AdvanceTime(1000);
    EXPECT_EQ(CountRequests(kModeSkillOnActor), 1);
}

TEST_F(PlayerTest, UsesSkillsOnCellsAndSkillUnits) {
    constexpr int kUnit = 44, kIceWall = 141;
    CSkill* wall = world.AddSkill(std::make_unique<CSkill>(kUnit));
    wall->InitFromRecord({.objectId = kUnit, .job = kIceWall, .cell = {6, 5}});
    me->BeginSkillOnCell({6, 5}, {.skillId = 12, .level = 1});
    AdvanceTime(16);
    EXPECT_EQ(CountRequests(kModeSkillOnCell), 1);
    // A skill on a unit uses the same request as a skill on an actor.
    me->BeginSkillOnUnit(kUnit, {.skillId = 12, .level = 1});
    AdvanceTime(16);
    EXPECT_EQ(CountRequests(kModeSkillOnActor), 1);
    me->BeginSkillOnUnit(kUnit, {});
    AdvanceTime(16);
    EXPECT_EQ(CountRequests(kModeAction), 1) << "without a skill, the player attacks the unit";
}

TEST_F(PlayerTest, ShowsEachStatus) {
    constexpr int kEffects = 1000;
    // Gives every effect id from 1 to 999 a row that does nothing and lasts 100 seconds, so that
    // no effect ends by itself before it is looked at.
    static const std::vector<EffectRow> rows = [] {
        std::vector<EffectRow> all;
        for (int id = 1; id < kEffects; ++id) all.push_back({id, 100000, {}, [](CVexEffect&) {}});
        return all;
    }();
    RegisterEffectRows(rows.data(), rows.size());
    SkillInfo gazing;
    gazing.id = kStarGazingSkill;
    gazing.level = 3;
    g_session.m_skillBook.player.Update(gazing);
    // Puts all that a status can visibly change here into one text. Two texts differ if an effect
    // or the mount has come or gone.
    const auto describe = [&] {
        std::string text = me->m_transformed ? "rides" : "";
        for (int id = 1; id < kEffects; ++id)
            if (me->HasEffect(id)) text += " " + std::to_string(id);
        return text;
    };
    for (const StatusLook& look : kStatusLooks) {
        const bool isOfSky = look.status == kEclipseStatus;  // This status only darkens the sky.
        if (isOfSky || look.when == StatusLook::kOnlyEnds) continue;
        // An effect left over from another status would already be in `before`, and a status with
        // the same effect would seem to show nothing.
        me->ReleaseAllEffects();
        const std::string before = describe();
        me->ShowStatus(look.status, true, 3);
        EXPECT_NE(describe(), before) << look.status;
        me->ShowStatus(look.status, false, 3);
    }
}

TEST_F(PlayerTest, WalkEndsTheAttack) {
    AddActor(9, kMonster, {9, 5});
    me->BeginAttacks(9, PlayerIntent::kDone);
    me->OnTargetOutOfReach(9);
    EXPECT_EQ(me->GetIntent().kind, PlayerIntent::kChase);
    me->WalkTo({3, 5});
    // Such a message can still arrive after the player has chosen to walk away. It mustn't start
    // the chase again.
    me->OnTargetOutOfReach(9);
    EXPECT_FALSE(me->GetIntent().IsAttack());
}

TEST_F(PlayerTest, WalkWaitsUntilThePlayerStands) {
    me->SetState(kStateSit);
    me->WalkTo({8, 5});
    EXPECT_EQ(CountRequests(kModeWalk), 0);
    me->SetState(kStateStand);
    // The walk was remembered while the player sat. Standing up sends it at once, without a tick
    // in between.
    EXPECT_EQ(CountRequests(kModeWalk), 1);
    me->WalkTo({5, 8});  // While the first request is still pending.
    me->SetState(kStateSit);
    // Lets the first request expire, so that it can't be the reason why no second one is sent.
    AdvanceTime(1040);
    me->SetState(kStateStand);
    AdvanceTime(16);
    EXPECT_EQ(CountRequests(kModeWalk), 1) << "a walk from before the player sat down is dropped";
}

TEST_F(PlayerTest, WalksToAnItemAndTakesIt) {
    PutItem(44, {8, 5});
    me->WalkTo({5, 15});
    AnswerWalk({5, 15});
    screen.requests.clear();
    me->BeginPickUp(44);  // While the player walks to another cell.
    AdvanceTime(48);
    EXPECT_EQ(CountRequests(kModeWalk), 1);
    EXPECT_EQ(CountRequests(kModePickUp), 0);
    // The server stops the player at 7,5, beside the item and not on it.
    AnswerWalk({7, 5});
    AdvanceTime(160);
    me->SetState(kStateHit);  // A hit must not make the player forget the item.
    // Ends the walk early at its goal, and the next tick finds the item within reach.
    me->PlaceOn({7, 5});
    AdvanceTime(16);
    EXPECT_EQ(CountRequests(kModePickUp), 1);
    EXPECT_EQ(me->GetIntent().kind, PlayerIntent::kNothing);
}

TEST_F(PlayerTest, AttacksOnceOrRepeatedly) {
    TestActor* target = AddActor(9, kMonster, {6, 5});
    enum Release { kNever, kBeforeBlow, kAfterBlow };
    for (const Release release : {kNever, kBeforeBlow, kAfterBlow}) {
        screen.requests.clear();
        me->BeginAttacks(9, PlayerIntent::kButtonReleased);
        if (release == kBeforeBlow) me->OnButtonReleased();
        AdvanceTime(1300);
        if (release == kAfterBlow) me->OnButtonReleased();
        // One request is enough even for repeated attacks. The player doesn't send another one for
        // the next blow.
        EXPECT_EQ(CountRequests(kModeAction), 1) << release;
        EXPECT_EQ(me->GetIntent().kind, release == kNever ? PlayerIntent::kAttack : PlayerIntent::kNothing);
        // The intent may already be gone here, but the target is still remembered. In
        // WalkEndsTheAttack the same message has no effect, because a walk came in between.
        me->OnTargetOutOfReach(9);
        EXPECT_TRUE(me->GetIntent().IsAttack())
            << "the player follows a target that has moved away: " << release;
    }
    target->SetState(kStateDead);
    me->BeginAttacks(9, PlayerIntent::kDone);
    screen.requests.clear();
    AdvanceTime(1300);
    // A dead target isn't attacked, although it is still in the world. Once it is removed, the
    // intent ends too.
    EXPECT_EQ(CountRequests(kModeAction), 0);
    world.RemoveActorById(9);
    AdvanceTime(16);
    EXPECT_EQ(me->GetIntent().kind, PlayerIntent::kNothing);
}

TEST_F(PlayerTest, TurnsTheHeadBeforeTheBody) {
    const struct {
        Cell cell;
        int facing, head;
    } kCases[] = {{{5, 8}, 180, 0}, {{8, 8}, 180, 1}, {{8, 8}, 135, 0}, {{5, 2}, 45, 1}};
    for (const auto& test : kCases) {
        me->TurnTo(test.cell);
        EXPECT_NEAR(me->m_rotation, static_cast<float>(test.facing), 0.01f)
            << test.cell.x << " " << test.cell.y;
        EXPECT_EQ(me->m_headDir, test.head) << test.cell.x << " " << test.cell.y;
    }
}

}  // namespace
