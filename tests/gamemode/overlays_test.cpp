// Everything in the HUD must change the frame while it is shown. When it is hidden, the frame must look as
// before.
#include <functional>
#include <set>

#include "core/emblem_res.h"
#include "core/world_res.h"
#include "gamemode/input/follow_target.h"
#include "sample/writers/picture_writer.h"
#include "sample/writers/sprite_writer.h"
#include "session/guild/emblem_cache.h"
#include "session/higher_layers.h"
#include "session/map/map_state.h"
#include "session/trade/shop_search.h"
#include "shell/packet_values.h"
#include "tests/support/game_screen.h"
#include "ui/drag_record.h"
#include "ui/window_types.h"
#include "world/map/ground.h"
#include "world/objects/mouse_pointer.h"

namespace {

// Ids used in the packets. Ann alone is added as an actor; the NPC and the cousin exist only in
// the packets that mention them.
constexpr int kMe = GameScreen::kMe, kAnn = 8, kNpc = 9, kCousin = 10;

using Toggle = std::function<void(bool isThere)>;

// A game screen with small generated pictures for the things that the overlays draw. Tests compare
// whole frames, so anything else that changes the picture by itself would spoil them. That is why
// the constructor hides the water and moves the mouse off the ground.
class OverlayScreen : public GameScreen {
public:
    OverlayScreen() {
        // The rows are static, so they stay valid after the constructor returns.
        static constexpr UIWindowRow kMinimap[] = {
            {.id = kMinimapZoomWnd, .make = MakeUI<UIWindow>, .width = 4, .height = 4}};
        g_windowMgr.RegisterWindows(kMinimap);
        g_windowMgr.MakeWindow(kMinimapZoomWnd);
        for (const char* name :
             {"이팩트\\TimeFont", "이팩트\\RankFont", "이팩트\\TimeAttack", "이팩트\\숫자"})
            WriteSquares(name, 4, 11);
        // With a single picture the size is constant: 20 pixels here, in all actions.
        WriteSquares("apple", 20, 1);
        WriteSquares("cursors", 8, 1);
        // The sprite can be loaded only after its files have been written above.
        Mode().m_mousePointer->LoadSprite("cursors");
        // The water is below the ground, so it isn't visible.
        GetWorld()->GetGround()->SetWater({.level = 100});
        // Ann carries the balloons, titles and bars of the tests. Her id is also the one that the
        // party packets and the follow command use.
        ann = AddActor(kAnn, 0, {12, 10});
        screen.MoveMouseTo(40, 30);  // Beside the ground. Over the ground, the cursor would mark a cell.
    }

    void ReceivePacket(PacketWriter packet) { Receive(packet); }
    // Makes a toggle that receives `comes` when switched on and `goes` when switched off. Both
    // packets are copied into it, so temporaries may be passed. It also holds `this`, so it must
    // not outlive the screen.
    Toggle TogglePackets(const PacketWriter& comes, const PacketWriter& goes) {
        return [=, this](bool on) { ReceivePacket(on ? comes : goes); };
    }
    // Waits until the frame is equal to `picture`, or different if `isSame` is false. Returns false after a
    // timeout.
    bool WaitForPicture(const std::vector<std::uint32_t>& picture, bool isSame) {
        constexpr int kStep = 300, kLongest = 6000;  // In milliseconds.
        // Looks at the frame after each step, at most 20 times (6000 / 300). A single matching
        // look is enough, so an overlay that blinks or runs out by itself is still noticed.
        for (int time = 0; time < kLongest; time += kStep) {
            screen.Wait(kStep);
            // The inner comparison tells whether the frames are equal, the outer one whether that
            // is what the caller wanted.
            if ((ReadPixels() == picture) == isSame) return true;
        }
        return false;
    }
    static std::vector<std::uint32_t> ReadPixels() {
        std::vector<std::uint32_t> pixels;
        g_3dDevice.GetGraphics()->ReadPixels(pixels);
        return pixels;
    }

