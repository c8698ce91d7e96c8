// The state of the whole client: the account, the player's character, the lists of items, skills, party,
// friends and quests, the options, and the tables that are loaded from the data files at start.
//
// There is one object, `g_session`. All higher layers read and change it, on the main thread only. Each topic
// has a header of its own with its data and functions; this header only declares its type. Include the
// topic's header where you use it, and add new state there, so that a change recompiles only the files that
// use it.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/id_of.h"

class ChatBans;  // session/chat/chat_bans.h
class CLuaState;
class ItemList;  // session/items/item_list.h
class LuaCallbacks;
class MemberList;         // session/party/party.h
struct PartyBookingInfo;  // session/party/party_booking_info.h
class QuestLog;           // session/npc/quests.h
class ServerClock;        // session/map/server_clock.h
class SavedShortcuts;     // session/skills/saved_shortcuts.h
class Shortcuts;          // session/skills/shortcuts.h
struct AuctionState;      // session/post/auctions.h
struct CartState;         // session/items/cart.h
struct ChatState;         // session/chat/chat_state.h
struct Equipment;         // session/items/equipment.h
struct ExchangeState;     // session/trade/exchange.h
struct HomunInfo;         // session/companions/companions.h
struct MailState;         // session/post/mail.h
struct MapRules;          // session/map/map_rules.h
struct MapState;          // session/map/map_state.h
struct MemorialDungeon;   // session/map/memorial_dungeon.h
struct MerInfo;           // session/companions/companions.h
struct NpcShop;           // session/trade/shops.h
struct OwnShop;           // session/trade/shops.h
struct Party;             // session/party/party.h
struct PetInfo;           // session/companions/companions.h
struct PlayerAppearance;  // session/character/player_state.h
struct PlayerOptions;     // session/options.h
struct PlayerStatus;      // session/character/player_state.h
struct ServantInfo;       // session/companions/companions.h
struct SessionData;
enum StatusId : int;   // session/skills/status_ids.h
struct SessionTables;  // session/session_tables.h
struct SkillBook;      // session/skills/skill_book.h
struct StorageState;   // session/items/storage.h
struct StoreSearch;    // session/trade/shop_search.h
struct TimedStatus;    // session/character/player_state.h
struct ViewedPlayer;   // session/character/player_state.h
struct VisitedShop;    // session/trade/shops.h

class CSession {
public:
    CSession();
    ~CSession();
    CSession(const CSession&) = delete;
    CSession& operator=(const CSession&) = delete;

private:
    std::unique_ptr<SessionData> m_data;  // Owns the objects to which the references below refer.

public:
    // ---- Start-up (session.cpp, session_tables.cpp, session_scripts.cpp)

    void Init();   // Sets the start values. Call this before anything is loaded.
    void Start();  // Loads the tables, the Lua data files and the options.
    bool InitTables();
    void LoadLuaDataFiles();
    void ResetStatus();
    void ResetForLogin();
    void ReloadTablesForLogin();  // Reloads the tables that depend on the language.
    void ResetForReplay();

    // ---- The player's character (player_character.cpp, job_rules.cpp, account_rights.cpp)

    void SetCharName(std::string_view name);
    // Returns a shared buffer. Copy the name if you need it after the next call.
    const char* GetCharName() const;
    void SetPlayerSex(int sex);
    int GetPlayerSex();  // Returns 0 for female and 1 for male.
    void SetPlayerPos(int x, int y, int direction);
    bool HasStatusEffect(IdOf<StatusId> statusId) const;
    bool IsChatBanned() const;
    bool IsBarredFromChatRooms() const;
    int GetMountedJob() const;  // Returns the job with which the player is drawn, for example a mounted one.
    bool HasAccountRight(int rightType) const;

    // ==== Account and character
    int m_accountId = 0;
    int m_charId = 0;
    std::uint32_t m_loginKey = 0;  // Both keys come from the account server.
    std::uint32_t m_loginKey2 = 0;
    int m_serverNumber = 0;  // The index of the character server that the player has chosen.
    std::string m_serverName;
    std::string m_zoneAddress;
    int m_zonePort = 0;
    std::vector<int> m_blockedCharIds;  // Characters that can't enter the game.
    int m_sex2 = 0;                     // Always the same as `m_sex`.
    int m_sex = 0;
    int m_playerJob = 0;
    std::uint32_t m_playerOption = 0;  // Bits of `ActorOption`.
    PlayerAppearance& m_appearance;
    std::uint8_t m_playerFont = 0;  // The font of the player's chat balloons.

    ServerClock& m_serverClock;
    PlayerOptions& m_options;

    // ==== Map and position
    std::string m_mapName;  // For example "meadow".
    MapRules& m_mapRules;
    // The player's cell and direction when they entered the map.
    int m_playerX = 0, m_playerY = 0, m_playerDir = 0;
    // The cell around which the models of a map are loaded first, or -1 for none.
    int m_loadX = -1, m_loadY = -1;

    // ==== Status
    int m_hp = 0, m_maxHp = 0;
    int m_sp = 0, m_maxSp = 0;
    int m_zeny = 0;
    int m_cashPoints = 0, m_freeCashPoints = 0;  // For the cash shop.
    PlayerStatus& m_status;
    std::vector<TimedStatus> m_statusEffects;
    ViewedPlayer& m_viewedPlayer;

    // ==== Items

    // The functions in session/items/inventory.h change the inventory and everything that depends on it.
    ItemList& m_inventory;
    StorageState& m_storage;
    Equipment& m_equipment;
    NpcShop& m_npcShop;
    VisitedShop& m_visitedShop;
    OwnShop& m_ownShop;
    ExchangeState& m_exchange;
    CartState& m_cart;
    MailState& m_mail;
    AuctionState& m_auction;
    StoreSearch& m_storeSearch;

    // ==== Skills
    SkillBook& m_skillBook;

    // ==== Shortcuts
    Shortcuts& m_shortcuts;
    SavedShortcuts& m_savedShortcuts;

    // ==== Party, friends, chat
    Party& m_party;
    MemberList& m_friends;
    PartyBookingInfo& m_partyBooking;
    ChatBans& m_chatBans;
    ChatState& m_chat;
    std::string m_emblemPrefix;  // The beginning of the file names of guild emblems.

    // ==== Companions, quests, surroundings
    PetInfo& m_pet;
    HomunInfo& m_homun;
    MerInfo& m_mer;
    ServantInfo& m_servant;
    QuestLog& m_quests;
    MemorialDungeon& m_memorialDungeon;
    MapState& m_map;

    // ==== Tables built at start
    std::unique_ptr<LuaCallbacks> m_luaCallbacks;  // `m_lua` uses this object, so it must be destroyed later.
    std::unique_ptr<CLuaState> m_lua;
    SessionTables& m_tables;

private:
    void ResetItems();
    void ResetCharacter();

    std::array<char, 64> m_charName{};  // Scrambled.
};

extern CSession g_session;
