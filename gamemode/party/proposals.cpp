// Marriage and adoption: another player asks, and the player answers.
#include "gamemode/game_mode.h"
#include "gamemode/requests.h"
#include "gamemode/subjects.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

template <Proposer Proposals::*proposer, int window>
void OnProposal(CGameMode& mode, ByteReader& in) {
    Proposer& asking = mode.m_proposals.*proposer;
    asking.accountId = in.I32();
    asking.charId = in.I32();
    const std::string name = in.FixedText(24);
    if (UIWindow* question = g_windowMgr.MakeWindow(window)) Ask(*question, kAskPlayer, asking.charId, name);
}

template <Proposer Proposals::*proposer, PacketId packetId>
void Answer(CGameMode& mode, int, bool agrees) {
    const Proposer& asked = mode.m_proposals.*proposer;
    PacketWriter(packetId).U32(asked.accountId).U32(asked.charId).U32(agrees).Send();
}

// clang-format off
constexpr GamePacket kPackets[] = {
    {kTellMarriageAsked, 34, OnProposal<&Proposals::marriage, kCoupleAcceptWnd>},
    {kTellAdoptionAsked, 34, OnProposal<&Proposals::adoption, kBabyAcceptWnd>},
};
constexpr GameMessage kMessages[] = {
    On<kModeAnswerMarriage, Answer<&Proposals::marriage, kAskAnswerMarriage>>,
    On<kModeAnswerAdoption, Answer<&Proposals::adoption, kAskAnswerAdoption>>,
};
// clang-format on

}  // namespace

constinit const GameSubject kProposalsSubject{kPackets, kMessages, {}};
