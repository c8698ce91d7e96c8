// Tests which packets clicks in the world send.
#include "gamemode/input/attack_rules.h"
#include "gamemode/input/follow_target.h"
#include "gamemode/input/mouse_over.h"
#include "session/camera_settings.h"
#include "session/character/player_state.h"
#include "session/companions/companions.h"
#include "session/map/map_state.h"
#include "session/map/server_clock.h"
#include "session/options.h"
#include "tests/support/game_screen.h"
#include "ui/frame_window.h"
#include "ui/window_types.h"
#include "world/higher_layers.h"
#include "world/objects/mouse_pointer.h"
#include "world/view/pick.h"
#include "world/view/view.h"

namespace {

// Job numbers of the test actors. The job decides what a click does: a monster is attacked, an NPC
// is spoken to, and a player is attacked only while Shift is held.
constexpr int kMonster = 1002, kNpc = 100, kPlayerJob = 0;

// Builds the complete expected packet, with direction 0, so that a comparison also catches a wrong
// cell and not just a wrong packet type.
std::string MakeWalkRequest(const Cell& cell) {
    return GameScreen::Bytes(PacketWriter(kAskWalk).Bytes(PackCellDir(cell.x, cell.y, 0)));
}

}  // namespace

// The press alone must send the walk, so the packet is taken before the button is released and
// before any time passes. Taking a packet also removes it from the queue, which is why the second
// check finds only a walk that the release or the next 100 ms would add.
TEST(WorldInput, ClickSendsOneWalkInTheSameFrame) {
    GameScreen game;
    const auto [x, y] = game.GetScreenPoint({13, 10});
    game.screen.MoveMouseTo(x, y);
    game.AdvanceTime(300);
    EXPECT_EQ(GetView()->m_cursorCell.cell, (Cell{13, 10})) << "the cell under the cursor is marked";
    game.screen.PressMouseButton();
    EXPECT_EQ(game.TakeSentPacket(kAskWalk), MakeWalkRequest({13, 10}));
    game.screen.ReleaseMouseButton();
    game.AdvanceTime(100);
    EXPECT_EQ(game.TakeSentPacket(kAskWalk), "");

    game.screen.KeyDown(platform::kKeyShift);
    game.Click({10, 13});
    game.screen.KeyUp(platform::kKeyShift);
    EXPECT_EQ(game.TakeSentPacket(kAskWalk), "");
    EXPECT_NE(game.TakeSentPacket(kAskTurn), "") << "with Shift, the player only turns";
}

// The player is on the way to {18, 10}, so a click on the cell that it's just passing is a real
// change of destination. A client that skips walks to the player's own cell would fail here.
TEST(WorldInput, ClickOnTheOwnCellWhileWalkingSendsAWalk) {
    GameScreen game;
    game.Receive(PacketWriter(kTellPlayerWalk)
                     .U32(g_session.m_serverClock.Now())
                     .Bytes(PackCellPair({GameScreen::kStart.x, GameScreen::kStart.y}, {18, 10})));
    game.AdvanceTime(300);
    // Where the player is after 300 ms depends on its speed, so the cell is calculated instead of
    // written as a constant. The player goes on walking during the click, but the request must
    // still name the cell that was clicked.
    const Cell here = ConvertToCell(game.Player().m_pos.x, game.Player().m_pos.z);
    const auto [x, y] = game.GetScreenPoint(here);
    game.screen.MoveMouseTo(x, y);
    game.screen.PressMouseButton();
    game.screen.ReleaseMouseButton();
    game.AdvanceTime(200);
    EXPECT_EQ(game.TakeSentPacket(kAskWalk), MakeWalkRequest(here));
}

TEST(WorldInput, ClicksOnWindowsDontWalk) {
    GameScreen game;
    const auto [x, y] = game.GetScreenPoint({13, 10});
    auto window = std::make_unique<UIFrameWnd>();
    window->Create(100, 100);
    // The window is 100 pixels wide and high and starts 50 pixels to the left of and above the
    // point, so the click lands in its middle. The window manager takes over the ownership of the
    // window.
    g_windowMgr.AddWindow(std::move(window))->Move(x - 50, y - 50);
    game.screen.Click(x, y);
    EXPECT_EQ(game.TakeSentPacket(kAskWalk), "");
}

