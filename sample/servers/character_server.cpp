/*
 * Answers a client between its login and the game: it lists, makes, renames and deletes characters
 * and tells the client where the zone server is. A connection begins with kAskCharacters, whose
 * login key ties the peer to an account. Later packets find the account through the peer's
 * accountId, and the handlers change that account in place. Renaming takes two packets:
 * CheckNewName stores the wanted name and Rename applies it. Packets with other ids go on to
 * OnSecondPassword.
 */
#include "core/byte_reader.h"
#include "core/text_utils.h"
#include "platform/clock.h"
#include "render/texts/text_ids.h"
#include "sample/servers/character_record.h"
#include "sample/servers/servers.h"
#include "shell/login_packets.h"
#include "shell/packet_values.h"

void SampleServers::OnCharacterPacket(Peer& peer, std::span<const std::uint8_t> bytes) {
    ByteReader in(bytes);
    const int id = in.U16();
    if (id == kAskCharacters) {
        // The packet's id and these 2 bytes put the account's id at byte 4, which is why the first
        // response below copies bytes 4 to 7.
        in.Skip(2);
        const std::uint32_t accountId = in.U32(), loginKey = in.U32();
        SampleAccount* account = m_accounts.Find(static_cast<int>(accountId));
        peer.Send(bytes.subspan(4, 4));  // The first response is only the account's id, without a packet id.
        // As each login replaces the key, a client with the key of an earlier login is refused
        // here.
        if (account == nullptr || account->key != loginKey) {
            peer.Send(PacketWriter(kTellLoginRefused).U16(kTextMayNotEnterServer));
            peer.CloseWhenSent();
            return;
        }
        peer.accountId = account->id;
        logEvent("sees the characters: account " + std::to_string(account->id));
        SendCharacterList(peer, *account);
        SendSecondPasswordState(peer, *account,
                                account->secondPassword.empty() ? kPasswordIsOff : kPasswordIsToBeTyped);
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
        // This handler and OnSecondPassword get the whole packet and skip its beginning
        // themselves. The others read on behind the id.
        case kAskCheckNewName: CheckNewName(peer, *account, bytes); break;
        case kAskRename: Rename(peer, *account, in.U32()); break;
        default: OnSecondPassword(peer, *account, id, bytes); break;
    }
}

void SampleServers::SendCharacterList(Peer& peer, const SampleAccount& account) {
    constexpr int kPlanWithTime = 6;  // With this billing plan, the client shows how much paid time is left.
    constexpr int kMonth = 30 * 24 * 60 * 60;
    // The slots are 0 to 8. The premium ones would begin at 9, behind the last, so there are none.
    constexpr int kSlots = SampleAccounts::kSlots, kFirstPremium = kSlots, kLastUsable = kSlots - 1;
    PacketWriter list(kTellCharacters);
    list.U8(kSlots).U8(kFirstPremium).U8(kLastUsable).U8(account.characters.size());
    list.U32(kPlanWithTime).U32(kMonth).Skip(8);
    for (const CHARACTER_INFO& character : account.characters) WriteCharacter(list, character);
    peer.Send(list);
}

void SampleServers::EnterGame(Peer& peer, SampleAccount& account, int slot) {
    // An empty slot gets no answer. Otherwise the client only learns the address here. It then
    // connects to the zone server, where OnZonePacket checks the login key again.
    const CHARACTER_INFO* character = account.FindCharacterInSlot(slot);
    if (character == nullptr) return;
    PacketWriter zone(kTellZoneServer);
    zone.U32(character->characterId).FixedText(FieldText(character->map), sizeof character->map);
    zone.U16(50).U16(50).U32(kLoopback).U16(m_zone.listener.Port());
    peer.Send(zone);
}

void SampleServers::MakeCharacter(Peer& peer, SampleAccount& account, ByteReader& in) {
    CHARACTER_INFO character;
    in.Copy(character.name, sizeof character.name);
    in.Copy(character.stats, sizeof character.stats);
    character.slot = in.U8();
    character.headPalette = in.I16();
    character.head = in.I16();
    // One check covers all reads above, and nothing has been added to the account yet.
    if (!in.Ok()) return;
    character.baseLevel = 1;
    SetFieldText(character.map, "meadow.gat");
    // The name is checked first, so a taken one never reaches AddCharacter. A taken slot also
    // gives null and gets the same refusal.
    const CHARACTER_INFO* made = m_accounts.IsNameTaken(FieldText(character.name))
                                     ? nullptr
                                     : m_accounts.AddCharacter(account, character);
    if (made == nullptr) {
        peer.Send(PacketWriter(kTellCharacterRefused).U16(kTextNameCannotBeUsed));
        return;
    }
    PacketWriter answer(kTellCharacterMade);
    WriteCharacter(answer.U16(0), *made);
    peer.Send(answer);
}

void SampleServers::DeleteCharacter(Peer& peer, SampleAccount& account, std::uint32_t characterId) {
    std::erase_if(account.characters, [&](const CHARACTER_INFO& c) { return c.characterId == characterId; });
    peer.Send(PacketWriter(kTellCharacterDeleted).U16(0));
}

void SampleServers::ReserveDeletion(Peer& peer, SampleAccount& account, std::uint32_t characterId,
                                    bool reserve) {
    CHARACTER_INFO* character = account.FindCharacter(characterId);
    if (character == nullptr) return;
    // This is a point in time, not a duration: at second 1000, a delay of 30 stores 1030. 0 means
    // that no deletion is reserved.
    character->deleteTime =
        reserve ? static_cast<std::int32_t>(platform::SecondsSince1970()) + deletionDelay : 0;
    PacketWriter answer(reserve ? kTellDeletionReserved : kTellDeletionCancelled);
    peer.Send(answer.U32(characterId).U32(character->deleteTime).U16(0));
}

void SampleServers::CheckNewName(Peer& peer, SampleAccount& account, std::span<const std::uint8_t> bytes) {
    ByteReader in(bytes);
    in.Skip(10);
    // The name has to be kept, because Rename reads only a character's id from its packet.
    account.pendingName = in.FixedText(sizeof CHARACTER_INFO::name);
    // Any number but 0 means that the name is free. The client then asks the player to confirm it.
    peer.Send(PacketWriter(kTellNewNameChecked).U16(m_accounts.IsNameTaken(account.pendingName) ? 0 : 1));
}

void SampleServers::Rename(Peer& peer, SampleAccount& account, std::uint32_t characterId) {
    CHARACTER_INFO* character = account.FindCharacter(characterId);
    // The flag becomes 1 with the first success, so a second attempt fails. Without an earlier
    // CheckNewName, there is no name to give.
    const bool canRename = character != nullptr && character->renameFlag == 0 && !account.pendingName.empty();
    if (canRename) {
        SetFieldText(character->name, account.pendingName);
        character->renameFlag = 1;
    }
    // Here 0 means success, unlike in CheckNewName, where 0 means that the name is taken.
    peer.Send(PacketWriter(kTellRenameResult).U16(canRename ? 0 : 1));
}