    TestActor* ann;

private:
    // Writes a sprite with green squares. Each of its animations has `pictures` frames. If there are several,
    // the squares have different sizes, and the smallest one is `least` pixels wide.
    void WriteSquares(const std::string& name, int least, int pictures) {
        constexpr int kActions = 11;
        SpriteSheet sheet;
        // The squares consist of colour index 1 throughout, so this one palette entry colours
        // them.
        sheet.colors[1] = 0x00ff00;
        ActionFile actions{.actions = std::vector<std::vector<ActionMotion>>(kActions)};
        for (int action = 0; action < kActions; ++action) {
            for (int i = 0; i < pictures; ++i) {
                // The size depends on the action and the picture: with `least` 4, picture 3 of
                // action 2 is 4 + 2 + 3 = 9 pixels wide. Within one action all sizes differ, so
                // that two digits never look alike. The image number is the current count of
                // images, so it must be read before the image is appended below.
                const int size = least + (pictures > 1 ? action + i : 0),
                          image = static_cast<int>(sheet.images.size());
                actions.actions[action].push_back({{{.image = image, .width = size, .height = size}}});
                sheet.images.push_back(
                    {size, size, std::vector<std::uint8_t>(std::size_t{1} * size * size, 1)});
            }
        }
        screen.Folder().Write("sprite\\" + name + ".spr", WriteSpriteSheet(sheet));
        screen.Folder().Write("sprite\\" + name + ".act", WriteActions(actions));
    }
};

}  // namespace

