#include <cstring>

#include "core/byte_reader.h"
#include "core/text_utils.h"
#include "platform/clock.h"
#include "sample/servers/servers.h"
#include "shell/login_packets.h"

namespace {

constexpr std::uint16_t kNotNow = 764;      // "You cannot enter this server now."
constexpr std::uint16_t kNameRefused = 10;  // "This name cannot be used."

// A packet that only says how it went.
struct Result {
    std::uint16_t id;
    std::uint16_t result;
};

}  // namespace

void SampleServers::OnCharacterPacket(Peer& peer, std::span<const std::uint8_t> bytes) {
    ByteReader in(bytes);
    const int id = in.U16();
    if (id == kAskCharacters) {
        in.Skip(2);
        const std::uint32_t accountId = in.U32(), loginKey = in.U32();
        SampleAccount* account = m_accounts.Find(static_cast<int>(accountId));
        peer.Send(accountId);  // the greeting
        if (account == nullptr || account->key != loginKey) {
            peer.Send(RefusePacket{{kTellLoginRefused, sizeof(RefusePacket)}, kNotNow});
            peer.CloseWhenSent();
            return;
        }
        peer.accountId = account->id;
        tell("sees the characters: account " + std::to_string(account->id));
        SendCharacterList(peer, *account);
        SendSecondPasswordState(peer, *account, account->secondPassword.empty() ? 7 : 1);
        return;
    }
    SampleAccount* account = m_accounts.Find(peer.accountId);
    if (account == nullptr) return;
    switch (id) {
        case kAskSelectCharacter: EnterGame(peer, *account, in.U8()); break;
        case kAskMakeCharacter: MakeCharacter(peer, *account, in); break;
        case kAskDeleteCharacter:
        case kAskDeleteCharacterByAddress: DeleteCharacter(peer, *account, in.U32()); break;
        case kAskReserveDeletion: ReserveDeletion(peer, *account, in.U32(), true); break;
        case kAskCancelDeletion: ReserveDeletion(peer, *account, in.U32(), false); break;
        case kAskCheckNewName: AskRename(peer, *account, bytes); break;
        case kAskRename: Rename(peer, *account, in.U32()); break;
        default: OnSecondPassword(peer, *account, id, bytes); break;
    }
}

void SampleServers::SendCharacterList(Peer& peer, const SampleAccount& account) {
    CharacterListHeader list;
    list.header.id = kTellCharacters;
    list.totalSlots = SampleAccounts::kSlots;
    list.firstPremiumSlot = SampleAccounts::kSlots;  // none
    list.lastUsableSlot = SampleAccounts::kSlots - 1;
    list.characterCount = static_cast<std::uint8_t>(account.characters.size());
    list.billingKind = 6;  // the client tells the time that is left
    list.billingTime = 30 * 24 * 60 * 60;
    peer.SendWith(list, account.characters.data(), account.characters.size() * sizeof(CHARACTER_INFO));
}

void SampleServers::EnterGame(Peer& peer, SampleAccount& account, int slot) {
    const CHARACTER_INFO* character = account.FindSlot(slot);
    if (character == nullptr) return;
    ZoneServerPacket zone;
    zone.characterId = character->characterId;
    std::memcpy(zone.map, character->map, sizeof zone.map);
    zone.x = zone.y = 50;
    zone.address = 0x0100007f;
    zone.port = m_zone.listener.Port();
    peer.Send(zone);
}

void SampleServers::MakeCharacter(Peer& peer, SampleAccount& account, ByteReader& in) {
    CHARACTER_INFO character;
    in.Copy(character.name, sizeof character.name);
    in.Copy(character.stats, sizeof character.stats);
    character.slot = in.U8();
    character.headPalette = in.I16();
    character.head = in.I16();
    if (!in.Ok()) return;
    character.baseLevel = 1;
    SetFieldText(character.map, "meadow.gat");
    const CHARACTER_INFO* made = m_accounts.IsNameTaken(FieldText(character.name))
                                     ? nullptr
                                     : m_accounts.AddCharacter(account, character);
    if (made == nullptr) {
        peer.Send(RefusePacket{{kTellCharacterRefused, sizeof(RefusePacket)}, kNameRefused});
        return;
    }
    peer.SendWith(RefusePacket{{kTellCharacterMade, 0}, 0}, made, sizeof *made);
}

void SampleServers::DeleteCharacter(Peer& peer, SampleAccount& account, std::uint32_t characterId) {
    std::erase_if(account.characters, [&](const CHARACTER_INFO& c) { return c.characterId == characterId; });
    peer.Send(RefusePacket{{kTellCharacterDeleted, sizeof(RefusePacket)}, 0});
}

void SampleServers::ReserveDeletion(Peer& peer, SampleAccount& account, std::uint32_t characterId,
                                    bool reserve) {
    CHARACTER_INFO* character = account.FindCharacter(characterId);
    if (character == nullptr) return;
    character->deleteTime =
        reserve ? static_cast<std::int32_t>(platform::SecondsSince1970()) + deletionDelay : 0;
    DeletionPacket answer;
    answer.header = {reserve ? kTellDeletionReserved : kTellDeletionCancelled, sizeof answer};
    answer.characterId = characterId;
    answer.deleteTime = character->deleteTime;
    peer.Send(answer);
}

void SampleServers::AskRename(Peer& peer, SampleAccount& account, std::span<const std::uint8_t> bytes) {
    ByteReader in(bytes);
    in.Skip(10);
    account.pendingName = in.FixedText(sizeof CHARACTER_INFO::name);
    // Not 0: the name is free, and the client asks the player once more.
    peer.Send(Result{kTellNewNameChecked,
                     static_cast<std::uint16_t>(m_accounts.IsNameTaken(account.pendingName) ? 0 : 1)});
}

void SampleServers::Rename(Peer& peer, SampleAccount& account, std::uint32_t characterId) {
    CHARACTER_INFO* character = account.FindCharacter(characterId);
    const bool canRename = character != nullptr && character->renameFlag == 0 && !account.pendingName.empty();
    if (canRename) {
        SetFieldText(character->name, account.pendingName);
        character->renameFlag = 1;
    }
    peer.Send(Result{kTellRenamed, static_cast<std::uint16_t>(canRename ? 0 : 1)});
}
