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
#include "session/items/item_bag.h"
#include "session/items/storage.h"
#include "session/lua_answers.h"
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

CSession g_session;

namespace {

// Saves the path of the client folder in the settings, where launchers and other programs look for it.
void WriteInstallPath() {
    const char* name = g_serverType == kTestServer ? "QuorinPath" : "VexPath";
    const std::filesystem::path folder = platform::ClientFolder();
    platform::UserSettings().SetText("Software\\Kelvane\\VexholmeOnline", name,
                                     std::filesystem::absolute(folder / "").lexically_normal().string());
}

}  // namespace

// A test compares the bytes from `serverClock` to `map` to find out whether a packet has changed something.
// So add new members between these two.
struct SessionSubjects {
    ServerClock serverClock;
    PlayerOptions options;
    MapRules mapRules;
    PlayerLook look;
    PlayerStatus status;
    ViewedPlayer viewedPlayer;
    ItemBag inventory;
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
    SessionTables tables;
};

CSession::CSession()
    : m_subjects(std::make_unique<SessionSubjects>()),
      m_look(m_subjects->look),
      m_serverClock(m_subjects->serverClock),
      m_options(m_subjects->options),
      m_mapRules(m_subjects->mapRules),
      m_status(m_subjects->status),
      m_viewedPlayer(m_subjects->viewedPlayer),
      m_inventory(m_subjects->inventory),
      m_storage(m_subjects->storage),
      m_equipment(m_subjects->equipment),
      m_npcShop(m_subjects->npcShop),
      m_visitedShop(m_subjects->visitedShop),
      m_ownShop(m_subjects->ownShop),
      m_exchange(m_subjects->exchange),
      m_cart(m_subjects->cart),
      m_mail(m_subjects->mail),
      m_auction(m_subjects->auction),
      m_storeSearch(m_subjects->storeSearch),
      m_skillBook(m_subjects->skillBook),
      m_shortcuts(m_subjects->shortcuts),
      m_savedShortcuts(m_subjects->savedShortcuts),
      m_party(m_subjects->party),
      m_friends(m_subjects->friends),
      m_partyBooking(m_subjects->partyBooking),
      m_chatBans(m_subjects->chatBans),
      m_chat(m_subjects->chat),
      m_pet(m_subjects->pet),
      m_homun(m_subjects->homun),
      m_mer(m_subjects->mer),
      m_servant(m_subjects->servant),
      m_quests(m_subjects->quests),
      m_memorialDungeon(m_subjects->memorialDungeon),
      m_map(m_subjects->map),
      m_luaAnswers(std::make_unique<LuaAnswers>(*this)),
      m_lua(std::make_unique<CLuaState>()),
      m_tables(m_subjects->tables) {}

CSession::~CSession() = default;

void CSession::Init() {
    WriteInstallPath();
    m_statusEffects.clear();
    m_mapRules.Load();
    m_chatBans.Load();
}

void CSession::Start() {
    std::srand(static_cast<unsigned>(platform::SecondsSince1970()));
    InitTables();
    m_options.Read();
    if (g_serviceType == kKoreanService) LoadEmbeddedFonts();
}

void CSession::ResetStatus() {
    // Placeholders until the server sends the real values.
    const int placeholder = std::rand() % 1024 + 1;
    m_status = {};
    m_status.baseLevel = m_status.jobLevel = placeholder;
    m_zeny = placeholder;
    m_hp = m_maxHp = placeholder;
    // Stored without scrambling it first, so the name reads as nonsense until the player has chosen a
    // character.
    std::ranges::copy("잠이들었던거야", m_charName.begin());

    m_equipment.ammoIndex = 0;
    m_loadX = m_loadY = -1;
    m_blockedCharIds.clear();

    m_options.snapsToItems = m_options.snapsWithoutSkill = m_options.isNoCtrl = false;
    m_options.snapsWithSkill = m_options.snapsToMonsters = true;
    m_options.showsMisses = m_options.tellsLogins = true;
}

void CSession::ResetForLogin() {
    ForgetItems();
    ForgetCharacter();
    m_friends.Clear();
    m_party = {};
    m_partyBooking.Reset();
    g_guild.Edit().Reset();

    m_chat.ForgetRequests();
    m_chat.autoReply = false;
    m_memorialDungeon = {};
    m_map = {};
    m_map.isFirstAfterLogin = true;
    m_serverClock = {};
    g_screenDistortion.Stop();
}

// Doesn't clear the inventory, because the game does that on each map.
void CSession::ForgetItems() {
    m_npcShop = {};
    m_visitedShop = {};
    m_ownShop = {};
    m_exchange = {};
    m_storage = {};
    m_storeSearch = {};
    m_cart = {};
    m_mail = {};
    m_auction = {};
    m_equipment = {};
}

// Resets everything that the next character would inherit, because the server doesn't send values that a
// character lacks.
void CSession::ForgetCharacter() {
    m_status = {};
    m_look = {};
    m_playerOption = 0;
    m_playerFont = 0;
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
    m_pet.actorId = -1;
    m_serverClock = {};
    m_map.countdown = {};
    g_guild.Edit().Reset();
}
