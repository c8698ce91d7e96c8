// The windows for health and level, stats, skills and shortcuts.
#include <limits>

#include "session/actor_options.h"
#include "session/character/jobs.h"
#include "session/character/player_state.h"
#include "session/companions/companions.h"
#include "session/guild/guild.h"
#include "session/higher_layers.h"
#include "session/items/item_list.h"
#include "session/map/memorial_dungeon.h"
#include "session/options.h"
#include "session/session.h"
#include "session/skills/shortcuts.h"
#include "session/skills/skill_book.h"
#include "tests/support/game_screen.h"
#include "tests/windows/item_fixture.h"
#include "ui/keys.h"
#include "windows/skills/new_skill_list_wnd.h"
#include "windows/skills/skill_describe_wnd.h"
#include "windows/skills/skill_plan.h"

namespace {

// Works the windows for basic information, stats, skills and shortcuts with clicks, drops and hot
// keys, and checks the requests, texts and sizes that follow. The fixture clears the shortcuts,
// the skills and the status, and connects a session game that turns saved shortcuts into requests.
// Tests write their data straight into g_session and let the windows draw it. TakeRequests returns
// what was asked since its last call, so an expected text covers only the steps in between.
constexpr int kTraining = 12, kBlow = 15, kMending = 21;

// Only the id of the skill is set. The result is compared with requests for complete skills, so
// the description must not depend on their other values.
std::string DescribeSkillUse(int skillId, int level) {
    SkillInfo skill;
    skill.id = skillId;
    return DescribeRequest(kModeUseSkill, skill, level, false);
}

// Both flags for raising are set, so a skill can be raised unless the test changes them or its
// level has reached maxLevel.
SkillInfo MakeSkill(int id, SkillType type, int level, int cost, int maxLevel = 10) {
    SkillInfo skill;
    skill.id = id;
    skill.type = type;
    skill.level = level;
    skill.spCost = cost;
    skill.maxLevel = maxLevel;
    skill.isUpgradable = skill.isTreeUpgradable = true;
    return skill;
}

// When the session saves a shortcut, this sends a request to the game mode, as in the real game.
class ShortcutSaver : public SessionGame {
    void SaveShortcut(int slot) override { Ask(kModeSaveShortcut, slot); }
};

class StatAndSkillWindows : public ItemWindows {
protected:
    StatAndSkillWindows() {
        // IsLevelUseSkill is true only for skill 15, kBlow, so a lower level can be chosen for
        // this skill alone. The others are used at their full level, which several tests rely on.
        screen.RunLua(
            "function IsLevelUseSkill(skill) return skill == 15 end\n"
            "function GetSkillName(skill) return 'Skill ' .. skill end\n"
            "function GetLevelUseSpAmount(_, level) return 5 + level end\n"
            "function GetSkillDescript(_, skill, _) return skill == 15 and 'One blow.' or '' end\n"
            "function GetHotKey(_, slot) return 112 + slot, 0, 'F' .. (slot + 1), 'Slot' end\n");
        // g_session outlives a test, so the parts that these tests fill are cleared first.
        g_session.m_shortcuts = {};
        g_session.m_skillBook = {};
        g_session.m_status = {};
        // Four points are fewer than some plans below need, so those tests also show where a plan
        // stops.
        g_session.m_status.skillPoints = 4;
        SetSessionGame(&m_game);
    }
    // The session keeps a pointer to m_game, which ends with the fixture, so the pointer is
    // removed here.
    ~StatAndSkillWindows() override { SetSessionGame(nullptr); }
    // The skill is entered both in the first tree and among the skills of the player. Tests that
    // change a level later call UpdatePlayerSkill alone.
    static void LearnSkill(const SkillInfo& skill) {
        g_session.m_skillBook.trees[0].Add(skill);
        g_session.m_skillBook.UpdatePlayerSkill(skill);
    }
    std::string TakeRequests() { return screen.TakeRequests(); }
    bool ShowsText(UIWindow* window, const std::string& text) {
        const auto texts = screen.ReadTexts(window);
        return std::ranges::find(texts, text) != texts.end();
    }

private:
    ShortcutSaver m_game;
};

}  // namespace

// --- Shortcuts

