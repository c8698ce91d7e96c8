/*
 * Turns a typed chat line into a command number and up to three arguments. TypedLine splits the
 * line and lowers the case of its first word, FindRow looks for a table row by that word and the
 * word count, and FillArguments cuts out the arguments as the row's rule says.
 * ParseWithoutExecuting does only this, so it also serves to look a command up. ParseChatCommand
 * first carries out the effect toggle and the stat commands, then returns the same parse.
 */
#include <algorithm>
#include <cstdlib>

#include "core/text_utils.h"
#include "core/tokenizer.h"
#include "render/sound_mgr.h"
#include "render/texts/msg_strings.h"
#include "session/character/player_state.h"
#include "session/chat/chat_commands.h"
#include "session/higher_layers.h"
#include "session/options.h"
#include "session/session.h"
#include "session/tables/chat_argument_commands.h"

namespace {

using Rule = ChatArgumentRule;

constexpr TextColor kReportColor = Rgb(255, 255, 0x64);
// The largest value that fits the std::uint8_t handed to SetPendingStat.
constexpr int kMaxStatPoints = 255;
constexpr struct {
    const char* word;
    PlayerStat stat;
} kStats[] = {
    {"/str+", PlayerStat::Strength},     {"/agi+", PlayerStat::Agility},   {"/vit+", PlayerStat::Vitality},
    {"/int+", PlayerStat::Intelligence}, {"/dex+", PlayerStat::Dexterity}, {"/luk+", PlayerStat::Luck},
};

struct TypedLine {
    // A view, so the string passed to Split must outlive this object.
    std::string_view text;
    CTokenizer words;
    std::string command;  // The first word, in lower case.

    // Returns false if the line has no words.
    bool Split(std::string_view line) {
        text = line;
        words.Tokenize(std::string(line).c_str(), false);
        if (words.Size() == 0) return false;
        command = words[0];
        StringToLower(command);
        return true;
    }
    // Call this only after Split has returned true, because an empty text has no first character.
    // It looks at the raw line, so a blank before the slash makes the line plain text.
    bool IsCommand() const { return text[0] == '/'; }
    std::string Word(int n) const { return n < words.Size() ? words[n] : std::string(); }
    std::string FreeText() const {
        // Skips the blanks behind the command but keeps those inside and at the end: "/x  a  b "
        // gives "a  b ". If only blanks follow, the result is empty.
        const auto start = text.find_first_not_of(' ', command.size());
        return std::string(start == std::string_view::npos ? std::string_view() : text.substr(start));
    }
    std::string WordsFrom(int n) const {
        std::string all;
        // Puts one blank behind each word, the last one included, so "/x a b" gives "a b " for n =
        // 1.
        for (; n < words.Size(); ++n) all += words[n] + ' ';
        return all;
    }
};

const ChatArgumentCommand* FindRow(const TypedLine& line) {
    for (const ChatArgumentCommand& row : kChatArgumentCommands) {
        const bool isWord = line.command == row.word ||
                            (row.rule == Rule::MinEffect && line.command == MsgStr(kTextSlashMinEffect));
        // The count includes the command word. A known word with too few or too many words matches
        // no row, and the caller then looks it up as a command without arguments.
        if (isWord && line.words.Size() >= row.minWords && line.words.Size() <= row.maxWords) return &row;
    }
    return nullptr;
}

// If only the command was typed, the current volume becomes the argument.
std::string GetVolumeArgument(const TypedLine& line, int volume) {
    return line.words.Size() > 1 ? line.Word(1) : std::to_string(volume);
}

void FillArguments(const TypedLine& line, Rule rule, ChatArguments& arguments) {
    const int words = line.words.Size();
    switch (rule) {
        case Rule::FreeText: arguments[0] = line.FreeText(); break;
        // Drops exactly one character behind the command, so further blanks stay, unlike in
        // FreeText. The row must ask for at least two words: substr throws if the line ends right
        // after the command.
        case Rule::RestOfLine: arguments[0] = line.text.substr(line.command.size() + 1); break;
        case Rule::Token: arguments[0] = line.Word(1); break;
        case Rule::AllTokens: arguments[0] += line.WordsFrom(1); break;
        case Rule::UpToThree:
            for (int i = 1; i <= 3 && i < words; ++i) arguments[i - 1] = line.Word(i);
            break;
        case Rule::ItemName:
            // Three words mean a name of two words: "/x red herb" gives "red herb". With any other
            // count only the first word behind the command is used.
            arguments[0] = words == 3 ? line.Word(1) + ' ' + line.Word(2) : line.Word(1);
            break;
        case Rule::MapPlace:
            // The two numbers count only if both were typed. "/x place 5" has three words, so it
            // gives "place", "0", "0".
            arguments = {line.Word(1), words == 4 ? line.Word(2) : "0", words == 4 ? line.Word(3) : "0"};
            break;
        case Rule::EffectVolume: arguments[0] = GetVolumeArgument(line, g_soundMgr.GetEffectVolume()); break;
        case Rule::MusicVolume: arguments[0] = GetVolumeArgument(line, g_soundMgr.GetBgmVolume()); break;
        default: break;
    }
}

void RaiseStat(const TypedLine& line) {
    const long amount = std::strtol(line.Word(1).c_str(), nullptr, 10);
    // strtol returns 0 for a missing word or one that is no number, so this also drops those.
    if (amount < 1) return;
    for (const auto& [word, stat] : kStats) {
        if (line.command != word) continue;
        // The limit has to come before the cast: 300 becomes 255, while the bare cast would give
        // 44.
        GetSessionGame().SetPendingStat(stat,
                                        static_cast<std::uint8_t>(std::min<long>(amount, kMaxStatPoints)));
    }
}

}  // namespace

TypedCommand ParseWithoutExecuting(std::string_view text) {
    TypedLine line;
    if (!line.Split(text)) return {};
    if (!line.IsCommand()) return {kPlainText, {std::string(text)}};
    const ChatArgumentCommand* row = FindRow(line);
    if (row == nullptr) return {FindChatCommand(line.command), {}};
    TypedCommand command{row->kind, {}};
    FillArguments(line, row->rule, command.arguments);
    return command;
}

TypedCommand ParseChatCommand(std::string_view text) {
    TypedLine line;
    // The order matters: IsCommand may run only if Split has found a word.
    const ChatArgumentCommand* row = line.Split(text) && line.IsCommand() ? FindRow(line) : nullptr;
    if (row != nullptr && row->rule == Rule::MinEffect) {
        // The right side is read before either option is written, so both get the opposite of the
        // old isMinEffect, even if they differed before.
        g_session.m_options.isMinEffect = g_session.m_options.isMinEffectByUser =
            !g_session.m_options.isMinEffect;
        // Reads the option after the switch, so the line reports the new state.
        GetSessionWindows().AddChatLine(
            MsgStr(g_session.m_options.isMinEffect ? kTextSimpleEffectsOn : kTextSimpleEffectsOff),
            kReportColor);
    } else if (row != nullptr && row->rule == Rule::Stat) {
        RaiseStat(line);
    }
    // The caller gets the number of a command that was carried out above too, and must not carry
    // it out again.
    return ParseWithoutExecuting(text);
}
