/*
 * Turns the packets that the account, character and zone servers send during the login into
 * session data and the next login state. The packet table picks the handler, which takes the
 * fields from the reader in the order they arrive and stores them in `g_session`, `g_loginSession`
 * or `g_characterList`. A successful login passes from the accepted account with its server list
 * to the character list, then to the zone server's address, and finally to the game mode. Before
 * moving to another server, a handler disconnects from the current one; refusals show a text and
 * lead back to an earlier state.
 */
#include "client/login_mode.h"
#include "core/byte_reader.h"
#include "core/text_utils.h"
#include "platform/clock.h"
#include "platform/socket.h"
#include "render/texts/msg_strings.h"
#include "session/character/player_state.h"
#include "session/chat/chat_state.h"
#include "session/map/map_tables.h"
#include "session/map/server_clock.h"
#include "session/session.h"
#include "shell/character_list.h"
#include "shell/connection.h"
#include "shell/disconnect_reason.h"
#include "shell/mode_mgr.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/window_ids.h"
#include "ui/window_mgr.h"
#include "windows/login/select_char_wnd.h"

namespace {

// Further entries in the packet are ignored.
constexpr std::size_t kMaxBlockedCharacters = 42;
// The sizes of an entry in the list of servers and in the list of blocked characters.
constexpr std::size_t kServerBytes = 32, kBlockedBytes = 24;

// The braces keep the reads in order: initializers in a braced list are evaluated from left to
// right, whereas the order of function arguments is unspecified.
ServerEntry ReadServer(ByteReader& in) {
    return {.address = in.U32(), .port = in.U16(), .type = in.U16(), .name = in.FixedText(kNameBytes)};
}

// The skipped fields aren't shown at the login, and the zone server sends them again.
CHARACTER_INFO ReadCharacter(ByteReader& in) {
    // The reads and skips must add up to exactly `kCharacterBytes`, because `OnCharacterList`
    // reads the entries back to back. One wrong width would shift all fields after it and every
    // following character.
    CHARACTER_INFO character;
    character.characterId = in.U32();
    character.baseExp = in.I32();
    in.Skip(34);
    character.hp = in.I32();
    character.maxHp = in.I32();
    character.sp = in.I16();
    character.maxSp = in.I16();
    in.Skip(2);
    character.job = in.I16();
    character.head = in.I16();
    in.Skip(2);
    character.baseLevel = in.I16();
    in.Skip(2);
    character.lowerHeadGear = in.I16();
    in.Skip(2);
    character.upperHeadGear = in.I16();
    character.middleHeadGear = in.I16();
    character.headPalette = in.I16();
    character.bodyPalette = in.I16();
    // The number of bytes taken comes from the size of the destination array, so resizing one of
    // these arrays in `CHARACTER_INFO` also changes how the packet is read.
    in.Copy(character.name, sizeof character.name);
    in.Copy(character.stats, sizeof character.stats);
    character.slot = in.U8();
    in.Skip(1);
    character.renameFlag = in.I16();
    in.Copy(character.map, sizeof character.map);
    character.deleteTime = in.I32();
    character.robe = in.I32();
    return character;
}

// Does nothing if the character selection window isn't open.
void AskForNameAgain() {
    if (auto* window = g_windowMgr.GetWindow<UISelectCharWnd>(kSelectCharWnd)) window->AskForNameAgain();
}

}  // namespace

// The table is built on the first call and shared afterwards. `kKeepAlive` has a row without a
// handler, so its id is listed although no method here processes it.
const PacketTable<CLoginMode>& CLoginMode::Packets() {
    // clang-format off
    static constexpr PacketRow<CLoginMode> kRows[] = {
        // id                        handler
        {kTellLogin,                 &CLoginMode::OnAccountAccept},
        {kTellLoginRefused,          &CLoginMode::OnLoginRefused},
        {kTellCharacters,            &CLoginMode::OnCharacterList},
        {kTellMergedCharacters,      &CLoginMode::OnMergedCharacterList},
        {kTellBlockedCharacters,     &CLoginMode::OnBlockedCharacters},
        {kTellCharacterMade,         &CLoginMode::OnCharacterMade},
        {kTellCharacterRefused,      &CLoginMode::OnCharacterRefused},
        {kTellCharacterDeleted,      &CLoginMode::OnCharacterDeleted},
        {kTellDeletionReserved,      &CLoginMode::OnDeletionTime},
        {kTellDeletionCancelled,     &CLoginMode::OnDeletionTime},
        {kTellNewNameChecked,        &CLoginMode::OnRenameChecked},
        {kTellRenameResult,          &CLoginMode::OnRenamed},
        {kTellSecondPassword,        &CLoginMode::OnSecondPasswordState},
        {kTellSecondPasswordMade,    &CLoginMode::OnSecondPasswordMade},
        {kTellSecondPasswordDeleted, &CLoginMode::OnSecondPasswordDeleted},
        {kTellSecondPasswordChanged, &CLoginMode::OnSecondPasswordChanged},
        {kTellNoSecondPassword,      &CLoginMode::OnSecondPasswordDisabled},
        {kTellZoneServer,            &CLoginMode::OnZoneServer},
        {kTellZoneEnteredV1,         &CLoginMode::OnZoneAccept},
        {kTellZoneEnteredV2,         &CLoginMode::OnZoneAccept},
        {kTellDisconnect,            &CLoginMode::OnDisconnectReason},
        {kKeepAlive,                 nullptr},
    };
    // clang-format on
    static const PacketTable<CLoginMode> table{kRows};
    return table;
}