TEST_F(StatAndSkillWindows, ShortcutSlotsAcceptUsableItems) {
    // For each item, stored holds the requests after it is dropped on the bar, and used those
    // after the hot key of that slot. Both are empty if the bar must refuse the item.
    struct {
        const char* what;
        ItemInfo item;
        std::string stored, used;
    } cases[] = {
        {"potion", MakeItem(3, 501, 9, 0), DescribeRequest(kModeSaveShortcut, 1),
         DescribeRequest(kModeUseItem, 3)},
        {"weapon", MakeItem(4, 1201, 1, 5), DescribeRequest(kModeSaveShortcut, 1),
         DescribeRequest(kModeWearItem, 4, 2)},
        {"arrows", MakeItem(5, 501, 60, 10), DescribeRequest(kModeSaveShortcut, 1),
         DescribeRequest(kModeTakeOffItem, 15, false) + DescribeRequest(kModeWearByShortcut, 5, 32768)},
        {"card", MakeItem(6, 501, 1, 6), "", ""},
        {"unidentified weapon", MakeItem(7, 1201, 1, 5), "", ""},
    };
    // The two weapons have the same place on the body and differ in being identified, so that
    // alone decides whether the bar takes them. The location 2 also appears in the request to wear
    // the weapon.
    cases[1].item.location = cases[4].item.location = 2;
    cases[4].item.identified = false;
    g_windowMgr.SetWindowShow(kShortCutWnd, true);
    UIWindow* const bars = g_windowMgr.GetWindow(kShortCutWnd);
    for (const auto& [what, item, stored, used] : cases) {
        g_session.m_shortcuts = {};
        g_session.m_inventory.Clear();
        g_session.m_inventory.Add(item);
        SetDragItem(kDragInventory, item, item.count);
        // This point lies in the second slot, which has the number 1 in the requests and for the
        // hot key.
        g_windowMgr.DropOnWindow(bars->X() + 40, bars->Y() + 15, g_drag);
        EXPECT_EQ(TakeRequests(), stored) << what;
        UIKeys::RunHotKeyBehavior(1);
        EXPECT_EQ(TakeRequests(), used) << what;
    }
    // The potion has index 3 in the drag, but that index counts in the storage, so it must not be
    // looked up in the inventory.
    SetDragItem(kDragStorage, cases[0].item, 9);
    g_windowMgr.DropOnWindow(bars->X() + 40, bars->Y() + 15, g_drag);
    EXPECT_EQ(TakeRequests(), "") << "the storage's index belongs to another item in the inventory";
    SetDragItem(kDragShortcut, cases[0].item, 9);
    g_session.m_inventory.Clear();
    // Index 3 now holds item 1201, while the drag still names item 501. The index alone must not
    // be enough to accept the drop.
    g_session.m_inventory.Add(MakeItem(3, 1201, 9, 0));
    g_windowMgr.DropOnWindow(bars->X() + 40, bars->Y() + 15, g_drag);
    EXPECT_EQ(TakeRequests(), "") << "another item has this index now";
}

TEST_F(StatAndSkillWindows, SkillsAreMovedAndRemovedInShortcutBar) {
    LearnSkill(MakeSkill(kBlow, kSkillAtActor, 4, 7));
    g_windowMgr.SetWindowShow(kShortCutWnd, true);
    UIWindow* const bars = g_windowMgr.GetWindow(kShortCutWnd);
    // x 15 lies in slot 0 and x 70 in slot 2. x 272 is past the slots, and a shortcut dropped
    // there is removed.
    const auto drop = [&](int x) { g_windowMgr.DropOnWindow(bars->X() + x, bars->Y() + 15, g_drag); };
    // The skill is learned at level 4 but dragged with level 3, and the shortcut must keep the 3.
    SetDragEntry(kDragSkill, kBlow, "BLOW", 3);
    drop(15);
    EXPECT_EQ(TakeRequests(), DescribeRequest(kModeSaveShortcut, 0));
    // The first press of the double click also picks up the shortcut, so g_drag holds slot 0
    // afterwards and the next two drops use it.
    screen.DoubleClick(bars, 15, 15);
    EXPECT_EQ(TakeRequests(), DescribeSkillUse(15, 3)) << "the skill is used at the selected level";
    EXPECT_EQ(g_drag.slot, 0);
    drop(15);
    EXPECT_EQ(TakeRequests(), "") << "dropping the shortcut on its own slot changes nothing";
    drop(70);
    // A move changes two slots, so both are saved: the one that becomes empty first, then the new
    // one.
    EXPECT_EQ(TakeRequests(), DescribeRequest(kModeSaveShortcut, 0) + DescribeRequest(kModeSaveShortcut, 2));
    SetDragEntry(kDragShortcut, kBlow, "BLOW", 3, 2);
    drop(272);
    EXPECT_EQ(TakeRequests(), DescribeRequest(kModeSaveShortcut, 2));
    EXPECT_EQ(g_session.m_shortcuts[2].id, 0u);

    LearnSkill(MakeSkill(kMending, kSkillAtSelf, 2, 4));
    // The player has raised the skill since the shortcut was made. When the shortcut is moved, it gets the
    // new level.
    g_session.m_shortcuts.Set(0, {1, kMending, 1});
    screen.RunFrame();
    // The click picks up the shortcut that was set directly in the session, so the drop below
    // moves it from slot 0.
    screen.Click(bars, 15, 15);
    drop(70);
    EXPECT_EQ(TakeRequests(), DescribeRequest(kModeSaveShortcut, 0) + DescribeRequest(kModeSaveShortcut, 2));
    EXPECT_EQ(g_session.m_shortcuts[0].id, 0u);
    EXPECT_EQ(g_session.m_shortcuts[2], (ShortcutSlot{1, kMending, 2}));
}

