// Open windows show changes of the session by themselves, without any action of the player.
#include "session/character/player_state.h"
#include "session/chat/chat_state.h"
#include "session/companions/companions.h"
#include "session/guild/guild.h"
#include "session/items/cart.h"
#include "session/items/inventory.h"
#include "session/items/item_list.h"
#include "session/items/storage.h"
#include "session/npc/quests.h"
#include "session/party/party.h"
#include "session/post/mail.h"
#include "session/session.h"
#include "session/trade/shops.h"
#include "tests/windows/item_fixture.h"

namespace {

// Changes the data of the session behind open windows and checks that the next frame shows the new
// state. The first test goes through the window ids with a fresh session, draws a frame, lets the
// three Change functions write to the session and draws again. No window is told about the
// changes, so each must notice them itself. The second test does the same for the numbers that the
// buying store depends on.
constexpr int kKnife = 1201;

// Gives all the listed members of the record the same value, for example 37 if n is 3. It is never
// 0 for the values of n used here, so it differs from a cleared record.
template <typename T, typename... Numbers>
void SetNumbers(T& record, int n, Numbers... numbers) {
    ((record.*numbers = 10 * n + 7), ...);
}

void ChangePlayerData(int n) {
    using S = PlayerStatus;
    SetNumbers(g_session, n, &CSession::m_hp, &CSession::m_maxHp, &CSession::m_sp, &CSession::m_maxSp,
               &CSession::m_zeny, &CSession::m_cashPoints, &CSession::m_freeCashPoints);
    SetNumbers(g_session.m_status, n, &S::baseExp, &S::nextBaseExp, &S::jobExp, &S::nextJobExp,
               &S::statusPoints, &S::baseLevel, &S::skillPoints, &S::jobLevel, &S::guildSkillPoints,
               &S::homunSkillPoints, &S::weight, &S::maxWeight);
    g_session.m_status.derived.fill(10 * n);
    // The knife has n as its index, and the same copy goes into all the lists, so windows for any
    // of them have a new item to show.
    const ItemInfo knife = MakeItem(n, kKnife, 1, 5);
    for (ItemList* const bag :
         {&g_session.m_inventory, &g_session.m_cart.items, &g_session.m_storage.items,
          &g_session.m_npcShop.offered, &g_session.m_npcShop.bought, &g_session.m_npcShop.sold,
          &g_session.m_visitedShop.offered, &g_session.m_ownShop.offered, &g_session.m_ownShop.setUp})
        bag->Add(knife);
    g_session.m_visitedShop.zenyLimit = n;
    g_session.m_quests.Edit(n).isActive = true;
}
void ChangeCompanionData(int n) {
    using H = HomunInfo;
    using M = MerInfo;
    SetNumbers(g_session.m_pet, n, &PetInfo::level, &PetInfo::hunger, &PetInfo::intimacy);
    SetNumbers(g_session.m_homun, n, &H::level, &H::hp, &H::maxHp, &H::sp, &H::maxSp, &H::exp, &H::maxExp,
               &H::hunger, &H::intimacy);
    SetNumbers(g_session.m_mer, n, &M::level, &M::hp, &M::maxHp, &M::sp, &M::maxSp, &M::faith, &M::killCount);
}
void ChangeOtherPlayersData(int n) {
    const std::string name = "Friend " + std::to_string(n);
    g_session.m_party.name = "Oaks" + std::to_string(n);
    g_session.m_party.members.AddOrReplace({.accountId = n, .name = name});
    g_session.m_friends.AddOrReplace({.accountId = n, .name = name});
    g_session.m_chat.room.Add({name});
    g_session.m_mail.list.push_back({.mailId = n, .title = "Letter", .sender = name});
    g_session.m_mail.open.zeny = n;
    Guild& guild = g_guild.Edit();
    guild.level = n;
    guild.notice = name;
    guild.AddMember({.accountId = n, .charId = n, .name = name});
    guild.positions.push_back({.ranking = n, .positionId = n, .title = name});
    guild.relations = {{n, kAlliance, name}};
    guild.expulsions.push_back({.name = name});
    guild.totalInfo.push_back({.name = name});
}

}  // namespace

TEST_F(ItemWindows, RedrawAfterEveryChangeOfSession) {
    int n = 0;
    for (const int id : g_windowMgr.WindowIds()) {
        ResetSession();
        // The guild is a global of its own beside g_session, so it is cleared separately.
        g_guild = {};
        UIWindow* const window = g_windowMgr.MakeWindow(id);
        // Some windows open only under a condition, for example if the party has a dungeon.
        if (window == nullptr) continue;
        // This frame draws the window with the old data. Without it, the window would be drawn for
        // the first time after the changes and the check would prove nothing.
        screen.RunFrame();
        ++n;
        ChangePlayerData(n);
        ChangeCompanionData(n);
        ChangeOtherPlayersData(n);
        screen.RunFrame();
        EXPECT_TRUE(screen.IsUpToDate()) << "window " << id;
        g_windowMgr.RemoveAllWindows();
        screen.RunFrame();
    }
    // The data of the last window must not reach later tests.
    g_guild = {};
}

// The goods of the store don't change here, because that would redraw the window anyway.
TEST_F(ItemWindows, BuyingStoreShowsRemainingMoneyAndWeight) {
    g_windowMgr.MakeWindow(kBuyingStoreMakeWnd);
    screen.RunFrame();
    PlayerStatus& status = g_session.m_status;
    // The numbers change one at a time with a frame after each, so a window that watches only one
    // or two of them fails.
    for (int* const number : {&g_session.m_zeny, &status.weight, &status.maxWeight}) {
        *number += 700;
        screen.RunFrame();
        EXPECT_TRUE(screen.IsUpToDate());
    }
}