void CLoginMode::OnAccountAccept(ByteReader& in) {
    g_session.m_loginKey = in.U32();
    const int accountId = static_cast<int>(in.U32());
    // The ignore lists are kept when the same account logs in again. The comparison needs the
    // previous id, so it must come before the assignment below.
    if (accountId != g_session.m_accountId) {
        g_session.m_chat.ignoredNames.clear();
        g_session.m_chat.ignoredActors.clear();
    }
    g_session.m_accountId = accountId;
    if (g_session.m_chat.autoReplyText.empty()) g_session.m_chat.autoReplyText = MsgStr(kTextIAmAway);
    g_session.m_loginKey2 = in.U32();
    g_session.SetPlayerSex(in.U8());
    // Cleared first, so that a repeated login replaces the servers instead of appending them.
    g_loginSession.charServers.clear();
    while (in.HasBytesFor(1, kServerBytes)) g_loginSession.charServers.push_back(ReadServer(in));
    g_loginTime = timeGetTime();
    Disconnect();
    SetNextState(kStateCharServers);
}

void CLoginMode::OnLoginRefused(ByteReader& in) {
    // The server's code is used directly as the id of the text to show.
    const TextId reason{in.U16()};
    Disconnect();
    CloseWaitWindowWithMessage(reason);
    SetNextState(kStateLogin);
}

void CLoginMode::OnCharacterList(ByteReader& in) {
    CharacterList& list = g_characterList;
    // Reset here for an ordinary list; `OnMergedCharacterList` sets it after this method has run.
    list.isMerged = false;
    list.totalSlots = in.U8();
    list.firstPremiumSlot = in.U8();
    list.lastUsableSlot = in.U8();
    list.characterCount = in.U8();
    list.billingKind = in.U32();
    list.billingTime = in.U32();
    in.Skip(8);
    list.characters.clear();
    while (in.HasBytesFor(1, kCharacterBytes)) list.characters.push_back(ReadCharacter(in));
    SetNextState(kStateSelectCharacter);
}

void CLoginMode::OnMergedCharacterList(ByteReader& in) {
    OnCharacterList(in);
    // Must follow the call, which sets the flag to false.
    g_characterList.isMerged = true;
}

void CLoginMode::OnBlockedCharacters(ByteReader& in) {
    // Both lists are emptied even if the packet has no entries, and are then filled in step with
    // the same ids.
    auto& blocked = g_characterList.blocked;
    blocked.clear();
    g_session.m_blockedCharIds.clear();
    while (blocked.size() < kMaxBlockedCharacters && in.HasBytesFor(1, kBlockedBytes)) {
        // The reference is valid only until the vector grows, so it isn't kept beyond this round
        // of the loop.
        BlockedCharacter& character = blocked.emplace_back();
        character.characterId = in.U32();
        in.Copy(character.text, sizeof character.text);
        g_session.m_blockedCharIds.push_back(static_cast<int>(character.characterId));
    }
}

void CLoginMode::OnCharacterMade(ByteReader& in) {
    in.Skip(2);
    // A new character arrives in the same layout as an entry of the character list, after two
    // bytes that aren't used.
    const CHARACTER_INFO made = ReadCharacter(in);
    // If the server has sent a new list meanwhile, it may already contain this character. So the old entry is
    // removed first.
    g_characterList.Remove(made.characterId);
    g_characterList.characters.push_back(made);
    ++g_characterList.characterCount;
    SetNextState(kStateSelectCharacter);
}

void CLoginMode::OnCharacterRefused(ByteReader& in) {
    CloseWaitWindowWithMessage(TextId{in.U16()});
    SetNextState(kStateMakeCharacter);
}

void CLoginMode::OnCharacterDeleted(ByteReader& in) {
    // `kNoText` means success. Only this result is read here, so the character to remove is the
    // one remembered in `m_deletedCharacter`.
    const TextId refusal{in.U16()};
    if (refusal != kNoText)
        CloseWaitWindowWithMessage(refusal);
    else
        g_characterList.Remove(m_deletedCharacter);
    SetNextState(kStateSelectCharacter);
}

void CLoginMode::OnDeletionTime(ByteReader& in) {
    const std::uint32_t characterId = in.U32();
    const std::int32_t deleteTime = in.I32();
    // On a refusal the character keeps its previous deletion time. The state doesn't change in
    // either case.
    if (const TextId refusal{in.U16()}; refusal != kNoText) {
        g_windowMgr.ErrorMsg(MsgStr(refusal));
        return;
    }
    if (CHARACTER_INFO* character = g_characterList.Find(characterId)) character->deleteTime = deleteTime;
}