TEST_F(StatAndSkillWindows, ShortcutFollowsSkillLevel) {
    // Shortcuts may name a skill that isn't learned. The slot stays as it is, and its use sends no
    // request.
    g_session.m_shortcuts.Set(0, {1, kMending, 1});
    g_session.m_shortcuts.Set(1, {1, kBlow, 4});
    g_windowMgr.SetWindowShow(kShortCutWnd, true);
    const auto use = [&](int slot) {
        UIKeys::RunHotKeyBehavior(slot);
        return TakeRequests();
    };
    EXPECT_EQ(use(0), "") << "the skill isn't learned yet";
    LearnSkill(MakeSkill(kMending, kSkillAtSelf, 1, 4));
    LearnSkill(MakeSkill(kBlow, kSkillAtActor, 4, 7));
    EXPECT_EQ(use(0), DescribeSkillUse(21, 1));
    EXPECT_EQ(use(1), DescribeSkillUse(15, 4));
    // The shortcuts still hold the levels 1 and 4. The first skill has no choice of level and is
    // used at 3. The second is used at the lower of 4 and 2.
    g_session.m_skillBook.UpdatePlayerSkill(MakeSkill(kMending, kSkillAtSelf, 3, 4));
    g_session.m_skillBook.UpdatePlayerSkill(MakeSkill(kBlow, kSkillAtActor, 2, 7));
    EXPECT_EQ(use(0), DescribeSkillUse(21, 3)) << "this skill is always used at its full level";
    EXPECT_EQ(use(1), DescribeSkillUse(15, 2)) << "the level can't be higher than the learned one";
    g_session.m_skillBook.RemovePlayerSkill(kMending);
    EXPECT_EQ(use(0), "");
    EXPECT_EQ(g_session.m_shortcuts[0].id, static_cast<std::uint32_t>(kMending))
        << "the shortcut stays until the skill is learned again";
}

TEST_F(StatAndSkillWindows, HotKeyShowsUpToFourShortcutBars) {
    constexpr int kBarsKey = 117;
    g_windowMgr.SetWindowShow(kShortCutWnd, true);
    UIWindow* const bars = g_windowMgr.GetWindow(kShortCutWnd);
    // A bar is 33 pixels high, so the heights stand for 2, 3 and 4 bars. The next press hides
    // them, and one more starts again with a single bar.
    for (const int height : {66, 99, 132}) {
        UIKeys::RunHotKeyBehavior(kBarsKey);
        EXPECT_EQ(bars->Height(), height);
    }
    UIKeys::RunHotKeyBehavior(kBarsKey);
    EXPECT_FALSE(bars->IsShown());
    EXPECT_FALSE(g_windowMgr.GetWindow(kQuickSlotWnd)->IsShown());
    UIKeys::RunHotKeyBehavior(kBarsKey);
    EXPECT_TRUE(bars->IsShown());
    EXPECT_EQ(bars->Height(), 33);

    const int x = bars->X() + 275, y = bars->Y() + 28;
    // The lower right corner is pulled down by 70 pixels. 33 + 70 = 103 isn't a multiple of 33, so
    // the height settles at 99, which is 3 bars.
    screen.Drag(x, y, x, y + 70);
    EXPECT_EQ(bars->Height(), 99);
}

// --- Health, level and money