TEST(WorldInput, ClicksActOnTheObjectUnderTheCursor) {
    struct {
        const char* what;
        int job;
        bool shift;
        int packet;
    } constexpr kCases[] = {
        {"a monster is attacked", kMonster, false, kAskAct},
        {"a monster isn't attacked while Shift is held", kMonster, true, 0},
        {"another player isn't attacked", kPlayerJob, false, 0},
        {"another player is attacked while Shift is held", kPlayerJob, true, kAskAct},
        {"a click on an NPC starts a dialogue", kNpc, false, kAskContact},
    };
    // Each case gets a new `GameScreen`, so no actor, pressed key or queued packet is left over
    // from the case before.
    for (const auto& [what, job, shift, packet] : kCases) {
        GameScreen game;
        const TestActor* figure = game.AddActor(7, job, {11, 10});
        game.screen.Wait(1500);
        if (shift) game.screen.KeyDown(platform::kKeyShift);
        // Updates the areas of the screen where actors can be clicked. They depend on the Shift key.
        game.RunFrame();
        game.Click(*figure);
        game.AdvanceTime(100);
        if (shift) game.screen.KeyUp(platform::kKeyShift);
        // Both packets are checked in each case. With `packet` 0, neither may be sent, and with
        // `kAskAct`, a dialogue that starts as well would be an error.
        for (const int id : {kAskAct, kAskContact})
            EXPECT_EQ(!game.TakeSentPacket(id).empty(), id == packet) << what;
    }
}

// Asks `IsAttackable` directly instead of clicking. The cases share one screen and one mercenary,
// so the loop must set the owner, the kind of map, the aimed skill and the support flag anew for
// each case.
TEST(WorldInput, MercenariesAreTargetsLikePlayers) {
    constexpr int kMercenary = 6017, kHeal = 28;
    GameScreen game;
    const TestActor* mercenary = game.AddActor(7, kMercenary, {11, 10});
    constexpr struct {
        const char* what;
        bool isMine, isDuel, heals, isTarget;
    } kCases[] = {
        {"the player's own mercenary isn't attacked in a duel", true, true, false, false},
        {"another mercenary is attacked in a duel", false, true, false, true},
        {"another mercenary isn't attacked on other maps", false, false, false, false},
        {"the player's own mercenary can be healed", true, false, true, true},
        {"another mercenary can be healed", false, false, true, true},
    };
    for (const auto& [what, isMine, isDuel, heals, isTarget] : kCases) {
        // The mercenary on the map has the id 7. It belongs to the player when the session names
        // the same id, and to somebody else when the session names 8.
        g_session.m_mer.actorId = isMine ? 7 : 8;
        GetWorld()->m_isDuel = isDuel;
        game.Mode().m_targetMode = {heals ? TargetMode::kActorOrSelf : TargetMode::kNone, heals ? kHeal : 0};
        g_supportSkillTarget = heals;
        EXPECT_EQ(IsAttackable(game.Mode(), *mercenary), isTarget) << what;
    }
    // The last case leaves this global variable set to true. It's put back so that the tests that
    // run afterwards don't start with a support skill.
    g_supportSkillTarget = false;
}

TEST(WorldInput, ClicksSelectTheFrontmostActor) {
    GameScreen game;
    // A cell is 5 units wide in world coordinates, so the shift keeps the two figures overlapping
    // on the screen.
    constexpr float kHalfACell = 2.5f;
    const TestActor* front = game.AddActor(6, kMonster, {12, 10});
    // Adds two more monsters. The first of them stands behind `front`, so the cursor still finds `front`. The
    // second is drawn in front of the other two.
    for (int id = 7; id < 9; ++id) {
        TestActor* next = game.AddActor(id, kMonster, {12, 10});
        if (id == 7) next->m_pos.z += kHalfACell;
        // The boxes that `FindAt` searches are updated with the frame, so the new monster can't be
        // found before it.
        game.RunFrame();
        // The position of an actor on the screen is at its feet. A point 20 pixels higher lies on
        // the figure itself, and the other tests aim at the same height.
        const PickBox* found = g_actorPickTree.FindAt(static_cast<float>(front->m_screenX),
                                                      static_cast<float>(front->m_screenY - 20));
        ASSERT_NE(found, nullptr);
        // With id 7 behind it, the front monster 6 is still found. Monster 8 then stands on the
        // same cell as 6, and the one that was added later wins.
        EXPECT_EQ(found->id, id == 7 ? 6 : id);
    }
}