void CLoginMode::OnRenameChecked(ByteReader& in) {
    if (m_state == kStateSendSelection) return;  // The player is already entering the game.
    const int result = in.U16();
    // A result other than 0 means that the name can be used, and only then is the player asked to
    // confirm. Answering no skips the message below and leads straight to entering another name.
    if (result != 0 && g_windowMgr.ErrorMsg(FormatMsg(kTextAskRename, FieldText(g_pendingRename.newName)),
                                            kBoxYesNo) == kIdYes) {
        PacketWriter(kAskRename).U32(g_pendingRename.characterId).Send();
        return;
    }
    if (result == 0) g_windowMgr.ErrorMsg(MsgStr(kTextNameCannotBeUsed));
    AskForNameAgain();
}

void CLoginMode::OnRenamed(ByteReader& in) {
    constexpr std::size_t kRenamed = 0;
    // The server's result is the index of the row, so the order matters. Result 3, for example,
    // shows `kTextNotRenamed` and then asks for another name.
    static constexpr struct {
        TextId text;
        bool asksAgain = false;  // Whether the player is asked for a different name.
    } kAnswers[] = {{kTextRenamed},
                    {kTextCannotBeRenamed},
                    {kTextCannotBeRenamedNow},
                    {kTextNotRenamed, true},
                    {kTextNewNameCannotBeUsed, true}};
    const std::size_t result = in.U16();
    // Results beyond the table are ignored without a message.
    if (result >= std::size(kAnswers)) return;
    g_windowMgr.ErrorMsg(MsgStr(kAnswers[result].text));
    if (result == kRenamed) ApplyRename();
    if (kAnswers[result].asksAgain) AskForNameAgain();
}

void CLoginMode::OnZoneServer(ByteReader& in) {
    g_session.m_charId = in.I32();
    g_session.m_mapName = WithoutExtension(in.FixedText(kMapBytes));
    g_session.m_loadX = in.I16();
    g_session.m_loadY = in.I16();
    g_session.m_zoneAddress = platform::FormatIpAddress(in.U32());
    g_session.m_zonePort = in.U16();
    // Falls back to the selected slot if the id isn't in the list. If that finds nothing either,
    // the session keeps its previous name and appearance.
    const CHARACTER_INFO* character = g_characterList.Find(g_session.m_charId);
    if (character == nullptr) character = g_characterList.FindCharacterInSlot(g_characterList.selectedSlot);
    if (character != nullptr) {
        g_session.SetCharName(FieldText(character->name));
        g_session.m_playerJob = character->job;
        g_session.m_status.baseLevel = character->baseLevel;
        g_session.m_status.jobLevel = 0;  // Unknown until the zone server sends it.
        PlayerAppearance& look = g_session.m_appearance;
        look.head = character->head;
        // The order is lower, upper, middle, as in the packet, and not by height.
        look.accessories = {character->lowerHeadGear, character->upperHeadGear, character->middleHeadGear};
        look.headPalette = character->headPalette;
        look.bodyPalette = character->bodyPalette;
        look.robe = character->robe;
    }
    // Disconnects and closes the windows right away. Otherwise another packet from this server or another
    // click could lead to a different state.
    Disconnect();
    ShowWaitWindow(kTextConnecting);
    SetNextState(kStateEnterZone);
}

// The zone server lets the player in, so the game mode takes over the connection.
void CLoginMode::OnZoneAccept(ByteReader& in) {
    // Checked before anything is read, so the session stays unchanged if the game mode can't run.
    if (g_modeMgr.CanRun(CModeMgr::kGame)) {
        g_session.m_serverClock.Set(in.U32());
        // Separate declarations fix the order of the reads, which wouldn't be guaranteed within
        // the arguments of the call.
        const std::uint8_t b0 = in.U8(), b1 = in.U8(), b2 = in.U8();
        // Three bytes hold two 10-bit coordinates and a 4-bit value. For example, 0x25 0x8C 0x84
        // gives 37 * 4 + 2 = 150, then 12 * 16 + 8 = 200, and 4.
        g_session.SetPlayerPos(b0 << 2 | b1 >> 6, (b1 & 0x3f) << 4 | b2 >> 4, b2 & 0xf);
        in.Skip(2);
        if (!in.AtEnd()) g_session.m_playerFont = in.U8();  // Only `kTellZoneEnteredV2` contains the font.
        // This path must not disconnect, since the game continues on the same connection.
        g_modeMgr.Switch(CModeMgr::kGame, ToWorldFileName(g_session.m_mapName).c_str());
        return;
    }
    Disconnect();
    CloseWaitWindowWithMessage(kTextNotSupported);
    SetNextState(kStateReturnToCharacters);
}

void CLoginMode::OnDisconnectReason(ByteReader& in) {
    // Unlike the code of a refused login, this number isn't a text id and has to be looked up.
    const int reason = in.U8();
    Disconnect();
    CloseWaitWindowWithMessage(FindDisconnectReason(reason).text);
    SetNextState(kStateLogin);
}
