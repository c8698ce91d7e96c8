// The windows of pets, homunculi and mercenaries, and the texts that describe monsters.
#include "render/texts/text_ids.h"
#include "session/character/player_state.h"
#include "session/companions/companions.h"
#include "session/items/crafting_records.h"
#include "session/skills/skill_book.h"
#include "shell/packet_values.h"
#include "tests/windows/item_fixture.h"
#include "ui/window_requests.h"
#include "windows/companions/companion_texts.h"

namespace {

// Control numbers. The last one is only the start: each button for raising a skill adds its place
// in the list.
constexpr int kRename = 128, kCommand = 212, kRaise = 183;

class CompanionWindows : public ItemWindows {
protected:
    CompanionWindows() {
        g_session.m_pet = {.actorId = 5, .job = 1063, .name = "Clover", .isRenamed = false, .eggIndex = 4};
    }
    std::string TakeRequests() { return screen.TakeRequests(); }
    void ChooseCommand(int row) {
        screen.Click(kPetInfoWnd, kCommand);
        // The choices are 16 pixels high, and 8 more hit the middle of one: row 2 is clicked at y
        // = 40.
        screen.Click(g_windowMgr.GetWindow(kComboBoxWnd), 20, 16 * row + 8);
        screen.RunFrame();
    }
    bool ShowsText(UIWindow* window, const std::string& text) {
        const auto texts = screen.ReadTexts(window);
        return std::ranges::find(texts, text) != texts.end();
    }
};

}  // namespace

TEST_F(CompanionWindows, PetIsFedPerformsAndGoesBackIntoItsEgg) {
    g_windowMgr.MakeWindow(kPetInfoWnd);
    screen.RunFrame();
    // Discards what opening the window requested, so that only the commands are compared below.
    TakeRequests();
    // Feeding asks first, so row 0 is chosen twice: No sends nothing, and Yes sends the request.
    // The other commands go out without an answer being prepared for them.
    screen.answers = {kIdNo, kIdYes};
    ChooseCommand(0);
    EXPECT_EQ(TakeRequests(), "") << "the player chose No";
    ChooseCommand(0);
    ChooseCommand(1);
    ChooseCommand(2);
    EXPECT_EQ(TakeRequests(), DescribeRequest(kModePetMenu, kPetFeed) +
                                  DescribeRequest(kModePetMenu, kPetPerform) +
                                  DescribeRequest(kModePetMenu, kPetUndress));
    // Returning to the egg comes last, because it also closes the window that the other commands
    // need.
    ChooseCommand(3);
    EXPECT_EQ(TakeRequests(), DescribeRequest(kModePetMenu, kPetIntoEgg));
    EXPECT_EQ(g_windowMgr.GetWindow(kPetInfoWnd), nullptr);
}

TEST_F(CompanionWindows, NameIsChangedOnce) {
    UIWindow* window = g_windowMgr.MakeWindow(kPetInfoWnd);
    std::string sent;
    screen.onRequest = [&sent](RequestCall& call) {
        call.Answer(kModeNamePet, [&](const std::string& name) { sent += name; });
    };
    const auto name = [&](const std::string& text) {
        screen.Click(window, 150, 30);
        screen.PressKey(platform::kKeyEnd);
        // Forty are more than the longest text typed here, so whatever an earlier attempt left in
        // the field is gone.
        for (int i = 0; i < 40; ++i) screen.PressKey(platform::kKeyBackspace);
        screen.Type(text);
        // The change comes between typing and the click, so updating the window must not overwrite
        // the unfinished name.
        ++g_session.m_pet.hunger;  // Meanwhile, the server updates the pet.
        screen.RunFrame();
        screen.Click(kPetInfoWnd, kRename);
        screen.RunFrame();
    };
    name(std::string(24, 'x'));
    EXPECT_EQ(screen.GetMessageBoxTexts().size(), 1u) << "the name is too long";
    screen.answers = {kIdNo, kIdYes};
    name("Moss");
    EXPECT_EQ(g_session.m_pet.name, "Clover");
    name("Moss");
    // The names sent are joined, so a request after No would show here as "MossMoss".
    EXPECT_EQ(sent, "Moss");
    EXPECT_EQ(g_session.m_pet.name, "Moss");
    EXPECT_EQ(UIScreen::FindControl(kPetInfoWnd, kRename), nullptr) << "a pet can be renamed only once";
    EXPECT_TRUE(ShowsText(window, "Moss"));
}