// The player clicks twice. Between the clicks, the first monster walks away, and another one comes to the
// same point on the screen.
TEST(WorldInput, SecondQuickClickKeepsTheFirstTarget) {
    // 0 isn't the id of an actor here. It stands for the ground under the click, and for no attack
    // target in the expected results.
    constexpr int kGround = 0, kFirst = 7, kSecond = 8;
    constexpr struct {
        const char* what;
        int hit;  // The object under the first click.
        // `pause` is the time between the clicks in milliseconds, and `moved` is how far the
        // second click is from the first in pixels.
        int pause, moved;
        // The player's attack target after both clicks.
        int struck;
        // The type of target that the first click selects for a skill.
        TargetMode::Kind aim = TargetMode::kNone;
    } kCases[] = {
        {"a quick second click", kFirst, 200, 0, kFirst},
        {"a quick second click, one pixel away", kFirst, 200, 1, kFirst},
        {"a quick second click after one on the ground", kGround, 200, 0, kGround},
        {"a late second click", kFirst, 600, 0, kSecond},
        {"a quick second click, eight pixels away", kFirst, 200, 8, kSecond},
        {"a quick click after a skill on a monster", kFirst, 200, 0, kFirst, TargetMode::kActor},
        {"a quick click after a skill on the ground", kGround, 200, 0, kGround, TargetMode::kCell},
        {"a quick click after a skill that found no target", kGround, 200, 0, kSecond, TargetMode::kActor},
    };
    // The cases enclose the limits: 200 ms and 1 pixel still count as a quick second click at the
    // same point, while 600 ms or 8 pixels make it a new click. A quick click keeps even the
    // ground as its target. Only a skill for actors that hit nobody leaves nothing to keep, so the
    // second click attacks monster 8.
    for (const auto& [what, hit, pause, moved, struck, aim] : kCases) {
        GameScreen game;
        // For a first click on the ground, this monster waits at {5, 5}, and {13, 10} is empty
        // until the second monster arrives there.
        TestActor* first = game.AddActor(kFirst, kMonster, hit == kFirst ? Cell{13, 10} : Cell{5, 5});
        TestActor* second = game.AddActor(kSecond, kMonster, {5, 15});
        game.screen.Wait(1500);
        const auto [x, y] = game.GetScreenPoint({13, 10});
        game.Mode().m_targetMode = {.kind = aim, .skillId = 19, .range = 9, .level = 1};
        for (const int shift : {0, moved}) {
            game.screen.MoveMouseTo(x + shift, y - 20);
            game.screen.PressMouseButton();
            game.screen.ReleaseMouseButton();
            // Swaps the monsters after the first click, so the second click is made over monster
            // 8. After the second click, the same two lines change nothing.
            first->PlaceOn({10, 12});
            second->PlaceOn({13, 10});
            game.AdvanceTime(pause);
        }
        EXPECT_EQ(game.Player().GetAttackTarget(), struck) << what;
    }
}

TEST(WorldInput, ClickWalksAfterTheMonsterHasLeftTheCursor) {
    GameScreen game;
    TestActor* monster = game.AddActor(7, kMonster, {13, 10});
    game.screen.Wait(1500);
    game.screen.MoveMouseTo(monster->m_screenX, monster->m_screenY - 20);
    game.AdvanceTime(100);
    monster->PlaceOn({5, 10});  // The monster is gone, but the cursor is still at its old position.
    // The mouse doesn't move, so the client must find the object under the cursor again in each
    // frame. If it did so only on mouse movements, the click would still attack the monster.
    game.RunFrame();
    game.screen.PressMouseButton();
    game.screen.ReleaseMouseButton();
    EXPECT_NE(game.TakeSentPacket(kAskWalk), "");
    EXPECT_FALSE(game.Player().GetIntent().IsAttack());
}

TEST(WorldInput, HeldButtonTowardsAWallSendsNoWalk) {
    GameScreen game;
    // Blocks x from 0 to 19 and y from the row next to the player up to 19. The clicked cell {10,
    // 14} is inside this block.
    for (int x = 0; x < 20; ++x)
        for (int y = GameScreen::kStart.y + 1; y < 20; ++y) GetWorld()->GetAttr()->GetCell(x, y)->type = 1;
    const auto [x, y] = game.GetScreenPoint({10, 14});
    game.screen.MoveMouseTo(x, y);
    game.AdvanceTime(300);
    game.screen.PressMouseButton();
    // The long wait also covers the walks that a held button would repeat, not just the one from
    // the press.
    game.AdvanceTime(2000);
    game.screen.ReleaseMouseButton();
    EXPECT_EQ(game.TakeSentPacket(kAskWalk), "");
}

// The player keeps walking on the next map while the button is held, unless it was pressed on a monster.
TEST(WorldInput, HeldButtonKeepsWalkingOnTheNextMap) {
    // In the fight case, the press selects a monster that doesn't exist on the next map. The held
    // button must not turn into a walk there.
    for (const bool isFight : {false, true}) {
        GameScreen game;
        const TestActor* monster = isFight ? game.AddActor(7, kMonster, {13, 10}) : nullptr;
        game.screen.Wait(1500);
        const auto [x, y] = game.GetScreenPoint({13, 10});
        isFight ? game.screen.MoveMouseTo(monster->m_screenX, monster->m_screenY - 20)
                : game.screen.MoveMouseTo(x, y);
        game.screen.PressMouseButton();
        // The map changes while the button is still down. It's released only after the check.
        g_modeMgr.Leave();
        g_modeMgr.Enter(CModeMgr::kGame, "small.rsw");
        // Drops what the press on the old map and the change of maps have sent, so the check sees
        // only walks that were asked for on the new map.
        game.TakeAllSentPackets();
        game.AdvanceTime(700);
        EXPECT_EQ(game.TakeSentPacket(kAskWalk).empty(), isFight);
        game.screen.ReleaseMouseButton();
    }
}