TEST_F(StatAndSkillWindows, BasicInformationHasTwoLayouts) {
    PlayerStatus& status = g_session.m_status;
    status.baseExp = 250;
    status.nextBaseExp = 1000;
    status.baseLevel = 99;
    status.weight = 1000;
    status.maxWeight = 2000;
    g_session.m_playerJob = kNovice;
    g_session.m_zeny = 12345;
    g_session.m_hp = 20;
    g_session.m_maxHp = 100;
    // With a maximum of 0, the share of spell points can't be calculated by a plain division, and
    // the window must still be drawn.
    g_session.m_maxSp = 0;
    UIWindow* const info = g_windowMgr.MakeWindow(kBasicInfoWnd);
    EXPECT_TRUE(ShowsText(info, "Zeny : 12,345"));
    EXPECT_TRUE(ShowsText(info, "Weight : 1000 / 2000"));
    g_session.m_zeny = 1234567890;
    EXPECT_TRUE(ShowsText(info, "1000/2000"))
        << "if the zeny need more room, the weight is shown without its label";
    EXPECT_TRUE(ShowsText(info, "20%"));
    // Hot key 100 switches to the small layout, which is 55 pixels high and shows other texts.
    UIKeys::RunHotKeyBehavior(100);
    EXPECT_EQ(info->Height(), 55);
    // The percentage is part of a longer text, so this searches within the texts and doesn't
    // compare them whole as ShowsText does.
    const auto tellsExp = [&](const char* percent) {
        return std::ranges::any_of(screen.ReadTexts(info),
                                   [&](const std::string& text) { return text.find(percent) != text.npos; });
    };
    EXPECT_TRUE(ShowsText(info, "HP. 20 / 100"));
    EXPECT_TRUE(tellsExp("100.0")) << "the bar is full at the highest level";
    // 250 of 1000 points are 25 percent. The level is still 99, so only the job decides whether
    // the bar is shown full.
    g_session.m_playerJob = kRebornRuneKnight;
    EXPECT_TRUE(tellsExp("25.0")) << "this job has a higher maximum level";
    // These values wrap to negative numbers in an int: -294967296 and -1294967296. Divided as
    // signed numbers they would give about 439 percent, and as unsigned ones 75.
    status.nextBaseExp = static_cast<int>(4000000000u);
    status.baseExp = static_cast<int>(3000000000u);
    EXPECT_TRUE(tellsExp("75.0")) << "the experience is an unsigned number";

    g_windowMgr.DeleteWindow(kBasicInfoWnd);
    EXPECT_EQ(g_windowMgr.MakeWindow(kBasicInfoWnd)->Height(), 55) << "the window keeps its last layout";
}

// When the basic information is minimised, the row of buttons below it is hidden. The equipment window below
// them moves up, together with the status window that is attached to it.
TEST_F(StatAndSkillWindows, WindowsBelowBasicInformationMoveWithItsHeight) {
    UIWindow* const info = g_windowMgr.MakeWindow(kBasicInfoWnd);
    const UIWindow* const buttons = g_windowMgr.GetWindow(kButtonsOfBasicWnd);
    // The equipment window is placed once directly below the basic information and once below the
    // row of buttons, and must follow in both cases.
    for (const int place : {info->Height(), buttons->Y() + buttons->Height()}) {
        UIWindow* const equipment = g_windowMgr.MakeWindow(kEquipWnd);
        const UIWindow* const status = g_windowMgr.GetWindow(kStatusWnd);
        equipment->Move(0, place);
        // Each command switches the layout, which moves the windows by 79 pixels, up and then
        // back. The second round shows that no error adds up.
        for (const int y : {place - 79, place, place - 79, place}) {
            info->OnCommand({kIdMinimize});
            EXPECT_EQ(std::pair(equipment->Y(), status->Y()), std::pair(y, y + equipment->Height()));
        }
        g_windowMgr.DeleteWindow(kEquipWnd);
    }
}

TEST_F(StatAndSkillWindows, HealthAboveMaximumWaitsForNewMaximum) {
    // The listener below is a lambda without captures, so it can reach the counter only because it
    // is static.
    static int s_drawn = 0;
    // Sets one number, draws one frame and tells whether "50%" was drawn in it. The number comes
    // in by reference, so the same helper can change the health or its maximum.
    const auto drawnIn = [&](int& points, int value) {
        points = value;
        s_drawn = 0;
        UIWindow::SetTextListener(
            [](const UIWindow&, int, int, std::string_view text) { s_drawn += text == "50%"; });
        screen.RunFrame();
        UIWindow::SetTextListener(nullptr);
        return s_drawn != 0;
    };
    g_session.m_hp = g_session.m_maxHp = 50;
    g_windowMgr.MakeWindow(kBasicInfoWnd);
    screen.RunFrame();
    EXPECT_FALSE(drawnIn(g_session.m_hp, 60)) << "the health isn't shown before the new maximum arrives";
    // 60 of 120 is 50 percent, so the text appears as soon as the maximum fits the health.
    EXPECT_TRUE(drawnIn(g_session.m_maxHp, 120));
    // If a value is above its maximum, the window waits briefly for a new maximum. Even if the spell points
    // stay above their maximum, the window must show the new health after that.
    g_session.m_sp = g_session.m_maxSp + 5;
    // The wait uses up the time that the window allows for a new maximum. After that, 61 of 120 is
    // drawn as 50% although the spell points are still too high.
    screen.Wait(300);
    EXPECT_TRUE(drawnIn(g_session.m_hp, 61));
}

