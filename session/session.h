// The game-wide state of the client: the account, the player's character, the lists of items, skills, party,
// friends and quests, the options, and the tables that are built from the data files at start.
//
// There is one, `g_session`; every floor above reads and writes it, on the main thread. The methods stand by
// subject, and each subject has its own source file. Look-ups give copies, and an empty record when nothing
// matches; ids outside a table read as the table's initial value and write nothing.
//
// What belongs to one subject stands in a struct in a header of its own, which this one only names: include
// it where you read or write the subject, and add new state there. So a change costs those who use it.
#pragma once

#include <array>
#include <cstdint>
#include <list>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "session/chat_commands.h"
#include "session/chat_tab_info.h"
#include "session/hot_key_info.h"
#include "session/id_table.h"
#include "session/item_info.h"
#include "session/shortcut_slot.h"
#include "session/skill_info.h"

class ActorView;
class CActRes;
class CLuaState;
class ItemBag;  // session/item_bag.h
class LuaAnswers;
class MemberList;        // session/party.h
class PartyBookingInfo;  // session/party_booking_info.h
class SkillBook;         // session/skill_book.h
struct AuctionState;     // session/trade_records.h
struct CartState;        // session/cart.h
struct ChatBanRecord;    // session/chat_ban_record.h
struct ChatState;        // session/chat_state.h
struct CMotion;
struct Equipment;        // session/equipment.h
struct ExchangeState;         // session/exchange.h
struct HomunInfo;        // session/companions.h
struct MailState;        // session/trade_records.h
struct MapRect;          // session/map_tables.h
struct MapState;         // session/map_state.h
struct MemorialDungeon;  // session/quest_state.h
struct MerInfo;          // session/companions.h
struct NpcShop;          // session/shops.h
struct OwnShop;          // session/shops.h
struct Party;            // session/party.h
struct PetInfo;          // session/companions.h
struct PlayerLook;       // session/player_state.h
struct PlayerStatus;     // session/player_state.h
struct QuestRecord;      // session/quest_state.h
struct ServantInfo;      // session/companions.h
struct SessionSubjects;
struct SessionTables;  // session/session_tables.h
struct StoreSearch;    // session/trade_records.h
struct TimedStatus;    // session/player_state.h
struct ViewedPlayer;   // session/player_state.h
struct VisitedShop;    // session/shops.h

inline constexpr int kSkillIds = 3026;  // the player's; guild and companions' skills have their own
inline constexpr int kNoWindowPlace = -1;  // the option file's number for a value that it doesn't have

using ItemList = std::list<ItemInfo>;

class CSession {
public:
    CSession();
    ~CSession();
    CSession(const CSession&) = delete;
    CSession& operator=(const CSession&) = delete;

private:
    std::unique_ptr<SessionSubjects> m_subjects;  // holds what the references below name

public:
    // ---- Start-up (session.cpp, session_tables.cpp)

    void Init();   // start values, before anything is loaded
    void Start();  // tables, Lua data files, options
    bool InitTables();
    void LoadLuaDataFiles();
    void ResetStatus();
    void ResetForLogin();
    void ReloadTablesForLogin();  // the tables that depend on the language
    void ResetForReplay();

    // ---- The player's character (player_character.cpp, server_tick.cpp)

    void SetCharName(std::string_view name);
    const char* GetCharName() const;  // in a shared buffer: copy it before the next call
    void SetPlayerSex(int sex);
    int GetPlayerSex();  // 0 female, 1 male
    void SetPlayerPos(int x, int y, int direction);
    // Hit and spell points: a new value redraws the basic information.
    void SetHp(int value) { SetPoints(m_hp, value); }
    void SetMaxHp(int value) { SetPoints(m_maxHp, value); }
    void SetSp(int value) { SetPoints(m_sp, value); }
    void SetMaxSp(int value) { SetPoints(m_maxSp, value); }
    void ClearStatusBonus();
    bool HasStatusEffect(int statusId) const;
    bool IsChatBanned() const { return HasStatusEffect(107); }
    bool HasStatusEffect29() const { return HasStatusEffect(29); }  // keeps the player out of chat rooms

