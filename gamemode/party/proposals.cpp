// Proposals of marriage and adoption from other players, and the player's answers.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/requests.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

using Proposers = std::map<int, int> PendingProposals::*;

// The template arguments choose the map that remembers the proposer and the window that asks the
// player, so marriage and adoption share this code.
template <Proposers proposers, int window>
void OnProposal(CGameMode& mode, ByteReader& in) {
    const int accountId = in.I32(), charId = in.I32();
    // The name is only shown in the question. The answer is built from the two ids.
    const std::string name = in.FixedText(kNameBytes);
    (mode.m_proposals.*proposers)[charId] = accountId;
    // The proposer is stored before the window opens, so an answer finds the account. A repeated
    // proposal by the same character replaces the stored account.
    if (UIWindow* question = g_windowMgr.MakeWindow(window)) Ask(*question, kShowProposal, charId, name);
}

template <Proposers proposers, PacketId packetId>
void AnswerProposal(CGameMode& mode, int charId, bool agrees) {
    // The window's answer brings only the character id, so the account id comes from the map that
    // OnProposal filled. `agrees` is sent as 1 or 0.
    PacketWriter(packetId).U32((mode.m_proposals.*proposers)[charId]).U32(charId).U32(agrees).Send();
}

// clang-format off
constexpr GamePacket kProposalsPackets[] = {
    {kTellMarriageAsked, OnProposal<&PendingProposals::marriage, kCoupleAcceptWnd>},
    {kTellAdoptionAsked, OnProposal<&PendingProposals::adoption, kBabyAcceptWnd>},
};
constexpr GameMessage kProposalsMessages[] = {
    On<kModeAskAdoption, SendU32<kAskAdopt>>,
    On<kModeAnswerMarriage, AnswerProposal<&PendingProposals::marriage, kAskAnswerMarriage>>,
    On<kModeAnswerAdoption, AnswerProposal<&PendingProposals::adoption, kAskAnswerAdoption>>,
};
// clang-format on

}  // namespace

constinit const GameHandlers kProposalsHandlers{kProposalsPackets, kProposalsMessages, {}};
