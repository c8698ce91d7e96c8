// What the player answers those who talk to him.
#include <string_view>

#include "gamemode/game_mode.h"
#include "gamemode/subjects.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "world/map/world.h"

namespace {

constexpr std::size_t kLongestText = 255;

std::uint32_t Id(std::intptr_t id) { return static_cast<std::uint32_t>(id); }

bool IsThere(std::intptr_t npcId) { return GetWorld()->GetGameActorById(static_cast<int>(npcId)) != nullptr; }

std::intptr_t NextPage(CGameMode&, const MessageArgs& args) {
    PacketWriter(0xb9).U32(Id(args.p1)).Send();
    return 0;
}

std::intptr_t ChooseAnswer(CGameMode&, const MessageArgs& args) {
    PacketWriter(0xb8).U32(Id(args.p2)).U8(Id(args.p1)).Send();
    return 0;
}

std::intptr_t CloseDialogue(CGameMode& mode, const MessageArgs& args) {
    mode.m_npcTalking = false;
    g_windowMgr.CloseWindow(kSayDialogWnd);
    g_windowMgr.CloseWindow(kChooseWnd);
    PacketWriter(0x146).U32(Id(args.p1)).Send();
    return 0;
}

std::intptr_t EnterNumber(CGameMode&, const MessageArgs& args) {
    if (IsThere(args.p1)) PacketWriter(0x143).U32(Id(args.p1)).U32(Id(args.p2)).Send();
    return 0;
}

std::intptr_t EnterText(CGameMode&, const MessageArgs& args) {
    const char* text = args.p2 != 0 ? ArgPtr(args.p2) : "";
    if (args.p1 == 0 || IsThere(args.p1))
        PacketWriter(0x1d5).U32(Id(args.p1)).Text(std::string_view(text).substr(0, kLongestText)).Send();
    return 0;
}

std::intptr_t ShowIllustration(CGameMode& mode, const MessageArgs& args) {
    std::string name = args.Text();
    const bool hasExtension =
        name.find(".bmp") != std::string::npos || name.find(".BMP") != std::string::npos;
    if (!hasExtension && !name.empty()) name += ".bmp";
    mode.m_illust = {static_cast<int>(args.p2), std::move(name)};
    return 0;
}

// ---- What they ask for

void OpenEntry(int window, int npcId) {
    if (UIWindow* entry = g_windowMgr.MakeWindow(window)) entry->SendMsg(nullptr, kUISetNaid, npcId);
}

void OnNumberAsked(CGameMode&, ByteReader& in) {
    const int npcId = in.I32();
    if (IsThere(npcId)) OpenEntry(kNpcEditDialogWnd, npcId);
}

void OnTextAsked(CGameMode&, ByteReader& in) {
    const int npcId = in.I32();
    if (npcId == 0 || IsThere(npcId)) OpenEntry(kNpcTextEditDialogWnd, npcId);
}

// clang-format off
constexpr GamePacket kPackets[] = {
    {0x142, 6, OnNumberAsked},
    {0x1d4, 6, OnTextAsked},
};
constexpr GameMessage kMessages[] = {
    {kModeContactNpc, nullptr},
    {kModeNextPage, NextPage},
    {kModeChooseAnswer, ChooseAnswer},
    {kModeCloseDialogue, CloseDialogue},
    {kModeEnterNumber, EnterNumber},
    {kModeEnterText, EnterText},
    {kModeShowIllustration, ShowIllustration},
};
// clang-format on

}  // namespace

constinit const GameSubject kNpcDialogueSubject{kPackets, kMessages, {}};