    void SetServerTick(std::uint32_t serverTick);
    std::uint32_t GetServerTick() const;
    void SyncServerTick(std::uint32_t serverTick);
    void AddPingSample(std::uint32_t milliseconds);  // the newest three make up `m_answerTime`

    bool HasAccountRight(int rightType) const;
    static bool IsDefaultService();

    // ---- Options and the Lua data behind them (options.cpp, command_options.cpp, lua_queries.cpp)

    void ReadOptionInfo();
    void SaveOptionInfo();
    int GetOptionValue(const char* key, int defaultValue);
    std::string GetOptionString(const char* key, const std::string& defaultValue);
    float GetOptionFloat(const char* key, float defaultValue);
    // The option that a typed command switches, by its number or its text; null when it has none.
    bool* GetCommandOption(int number);
    bool* GetCommandOption(const std::string& command);
    void SetSnapFlag(bool aimsSkill);

    void ResetHotKeys();
    HotKeyInfo GetHotKey(int page, int slot);
    int GetHotKeyListSize(int page);
    int GetHotKeyIndex(int page, int position);  // -1 past the end
    static int CountHiddenHotKeys(int page, int n);

    int GetJobInheritJob(int job);
    std::string GetRobeName(int robe);
    std::string GetRobeSprName(int job, int sex, int robe, bool riding);
    std::string GetRobeActName(int job, int sex, int robe, bool riding);
    std::string GetMonsterActName(int job) const;  // empty when there is no such file
    std::string GetMonsterSprName(int job) const;
    float GetNpcLocationRadius(int job);                      // the size of its shadow
    std::string GetEFSTImgFileName(int statusId, int group);  // icon of a status effect; empty for none

    // ---- Shops (npc_shop.cpp, player_shops.cpp)

    void InvalidateAllWindows();

    // ---- Jobs (job_rules.cpp)

    static int GetRidingSpriteJob(int job);
    static bool IsSmallBodyJob(int job);
    static float GetBodyScale(int job);
    static bool IsJob23Family(int job);
    static bool IsJob4190To4193(int job);
    static bool IsHomunculusSkill(int skillId);
    static bool IsMercenarySkill(int skillId);
    static bool IsSkill2039Or2464(int skillId);
    int GetMountedJob() const;  // the job that the player is drawn with
    static bool HasWeaponSprite(int job, int weaponClass);
    static bool IsShieldDrawn(int job, int shield);
    static bool UsesAltAttackMotion(int job, int sex, int weapon);
    const std::string& GetJobTableValue(int classId) const;  // the name of a job or monster

    // ---- Sprites, pictures and sounds (sprite_paths.cpp)

    std::string GetBodyActName(int job, int sex) const;
    std::string GetBodySprName(int job, int sex) const;
    std::string GetBodyPathName(int job, int sex) const;  // without extension
    std::string GetPriestDyeSprName(int sex) const;
    std::string GetHeadActName(int& head, int sex) const;  // an unknown head becomes 13, for the caller too
    std::string GetHeadSprName(int& head, int sex) const;
    std::string GetImfName(int job, int sex) const;
    std::string GetAccessoryActName(int head, int sex, int accessory) const;
    std::string GetAccessorySprName(int head, int sex, int accessory) const;
    std::string GetShieldActName(int job, int sex, int shield) const;
    std::string GetShieldSprName(int job, int sex, int shield) const;
    std::string GetHeadPaletteName(int head, int paletteBase, int sex, int palette) const;
    std::string GetBodyPaletteName(int job, int sex, int palette) const;
    static int DefaultPaletteHead(int paletteBase);
    std::string GetEmblemFileName(int guildId, int version) const;
    static std::string GetHitSoundByElement(int element);
    std::string GetWeaponHitSound(int weaponClass) const;
    std::string GetJobHitSound(int job) const;
    // The motion of `b` that keeps step with a frame of `a`, which has fewer motions; null when they don't
    // match.
    static const CMotion* GetSyncedActFrame(const CActRes* a, const CActRes* b, int action, int frame,
                                            std::uint32_t startTime, int& frameOfB);