TEST_F(StatAndSkillWindows, ButtonRowCanBeShownAndHidden) {
    constexpr int kItems = 138, kWebPage = 368;
    g_windowMgr.MakeWindow(kBasicInfoWnd);
    const UIWindow* const buttons = g_windowMgr.GetWindow(kButtonsOfBasicWnd);
    ASSERT_NE(buttons, nullptr);
    UIWindow* const info = g_windowMgr.GetWindow(kBasicInfoWnd);
    EXPECT_TRUE(buttons->IsShown());
    info->OnCommand({kIdMinimize});
    EXPECT_FALSE(buttons->IsShown());
    // This point is the switch for the row of buttons. It works in the small layout too, where the
    // row starts out hidden.
    screen.Click(info, 214, 42);
    EXPECT_TRUE(buttons->IsShown());
    screen.Click(kButtonsOfBasicWnd, kItems);
    EXPECT_NE(g_windowMgr.GetWindow(kItemWnd), nullptr);
    GameScreen::CaptureChat();
    screen.Click(kButtonsOfBasicWnd, kWebPage);
    EXPECT_EQ(GameScreen::TakeChatLines(), "No web page could be opened.\n")
        << "there is no web page in this country";
    // A new level makes the window draw itself again. That must not hide the row which the player
    // has opened.
    ++g_session.m_status.baseLevel;
    screen.RunFrame();
    EXPECT_TRUE(buttons->IsShown());
    info->Move(100, 50);
    // The row stays directly below the small layout: 50 + 55 = 105.
    EXPECT_EQ(buttons->Y(), 105);
    screen.Drag(315, 130, 400, 300);
    EXPECT_EQ(buttons->Y(), 105) << "the empty end of the button row can't be dragged";
    screen.Click(info, 214, 42);
    EXPECT_FALSE(buttons->IsShown());
}

TEST_F(StatAndSkillWindows, EachHotKeyChangesTheScreen) {
    constexpr int kFirst = 100, kLast = 132, kCloseAll = 116;
    // Several hot keys need something to show, so the player gets a guild, companions, a dungeon
    // and a cart. Otherwise those keys could leave the screen unchanged and fail the test.
    g_guild.Edit().guildId = 1;
    g_session.m_homun.job = kFirstHomunculus;
    g_session.m_mer.job = kFirstArcherMercenary;
    g_session.m_pet.actorId = 7;
    g_session.m_memorialDungeon.name = "Deep cave";
    g_session.m_playerOption = kOptionCarts;
    g_session.m_options.canHideChatInput = true;
    for (const int id : {kBasicInfoWnd, kNewChatWnd}) g_windowMgr.MakeWindow(id);
    for (int key = kFirst; key <= kLast; ++key) {
        // The key that closes windows needs an open one, or the screen would stay the same.
        if (key == kCloseAll) g_windowMgr.MakeWindow(kItemWnd);
        // This frame shows the effects of the key before, so they can't be taken for those of the
        // current one.
        screen.RunFrame();
        const auto before = screen.ReadPixels();
        if (!UIKeys::RunHotKeyBehavior(key)) continue;
        screen.RunFrame();
        EXPECT_NE(screen.ReadPixels(), before) << key;
        // The second press undoes the first, so windows don't pile up and cover those of later
        // keys.
        if (key != kCloseAll) UIKeys::RunHotKeyBehavior(key);
    }
}

TEST_F(StatAndSkillWindows, ExtremeNumbersCanBeShown) {
    // The test has no expectations and passes if drawing gets through all pairs of number and
    // limit. Among them are a limit of 0 and the least number with -1, whose quotient doesn't fit
    // in an int.
    constexpr int kLeast = std::numeric_limits<int>::min(), kMost = std::numeric_limits<int>::max();
    LearnSkill(MakeSkill(kBlow, kSkillAtActor, 1, 7));
    g_session.m_shortcuts.Set(0, {1, kBlow, 4});
    for (const int id : {kBasicInfoWnd, kStatusWnd, kNewSkillListWnd}) g_windowMgr.MakeWindow(id);
    g_windowMgr.SetWindowShow(kShortCutWnd, true);
    for (const int number : {kLeast, -1, 0, 1, kMost}) {
        for (const int limit : {kLeast, -1, 0, 1, kMost}) {
            PlayerStatus& status = g_session.m_status;
            status.baseExp = status.jobExp = status.weight = status.skillPoints = number;
            status.nextBaseExp = status.nextJobExp = status.maxWeight = limit;
            status.baseLevel = status.jobLevel = status.statusPoints = g_session.m_zeny = number;
            status.derived.fill(number);
            status.stats.base.fill(number);
            status.stats.bonus.fill(limit);
            status.stats.raiseCost.fill(limit);
            g_session.m_maxHp = limit;
            g_session.m_hp = number;
            g_session.m_maxSp = limit;
            g_session.m_sp = number;
            g_session.m_skillBook.UpdatePlayerSkill(MakeSkill(kBlow, SkillType{number}, number, limit));
            // The loop runs twice so that both layouts of the two windows are drawn and the first
            // one is back for the next numbers.
            for (int i = 0; i < 2; ++i) {
                g_windowMgr.GetWindow(kBasicInfoWnd)->OnCommand({kIdMinimize});
                g_windowMgr.GetWindow(kNewSkillListWnd)->OnCommand({kIdMinimize});
                screen.RunFrame();
            }
        }
    }
}