// What a click sends depends on whether the player is hidden, on the skill that is being aimed, and on the
// skill unit under the cursor. A skill unit is something that a skill has left on the ground, such as a trap.
TEST(WorldInput, ClicksDependOnHidingSkillAndSkillUnit) {
    enum { kNoUnit = 0, kTrap = 144, kIce = 141 };  // Ice can be attacked, a trap can't.
    constexpr Cell kPlace{11, 10};
    constexpr struct {
        const char* what;
        std::uint32_t option;  // The player's options as bits, such as `kOptionHidden`.
        TargetMode::Kind aim;
        int skill;
        int unit;  // The skill unit on the clicked cell. With `kNoUnit`, a monster stands there instead.
        int packet;
    } kCases[] = {
        {"an attack while the player is hidden", kOptionHidden, TargetMode::kNone, 0, kNoUnit, 0},
        {"a skill on a monster", 0, TargetMode::kActor, 19, kNoUnit, kAskSkillOnActor},
        {"a skill that a hidden player can't use", kOptionHidden, TargetMode::kActor, 19, kNoUnit, 0},
        {"a skill that a hidden player can use", kOptionHidden, TargetMode::kActor, 592, kNoUnit,
         kAskSkillOnActor},
        {"a skill that a hidden player can use on a cell", kOptionHidden, TargetMode::kCell, 530, kNoUnit,
         kAskSkillOnCell},
        {"a skill that a hidden player can use only on actors, on a cell", kOptionHidden, TargetMode::kCell,
         592, kNoUnit, 0},
        {"a click on a trap", 0, TargetMode::kNone, 0, kTrap, kAskWalk},
        {"an attack on ice", 0, TargetMode::kNone, 0, kIce, kAskAct},
        {"a skill on a trap", 0, TargetMode::kSkillUnit, 124, kTrap, kAskSkillOnActor},
        {"a skill on a trap while the player is hidden", kOptionHidden, TargetMode::kSkillUnit, 124, kTrap,
         0},
        {"a skill that never hits units such as ice", 0, TargetMode::kSkillUnit, 216, kIce, 0},
    };
    // The same skill can appear with and without hiding, or aimed at an actor and at a cell. For
    // example, skill 592 is sent for an actor while the player is hidden, but not for a cell,
    // whereas skill 530 is sent for a cell.
    for (const auto& [what, option, aim, skill, unit, packet] : kCases) {
        GameScreen game;
        if (unit == kNoUnit) {
            game.AddActor(7, kMonster, kPlace);
        } else {
            game.Receive(
                PacketWriter(kTellSkillUnitV1).U32(7).U32(8).U16(kPlace.x).U16(kPlace.y).U8(unit).U8(1));
        }
        game.Player().m_option = option;
        game.screen.Wait(1500);
        game.Mode().m_targetMode = {.kind = aim, .skillId = skill, .range = 9, .level = 1};
        game.Click(kPlace);
        game.AdvanceTime(100);
        // Looks for all four packets in each case, so a skill that is refused must not turn into
        // an attack or a walk. With `packet` 0, none of the four may be sent.
        for (const int id : {kAskAct, kAskSkillOnActor, kAskSkillOnCell, kAskWalk})
            EXPECT_EQ(!game.TakeSentPacket(id).empty(), id == packet) << what << ", packet " << id;
    }
}

TEST(WorldInput, NoWalkWhileDeadOrTalking) {
    // Registers a plain frame as the dialogue window. What matters is the flag `kBlocksPlayer`,
    // which must stop walks while the window is open.
    static constexpr UIWindowRow kTalk[] = {
        {kSayDialogWnd, MakeUI<UIFrameWnd>, 50, 50, {}, {}, nullptr, kBlocksPlayer}};
    GameScreen game;
    g_windowMgr.RegisterWindows(kTalk);
    const auto walks = [&] {
        game.AdvanceTime(300);
        game.Click({13, 10});
        return !game.TakeSentPacket(kAskWalk).empty();
    };
    game.Mode().m_playerDead = true;
    EXPECT_FALSE(walks());
    game.Mode().m_playerDead = false;
    g_windowMgr.MakeWindow(kSayDialogWnd);
    EXPECT_FALSE(walks());
    g_windowMgr.CloseWindow(kSayDialogWnd);
    // This also shows that the two refusals above came from death and from the dialogue, as the
    // same click on the same cell works without them.
    EXPECT_TRUE(walks());
}

