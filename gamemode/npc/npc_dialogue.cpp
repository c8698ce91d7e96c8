// Conversations with NPCs: what they say, show and ask, and the player's answers.
#include "gamemode/npc/npc_dialogue.h"

#include <algorithm>
#include <string>
#include <utility>
#include <vector>

#include "core/service.h"
#include "core/text_utils.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/requests.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "world/map/world.h"

namespace {

constexpr std::size_t kMaxTextLength = 255;
// The windows of one conversation, which end together. The window with warp destinations isn't
// among them, because it belongs to a skill and not to an NPC.
constexpr int kTalkWindows[] = {kNpcEditDialogWnd, kNpcTextEditDialogWnd, kChooseWnd, kSayDialogWnd};

bool IsNpcPresent(int npcId) { return GetWorld()->GetGameActorById(npcId) != nullptr; }

void ChooseAnswer(CGameMode&, int choice, int npc) { PacketWriter(kAskAnswer).U32(npc).U8(choice).Send(); }

// Ends the conversation on both sides. This serves the player's own wish to close it as well as
// the cases in which the NPC is gone.
void EndDialogue(int npcId) {
    for (const int window : kTalkWindows) g_windowMgr.CloseWindow(window);
    PacketWriter(kAskCloseDialogue).U32(npcId).Send();
}

void CloseDialogue(CGameMode&, int npc) { EndDialogue(npc); }

// If the NPC has disappeared, it can't receive an answer and would never end the conversation. So the client
// ends it.
void EnterNumber(CGameMode& mode, int npc, long long number) {
    if (!IsNpcPresent(npc)) return CloseDialogue(mode, npc);
    PacketWriter(kAskEnterNumber).U32(npc).U32(number).Send();
}

void EnterText(CGameMode& mode, int npc, const std::string& text) {
    // The id 0 means that no NPC is involved, so there is nothing to look for. OnTextAsked makes
    // the same exception.
    if (npc != 0 && !IsNpcPresent(npc)) return CloseDialogue(mode, npc);
    PacketWriter(kAskEnterText).U32(npc).Text(text.substr(0, kMaxTextLength)).Send();
}

void ShowIllustration(CGameMode& mode, const std::string& picture, PictureLayout place) {
    std::string name = picture;
    const bool hasExtension =
        name.find(".bmp") != std::string::npos || name.find(".BMP") != std::string::npos;
    // "abc" becomes "abc.bmp", while "abc.BMP" stays as it is. An empty name must stay empty, or
    // it would turn into a file called ".bmp".
    if (!hasExtension && !name.empty()) name += ".bmp";
    mode.m_illust = {place, std::move(name)};
}

// --- What NPCs say and show

constexpr std::size_t kMaxSayingLength = 2047;

void OnDialogueLine(CGameMode&, ByteReader& in) {
    constexpr int kServiceWithCharsets = kEuropeanService, kCharset = 162;
    const int npcId = in.I32();
    std::string text = in.FixedText(in.BytesLeft()).substr(0, kMaxSayingLength);
    // The prefix is the charset in hexadecimal, so 162 gives "|a2". It is added after the text was
    // cut, so the result can have up to 2050 bytes.
    if (g_serviceType == kServiceWithCharsets) text = FormatString("|%02x", kCharset) + text;
    if (UIWindow* window = g_windowMgr.MakeWindow(kSayDialogWnd)) Ask(*window, kNpcSays, npcId, text);
}

void OnNextButton(CGameMode&, ByteReader& in) {
    if (UIWindow* window = g_windowMgr.MakeWindow(kSayDialogWnd)) Ask(*window, kNpcOffersNextPage, in.I32());
}

void OnCloseButton(CGameMode&, ByteReader& in) {
    // Unlike the other handlers, this one doesn't create the window, because a close button
    // without any text would be pointless. If there is no dialogue window, only the answer menu is
    // closed.
    if (UIWindow* window = g_windowMgr.GetWindow(kSayDialogWnd))
        Ask(*window, kNpcOffersToClose, in.I32());
    else
        g_windowMgr.CloseWindow(kChooseWnd);
}

void OnAnswerMenu(CGameMode&, ByteReader& in) {
    const int npcId = in.I32();
    const std::string text = in.FixedText(in.BytesLeft()).substr(0, kMaxSayingLength);
    // A menu from an earlier question is closed first, so that the new one doesn't start with old
    // answers.
    g_windowMgr.CloseWindow(kChooseWnd);
    UIWindow* const window = g_windowMgr.MakeWindow(kChooseWnd);
    if (window == nullptr) return;
    std::vector<std::string> answers;
    // Splits the text at the colons and skips empty parts. In "Yes:No:", the first round ends at 3
    // and adds "Yes", the second ends at 6 and adds "No". Then `begin` is 7, which is the size,
    // and the loop stops.
    for (std::size_t begin = 0; begin < text.size();) {
        // After the last colon, `find` returns `npos`, which the minimum turns into the end of the
        // text. Without it, `end + 1` would wrap to 0 and the loop would start over forever.
        const std::size_t end = std::min(text.find(':', begin), text.size());
        if (end != begin) answers.push_back(text.substr(begin, end - begin));
        begin = end + 1;
    }
    Ask(*window, kOfferAnswers, npcId, std::move(answers));
    g_windowMgr.Ask(kSayDialogWnd, kNpcHasAsked);
}

void OnDestinations(CGameMode&, ByteReader& in) {
    constexpr int kNames = 4, kNameSize = 16;
    const int skillId = in.U16();
    g_windowMgr.CloseWindow(kChooseWarpWnd);
    UIWindow* const window = g_windowMgr.MakeWindow(kChooseWarpWnd);
    if (window == nullptr) return;
    std::vector<std::string> maps;
    for (int i = 0; i < kNames; ++i) {
        // Every field has to be read, even after an empty one, because each takes up its 16 bytes
        // in the packet.
        std::string name = in.FixedText(kNameSize);
        if (!name.empty()) maps.push_back(std::move(name));
    }
    // This entry comes last and doesn't depend on the server, so the list is never empty.
    maps.push_back("cancel");
    Ask(*window, kOfferDestinations, skillId, std::move(maps));
}

// The two versions of the packet differ only in the size of the name field, so the packet table
// chooses the size.
template <std::size_t nameSize>
void OnPicture(CGameMode&, ByteReader& in) {
    const std::string name = in.FixedText(nameSize);
    const int place = in.U8();
    // The message leads to ShowIllustration, which stores the picture in the mode. The value for a
    // removed picture becomes `None`, and any other byte is taken as the layout itself.
    Ask(kModeShowIllustration, name, place == kPictureGone ? PictureLayout::None : PictureLayout{place});
}

// --- What NPCs ask

void OpenInputWindow(int window, int npcId, bool canAnswer) {
    // If the player can't answer, no window opens and the conversation ends at once, because the
    // server would otherwise wait for the input.
    if (!canAnswer) return EndDialogue(npcId);
    if (UIWindow* entry = g_windowMgr.MakeWindow(window)) Ask(*entry, kSetNpcToAnswer, npcId);
}

void OnNumberAsked(CGameMode&, ByteReader& in) {
    const int npcId = in.I32();
    OpenInputWindow(kNpcEditDialogWnd, npcId, IsNpcPresent(npcId));
}

void OnTextAsked(CGameMode&, ByteReader& in) {
    const int npcId = in.I32();
    OpenInputWindow(kNpcTextEditDialogWnd, npcId, npcId == 0 || IsNpcPresent(npcId));
}

// clang-format off
constexpr GamePacket kNpcDialoguePackets[] = {
    {kTellDialogueLine, OnDialogueLine},
    {kTellNextButton,   OnNextButton},
    {kTellCloseButton,  OnCloseButton},
    {kTellAnswers,      OnAnswerMenu},
    {kTellWarpPlaces,   OnDestinations},
    {kTellNumberWanted, OnNumberAsked},
    {kTellPictureV1,    OnPicture<16>},
    {kTellPictureV2,    OnPicture<64>},
    {kTellTextWanted,   OnTextAsked},
};
// The player's input arrives as these messages and goes to the server as packets. The last one is
// different: it only changes the picture in the mode.
constexpr GameMessage kNpcDialogueMessages[] = {
    On<kModeNextPage, SendU32<kAskNextPage>>,
    On<kModeChooseAnswer, ChooseAnswer>,
    On<kModeCloseDialogue, CloseDialogue>,
    On<kModeEnterNumber, EnterNumber>,
    On<kModeEnterText, EnterText>,
    On<kModeShowIllustration, ShowIllustration>,
};
// clang-format on

}  // namespace

void EndNpcDialogue() {
    // No NPC id is known here, so this can't call EndDialogue. The windows received the id along
    // with their contents, so they are asked instead.
    for (const int window : kTalkWindows) g_windowMgr.Ask(window, kEndNpcDialogue);
}

constinit const GameHandlers kNpcDialogueHandlers{kNpcDialoguePackets, kNpcDialogueMessages, {}};
