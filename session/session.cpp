/*
 * Owns the state of the session and resets it at different moments. The constructor allocates one
 * block of data and binds the references in `CSession` to its parts, so a reset assigns fresh
 * values to a part and the references stay valid. A login resets the items, the character and then
 * what belongs to the connection, whereas a replay resets only a few values. Some settings and
 * chat data outlast these resets on purpose of their own functions, which name single fields
 * instead of assigning a whole new record.
 */
#include "session/session.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>

#include "core/lua_state.h"
#include "core/service.h"
#include "platform/clock.h"
#include "platform/files.h"
#include "platform/settings.h"
#include "render/distortion.h"
#include "render/embedded_fonts.h"
#include "session/character/player_state.h"
#include "session/chat/chat_bans.h"
#include "session/chat/chat_state.h"
#include "session/companions/companions.h"
#include "session/guild/guild.h"
#include "session/items/cart.h"
#include "session/items/equipment.h"
#include "session/items/item_list.h"
#include "session/items/storage.h"
#include "session/lua_callbacks.h"
#include "session/map/map_rules.h"
#include "session/map/map_state.h"
#include "session/map/memorial_dungeon.h"
#include "session/map/server_clock.h"
#include "session/npc/quests.h"
#include "session/options.h"
#include "session/party/party.h"
#include "session/party/party_booking_info.h"
#include "session/post/auctions.h"
#include "session/post/mail.h"
#include "session/session_tables.h"
#include "session/skills/saved_shortcuts.h"
#include "session/skills/shortcuts.h"
#include "session/skills/skill_book.h"
#include "session/trade/exchange.h"
#include "session/trade/shop_search.h"
#include "session/trade/shops.h"

// Constructed before main, in an unspecified order relative to globals of other source files. So
// the constructor must not depend on those.
CSession g_session;

namespace {

// Saves the path of the client folder in the settings, where launchers and other programs look for it.
void WriteInstallPath() {
    // The test server has a name of its own, so that the two installations don't overwrite each
    // other's path.
    const char* name = g_serverType == kTestServer ? "QuorinPath" : "VexPath";
    const std::filesystem::path folder = platform::ClientFolder();
    // Appending an empty path makes the result end with a separator, and adds no second one if the
    // folder already has it.
    platform::UserSettings().SetText("Software\\Kelvane\\VexholmeOnline", name,
                                     std::filesystem::absolute(folder / "").lexically_normal().string());
}

}  // namespace

// A test compares the bytes from `serverClock` to `map` to find out whether a packet has changed something.
// So add new members between these two.
struct SessionData {
    ServerClock serverClock;
    PlayerOptions options;
    MapRules mapRules;
    PlayerAppearance look;
    PlayerStatus status;
    ViewedPlayer viewedPlayer;
    ItemList inventory;
    StorageState storage;
    Equipment equipment;
    NpcShop npcShop;
    VisitedShop visitedShop;
    OwnShop ownShop;
    ExchangeState exchange;
    SkillBook skillBook;
    Shortcuts shortcuts;
    SavedShortcuts savedShortcuts;
    Party party;
    MemberList friends;
    CartState cart;
    MailState mail;
    AuctionState auction;
    StoreSearch storeSearch;
    PartyBookingInfo partyBooking;
    ChatBans chatBans;
    ChatState chat;
    PetInfo pet;
    HomunInfo homun;
    MerInfo mer;
    ServantInfo servant;
    QuestLog quests;
    MemorialDungeon memorialDungeon;
    MapState map;
    // Stands behind `map`, so the comparison of bytes leaves the tables out.
    SessionTables tables;
};

// Members are initialised in the order of their declaration in the class, whatever the order here.
// `m_data` must be declared before the references, which dereference it. `LuaCallbacks` receives a
// session that is still under construction, so its constructor must not use members that come
// later.
CSession::CSession()
    : m_data(std::make_unique<SessionData>()),
      m_appearance(m_data->look),
      m_serverClock(m_data->serverClock),
      m_options(m_data->options),
      m_mapRules(m_data->mapRules),
      m_status(m_data->status),
      m_viewedPlayer(m_data->viewedPlayer),
      m_inventory(m_data->inventory),
      m_storage(m_data->storage),
      m_equipment(m_data->equipment),
      m_npcShop(m_data->npcShop),
      m_visitedShop(m_data->visitedShop),
      m_ownShop(m_data->ownShop),
      m_exchange(m_data->exchange),
      m_cart(m_data->cart),
      m_mail(m_data->mail),
      m_auction(m_data->auction),
      m_storeSearch(m_data->storeSearch),
      m_skillBook(m_data->skillBook),
      m_shortcuts(m_data->shortcuts),
      m_savedShortcuts(m_data->savedShortcuts),
      m_party(m_data->party),
      m_friends(m_data->friends),
      m_partyBooking(m_data->partyBooking),
      m_chatBans(m_data->chatBans),
      m_chat(m_data->chat),
      m_pet(m_data->pet),
      m_homun(m_data->homun),
      m_mer(m_data->mer),
      m_servant(m_data->servant),
      m_quests(m_data->quests),
      m_memorialDungeon(m_data->memorialDungeon),
      m_map(m_data->map),
      m_luaCallbacks(std::make_unique<LuaCallbacks>(*this)),
      m_lua(std::make_unique<CLuaState>()),
      m_tables(m_data->tables) {}