// --- Stats

TEST_F(StatAndSkillWindows, StatsAreRaisedWhilePointsRemain) {
    constexpr int kFirst = 149;
    PlayerStatus& status = g_session.m_status;
    status.statusPoints = 3;
    // With 3 points, the first stat can just be raised for 3 and the second not for 4. A cost of 0
    // marks a stat that can't be raised at all.
    status.stats.raiseCost = {3, 4, 0, 2, 2, 2};
    g_windowMgr.MakeWindow(kStatusWnd);
    EXPECT_EQ(screen.FindControl(kStatusWnd, kFirst + 1), nullptr)
        << "raising this stat costs too many points";
    EXPECT_EQ(screen.FindControl(kStatusWnd, kFirst + 2), nullptr) << "this stat can't be raised";
    screen.Click(kStatusWnd, kFirst);
    EXPECT_EQ(TakeRequests(), DescribeRequest(kModeRaiseStatus, 13, 1));
    status.statusPoints = 0;
    // The button disappears with the next frame, because the session changed without a message to
    // the window.
    screen.RunFrame();
    EXPECT_EQ(screen.FindControl(kStatusWnd, kFirst), nullptr);
}

// --- Skills

TEST_F(StatAndSkillWindows, SkillPlanIncludesPrerequisites) {
    LearnSkill(MakeSkill(1, kSkillPassive, 0, 0));
    LearnSkill(MakeSkill(2, kSkillPassive, 0, 0));
    SkillInfo last = MakeSkill(3, kSkillAtActor, 0, 5);
    // The last skill needs skill 1 at level 3 and skill 2 at level 5. Together with its own first
    // level, that takes 3 + 5 + 1 = 9 points.
    last.needs = {{1, 3}, {2, 5}};
    LearnSkill(last);
    SkillPlan plan;
    plan.Reset();
    // Four points are too few for the whole list, yet the call succeeds, because it plans as much
    // as it can. The points go to skill 2 first, and the next call finds none left and fails.
    EXPECT_TRUE(plan.RaiseWithPrerequisites(BuildPrerequisiteList(last)));
    EXPECT_EQ(plan.GetPoints(), 0);
    EXPECT_FALSE(plan.RaiseWithPrerequisites(BuildPrerequisiteList(last)));
    plan.Send();
    EXPECT_EQ(TakeRequests(), DescribeRequest(kModeRaiseSkill, 2) + DescribeRequest(kModeRaiseSkill, 2) +
                                  DescribeRequest(kModeRaiseSkill, 2) + DescribeRequest(kModeRaiseSkill, 2));
    // Nine points pay for everything. The requests come in an order the server can accept, with
    // the prerequisites before the skill itself.
    g_session.m_status.skillPoints = 9;
    plan.Reset();
    plan.RaiseWithPrerequisites(BuildPrerequisiteList(last));
    plan.Send();
    EXPECT_EQ(TakeRequests(), DescribeRequest(kModeRaiseSkill, 2) + DescribeRequest(kModeRaiseSkill, 2) +
                                  DescribeRequest(kModeRaiseSkill, 2) + DescribeRequest(kModeRaiseSkill, 2) +
                                  DescribeRequest(kModeRaiseSkill, 2) + DescribeRequest(kModeRaiseSkill, 1) +
                                  DescribeRequest(kModeRaiseSkill, 1) + DescribeRequest(kModeRaiseSkill, 1) +
                                  DescribeRequest(kModeRaiseSkill, 3));
}