TEST(WorldInput, OverweightPlayerCantAttack) {
    GameScreen game;
    const TestActor* monster = game.AddActor(7, kMonster, {11, 10});
    game.screen.Wait(1500);
    // The player carries 90 of 100, which is too much to attack.
    g_session.m_status.weight = 90;
    g_session.m_status.maxWeight = 100;
    game.Click(*monster);
    game.AdvanceTime(100);
    EXPECT_EQ(game.TakeSentPacket(kAskAct), "");
    EXPECT_EQ(game.Mode().m_nameDisplay.pointedId, 0) << "the monster isn't marked, either";
    // Needs a case of its own in the client: with both values at 0, a comparison such as `weight *
    // 100 >= maxWeight * 90` is true, and the player would count as overweight until the maximum
    // arrives.
    g_session.m_status.weight = 0;
    g_session.m_status.maxWeight = 0;  // The server hasn't sent the maximum weight yet.
    game.Click(*monster);
    game.AdvanceTime(100);
    EXPECT_EQ(game.TakeSentPacket(kAskAct), GameScreen::Bytes(PacketWriter(kAskAct).U32(7).U8(7)));
}

TEST(WorldInput, ChaseGoesToTheMonstersPosition) {
    GameScreen game;
    // The monster has a position, but no packet has given it a destination.
    const TestActor* monster = game.AddActor(7, kMonster, {15, 10});
    game.screen.Wait(1500);
    game.Click(*monster);
    game.AdvanceTime(600);
    // The request must name the monster's own cell. A client that relied on a destination from a
    // packet would have none here.
    EXPECT_EQ(game.TakeSentPacket(kAskWalk), MakeWalkRequest({15, 10}));

    // During an attack, the player clicks on the ground, and then on the monster again. The client must not
    // send the walk.
    game.Player().SetState(kStateAttack);
    // The walk is asked for in the middle of an attack, and the new attack order on monster 7
    // replaces it before the attack has ended.
    game.Player().WalkTo({5, 5});
    game.Player().BeginAttacks(7, PlayerIntent::kDone);
    game.AdvanceTime(2000);
    game.Player().SetState(kStateStand);
    // Several walks may be queued, so all of them are taken and compared. Walks to the monster are
    // allowed, but none may lead to {5, 5}.
    for (std::string walk = game.TakeSentPacket(kAskWalk); !walk.empty();
         walk = game.TakeSentPacket(kAskWalk))
        EXPECT_NE(walk, MakeWalkRequest({5, 5}));
}

TEST(WorldInput, CameraStaysWithinTheMapsLimits) {
    GameScreen game;
    const CView& view = *GetView();
    game.screen.MoveMouseTo(300, 200);
    game.screen.PressMouseButton(platform::MouseButton::Right);
    game.screen.MoveMouseTo(340, 200);
    // The mouse has moved by 40 pixels, and 40 * 0.5 = 20.
    EXPECT_EQ(view.m_targetLongitude, 20) << "the camera turns by half a degree per pixel";
    game.screen.KeyDown(platform::kKeyShift);
    GetView()->m_targetLatitude = -55;
    // Ten steps of one pixel tilt the camera by 10 * 0.5 = 5 degrees, from -55 to -60. If each
    // step were cut to whole degrees, the camera wouldn't tilt at all.
    for (int y = 201; y <= 210; ++y) game.screen.MoveMouseTo(340, y);
    EXPECT_EQ(view.m_targetLatitude, -60)
        << "the camera also tilts by half a degree per pixel, even in small steps";
    game.screen.KeyUp(platform::kKeyShift);
    game.screen.ReleaseMouseButton(platform::MouseButton::Right);
    // Twenty notches go beyond the limit, so the distance must stop exactly at the maximum. This
    // is also the starting point for the next check.
    for (int i = 0; i < 20; ++i) game.screen.TurnWheel(1);
    EXPECT_EQ(view.m_targetDistance, kMaxOutdoorViewDistance);
    game.screen.TurnWheel(-3);
    EXPECT_NEAR(view.m_targetDistance, kMaxOutdoorViewDistance - 3 * 24.3f, 0.01f)
        << "several notches within one frame all count";
    game.screen.KeyDown(platform::kKeyShift);
    // With Shift, the wheel tilts the camera instead of changing its distance, and -50 is the
    // limit outdoors.
    for (int i = 0; i < 20; ++i) game.screen.TurnWheel(1);
    EXPECT_EQ(view.m_targetLatitude, -50);
    game.Mode().m_mapSettings.isOutdoor = false;
    // Indoors, a notch in either direction ends at -60. The first one brings the camera back from
    // -50, and the second one leaves it there.
    for (const int way : {1, -1}) {
        game.screen.TurnWheel(way);
        EXPECT_EQ(view.m_targetLatitude, -60);
    }
    game.screen.KeyUp(platform::kKeyShift);
}

