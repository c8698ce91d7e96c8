// What players say and show, to all or to one, and how they are called.
#include <algorithm>

#include "core/moments.h"
#include "platform/clock.h"
#include "sample/servers/zone/zone.h"
#include "session/character/job_kind.h"

namespace {

// Handles what players say aloud, show and whisper, whom they ignore, and which names clients ask
// for. Each handler reads one packet and answers at once; what has to last, such as the chat room
// and the ignored names, is kept in the manners of the being. Open talk goes to those on the same
// map and in the same room, while a whisper reaches a being by name through FindPlayer, wherever
// in the zone he is.
std::uint32_t BeingId(const Being& being) { return being.id; }

// The line comes as everybody shall read it: "name : text". In a chat room only its members do.
void Say(Zone& zone, Being& player, ByteReader& in) {
    const std::string line = in.FixedText(in.Left());
    // The client writes the name into the line itself, so a line that starts with another name is
    // dropped. This keeps players from speaking as somebody else.
    if (!line.starts_with(player.name + " : ")) return;
    Zone::Tell(player, PacketWriter(kTellOwnLine).Text(line));
    PacketWriter toOthers(kTellSaid);
    toOthers.U32(BeingId(player)).Text(line);
    for (const Being& other : zone.Beings()) {
        const bool hears = other.isOnMap && other.place.map == player.place.map;
        // Equal room ids cover both cases: members hear each other, and those in no room hear
        // others in no room.
        if (&other != &player && hears && other.manners.roomId == player.manners.roomId)
            Zone::Tell(other, toOthers);
    }
}

void ShowEmotion(Zone& zone, Being& player, ByteReader& in) {
    zone.TellAround(player, PacketWriter(kTellEmotion).U32(BeingId(player)).U8(in.U8()));
}

void TellName(Zone& zone, Being& player, ByteReader& in) {
    const Being* being = zone.Find(in.I32());
    // If TellFullName returns true, no short name follows. An unknown id gets no answer.
    if (being == nullptr || TellFullName(zone, player, *being)) return;
    Zone::Tell(player, PacketWriter(kTellActorName).U32(BeingId(*being)).FixedText(being->name, kNameBytes));
}

void TellHowMany(Zone& zone, Being& player, ByteReader&) {
    // Counts those with a connection in the whole zone, so neighbours whom nobody plays are left
    // out.
    const auto count = std::ranges::count_if(zone.Beings(), [](const Being& b) { return b.peer != nullptr; });
    Zone::Tell(player, PacketWriter(kTellUserCount).U32(count));
}

// --- Whispers

void SendWhisper(const Being& to, const std::string& from, const std::string& text) {
    Zone::Tell(to, PacketWriter(kTellWhisper).FixedText(from, kNameBytes).U32(0).Text(text));
}

// Whom nobody plays takes his time: the player's own client may answer by itself, too.
void AnswerWhisper(Being& being, const Being& player) {
    constexpr std::uint32_t kPause = 5000;  // milliseconds
    const std::uint32_t now = timeGetTime();
    // The pause belongs to the being and not to the pair: if he answers one player, another who
    // whispers 2 seconds later hears nothing. HasCome does the comparing, because timeGetTime
    // wraps around after about 49.7 days and a plain "less than" would then fail.
    if (!HasCome(being.manners.nextAnswer, now)) return;
    being.manners.nextAnswer = now + kPause;
    SendWhisper(player, being.name, "I am out for a walk. Come along!");
}

void Whisper(Zone& zone, Being& player, ByteReader& in) {
    const std::string name = in.FixedText(kNameBytes), text = in.FixedText(in.Left());
    Being* partner = FindPlayer(zone, name);
    // The order matters: a missing partner has to be ruled out before his manners are read.
    // Whoever ignores all is reported as such, even if he has also named this player.
    const int result = partner == nullptr                               ? kWhisperedNotThere
                       : partner->manners.ignoresAll                    ? kWhisperedIgnoresAll
                       : partner->manners.ignored.contains(player.name) ? kWhisperedIgnoresPlayer
                                                                        : kWhisperDelivered;
    Zone::Tell(player, PacketWriter(kTellWhisperResult).U8(result));
    if (result != kWhisperDelivered) return;
    SendWhisper(*partner, player.name, text);
    if (partner->peer == nullptr) AnswerWhisper(*partner, player);
}

// Of a character who may have left: he made a weapon, or is in a guild.
void TellCharacterName(Zone& zone, Being& player, ByteReader& in) {
    const std::uint32_t id = in.U32();
    const auto name = zone.characterNames.find(id);
    if (name != zone.characterNames.end())
        Zone::Tell(player, PacketWriter(kTellCharacterName).U32(id).FixedText(name->second, kNameBytes));
}

// --- Whom a player doesn't want to hear

void Ignore(Zone&, Being& player, ByteReader& in) {
    const std::string name = in.FixedText(kNameBytes);
    const bool listens = in.U8() != 0;
    auto& ignored = player.manners.ignored;
    // Reports whether the list changed. Ignoring the same name twice gives kIsDone and then
    // kIsNotDone, and so does removing it twice.
    const bool isDone = listens ? ignored.erase(name) > 0 : ignored.insert(name).second;
    Zone::Tell(player, PacketWriter(kTellIgnored).U8(listens).U8(isDone ? kIsDone : kIsNotDone));
}

void IgnoreAll(Zone&, Being& player, ByteReader& in) {
    const bool listens = in.U8() != 0;
    player.manners.ignoresAll = !listens;
    // Listening to all again also forgets the single names, while ignoring all leaves them in the
    // list.
    if (listens) player.manners.ignored.clear();
    Zone::Tell(player, PacketWriter(kTellAllIgnored).U8(listens).U8(kIsDone));
}

void TellIgnored(Zone&, Being& player, ByteReader&) {
    PacketWriter names(kTellIgnoredNames);
    // No count is written; each name fills a field of kNameBytes, so the length of the packet
    // gives their number.
    for (const std::string& name : player.manners.ignored) names.FixedText(name, kNameBytes);
    Zone::Tell(player, names);
}

constexpr ZonePacket kTalkPackets[] = {
    {kAskSay, Say},
    {kAskEmotion, ShowEmotion},
    {kAskActorName, TellName},
    {kAskCharacterName, TellCharacterName},
    {kAskWhisper, Whisper},
    {kAskIgnore, Ignore},
    {kAskIgnoreAll, IgnoreAll},
    {kAskIgnoredNames, TellIgnored},
    {kAskUserCount, TellHowMany},
};

}  // namespace

Being* FindPlayer(Zone& zone, const std::string& name) {
    const auto isIt = [&name](const Being& being) {
        // The peer isn't checked, so neighbours who look like players are found too, and
        // AnswerWhisper can reply for them. The name has to match exactly, including upper and
        // lower case.
        return being.kind == nullptr && IsPlayerJob(being.look.job) && being.name == name;
    };
    const auto player = std::ranges::find_if(zone.Beings(), isIt);
    return player == zone.Beings().end() ? nullptr : &*player;
}

constinit const ZoneSubject kTalkSubject{.packets = kTalkPackets};