TEST_F(CompanionWindows, HaveOnlyCloseButtonWithoutCompanion) {
    g_session.m_pet = {};
    for (const int id : {kPetInfoWnd, kHomunInfoWnd, kMerInfoWnd}) {
        UIWindow* window = g_windowMgr.MakeWindow(id);
        screen.RunFrame();
        // The other controls still exist as children, but they must not be found on the screen.
        // Only the close button may be.
        for (const auto& control : window->Children())
            EXPECT_EQ(UIScreen::FindControl(id, control->Id()) != nullptr, control->Id() == kIdClose) << id;
        EXPECT_FALSE(ShowsText(window, g_session.m_mer.name)) << "there is no mercenary";
    }
}

TEST_F(CompanionWindows, DescribeHungerAndIntimacy) {
    // The values are at and just beyond the limits: 100 is still a valid fullness, while 101 and
    // -1 are unknown. A homunculus changes from friendly to loyal between 910 and 911.
    const struct {
        const char* text;
        TextId expected;
    } cases[] = {
        {GetFullnessText(0), kTextStarving},
        {GetFullnessText(100), kTextVeryFull},
        {GetFullnessText(101), kTextUnknown},
        {GetFullnessText(-1), kTextUnknown},
        {GetIntimacyText(100, kOfPet), kTextDistant},
        {GetIntimacyText(1000, kOfPet), kTextLoyal},
        {GetIntimacyText(1001, kOfPet), kTextUnknown},
        {GetIntimacyText(3, kOfHomunculus), kTextHates},
        {GetIntimacyText(910, kOfHomunculus), kTextFriendly},
        {GetIntimacyText(911, kOfHomunculus), kTextLoyal},
    };
    // Compares the characters, not the pointers.
    for (const auto& [text, expected] : cases) EXPECT_STREQ(text, MsgStr(expected));
}

TEST_F(CompanionWindows, IgnoreOtherSkillsJustAfterListHasGrown) {
    // Adds a skill or replaces the one with the same number, as an update from the server would.
    const auto learn = [](int id, int level, bool isUpgradable) {
        SkillInfo skill;
        skill.id = id;
        skill.level = level;
        skill.isUpgradable = isUpgradable;
        g_session.m_skillBook.homunculus.Update(skill);
    };
    g_session.m_skillBook.homunculus.Clear();
    g_session.m_status.homunSkillPoints = 3;
    learn(8001, 1, true);
    learn(8002, 0, false);
    UIWindow* window = g_windowMgr.MakeWindow(kHomunSkillListWnd);
    screen.RunFrame();
    EXPECT_EQ(UIScreen::FindControl(kHomunSkillListWnd, kRaise + 1), nullptr)
        << "a skill that isn't learned and can't be raised has no button";
    TakeRequests();
    // The server doesn't respond to these clicks.
    for (int clicks = 0; clicks < 3; ++clicks) screen.Click(kHomunSkillListWnd, kRaise);
    // The list grows while the player is still clicking. A new button could then be where the old
    // one was, and the next click would raise the wrong skill.
    learn(8003, 0, true);
    screen.MoveMouseTo(1, 1);
    // The commands are given directly, first for the new skill and then for the old one, each with
    // the skill's number.
    for (const int row : {1, 0}) window->OnCommand({kRaise, row == 1 ? 8003 : 8001});
    // From the three clicks and the two commands, two requests go out, both for 8001. The one for
    // 8003 is ignored because that skill has only just appeared.
    EXPECT_EQ(TakeRequests(),
              DescribeRequest(kModeRaiseSkill, 8001) + DescribeRequest(kModeRaiseSkill, 8001));
    learn(8001, 2, true);
    screen.Wait(1100);
    // After the pause, the new skill can be raised. 8002 has no button and takes no number, so
    // 8003 follows 8001 as kRaise + 1.
    screen.Click(kHomunSkillListWnd, kRaise + 1);
    EXPECT_EQ(TakeRequests(), DescribeRequest(kModeRaiseSkill, 8003));
}

TEST_F(CompanionWindows, ShowMonstersElementAndRace) {
    UIWindow* window = g_windowMgr.MakeWindow(kMonsterInfoWnd);
    MonsterInfo monster{.job = 1063, .level = 7, .size = 1, .hp = 30, .race = 2, .element = 23};
    Ask(*window, kShowMonster, monster);
    EXPECT_TRUE(ShowsText(window, MsgStr(kTextFire)));
    EXPECT_TRUE(ShowsText(window, "Animal"));
    // Replaces the whole monster, so nothing of the first one may remain. Race 99 and element -15
    // are values for which the window must still find a text.
    monster = {.size = 9, .race = 99, .element = -15};
    Ask(*window, kShowMonster, monster);
    EXPECT_TRUE(ShowsText(window, "Monster"));
    screen.PressKey(platform::kKeyEnter);
    EXPECT_EQ(g_windowMgr.GetWindow(kMonsterInfoWnd), nullptr);
}
