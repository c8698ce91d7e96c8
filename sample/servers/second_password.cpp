/*
 * Manages an account's second password, which the player types on a keypad with shuffled digits.
 * The client sends the pressed keys, and ReadDigits turns them into digits with the seed that the
 * account was last given. Answers carry a new seed, so a packet's digits have to be read before
 * the seed is replaced.
 */
#include "shell/second_password.h"

#include <cstdlib>

#include "core/byte_reader.h"
#include "sample/servers/servers.h"
#include "shell/packet_values.h"

namespace {

// Returns the digits on the four keys that the player pressed.
std::string ReadDigits(ByteReader& in, std::uint32_t seed) {
    const auto order = MakeKeypadOrder(seed);
    std::string digits;
    for (const std::uint8_t key : in.Bytes(4)) {
        // If order[3] is 7, the key '3' gives the digit 7. Other bytes are left out, so the result
        // can be shorter than 4, which kAskMakeSecondPassword refuses.
        if (key >= '0' && key <= '9') digits += static_cast<char>('0' + order[key - '0']);
    }
    return digits;
}

}  // namespace

void SampleServers::SendSecondPasswordState(Peer& peer, SampleAccount& account, int result) {
    account.keypadSeed = static_cast<std::uint32_t>(std::rand());
    peer.Send(PacketWriter(kTellSecondPassword).U32(account.keypadSeed).U32(account.id).U16(result));
}

void SampleServers::OnSecondPassword(Peer& peer, SampleAccount& account, int id,
                                     std::span<const std::uint8_t> bytes) {
    if (id == kAskUseSecondPassword) {  // The player wants to choose a second password.
        SendSecondPasswordState(peer, account, kPasswordMayBeMade);
        return;
    }
    ByteReader in(bytes);
    in.Skip(6);
    const std::string first = ReadDigits(in, account.keypadSeed);
    const bool isRight = first == account.secondPassword;
    std::uint16_t result = isRight ? 0 : 1;
    switch (id) {
        case kAskCheckSecondPassword:
            SendSecondPasswordState(peer, account, isRight ? kPasswordIsRight : kPasswordIsWrong);
            return;
        case kAskMakeSecondPassword:
            result = first.size() == 4 ? 0 : 4;
            if (result == 0) account.secondPassword = first;
            break;
        case kAskDeleteSecondPassword:
        case kAskNoSecondPassword:
            if (isRight) account.secondPassword.clear();
            break;
        case kAskChangeSecondPassword:
            // The new password follows the old one in the packet and was typed on the same keypad,
            // so it needs the same seed.
            if (isRight) account.secondPassword = ReadDigits(in, account.keypadSeed);
            break;
        default: return;
    }
    account.keypadSeed = static_cast<std::uint32_t>(std::rand());
    // The PacketId of each answer has to be the request's id plus one.
    const auto answer = static_cast<PacketId>(id + 1);
    peer.Send(PacketWriter(answer).U16(result).U32(account.keypadSeed));
}
