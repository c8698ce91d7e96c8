// A window that shows how things stand goes on to do so: whatever changes while it is open, nothing else has
// to happen there before the player sees it.
#include "session/character/player_state.h"
#include "session/companions/companions.h"
#include "session/guild/guild.h"
#include "session/items/cart.h"
#include "session/items/inventory.h"
#include "session/items/item_bag.h"
#include "session/options.h"
#include "session/party/party.h"
#include "session/post/auctions.h"
#include "session/post/mail.h"
#include "session/session.h"
#include "session/trade/shops.h"
#include "tests/windows/item_fixture.h"

namespace {

// Opens the registered windows one at a time, changes the session and the guild while a window is
// open, and checks after a single frame that the screen is up to date. Tell makes the changes
// directly in the data, without packets or clicks, so a window passes only if it notices them by
// itself. Its argument must differ from call to call, because a repeated number would leave many
// values as they were.
constexpr int kKnife = 1201;

// Everything that the server may tell, in as many steps as there are calls.
void Tell(int n) {
    PlayerStatus& status = g_session.m_status;
    // Step 1 sets all of these to 17 and step 2 to 27, so no step repeats the values of the one
    // before.
    for (int* number : {&g_session.m_hp,
                        &g_session.m_maxHp,
                        &g_session.m_sp,
                        &g_session.m_maxSp,
                        &g_session.m_zeny,
                        &g_session.m_cashPoints,
                        &g_session.m_freeCashPoints,
                        &status.baseExp,
                        &status.nextBaseExp,
                        &status.jobExp,
                        &status.nextJobExp,
                        &status.statusPoints,
                        &status.baseLevel,
                        &status.skillPoints,
                        &status.jobLevel,
                        &status.guildSkillPoints,
                        &status.homunSkillPoints,
                        &status.weight,
                        &status.maxWeight,
                        &status.attackRange,
                        &status.manner})
        *number = 10 * n + 7;
    for (int& value : status.derived) value = 10 * n;
    g_session.m_inventory.Add(MakeItem(n, kKnife, 1, 5));
    g_session.m_cart.items.Add(MakeItem(n, kKnife, 1, 5));
    g_session.m_party.name = "Oaks" + std::to_string(n);
    g_session.m_party.members.Update({.accountId = n, .name = "Friend " + std::to_string(n)});
    g_session.m_friends.Update({.accountId = n, .name = "Friend " + std::to_string(n)});
    g_session.m_mail.list.push_back({.mailId = n, .title = "Letter", .sender = "Hazel"});
    g_session.m_mail.open.zeny = n;
    g_session.m_npcShop.offered.Add(MakeItem(n, kKnife, 1, 5));
    g_session.m_visitedShop.zenyLimit = n;
    g_guild.Edit().level = n;
}

}  // namespace

TEST_F(ItemWindows, ShowWhateverChangesWhileTheyAreOpen) {
    // Goes on counting from window to window. If it began again at 1, Tell would give the next
    // window numbers that it already shows.
    int n = 0;
    for (const int id : g_windowMgr.WindowIds()) {
        UIWindow* const window = g_windowMgr.MakeWindow(id);
        if (window == nullptr) continue;  // it may not open now
        // Draws the window with the old values first; otherwise its first drawing would already
        // contain the news.
        screen.Frame();
        Tell(++n);
        screen.Frame();
        EXPECT_TRUE(screen.IsUpToDate()) << "window " << id;
        g_windowMgr.RemoveAllWindows();
        screen.Frame();
    }
    g_guild = {};
}