TEST(WorldInput, DoubleRightClickTurnsTheCameraNorth) {
    GameScreen game;
    constexpr auto kRight = platform::MouseButton::Right;
    constexpr struct {
        const char* what;
        int drag;  // In pixels.
        bool alt, turnsNorth;
    } kCases[] = {
        {"two clicks", 0, false, true},
        {"two clicks during which the mouse moves by one pixel", 1, false, true},
        {"two short drags", 20, false, false},
        {"two clicks with Alt, which are orders to a homunculus", 0, true, false},
    };
    for (const auto& [what, drag, alt, turnsNorth] : kCases) {
        // Separates the cases, so that the last click of one case and the first click of the next
        // aren't taken for a double click.
        game.screen.Wait(1000);
        GetView()->m_targetLongitude = 90;
        if (alt) game.screen.KeyDown(platform::kKeyAlt);
        for (int i = 0; i < 2; ++i) {
            // Both clicks start at the same point, so the cases differ only in how far the mouse
            // moves while the button is down.
            game.screen.MoveMouseTo(300, 200);
            game.screen.PressMouseButton(kRight);
            game.screen.MoveMouseTo(300 + drag, 200);
            game.screen.ReleaseMouseButton(kRight);
        }
        game.screen.KeyUp(platform::kKeyAlt);
        // The limit is 5 instead of 0 because a pixel of movement may still turn the camera by
        // half a degree. The two drags of 20 pixels turn it by 10 degrees each, from 90 to 110,
        // which is far from north.
        EXPECT_EQ(GetView()->m_targetLongitude < 5, turnsNorth) << what;
    }
}

// A homunculus that accepts orders, as if its AI script were running.
struct Homunculus : TestActor {
    // The id 8 must be the same as the `actorId` that the tests enter in the session, since that
    // is how the client knows its companion.
    Homunculus() : TestActor(8, 6001) {}
    bool IsScriptControlled() const override { return true; }
};

TEST(WorldInput, CompanionOrdersNeedTwoClicks) {
    GameScreen game;
    CGameActor* homunculus = GetWorld()->AddActor(std::make_unique<Homunculus>());
    g_session.m_homun.actorId = 8;
    g_session.m_homun.isPresent = true;
    const TestActor* monster = game.AddActor(7, kMonster, {12, 10});
    game.screen.KeyDown(platform::kKeyAlt);
    game.Click(*monster, platform::MouseButton::Right);
    EXPECT_EQ(homunculus->m_order.command, 0) << "the first click only marks the target";
    game.Click(*monster, platform::MouseButton::Right);
    EXPECT_EQ(homunculus->m_order.command, 3);
    EXPECT_EQ(homunculus->m_order.arguments[4], 7);
    // An order to move needs only one click, unlike an attack.
    game.Click({5, 10}, platform::MouseButton::Right);
    EXPECT_EQ(homunculus->m_order.command, 1);

    // The same actor now also plays the mercenary, which gets its orders with Alt and the left
    // button.
    g_session.m_mer.actorId = 8;
    g_session.m_mer.isPresent = true;
    const auto [x, y] = game.GetScreenPoint({5, 12});
    game.screen.MoveMouseTo(x, y);
    game.screen.PressMouseButton();
    game.AdvanceTime(1500);
    game.screen.ReleaseMouseButton();
    // 12 is the y coordinate of the clicked cell {5, 12}. The order before it was for y = 10, so
    // the value proves that a new order has arrived.
    EXPECT_EQ(homunculus->m_order.arguments[1], 12);
    EXPECT_EQ(game.TakeSentPacket(kAskWalk), "") << "the player doesn't walk, although the button was held";
    game.screen.KeyUp(platform::kKeyAlt);
}

TEST(WorldInput, FollowingAPlayerEndsWithAClick) {
    GameScreen game;
    TestActor* friendly = game.AddActor(7, kPlayerJob, {14, 10});
    BeginFollowing(7);
    game.RunFrame();
    EXPECT_NE(game.TakeSentPacket(kAskWalk), "");
    // The server lets the player walk to {12, 10}, which is two cells away from the followed
    // player. That is near enough, so no further walk may follow until the other one moves.
    game.Receive(PacketWriter(kTellPlayerWalk)
                     .U32(g_session.m_serverClock.Now())
                     .Bytes(PackCellPair({GameScreen::kStart.x, GameScreen::kStart.y}, {12, 10})));
    game.AdvanceTime(500);
    EXPECT_EQ(game.Player().m_state, kStateStand);
    EXPECT_EQ(game.TakeSentPacket(kAskWalk), "") << "the followed player hasn't moved";
    friendly->PlaceOn({14, 12});
    game.RunFrame();
    EXPECT_NE(game.TakeSentPacket(kAskWalk), "") << "the player follows at once";
    const CMousePointer& mark = *game.Mode().m_mousePointer;
    EXPECT_TRUE(mark.m_visible);
    EXPECT_EQ(ConvertToCell(mark.m_pos.x, mark.m_pos.z), (Cell{14, 12}));
    game.Click({5, 10});
    EXPECT_EQ(GetFollowedActor(), 0);
    EXPECT_FALSE(mark.m_visible);
    game.screen.Wait(1500);
    // Drops the walk that the click itself has sent. Whatever is found after the next move of the
    // other player would come from following.
    game.TakeAllSentPackets();
    friendly->PlaceOn({10, 14});
    game.screen.Wait(1500);
    EXPECT_EQ(game.TakeSentPacket(kAskWalk), "");

    // Following survives a change of maps, but not a new login, after which the id 7 could belong
    // to somebody else.
    for (const bool isAnother : {false, true}) {
        BeginFollowing(7);
        if (isAnother) g_session.ResetForLogin();
        g_modeMgr.Leave();
        g_modeMgr.Enter(CModeMgr::kGame, "small.rsw");
        EXPECT_EQ(GetFollowedActor(), isAnother ? 0 : 7);
    }
}