// Goes through a table of overlays in one running game. Each row is switched on, which must change
// the frame, and then off, which must bring back the frame from before. A row therefore has to
// undo whatever it did, or the rows after it would start from another state.
TEST(Overlays, AreVisibleOnlyWhileTheyAreShown) {
    OverlayScreen game;
    ActorWindows& actorWindows = game.ann->Windows();
    TargetMode& aim = game.Mode().m_targetMode;
    // Switching off sends nothing. The clock has to go away by itself within the time limit of
    // WaitForPicture, even the one that stands still at 65 seconds.
    const auto clock = [&](Countdown kind, int seconds) -> Toggle {
        return [=, &game](bool on) {
            if (on) game.ReceivePacket(PacketWriter(kTellCountdown).U8(kind).U32(seconds));
        };
    };
    // The map property comes first and the rank second. To switch off, the property returns to 0
    // and no rank is sent, so the property alone must hide the rank.
    const auto rank = [&](int rank) -> Toggle {
        return [=, &game](bool on) {
            game.ReceivePacket(PacketWriter(kTellMapProperty).U16(on));
            if (on) game.ReceivePacket(PacketWriter(kTellRank).U32(kMe).U32(rank).U32(25));
        };
    };
    // The packets that add and remove the mark differ only in the type: 1 adds it, 2 removes it.
    const auto mark = [](int type) {
        return PacketWriter(kTellMapMark).U32(0).U32(type).U32(3).U32(4).U8(1).U32(0x00ff00);
    };
    // Picture 0 takes the mark away again; the NPC and the cell stay the same.
    const auto quest = [](int picture) {
        return PacketWriter(kTellQuestSign).U32(kNpc).U16(14).U16(14).U16(picture).U16(0);
    };
    // Serves party and guild members, whose packets have the same layout here. The position -1, -1
    // removes the mark.
    const auto place = [&](PacketId id, int account) {
        return game.TogglePackets(PacketWriter(id).U32(account).U16(5).U16(5),
                                  PacketWriter(id).U32(account).U16(-1).U16(-1));
    };
    const auto boss = [](int kind) { return PacketWriter(kTellBoss).U8(kind).U32(5).U32(5).Skip(8); };
    // The scores are sent in both cases. After the map type has gone back to 0, they must not
    // bring the display back.
    const auto scores = [&](bool on) {
        constexpr int kTeamFight = 19;
        game.ReceivePacket(PacketWriter(kTellMapType).U16(on ? kTeamFight : 0));
        game.ReceivePacket(PacketWriter(kTellTeamScores).U16(12).U16(3));
    };
    // Ann has to be a party member before her position arrives, because the positions of strangers
    // aren't marked.
    game.ReceivePacket(
        PacketWriter(kTellPartyMemberV2).U32(kAnn).U32(1).Skip(5).FixedText("Oaks", 24).FixedText("Ann", 24));
    // The emblem is a plain red square of 24 by 24 pixels. It is saved under guild 5 and version
    // 1, the same pair that Ann gets below, so she has an emblem to show as soon as the map
    // property announces a war.
    const std::string emblem = WriteBmp({24, 24, std::vector<std::uint32_t>(24 * 24, 0xffff0000)});
    SaveEmblem(PackEmblem({reinterpret_cast<const std::uint8_t*>(emblem.data()), emblem.size()}), 5, 1);
    game.ann->SetGuild(5, 1);
    // The row for the player's direction switches back to 0, so the rotation must be 0 in the
    // picture taken before it.
    game.Player().m_rotation = 0;
    // Not all rows use the argument of `put` to switch off. The clocks, the speech balloon and the
    // shaking camera end by themselves, and the gauge below the player flips at each call, so two
    // calls restore it.
    const struct {
        const char* what;
        Toggle put;
    } kThings[] = {
        {"the scores of a team fight", scores},
        {"a clock that stands still", clock(kClockStands, 65)},
        {"a clock that counts down", clock(kClockRunsDown, 1)},
        {"a clock that counts down in seconds", clock(kClockShowsSeconds, 1)},
        {"the player's rank", rank(2)},
        {"the time for which the player has had the first rank", rank(1)},
        {"a mark on the minimap", game.TogglePackets(mark(1), mark(2))},
        {"the mark of a quest", game.TogglePackets(quest(1), quest(0))},
        {"a party member on the minimap", place(kTellPartyMemberPosition, kAnn)},
        {"a guild member on the minimap", place(kTellGuildMemberPlace, kCousin)},
        {"a boss on the minimap", game.TogglePackets(boss(1), boss(0))},
        {"the shop that the player has searched for",
         [](bool on) { g_session.m_storeSearch.x = g_session.m_storeSearch.y = on ? 7 : -1; }},
        {"the dragged item",
         [](bool on) {
             // Only the source decides whether something is being dragged. The icon's name may
             // stay set after the drag, and it refers to the sprite written in the constructor.
             g_drag.source = on ? kDragInventory : kDragNone;
             g_drag.iconName = "apple";
         }},
        {"the name of the skill that is being aimed",
         [&](bool on) { aim = on ? TargetMode{.kind = TargetMode::kActor, .skillId = 28} : TargetMode{}; }},
        {"the mark of the followed character", [](bool on) { on ? BeginFollowing(kAnn) : StopFollowing(); }},
        {"the HP and SP below the player's character", [](bool) { Ask(kModeTogglePlayerGauge); }},
        {"a speech balloon",
         [&](bool on) {
             if (on) actorWindows.Say("hello");
         }},
        {"the title of a chat room",
         [&](bool on) { on ? actorWindows.ShowRoomTitle({}) : actorWindows.HideRoomTitle(); }},
        {"the title of a shop",
         [&](bool on) {
             on ? actorWindows.ShowShopTitle(ShopKind::Vending, "")
                : actorWindows.HideShopTitle(ShopKind::Vending);
         }},
        {"a cast bar", [&](bool on) { on ? actorWindows.ShowCastBar(10000) : actorWindows.HideCastBar(); }},
        {"the HP bar of another character",
         [&](bool on) { on ? actorWindows.ShowHpBar(3, 9) : actorWindows.HideHpBar(); }},
        {"the mark of an enemy",
         [&](bool on) { on ? actorWindows.MarkEnemy() : actorWindows.UnmarkEnemy(); }},
        {"a guild emblem during a war",
         game.TogglePackets(PacketWriter(kTellMapProperty).U16(3), PacketWriter(kTellMapProperty).U16(0))},
        {"the player's direction on the minimap",
         [&](bool on) { game.Player().m_rotation = on ? 45.0f : 0.0f; }},
        {"a shaking camera",
         [](bool on) {
             if (on) GetSessionGame().ShakeCamera();
         }},
    };
    // Gives the preparations above time to reach the frame, so that their effects aren't taken for
    // those of the first row.
    game.screen.Wait(300);
    for (const auto& [what, put] : kThings) {
        // The reference is taken anew for each row, immediately before the row is switched on.
        const auto before = game.ReadPixels();
        put(true);
        EXPECT_TRUE(game.WaitForPicture(before, false)) << what << ": doesn't appear";
        put(false);
        EXPECT_TRUE(game.WaitForPicture(before, true)) << what << ": doesn't disappear";
    }
}