    // ---- Name, sound and size tables (job_names.cpp, sound_tables.cpp)

    void LoadJobNames();
    void LoadEnglishNames();
    void InitAttackSounds();
    void InitHitSounds();
    void InitPlayerHitSounds();
    void InitShadowScales();

    // ---- Maps (map_tables.cpp, map_info_table.cpp)

    bool LoadMapNameTable();
    bool LoadMp3NameTable();
    bool LoadMapObjLightTable();
    bool LoadIndoorRswTable();
    bool LoadViewPointTable();
    bool LoadFogParameterTable();
    bool LoadMapPosTable();
    bool LoadBuyingStoreItemList();
    void LoadMapInfoTable();
    std::string GetMapDisplayName(std::string_view mapName) const;
    std::string GetMapBgmName(std::string_view mapName) const;
    bool GetMapObjLight(std::string_view mapName) const;
    bool IsIndoorMap(std::string_view mapName) const;
    const std::vector<std::string>* GetViewPoint(std::string_view mapName) const;  // nine numbers, or null
    // Start, end, colour and density, or null.
    const std::vector<std::string>* GetFogParameters(std::string_view mapName) const;
    static std::string GetRswName(std::string_view mapName);
    void ScaleWorldMapMarks();
    static MapRect ScaleWorldMapRect(const MapRect& rect);  // to the screen

    // The rules of the current map type.
    int GetMapRule(int rule) const;
    int GetMapRule7() const { return GetMapRule(7); }
    int GetMapRule8() const { return GetMapRule(8); }
    int GetMapRule9() const { return GetMapRule(9); }
    int GetMapRule15() const { return GetMapRule(15); }
    int GetMapRule16() const { return GetMapRule(16); }
    int GetMapRule17() const { return GetMapRule(17); }
    int GetMapRule18() const { return GetMapRule(18); }
    int GetMapRule19() const { return GetMapRule(19); }

    // ---- Skills (skill_lists.cpp, skill_levels.cpp)

    void InitSkillEffectTables();
    void InitSkillTreeView();
    SkillInfo GetSkillInfo(int skillId) const;  // from the list that the id belongs to
    SkillInfo GetSkillInfoById(int skillId) const;
    SkillInfo GetSkillByPos(int n) const;
    SkillInfo GetGuildSkillByPos(int n) const;
    SkillInfo GetHomunSkill(int skillId) const;
    SkillInfo GetHomunSkillByPos(int n) const;
    SkillInfo GetMerSkill(int skillId) const;
    SkillInfo GetMerSkillByPos(int n) const;
    SkillInfo GetSkillFromList(int skillId) const;  // of the granted skills
    SkillInfo* FindSkillTreeEntry(int skillId);     // the record itself, or null
    // True when the skill is new to its list.
    bool UpdateSkill(const SkillInfo& skill, bool refresh);
    bool UpdateSkillWithType(const SkillInfo& skill, bool refresh);
    bool UpdateHomunSkill(const SkillInfo& skill, bool refresh);
    bool UpdateMerSkill(const SkillInfo& skill, bool refresh);
    bool UpdateGuildSkill(const SkillInfo& skill);
    bool UpdateGrantedSkill(const SkillInfo& skill);
    void UpdateSkillTree(const SkillInfo& skill);
    void AddExtraSkill(const SkillInfo& skill);
    void RemoveExtraSkill(int skillId);
    void RemoveSkill(int skillId);  // from the player, and from the tree or the extra skills

    // The level at which the player uses a skill.
    void SetSkillLevel(int skillId, int level);
    void ClearSkillLevels();
    int GetSkillLevel(int skillId) const;
    void SetHomunSkillLevel(int skillId, int level);
    int GetHomunSkillLevel(int skillId) const;
    void SetMerSkillLevel(int skillId, int level);
    int GetMerSkillLevel(int skillId) const;
    int GetServantSkillLevel(int skillId) const;            // from the table that the id belongs to
    int GetSkillAttackRange(int skillId, int level) const;  // cells; 1 for a skill that he doesn't have
    // What shows when a skill hits, -1 for none: an effect on the user, aimed at the target; and the one of
    // the hit itself, on the target.
    int GetSkillHitEffect(int skillId) const;
    int GetSkillHitEffect2(int skillId) const;