TEST(WorldInput, SupportSkillsCanTargetDeadPlayers) {
    GameScreen game;
    game.AddActor(7, kPlayerJob, {11, 10})->SetState(kStateDead);
    const TestActor* dead = static_cast<const TestActor*>(GetWorld()->GetGameActorById(7));
    for (const bool helps : {false, true}) {
        game.screen.Wait(1500);
        game.Mode().m_targetMode = {TargetMode::kActor, 600, 9, 1};
        // The same click on the same dead player sends the skill only if this flag is set.
        g_supportSkillTarget = helps;
        // The flag affects which actors can be clicked, so a frame must run between setting it and
        // the click.
        game.RunFrame();
        game.Click(*dead);
        game.AdvanceTime(100);
        EXPECT_EQ(!game.TakeSentPacket(kAskSkillOnActor).empty(), helps);
    }
    g_supportSkillTarget = false;
}

// The player can also choose the target of a skill in a window, such as the party window.
TEST(WorldInput, SkillTargetCanBeChosenInAWindow) {
    GameScreen game;
    game.AddActor(7, kPlayerJob, {11, 10});
    const struct {
        TargetMode::Kind kind;
        int who;
        bool isReached;
    } kCases[] = {{TargetMode::kActor, 7, true},
                  {TargetMode::kActor, GameScreen::kMe, false},
                  {TargetMode::kActorOrSelf, GameScreen::kMe, true},
                  {TargetMode::kCell, 7, false}};
    // `kActor` doesn't accept the player's own character, `kActorOrSelf` does, and a skill for a
    // cell can't be aimed at a name in a window. The target mode is set again each time, since the
    // choice before may have ended it.
    for (const auto& [kind, who, isReached] : kCases) {
        game.Mode().m_targetMode = {kind, 28, 9, 1};
        TargetFromWindow(game.Mode(), who);
        game.AdvanceTime(100);
        EXPECT_EQ(!game.TakeSentPacket(kAskSkillOnActor).empty(), isReached) << kind << " " << who;
    }
}

TEST(WorldInput, HeldButtonKeepsWalkingOverMonsters) {
    GameScreen game;
    const TestActor* monster = game.AddActor(7, kMonster, {14, 10});
    const auto [x, y] = game.GetScreenPoint({10, 14});
    game.screen.MoveMouseTo(x, y);
    game.AdvanceTime(300);
    game.screen.PressMouseButton();
    EXPECT_NE(game.TakeSentPacket(kAskWalk), "");
    // The button stays down while the cursor moves onto the monster. Only a new press may select a
    // target, so the walk must go on.
    game.screen.MoveMouseTo(monster->m_screenX, monster->m_screenY - 20);
    game.AdvanceTime(1200);
    EXPECT_NE(game.TakeSentPacket(kAskWalk), "");
    EXPECT_EQ(game.TakeSentPacket(kAskAct), "") << "the player doesn't attack while the button is held";
    game.screen.ReleaseMouseButton();
}

// The cursor stays two cells ahead of the player. With a quick server, the player must hardly ever stop.
TEST(WorldInput, HeldButtonWalksWithoutStops) {
    constexpr struct {
        int travelTime, walkingPercent;
    } kCases[] = {{0, 95}, {64, 95}, {256, 60}};
    for (const auto& [travelTime, walkingPercent] : kCases) {
        GameScreen game;
        // Tells the clock how slow the server is, to match the delay with which the loop below
        // responds.
        for (int i = 0; i < 3; ++i) g_session.m_serverClock.AddResponseTime(travelTime);
        const auto [x, y] = game.GetScreenPoint({12, 10});
        game.screen.MoveMouseTo(x, y);
        game.AdvanceTime(300);
        game.screen.PressMouseButton();
        std::string asked;
        // `asked` is the walk request that the simulated server hasn't answered yet, or empty, and
        // `due` is the time of its answer. With a travel time of 64, a request from time 0 is
        // answered at 64, four passes later. With 0, it's answered in the same pass.
        int due = 0, pictures = 0, walking = 0;
        for (int time = 0; time < 1200 + travelTime; time += 16) {
            if (asked.empty()) {
                asked = game.TakeSentPacket(kAskWalk);
                due = time + travelTime;
            }
            if (!asked.empty() && time >= due) {
                // The server's answer leads from the exact point where the figure is now to the
                // goal that the client has chosen, so the answer itself doesn't make the figure
                // jump.
                const Cell to = game.Player().GetGoal();
                const Vec3& at = game.Player().m_pos;
                game.Receive(PacketWriter(kTellPlayerWalk)
                                 .U32(g_session.m_serverClock.Now())
                                 .Bytes(PackCellPair(ConvertToCellSub(at.x, at.z), to)));
                asked.clear();
            } else {
                game.RunFrame();
            }
            if (time <= travelTime) continue;  // The server hasn't responded yet.
            ++pictures;
            walking += game.Player().m_state == kStateWalk;
        }
        // Multiplies instead of dividing, so nothing is lost by rounding. Without a delay, 74
        // pictures count, and 95 percent of them means at least 71 with a walking player.
        EXPECT_GE(100 * walking, walkingPercent * pictures) << "responses after " << travelTime << " ms";
        game.screen.ReleaseMouseButton();
    }
}