// Checks that different values also look different. All pictures go into one set, so each must
// differ from all the earlier ones: three ranks, two later moments of the timer and three skill
// levels make eight pictures.
TEST(Overlays, DrawRanksTimesAndLevels) {
    OverlayScreen game;
    TargetMode& aim = game.Mode().m_targetMode;
    std::set<std::vector<std::uint32_t>> pictures;
    std::size_t count = 0;
    // Adds the current picture to the set. A picture seen before doesn't make the set grow, so its
    // size falls behind `count`, and the later calls fail as well.
    const auto see = [&](std::uint32_t time) {
        game.screen.Wait(time);
        pictures.insert(game.ReadPixels());
        EXPECT_EQ(pictures.size(), ++count);
    };
    game.ReceivePacket(PacketWriter(kTellMapProperty).U16(1));
    for (const int rank : {2, 3, 1}) {
        game.ReceivePacket(PacketWriter(kTellRank).U32(kMe).U32(rank).U32(25));
        see(16);
    }
    // The player has rank 1 now. Only this rank comes with a timer, which shows how long the player has had
    // it.
    for (const int time : {4000, 1000}) see(time);
    // Hides the rank before the levels are drawn. Its running timer would otherwise make the
    // pictures differ even if the level weren't drawn.
    game.ReceivePacket(PacketWriter(kTellMapProperty).U16(0));
    for (const int level : {0, 3, 4}) {  // The level at which the player will use the skill.
        aim = {.kind = TargetMode::kActor, .skillId = 28, .level = level};
        see(16);
    }
}

// Shows each sign, moves Ann and checks that the sign moves sideways by as many pixels as she
// does.
TEST(Overlays, MoveWithTheirActor) {
    OverlayScreen game;
    ActorWindows& actorWindows = game.ann->Windows();
    const struct {
        const char* what;
        std::function<void()> show;
    } kSigns[] = {
        {"a speech balloon", [&] { actorWindows.Say("hello"); }},
        {"the title of a chat room", [&] { actorWindows.ShowRoomTitle({}); }},
        {"the title of a shop", [&] { actorWindows.ShowShopTitle(ShopKind::Vending, "apples"); }},
        {"a cast bar", [&] { actorWindows.ShowCastBar(10000); }},
        {"an HP bar", [&] { actorWindows.ShowHpBar(3, 9); }},
        {"the mark of an enemy", [&] { actorWindows.MarkEnemy(); }},
    };
    for (const auto& [what, show] : kSigns) {
        // The round before left Ann on the other cell. The frame after this updates her screen
        // position, from which the new sign gets its place.
        game.ann->PlaceOn({12, 10});
        game.RunFrame();
        // Signs of earlier rounds may still be open, so the windows present before `show` are
        // remembered. The one that isn't among them afterwards is the new sign.
        std::set<const UIWindow*> others;
        for (const auto& window : g_windowMgr.Windows()) others.insert(window.get());
        show();
        game.RunFrame();
        const auto& windows = g_windowMgr.Windows();
        const auto sign =
            std::ranges::find_if(windows, [&](const auto& window) { return !others.contains(window.get()); });
        // Stops the test if no window was added, because the iterator is dereferenced next.
        ASSERT_NE(sign, windows.end()) << what;
        const UIWindow& shown = **sign;
        // The distances moved are compared, not the positions, since a sign needn't start at Ann's
        // own x. If she moves from 320 to 260, a sign at 300 must end at 240.
        const int x = shown.X(), before = game.ann->m_screenX;
        game.ann->PlaceOn({8, 10});
        game.RunFrame();
        EXPECT_EQ(shown.X() - x, game.ann->m_screenX - before) << what;
    }
}
