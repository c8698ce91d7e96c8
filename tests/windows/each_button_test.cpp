// What single buttons request from the game. Buttons that need several steps have tests in the file of their
// window.
#include <array>

#include "session/actor_options.h"
#include "session/character/jobs.h"
#include "session/character/player_state.h"
#include "session/companions/companions.h"
#include "session/session_tables.h"
#include "shell/packet_values.h"
#include "tests/windows/item_fixture.h"

TEST_F(ItemWindows, EachButtonSendsItsRequest) {
    // Cart buttons count up from kFirstCart, while the request counts carts from 1: button 9000
    // asks for cart 1 and button 9004 for cart 5.
    constexpr int kRelease = 192, kFeed = 234, kDelete = 235, kDismiss = 294, kFirstCart = 9000;
    struct Case {
        WindowId window;
        int button;
        std::string asked;
        // The options of the player's character that are set: a cart, a falcon ...
        std::uint32_t option = 0;
    };
    // The three rows with kRelease press the same button. Only the option that is set decides
    // whether the cart, the falcon or the mount goes.
    const Case cases[] = {
        {kSelectCartWnd, kFirstCart, DescribeRequest(kModeChangeCart, 1)},
        {kSelectCartWnd, kFirstCart + 4, DescribeRequest(kModeChangeCart, 5)},
        {kEquipWnd, kIdCheckBox, DescribeRequest(kModeShowEquipment, true)},
        {kEquipWnd, kRelease, DescribeRequest(kModeRemoveCart), kOptionCarts},
        {kEquipWnd, kRelease, DescribeRequest(kModeRemoveFalcon), kOptionFalcon},
        {kEquipWnd, kRelease, DescribeRequest(kModeRemoveMount), kOptionMount},
        {kHomunInfoWnd, kFeed, DescribeRequest(kModeHomunculusMenu, kHomunculusFeed)},
        {kHomunInfoWnd, kDelete, DescribeRequest(kModeHomunculusMenu, kHomunculusDelete)},
        {kMerInfoWnd, kDismiss, DescribeRequest(kModeMercenaryMenu, kMercenaryDismiss)},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE("window " + std::to_string(c.window) + ", button " + std::to_string(c.button));
        // All of this is set before the window is made, so the window finds it however early it
        // looks.
        g_session.m_status.baseLevel = 99;
        g_session.m_homun.job = kFirstHomunculus;
        g_session.m_mer.job = kFirstArcherMercenary;
        // Set for each case, also to 0, so that no cart or mount is left from the case before.
        g_session.m_playerOption = c.option;
        g_windowMgr.MakeWindow(c.window);
        screen.RunFrame();
        // Drops whatever opening the window has requested, so that the comparison below sees the
        // click alone.
        screen.TakeRequests();
        // Says yes if the button asks for a confirmation. A button that doesn't ask leaves the
        // answer unused, so it is cleared after each case.
        screen.answers = {kIdYes};
        screen.Click(c.window, c.button);
        EXPECT_EQ(screen.TakeRequests(), c.asked);
        g_windowMgr.CloseWindow(c.window);
        screen.answers.clear();
    }
}

TEST_F(ItemWindows, CommandListRunsClickedCommand) {
    g_session.m_tables.switchCommands = {{"/one", 11}, {"/two", 12}, {"/three", 13}};
    UIWindow* const list = g_windowMgr.MakeWindow(kCommandListWnd);
    constexpr int kTop = 17, kRowHeight = 20;
    // Commands fill the two columns row by row: the second stands to the right of the first, and
    // the third below it. The second row is clicked at 17 + 20 + 2 = 39.
    for (const auto& [column, row, number] : {std::array{0, 0, 11}, {1, 0, 12}, {0, 1, 13}}) {
        screen.Click(list, 60 + column * list->Width() / 2, kTop + row * kRowHeight + 2);
        const auto* const asked = screen.FindLastRequest(kModeCommand);
        // Stops the test here, since the next line reads through the pointer.
        ASSERT_NE(asked, nullptr);
        EXPECT_EQ(std::get<0>(*asked), number);
    }
    g_session.m_tables.helpCmdList = {{"/help", 14}};
    screen.Click(list, 8, 80);  // Selects the second tab.
    screen.Click(list, 60, kTop + 2);
    EXPECT_EQ(std::get<0>(*screen.FindLastRequest(kModeCommand)), 14);
    // Goes back to the first tab, so that the mouse finds "/one" and not "/help".
    screen.Click(list, 8, 40);
    screen.RunLua("function l_GetCmdHelpMsg(command) return 'what ' .. command .. ' does' end");
    // Takes a place on the screen, while Click above takes one inside the window, so the window's
    // own position is added.
    screen.MoveMouseTo(list->X() + 60, list->Y() + kTop + 2);
    const auto texts = screen.ReadTexts(g_windowMgr.GetWindow(kBalloonTextWnd));
    EXPECT_EQ(texts, std::vector<std::string>{"what /one does"});
}
