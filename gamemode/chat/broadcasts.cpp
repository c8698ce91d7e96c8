// Announcements of the server. Their text, or parts of it, comes in the packet.
#include <algorithm>

#include "core/text_utils.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "session/chat/chat_line_kind.h"
#include "ui/chat.h"

namespace {

struct BroadcastLine {
    std::string text;
    TextColor color = kGoldColor;
    ChatLineKind kind = kLineForAllTabs;
    std::string speaker{};
};

// Removes the part that distinguishes speakers with the same name: "Hazel#night: good evening" becomes
// "Hazel: good evening".
std::string RemoveNameTag(const std::string& text) {
    const std::size_t tag = text.find('#'), colon = text.find(':');
    const bool isTag = tag != 0 && tag < colon && colon != std::string::npos;
    return isTag ? text.substr(0, tag) + text.substr(colon) : text;
}

std::string SubstringFrom(const std::string& text, std::size_t position) {
    return position < text.size() ? text.substr(position) : std::string();
}

// The first four characters select how the announcement is shown.
BroadcastLine ParseBroadcast(const std::string& text) {
    constexpr std::size_t kColorDigits = 6;
    std::string mark = text.substr(0, 4);
    StringToLower(mark);
    const auto readColor = [&](std::size_t at) {
        return ColorFromArgb(ParseHex("0x" + SubstringFrom(text, at).substr(0, kColorDigits)));
    };
    if (mark == "tool") return {.text = SubstringFrom(text, 10), .color = readColor(4)};
    if (mark == "blue" || mark == "블루") return {.text = SubstringFrom(text, 4), .color = kCyanColor};
    if (mark == "ssss") return {.text = SubstringFrom(text, 4), .kind = kSiegeLine};
    if (mark == "micc") {
        const std::string name = SubstringFrom(text, 4).substr(0, kNameBytes);
        return {SubstringFrom(text, 34), readColor(28), kGeneralLine, name.c_str()};
    }
    return {.text = RemoveNameTag(text)};
}

void Show(CGameMode& mode, const BroadcastLine& line, int textSize = 12) {
    Report(line.text, line.color, line.kind, line.speaker);
    mode.m_notice.Show(line.text, line.color, textSize);
}

void OnBroadcast(CGameMode& mode, ByteReader& in) {
    constexpr std::size_t kMaxLength = 1023;
    // The text may contain a name that is padded with zero bytes. So read on after the first zero byte, and
    // remove only those at the end of the text.
    const auto bytes = in.Bytes(in.BytesLeft());
    std::string text(bytes.begin(),
                     bytes.begin() + static_cast<std::ptrdiff_t>(std::min(bytes.size(), kMaxLength)));
    text.erase(std::find_if(text.rbegin(), text.rend(), [](char c) { return c != '\0'; }).base(), text.end());
    BroadcastLine line = ParseBroadcast(text);
    line.text = line.text.c_str();
    Show(mode, line);
}

void OnColoredBroadcast(CGameMode& mode, ByteReader& in) {
    constexpr std::size_t kMaxLength = 255;
    const TextColor color = ColorFromArgb(in.U32());
    in.Skip(2);
    const int textSize = in.U16();
    in.Skip(4);
    Show(mode,
         {.text = RemoveNameTag(TruncateText(in.FixedText(in.BytesLeft()), kMaxLength)), .color = color},
         textSize);
}

void OnColoredLine(CGameMode&, ByteReader& in) {
    const auto kind = static_cast<ChatLineKind>(in.U8());
    const TextColor color = ColorFromBgr(in.U32());
    const std::string text = in.FixedText(in.BytesLeft());
    if (!text.empty()) GetChat().AddLine(text, color, kind);
}

// Reads a string up to the first zero byte, or to the end of the packet.
std::string ReadZeroTerminatedText(ByteReader& in) {
    std::string text;
    while (!in.AtEnd()) {
        const char c = static_cast<char>(in.U8());
        if (c == '\0') break;
        text += c;
    }
    return text;
}

// Shows a text of the message table, and inserts up to three texts from the packet.
void OnFormattedMessage(CGameMode&, ByteReader& in) {
    constexpr std::size_t kMostTexts = 3;
    const std::string format = MsgStr(TextId{in.U16()});
    std::size_t places = 0;
    for (std::size_t at = format.find("%s"); at != std::string::npos; at = format.find("%s", at + 2))
        ++places;
    if (places > kMostTexts) return;
    std::string texts[kMostTexts];
    for (std::string& text : texts) text = ReadZeroTerminatedText(in);
    GetChat().AddLine(TruncateText(FormatText(format.c_str(), texts[0], texts[1], texts[2]), 260), kWhite);
}

// clang-format off
constexpr GamePacket kBroadcastsPackets[] = {
    {kTellBroadcast,        OnBroadcast},
    {kTellColoredBroadcast, OnColoredBroadcast},
    {kTellMessageWithText,  OnFormattedMessage},
    {kTellColoredLine,      OnColoredLine},
};
// clang-format on

}  // namespace

constinit const GameHandlers kBroadcastsHandlers{kBroadcastsPackets, {}, {}};