// Defined here because the unique_ptr can only delete a `SessionData` where that type is complete.
CSession::~CSession() = default;

void CSession::Init() {
    WriteInstallPath();
    m_statusEffects.clear();
    m_mapRules.Load();
    m_chatBans.Load();
}

void CSession::Start() {
    // Seeds the generator from which ResetStatus draws its placeholder. Without a seed, each run
    // would draw the same sequence.
    std::srand(static_cast<unsigned>(platform::SecondsSince1970()));
    InitTables();
    m_options.Read();
    if (g_serviceType == kKoreanService) LoadEmbeddedFonts();
}

void CSession::ResetStatus() {
    // Placeholders until the server sends the real values.
    const int placeholder = std::rand() % 1024 + 1;
    // The assignment must come before the levels, which it would otherwise wipe. The placeholder
    // lies between 1 and 1024, because the remainder is 0 to 1023.
    m_status = {};
    m_status.baseLevel = m_status.jobLevel = placeholder;
    m_zeny = placeholder;
    // Both are equal and at least 1, so the character appears neither dead nor wounded, and a
    // division by the maximum works.
    m_hp = m_maxHp = placeholder;
    // The name is normally stored scrambled, but this text isn't. So until the player has chosen a character,
    // `GetCharName` returns meaningless characters.
    std::ranges::copy("잠이들었던거야", m_charName.begin());

    m_equipment.ammoIndex = 0;
    m_loadX = m_loadY = -1;
    m_blockedCharIds.clear();

    // These options get fixed values here. Whatever m_options.Read() has put into them before is
    // lost.
    m_options.snapsToItems = m_options.snapsWithoutSkill = m_options.isNoCtrl = false;
    m_options.snapsWithSkill = m_options.snapsToMonsters = true;
    m_options.showsMisses = m_options.tellsLogins = true;
}

// The inventory stays, as in ResetItems, which this calls.
void CSession::ResetForLogin() {
    ResetItems();
    ResetCharacter();
    m_friends.Clear();
    m_party = {};
    m_partyBooking.Reset();
    // Calling Edit() also changes the revision number, by which windows notice that the guild is
    // gone.
    g_guild.Edit().Reset();

    // Only these two parts of the chat are reset. The rest of `m_chat` survives a new login.
    m_chat.ClearPendingRequests();
    m_chat.autoReply = false;
    m_memorialDungeon = {};
    m_map = {};
    // Must follow the assignment above, which would set the flag back to its default.
    m_map.isFirstAfterLogin = true;
    m_serverClock = {};
    g_screenDistortion.Stop();
}

// Doesn't clear the inventory, because the game does that on each map.
void CSession::ResetItems() {
    m_npcShop = {};
    m_visitedShop = {};
    m_ownShop = {};
    m_exchange = {};
    m_storage = {};
    m_storeSearch = {};
    m_cart = {};
    // This also forgets a pending request to send a mail. A fresh `PendingRequest` has no start
    // time, so its IsWaiting() returns false and the next character doesn't have to wait. The same
    // holds for the auctions.
    m_mail = {};
    m_auction = {};
    m_equipment = {};
}

// Resets everything that the next character would inherit, because the server doesn't send values that a
// character lacks.
void CSession::ResetCharacter() {
    m_status = {};
    m_appearance = {};
    m_playerOption = 0;
    m_playerFont = 0;
    // Only these two options belong to the character. The others in `m_options` are kept.
    m_options.isEquipOpen = false;
    m_options.isBattleChat = false;
    m_statusEffects.clear();
    m_quests.Clear();
    m_skillBook = {};
    m_shortcuts = {};
    m_pet = {};
    m_homun = {};
    m_mer = {};
    m_servant = {};
}

void CSession::ResetForReplay() {
    // Only the actor is forgotten, and the other data of the pet stay. ResetCharacter, in
    // contrast, replaces the whole record.
    m_pet.actorId = -1;
    m_serverClock = {};
    m_map.countdown = {};
    g_guild.Edit().Reset();
}