TEST_F(StatAndSkillWindows, PlannedSkillsAreRaisedOnApply) {
    constexpr int kRaise = 183, kApply = 215, kReset = 307, kLowerLevel = 401;
    g_session.m_options.isSkillListSimple = true;
    // The skill has level 2 of 3, so a single planned step brings it to the top and removes its
    // button.
    LearnSkill(MakeSkill(kTraining, kSkillPassive, 2, 0, 3));
    LearnSkill(MakeSkill(kBlow, kSkillAtActor, 4, 7));
    UIWindow* list = g_windowMgr.MakeWindow(kNewSkillListWnd);
    EXPECT_TRUE(ShowsText(list, GetSkillName(kBlow)));
    // kRaise belongs to the first row of the list, and kRaise + 1 to the second, which is kBlow.
    screen.Click(kNewSkillListWnd, kRaise);
    EXPECT_EQ(screen.FindControl(kNewSkillListWnd, kRaise), nullptr) << "the skill has its highest level";
    EXPECT_EQ(screen.FindControl(kNewSkillListWnd, kLowerLevel), nullptr)
        << "the level for use can't be changed while skills are planned";
    screen.Click(kNewSkillListWnd, kRaise + 1);
    screen.Click(kNewSkillListWnd, kReset);
    screen.Click(kNewSkillListWnd, kApply);
    EXPECT_TRUE(screen.GetMessageBoxTexts().empty()) << "without a plan, there is no question";

    screen.Click(kNewSkillListWnd, kRaise + 1);
    // The first answer keeps the plan without sending it, so the same plan can be applied again
    // with the second.
    screen.answers = {kIdNo, kIdYes};
    screen.Click(kNewSkillListWnd, kApply);
    EXPECT_EQ(TakeRequests(), "");
    screen.Click(kNewSkillListWnd, kApply);
    EXPECT_EQ(TakeRequests(), DescribeRequest(kModeRaiseSkill, 15));
    // The raise that was sent blocks another one for this skill. The window is then opened anew to
    // show that this isn't forgotten with the window.
    screen.Click(kNewSkillListWnd, kRaise + 1);
    screen.Click(kNewSkillListWnd, kApply);
    g_windowMgr.CloseWindow(kNewSkillListWnd);
    list = g_windowMgr.MakeWindow(kNewSkillListWnd);
    screen.Click(kNewSkillListWnd, kRaise + 1);
    screen.Click(kNewSkillListWnd, kApply);
    EXPECT_EQ(TakeRequests(), "") << "the server hasn't confirmed the first raise yet";

    // The rows begin at y 40 and are 32 pixels high, so this is 8 pixels into the second row.
    screen.DoubleClick(list, 100, 40 + 32 + 8);
    EXPECT_EQ(TakeRequests(), DescribeSkillUse(15, 4));
    constexpr int kHigherLevel = 421;
    // Two steps down and one up lead from level 4 over 3 and 2 back to 3.
    screen.Click(kNewSkillListWnd, kLowerLevel);
    screen.Click(kNewSkillListWnd, kLowerLevel);
    screen.Click(kNewSkillListWnd, kHigherLevel);
    screen.DoubleClick(list, 100, 40 + 32 + 8);
    EXPECT_EQ(TakeRequests(), DescribeSkillUse(15, 3));
    screen.DoubleClick(list, 100, 5);
    EXPECT_EQ(list->Width(), 280) << "a double click on the title doesn't change the window";
}

TEST_F(StatAndSkillWindows, SkillTreeHighlightsPrerequisites) {
    // These are points inside the first cell of the tree, (88, 68), and the distance to the next
    // cell. The cell at position 1 is therefore hit at x 156.
    constexpr int kFirstX = 54 + 22 + 12, kY = 40 + 16 + 12, kStep = 68;
    g_session.m_options.isSkillListSimple = false;
    SkillInfo training = MakeSkill(kTraining, kSkillPassive, 0, 0),
              blow = MakeSkill(kBlow, kSkillAtActor, 0, 7);
    blow.treePos = 1;
    blow.needs = {{kTraining, 2}};
    LearnSkill(training);
    LearnSkill(blow);
    UIWindow* const tree = g_windowMgr.MakeWindow(kNewSkillListWnd);
    tree->Move(0, 0);
    screen.MoveMouseTo(kFirstX + kStep, kY);
    // While the mouse is over kBlow, the level 2 that it needs is shown at the other skill.
    EXPECT_TRUE(ShowsText(tree, "2"));
    // The first click on the apply button has no plan and so asks nothing. The answer is left for
    // the second one.
    screen.answers = {kIdYes};
    // A right click on a skill keeps its highlights, and one on an empty cell lets them go. In
    // between, left clicks must not plan anything.
    screen.RightClick(tree, kFirstX + kStep, kY);
    screen.Click(tree, kFirstX + kStep, kY);
    screen.Click(kNewSkillListWnd, UINewSkillListWnd::kIdApply);
    EXPECT_EQ(TakeRequests(), "") << "clicks plan nothing while the highlights are kept";
    screen.RightClick(tree, kFirstX + 2 * kStep, kY);  // This cell is empty.
    screen.Click(tree, kFirstX + kStep, kY);
    screen.Click(kNewSkillListWnd, UINewSkillListWnd::kIdApply);
    // One click on kBlow plans both levels of its prerequisite as well, which takes 3 of the 4
    // points.
    EXPECT_EQ(TakeRequests(), DescribeRequest(kModeRaiseSkill, 12) + DescribeRequest(kModeRaiseSkill, 12) +
                                  DescribeRequest(kModeRaiseSkill, 15));
}

