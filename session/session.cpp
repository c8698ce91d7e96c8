#include "session/session.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>

#include "core/lua_state.h"
#include "core/service.h"
#include "platform/clock.h"
#include "platform/files.h"
#include "platform/memory.h"
#include "platform/settings.h"
#include "session/guild_info.h"
#include "session/lua_answers.h"

CSession g_session;

namespace {

constexpr int kTestServer = 1;
constexpr std::uint64_t kLowMemory = 163000000;

// Where launchers and other programs look for the client.
void WriteInstallPath() {
    const char* name = g_serverType == kTestServer ? "QuorinPath" : "VexPath";
    const std::filesystem::path folder = platform::ClientFolder();
    platform::UserSettings().SetText("Software\\Kelvane\\VexholmeOnline", name,
                                     std::filesystem::absolute(folder / "").lexically_normal().string());
}

}  // namespace

CSession::CSession()
    : m_luaAnswers(std::make_unique<LuaAnswers>(*this)), m_lua(std::make_unique<CLuaState>()) {}

CSession::~CSession() = default;

void CSession::Init() {
    WriteInstallPath();
    m_statusEffects.clear();
    LoadMapInfoTable();
    LoadChatBanLog();
    ClearStoreSearch();
}

void CSession::Start() {
    std::srand(timeGetTime());
    InitTables();
    ReadOptionInfo();
}

void CSession::ResetStatus() {
    // Something to show until the server tells the real values.
    const int placeholder = std::rand() % 1024 + 1;
    m_status = {};
    m_status.baseLevel = m_status.jobLevel = placeholder;
    m_zeny = placeholder;
    SetMaxHp(placeholder);
    SetHp(placeholder);
    // Stored as if it were masked: until a character is chosen, the name reads as nonsense.
    std::ranges::copy("잠이들었던거야", m_charName.begin());

    m_ammoIndex = 0;
    m_loadX = m_loadY = -1;
    m_blockedCharIds.clear();
    m_partyExpShare = m_partyItemPickup = m_partyItemShare = 0;

    m_isItemSnap = false;
    m_monsterSnapOn_Skill = true;
    m_monsterSnapOn_NoSkill = false;
    m_snapFlag = true;
    m_bMakeMissEffect = true;
    m_isNoCtrl = false;
    m_isFriendLoginNotice = true;
    m_lowMemory = platform::TotalMemory() < kLowMemory;
}

void CSession::ResetForLogin() {
    ClearShopLists();
    ClearMyExchangeItems();
    ClearOtherExchangeItems();
    ClearStoreItems();
    m_skills.clear();
    ClearFriends();
    ClearParty();
    m_partyBooking.Reset();
    g_guildInfo.Reset();
}

void CSession::ResetForReplay() {
    m_charCount = 1;
    m_charSlots.fill(1);
    m_pet.actorId = -1;
    m_isDisguised = false;
    m_serverTickBase = 0;
    m_lateTickCount = 0;
}