    // Effects and sounds of skills (skill_effects.cpp).
    static void GetSkillUnitEffect(int skillId, int& effect, int& state);
    static void GetSkillCastEffect(int skillId, int& effect, int& state, int element, int job);
    void LaunchSkillEffects(int skillId, int value, ActorView* user, ActorView* target);

    // ---- Shortcuts (shortcuts.cpp, shortcut_names.cpp)

    void ClearShortcuts();
    void ClearShortcuts2();
    void SetShortcutBarEntry(int kind, std::uint32_t id, int count, int slot);
    void SetExtraShortcutBarEntry(int kind, std::uint32_t id, int count, int slot);
    void ResetShortcutNames();
    void SetShortcutName(std::string_view name, int slot);
    void SetShortcut(std::string_view name, int level, int slot);
    const std::string& GetShortcutName(int slot) const;
    void SetShortcutLevel(int level, int slot);
    int GetShortcutLevel(int slot) const;
    void ClearShortcutLevels();

    static bool IsMyGuildId(int guildId);
    void SaveEmblemCache(std::span<const std::uint8_t> emblem, int guildId, int version);

    // ---- Chat (chat_command_table.cpp, chat_parser.cpp, chat_bans.cpp, chat_shortcuts.cpp)
    bool IsPublicChatHidden() const { return m_hideChat || m_hideChatAll; }

    void BuildChatCommandTable();
    int FindChatCommand(std::string_view text) const;
    TypedCommand ParseChatCommand(std::string_view line);  // some are carried out here
    TypedCommand ClassifyChatCommand(std::string_view line) const;
    bool ReqEmotionByMsgStr(const char* text);
    void InitChatShortcutTexts();

    void LoadChatBanLog();
    void AddChatBan(int targetId, int minutes);
    void RemoveChatBan(int targetId, int minutes);
    int CountChatBansByName(std::string_view name) const;
    int CountChatBansOfActor(int actorId) const;

    // ---- Companions (companions.cpp)

    void ClearHomunCommand();
    void ClearMerCommand();
    bool IsMyHomunculus(int actorId) const;
    bool IsMyMercenary(int actorId) const;
    bool IsMyServant(int actorId) const;
    static bool IsAllowedAiValue(int value);
    static bool IsAiBlocked() { return false; }

    // ---- Pets and monsters (pet_tables.cpp, monster_tables.cpp, talk_lines.cpp, actor_tests.cpp)

    void LoadXmlTables();
    int GetPetEmotion(int group, int grade, int event) const;
    int MakePetTalkKey(int job, int event, int grade);
    static int GetPetHungerGrade(int hunger);
    static int GetPetIntimacyGrade(int intimacy);
    static std::string GetPetHungerText(int hunger);
    static std::string GetPetIntimacyText(int intimacy);
    std::string GetPetTalk(int petJob, int hungerGrade, int event) const;
    bool IsPetAccessory(int itemId);
    std::string GetPetAccActName(int accessory);
    std::string GetPetIllustName(int petId);
    // The action is -1 when the table has none for the skill.
    void GetMonsterSkillInfo(const std::string& monsterName, int skillId, int& action, int& loopType) const;
    std::string GetMonsterTalk(int classId, int event, int skillId, int actorId) const;
    std::string FormatTalkLine(std::string_view text, int actorId, bool swapWords) const;

    static bool IsMonsterActor(const ActorView* actor);
    static bool IsPlayerJob(int job);
    static bool IsHomunculusJob(int job);
    static bool IsHomunculus6018To6052(int job);
    static bool IsHomunculusJobA(int job);
    static bool IsSkill1285To1287(int skillId);
    static bool IsSkill291To303(int skillId);
    static bool IsPlainDamageType(int type);
    static bool IsGuildWarMap();
    static int GetWorldFlag100();
    static ActorView* FindWorldActor(int actorId);