TEST_F(StatAndSkillWindows, QuickClicksRaiseASkillInsteadOfUsingIt) {
    g_session.m_options.isSkillListSimple = false;
    LearnSkill(MakeSkill(kBlow, kSkillAtActor, 1, 7));
    UIWindow* const tree = g_windowMgr.MakeWindow(kNewSkillListWnd);
    // While points remain, both clicks of a double click count as raises. Without points, the same
    // double click uses the skill at its level 1.
    screen.DoubleClick(tree, 88, 68);
    screen.answers = {kIdYes};
    screen.Click(kNewSkillListWnd, UINewSkillListWnd::kIdApply);
    EXPECT_EQ(TakeRequests(), DescribeRequest(kModeRaiseSkill, 15) + DescribeRequest(kModeRaiseSkill, 15));
    g_session.m_status.skillPoints = 0;
    screen.RunFrame();
    screen.DoubleClick(tree, 88, 68);
    EXPECT_EQ(TakeRequests(), DescribeSkillUse(15, 1));
}

TEST_F(StatAndSkillWindows, ASkillIsDescribed) {
    struct {
        int skill;
        const char* text;
        int height;
    } constexpr kCases[] = {{kBlow, "One blow.", 28}, {kTraining, "", 10}};
    UIWindow* const window = g_windowMgr.MakeWindow(kSkillDescribeWnd);
    for (const auto& [skill, text, height] : kCases) {
        UISkillDescribeWnd::Open(skill);
        EXPECT_EQ(window->Height(), height);
        // A skill without a description has no text to look for, so only the height is checked.
        EXPECT_TRUE(*text == 0 || ShowsText(window, text));
    }
    // The new function gives another text if its last argument is 1, which must be the case for a
    // skill that can't be learned yet.
    screen.RunLua(
        "function GetSkillDescript(_, _, isNew) return isNew == 1 and 'Needs Blow' or 'Heals.' end");
    g_session.m_options.describesSkills = true;
    SkillInfo mending = MakeSkill(kMending, kSkillAtActor, 0, 7);
    for (const bool canBeLearned : {false, true}) {
        mending.isUpgradable = canBeLearned;
        UISkillDescribeWnd::ShowHint(&mending);
        EXPECT_TRUE(ShowsText(window, canBeLearned ? "Heals." : "Needs Blow"));
    }
    // Without the Lua function, the window must fall back to a text of its own.
    screen.RunLua("GetSkillDescript = nil");
    UISkillDescribeWnd::Open(kTraining);
    EXPECT_TRUE(ShowsText(window, "Unknown Skill"));
}

TEST_F(StatAndSkillWindows, DescriptionOpenedFromMenuStays) {
    for (SkillList* list : {&g_session.m_skillBook.homunculus, &g_session.m_skillBook.guild})
        list->Add(MakeSkill(kBlow, kSkillAtActor, 4, 7));
    for (const WindowId id : {kHomunSkillListWnd, kGuildSkillWnd}) {
        SCOPED_TRACE("window " + std::to_string(id));
        constexpr int kX = 60, kY = 45;  // This point is in the first row of both windows.
        UIWindow* const list = g_windowMgr.MakeWindow(id);
        // At (0, 0), the points in the window and on the screen are the same, so kX and kY serve
        // for the clicks and for MoveMouseTo.
        list->Move(0, 0);
        screen.RightClick(list, kX, kY);
        const UIWindow* const menu = g_windowMgr.GetWindow(kMenuWnd);
        ASSERT_NE(menu, nullptr);
        screen.Click(menu);
        // Moving the mouse over the row would normally deal with the tool tip, which uses the same
        // window. The description that was opened from the menu must stay visible.
        screen.MoveMouseTo(kX, kY + 1);
        const UIWindow* const description = g_windowMgr.GetWindow(kSkillDescribeWnd);
        EXPECT_TRUE(description != nullptr && description->IsShown());
        g_windowMgr.RemoveAllWindows();
    }
}

TEST_F(StatAndSkillWindows, EscapeIgnoresSkillToolTip) {
    g_session.m_options.isSkillListSimple = g_session.m_options.describesSkills = true;
    LearnSkill(MakeSkill(kBlow, kSkillAtActor, 4, 7));
    UIWindow* const list = g_windowMgr.MakeWindow(kNewSkillListWnd);
    // The tool tip appears in a window of its own above the list. Escape must pass over it and
    // close the list.
    screen.MoveMouseTo(list->X() + 20, list->Y() + 50);
    const UIWindow* const hint = g_windowMgr.GetWindow(kSkillDescribeWnd);
    ASSERT_TRUE(hint != nullptr && hint->IsShown());
    screen.PressKey(platform::kKeyEscape);
    EXPECT_EQ(g_windowMgr.GetWindow(kNewSkillListWnd), nullptr);
}
