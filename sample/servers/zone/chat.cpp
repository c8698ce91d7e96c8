// Chat lines, emotions and whispers, the names of actors, and blocked players.
#include <algorithm>

#include "core/wrapping_time.h"
#include "platform/clock.h"
#include "sample/servers/zone/zone.h"
#include "session/character/job_kind.h"

namespace {

std::uint32_t GetActorId(const ZoneActor& actor) { return actor.id; }

// The client sends the line as "name : text", and others receive the same text. If the player is in a chat
// room, only its members receive it.
void SayOnMap(Zone& zone, ZoneActor& player, ByteReader& in) {
    const std::string line = in.FixedText(in.BytesLeft());
    if (!line.starts_with(player.name + " : ")) return;
    Zone::Send(player, PacketWriter(kTellOwnLine).Text(line));
    PacketWriter toOthers(kTellSaid);
    toOthers.U32(GetActorId(player)).Text(line);
    for (const ZoneActor& other : zone.GetActors()) {
        const bool hears = other.isOnMap && other.position.map == player.position.map;
        if (&other != &player && hears && other.chatState.roomId == player.chatState.roomId)
            Zone::Send(other, toOthers);
    }
}

void ShowEmotion(Zone& zone, ZoneActor& player, ByteReader& in) {
    zone.SendToMapOf(player, PacketWriter(kTellEmotion).U32(GetActorId(player)).U8(in.U8()));
}

void SendActorName(Zone& zone, ZoneActor& player, ByteReader& in) {
    const ZoneActor* actor = zone.Find(in.I32());
    if (actor == nullptr || SendFullName(zone, player, *actor)) return;
    Zone::Send(player,
               PacketWriter(kTellActorName).U32(GetActorId(*actor)).FixedText(actor->name, kNameBytes));
}

void SendPlayerCount(Zone& zone, ZoneActor& player, ByteReader&) {
    const auto count =
        std::ranges::count_if(zone.GetActors(), [](const ZoneActor& b) { return b.peer != nullptr; });
    Zone::Send(player, PacketWriter(kTellUserCount).U32(count));
}

// --- Whispers

void SendWhisper(const ZoneActor& to, const std::string& from, const std::string& text) {
    Zone::Send(to, PacketWriter(kTellWhisper).FixedText(from, kNameBytes).U32(0).Text(text));
}

// Lets a player controlled by the server reply, but only once in a while. Otherwise, a client that is set to
// reply automatically would keep the conversation going forever.
void AnswerWhisper(ZoneActor& actor, const ZoneActor& player) {
    constexpr std::uint32_t kPause = 5000;  // In milliseconds.
    const std::uint32_t now = timeGetTime();
    if (!IsTimeReached(actor.chatState.nextAnswer, now)) return;
    actor.chatState.nextAnswer = now + kPause;
    SendWhisper(player, actor.name, "I am out for a walk. Come along!");
}

void Whisper(Zone& zone, ZoneActor& player, ByteReader& in) {
    const std::string name = in.FixedText(kNameBytes), text = in.FixedText(in.BytesLeft());
    ZoneActor* partner = FindPlayer(zone, name);
    const int result = partner == nullptr                                 ? kWhisperedNotThere
                       : partner->chatState.ignoresAll                    ? kWhisperedIgnoresAll
                       : partner->chatState.ignored.contains(player.name) ? kWhisperedIgnoresPlayer
                                                                          : kWhisperDelivered;
    Zone::Send(player, PacketWriter(kTellWhisperResult).U8(result));
    if (result != kWhisperDelivered) return;
    SendWhisper(*partner, player.name, text);
    if (partner->peer == nullptr) AnswerWhisper(*partner, player);
}

// Sends the name of a character that may be offline, for example of the maker of a weapon or a member of a
// guild.
void SendCharacterName(Zone& zone, ZoneActor& player, ByteReader& in) {
    const std::uint32_t id = in.U32();
    const auto name = zone.characterNames.find(id);
    if (name != zone.characterNames.end())
        Zone::Send(player, PacketWriter(kTellCharacterName).U32(id).FixedText(name->second, kNameBytes));
}

// --- Blocked players

void Ignore(Zone&, ZoneActor& player, ByteReader& in) {
    const std::string name = in.FixedText(kNameBytes);
    const bool listens = in.U8() != 0;
    auto& ignored = player.chatState.ignored;
    const bool isDone = listens ? ignored.erase(name) > 0 : ignored.insert(name).second;
    Zone::Send(player, PacketWriter(kTellIgnored).U8(listens).U8(isDone ? kIsDone : kIsNotDone));
}

void IgnoreAll(Zone&, ZoneActor& player, ByteReader& in) {
    const bool listens = in.U8() != 0;
    player.chatState.ignoresAll = !listens;
    if (listens) player.chatState.ignored.clear();
    Zone::Send(player, PacketWriter(kTellAllIgnored).U8(listens).U8(kIsDone));
}

void SendIgnoredNames(Zone&, ZoneActor& player, ByteReader&) {
    PacketWriter names(kTellIgnoredNames);
    for (const std::string& name : player.chatState.ignored) names.FixedText(name, kNameBytes);
    Zone::Send(player, names);
}

constexpr ZonePacket kPackets[] = {
    {kAskSay, SayOnMap},
    {kAskEmotion, ShowEmotion},
    {kAskActorName, SendActorName},
    {kAskCharacterName, SendCharacterName},
    {kAskWhisper, Whisper},
    {kAskIgnore, Ignore},
    {kAskIgnoreAll, IgnoreAll},
    {kAskIgnoredNames, SendIgnoredNames},
    {kAskUserCount, SendPlayerCount},
};

}  // namespace

ZoneActor* FindPlayer(Zone& zone, const std::string& name) {
    const auto isIt = [&name](const ZoneActor& actor) {
        return actor.kind == nullptr && IsPlayerJob(actor.look.job) && actor.name == name;
    };
    const auto player = std::ranges::find_if(zone.GetActors(), isIt);
    return player == zone.GetActors().end() ? nullptr : &*player;
}

constinit const ZoneHandlers kZoneChatHandlers{.packets = kPackets};