    // ---- Quests, shop search, delays (small_records.cpp)

    void ClearQuestList();
    bool SetQuestState(int questId, int state);  // true when the quest is new
    void SetActorDelay(int actorId, int milliseconds);
    int GetActorDelay(int actorId) const;  // -1 for none

    // ---- Windows that show the session (refresh.cpp)

    void RefreshQuestWindow();
    void RefreshQuestDetailWindow();
    void RefreshSkillWindows();
    void RefreshHomunSkillWindows();
    void RefreshMerSkillWindows();
    void RefreshHomunInfoWindow();
    void RefreshMerInfoWindow();
    void RefreshBasicInfo();
    void RefreshSkillTree();

    // ---- Texts that the player types (typed_texts.cpp)

    static bool IsDigitsAndBlanks(std::string& text);  // takes the commas out first
    static bool IsAsciiText(std::string_view text);
    static bool HasEdgeBlank(std::string_view text);
    static std::string UnderscoreToBlank(std::string_view text);

    // ==== Account and character
    int m_accountId = 0;
    int m_charId = 0;
    std::uint32_t m_loginKey = 0;  // the two that the account server gave
    std::uint32_t m_loginKey2 = 0;
    int m_serverNumber = 0;  // of the chosen character server
    std::string m_serverName;
    std::string m_zoneAddress;
    int m_zonePort = 0;
    std::vector<int> m_blockedCharIds;  // characters that the server doesn't let in
    int m_sex2 = 0;                     // the copy that repairs `m_sex`
    int m_sex = 0;
    int m_playerJob = 0;
    std::uint32_t m_playerOption = 0;  // cart, riding and mount bits
    PlayerLook& m_look;
    std::uint8_t m_playerFont = 0;  // of the chat balloon

    std::uint32_t m_answerTime = 0;  // of the zone server, in milliseconds

    // ==== Place
    std::string m_mapName;
    int m_mapType = 0;
    int m_playerX = 0, m_playerY = 0, m_playerDir = 0;  // at map entry
    int m_loadX = -1, m_loadY = -1;  // the cell around which a world loads its models first; -1 for none

    // ==== Status
    int m_hp = 0, m_maxHp = 0;
    int m_sp = 0, m_maxSp = 0;
    int m_zeny = 0;
    int m_cashPoints = 0, m_freeCashPoints = 0;
    PlayerStatus& m_status;
    std::vector<TimedStatus> m_statusEffects;
    bool m_isDisguised = false;  // status effect 260
    ViewedPlayer& m_viewedPlayer;

    // ==== Items
    ItemBag& m_inventory;  // session/inventory.h has what follows from its changes
    ItemBag& m_storage;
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
    std::list<SkillInfo> m_skills;
    std::list<SkillInfo> m_guildSkills;
    std::list<SkillInfo> m_homunSkills;
    std::list<SkillInfo> m_merSkills;
    std::list<SkillInfo> m_grantedSkills;
    std::array<std::list<SkillInfo>, 3> m_skillTree;
    std::list<SkillInfo> m_extraSkills;        // those that the tree doesn't hold
    IdTable<int> m_skillLevels{kSkillIds, 0};  // chosen use levels
    IdTable<int> m_guildSkillLevels{16, 0};
    IdTable<int> m_homunSkillLevels{45, 0};
    IdTable<int> m_merSkillLevels{243, 0};
    // Until when a skill can't be used again, by the clock; the entry of `kAllSkills` holds for every skill.
    static constexpr int kAllSkills = 577;
    std::map<int, std::uint32_t> m_skillDelays;

    // ==== Shortcuts
    std::array<ShortcutSlot, kShortcutSlots> m_shortcuts;  // four bars of nine, then the quick slots
    int m_shortcutPage = 0;                                // 0 to 3

