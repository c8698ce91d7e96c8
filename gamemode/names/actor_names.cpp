// Packets with the names that the client has requested.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "session/companions/companions.h"
#include "session/session.h"
#include "ui/mode_messages.h"

namespace {

void OnActorName(CGameMode& mode, ByteReader& in) {
    const int id = in.I32();
    const std::string name = in.FixedText(kNameBytes);
    mode.m_names.SetActorName(id, name);
    // This comes after the name is stored, so that whatever resumes here finds it in the cache.
    ResumeMenuAction(mode, id);
    // The session holds its own copy of the pet's name, which would otherwise stay outdated.
    if (IsMyPet(id)) g_session.m_pet.name = name;
}

void OnActorNameFull(CGameMode& mode, ByteReader& in) {
    const int id = in.I32();
    ActorNameLines lines;
    // The packet has one field of fixed size for each line, in the order of the array.
    for (std::string& line : lines) line = in.FixedText(kNameBytes);
    mode.m_names.SetActorFullName(id, std::move(lines));
    ResumeMenuAction(mode, id);
}

void OnCharNameReply(CGameMode& mode, ByteReader& in) {
    const int id = in.I32();
    const std::string name = in.FixedText(kNameBytes);
    mode.m_names.SetCharName(id, name);
    // Taking the notice out of the map means that a second reply for the same character doesn't
    // report the member again. Without a waiting notice, the reply only fills the cache.
    const auto notice = mode.m_pendingGuildNotices.extract(id);
    if (notice) Ask(kModeReportMemberOnline, name, notice.mapped());
}

void OnPartnerName(CGameMode& mode, ByteReader& in) { mode.m_partnerName = in.FixedText(kNameBytes); }

// clang-format off
constexpr GamePacket kActorNamesPackets[] = {
    {kTellActorName,     OnActorName},
    {kTellCharacterName, OnCharNameReply},
    {kTellActorFullName, OnActorNameFull},
    {kTellPartnerName,   OnPartnerName},
};
// clang-format on

}  // namespace

constinit const GameHandlers kActorNamesHandlers{kActorNamesPackets, {}, {}};