TEST(WorldInput, TalkingAfterArrivalSendsNoWalk) {
    GameScreen game;
    const TestActor* npc = game.AddActor(7, kNpc, {11, 10});
    game.screen.Wait(1500);
    // Reports an arrival although the player hasn't walked. Neither this nor the button, which is
    // held for 100 ms, may add a walk to the dialogue.
    GetWorldGame().OnPlayerArrived();
    game.screen.MoveMouseTo(npc->m_screenX, npc->m_screenY - 20);
    game.screen.PressMouseButton();
    game.AdvanceTime(100);
    game.screen.ReleaseMouseButton();
    EXPECT_NE(game.TakeSentPacket(kAskContact), "");
    EXPECT_EQ(game.TakeSentPacket(kAskWalk), "");
}

TEST(WorldInput, RightButtonClosesTheMenu) {
    GameScreen game;
    g_windowMgr.MakeWindow(kMenuWnd);
    game.screen.MoveMouseTo(500, 400);
    game.screen.PressMouseButton(platform::MouseButton::Right);
    // The menu must be gone as soon as the button is pressed, not when it's released.
    EXPECT_EQ(g_windowMgr.GetWindow(kMenuWnd), nullptr);
    game.screen.ReleaseMouseButton(platform::MouseButton::Right);
}

TEST(WorldInput, CompanionsCanAttackGuildMembersInGuildWars) {
    GameScreen game;
    CGameActor* homunculus = GetWorld()->AddActor(std::make_unique<Homunculus>());
    g_session.m_homun.actorId = 8;
    g_session.m_homun.isPresent = true;
    GetWorld()->m_isGuildWar = true;
    TestActor* member = game.AddActor(7, kPlayerJob, {12, 10});
    // Puts both players into the same guild. The casts give the two pointers a common type, which
    // the list in the loop needs.
    for (CGameActor* actor : {static_cast<CGameActor*>(member), static_cast<CGameActor*>(&game.Player())})
        actor->SetGuild(5, 1);
    game.screen.KeyDown(platform::kKeyAlt);
    // The first click marks the target, and the second one gives the order.
    for (int i = 0; i < 2; ++i) game.Click(*member, platform::MouseButton::Right);
    game.screen.KeyUp(platform::kKeyAlt);
    EXPECT_EQ(homunculus->m_order.command, 3);
}

TEST(WorldInput, CursorOverAWindowHasNoTargetInTheWorld) {
    GameScreen game;
    const TestActor* monster = game.AddActor(7, kMonster, {11, 10});
    auto made = std::make_unique<UIFrameWnd>();
    made->Create(50, 50);
    UIWindow* const window = g_windowMgr.AddWindow(std::move(made));
    game.screen.Wait(1500);
    g_session.m_options.snapsWithoutSkill = true;
    // The cursor is 8 pixels beside the monster's centre, so there is something to correct. A
    // centre of 0 means that the cursor isn't drawn to any target.
    game.screen.MoveMouseTo(monster->m_screenX + 8, monster->m_screenY - 20);
    EXPECT_NE(game.Mode().m_cursorCenterX, 0) << "the cursor moves to the monster's centre";
    game.screen.MoveMouseTo(20, 20);
    EXPECT_EQ(game.Mode().m_cursorCenterX, 0);
    // Removes the window while the mouse stays where it is. The click then reaches the world at
    // {20, 20} on the screen and must not use the monster that was found earlier.
    g_windowMgr.PostDelete(window);
    game.AdvanceTime(300);
    game.screen.PressMouseButton();
    game.screen.ReleaseMouseButton();
    game.AdvanceTime(100);
    EXPECT_EQ(game.TakeSentPacket(kAskAct), "") << "the monster isn't under the cursor any more";
}