    // ==== Party, friends, chat
    Party& m_party;
    MemberList& m_friends;
    PartyBookingInfo& m_partyBooking;
    std::map<int, ChatTabInfo> m_chatTabOn;   // shown in the chat window
    std::map<int, ChatTabInfo> m_chatTabOff;  // taken out of it
    bool m_canDragWnd = false;                // tabs can be taken out
    int m_chatTarget = 0;                     // of plain lines: 0 all, 1 party, 2 guild
    std::array<std::string, 10> m_chatShortcutTexts;
    std::vector<ChatBanRecord> m_chatBans;
    ChatState& m_chat;
    std::string m_emblemPrefix;  // of the file names of guild emblems

    // ==== Companions, quests, surroundings
    PetInfo& m_pet;
    HomunInfo& m_homun;
    MerInfo& m_mer;
    ServantInfo& m_servant;
    std::list<QuestRecord> m_questList;
    MemorialDungeon& m_memorialDungeon;
    MapState& m_map;

    // ==== Options of the option file
    int m_musicVolume = 100;
    bool m_isShowWhisperWnd = true;
    bool m_isShowWhisperWnd_Friend = true;
    bool m_isPlayWhisperOpenSound = true;
    bool m_isSimpleSkillWnd = false;
    bool m_bShowSkillDescript = true;
    bool m_bCanSetChatMode = true;
    bool m_bLockMouse = false;
    int m_channelCopId = 0;
    std::string m_skinName = "<Basic Skin>";                     // the chosen skin
    int m_windowX = kNoWindowPlace, m_windowY = kNoWindowPlace;  // of the main window

    // ==== Options switched by typed commands
    bool m_isEffectOn = true;
    bool m_isMinEffect = false;  // as the map demands or the player chose
    bool m_isMinEffectByUser = false;
    bool m_isBgmOn = true;
    bool m_fogOn = false;
    bool m_isItemSnap = false;
    bool m_monsterSnapOn_Skill = true;
    bool m_monsterSnapOn_NoSkill = false;
    bool m_snapFlag = true;
    bool m_bMakeMissEffect = true;
    bool m_isNoCtrl = false;
    bool m_isNoShift = false;
    bool m_isWindowSnap = false;
    bool m_isAuraOn = true;
    bool m_isShowName = false;
    bool m_isShowSkillFail = true;
    bool m_isQuickSpell = false;   // with the right button
    bool m_isQuickSpell2 = false;  // with the wheel
    bool m_hideChat = false;
    bool m_hideChatAll = false;
    bool m_refuseTrade = false;
    bool m_isFriendLoginNotice = true;
    bool m_isShoppingMode = false;
    bool m_onHoUserAI = false;
    bool m_onMerUserAI = false;
    bool m_isTraceAI = false;
    bool m_isStateInfoOn = false;
    bool m_isBattleChat = false;
    bool m_isEmblemOn = true;
    bool m_isEquipOpen = false;
    bool m_isChatAutoSave = false;
    bool m_isRandomLoading = false;
    bool m_bAutoOpenDetailWindowIfLowMemory = false;
    bool m_lowMemory = false;

    // ==== Tables built at start
    std::unique_ptr<LuaAnswers> m_luaAnswers;  // outlives the state that asks it
    std::unique_ptr<CLuaState> m_lua;
    SessionTables& m_tables;

private:
    void ForgetItems();
    void ForgetCharacter();
    void SetPoints(int& points, int value);
    std::string GetRobePath(int job, int sex, int robe, bool riding);
    bool IsSavedSlot(int slot) const;
    std::span<SavedShortcut> SavedPage();

    std::array<char, 64> m_charName{};  // masked
    std::uint32_t m_serverTickBase = 0;
    int m_lateTickCount = 0;
    std::vector<std::uint32_t> m_pingSamples;

    std::array<SavedShortcut, 4 * kShortcutsPerPage> m_savedShortcuts;
    std::map<int, int> m_actorDelays;
};

extern CSession g_session;

bool IsPlayerJob(int job);
bool IsJob4054To4112(int job);
bool IsJob23FamilyOr4190(int job);
bool HasTwoWeapons(int job);  // fights with one in each hand
float GetAttackMotionFactor(int job, int sex, int weaponClass, int variant);

// Loads the sprites that every map needs and keeps them.
void PreloadCommonSprites();
void ReloadSprites();  // after their detail changed
