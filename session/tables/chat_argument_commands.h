// The slash commands that take arguments, and how these are read.
#pragma once

#include "session/chat/chat_commands.h"

// Tells how the text behind the command word is cut into arguments. How many words a line may have
// is a separate matter, set by minWords and maxWords of the row, so a rule and its limits have to
// be changed together.
enum class ChatArgumentRule {
    // Rows with this rule differ in strictness: "/recruit" and "/booking" allow one word only,
    // while "/hide" or "/font" leave the upper limit open and still match with more text behind
    // them.
    None,
    // The rows with this rule set no limits, so the bare command matches too and the argument can
    // be empty.
    FreeText,      // The first argument is the rest of the line, without leading spaces.
    // Serves guild chat and the names for "/ex" and "/in", which can contain spaces and so mustn't
    // be cut into words. These rows ask for at least two words.
    RestOfLine,    // The first argument is all that follows the space after the command.
    // The rows with this rule allow exactly two words: "/invite Ann" matches, "/invite Ann Bob"
    // doesn't.
    Token,         // The first argument is the next word.
    // The space stands behind the last word as well: "/hi good day" gives "good day " with a space
    // at the end.
    AllTokens,     // The first argument contains all further words, with a space behind each.
    // "/cmt" and "/changemaptype" demand all three through their limits of 4 and 4. "/shift" sets
    // none, so it can come with fewer.
    UpToThree,     // Each argument is one word, up to three.
    // "/item Red Potion" takes both words, but with three words behind the command only the first
    // counts.
    ItemName,      // The next word, or the next two if there are exactly two.
    // "/mm" with a map and two numbers gives the map and the cell. With a single number behind the
    // map, only the map counts.
    MapPlace,      // A map, and then a cell if exactly two more words follow.
    // The rows leave minWords at 1, as the command is also valid without a number.
    EffectVolume,  // The next word, or the current volume if there is none.
    // For "/bv" and its Korean spelling. These rows set no limits either, so the command matches
    // with or without a number.
    MusicVolume,
    // "/mineffect" shares kSlashRed with "/red", so only this rule tells the two apart.
    MinEffect,  // No argument. The command switches simple effects on or off.
    // The six stat commands share kSlashRaiseStat, so the kind doesn't tell which stat is meant;
    // that is in the command word, such as "/str+". The number is required, as minWords is 2.
    Stat,       // The number by which a stat is raised.
};

// One spelling of a command. A line has to fit the word and the limits: "/ex" needs a name here,
// while the bare "/ex" is a command of its own, kSlashEx, in kChatCommandWords.
struct ChatArgumentCommand {
    // Includes the slash. Each spelling needs its own row, and spellings of one command are tied
    // together only by an equal `kind`.
    const char* word;
    // One of the kSlash numbers. It isn't unique, neither to a row nor to a rule.
    int kind;
    ChatArgumentRule rule;
    // A value of 2 makes the first argument compulsory: "/gc" alone is one word and doesn't match.
    int minWords = 1;  // Includes the command itself.
    // The default of 1048576 words means no limit in practice. Equal limits fix the count: 2 and 2
    // for one argument, 4 and 4 for three.
    int maxWords = 1 << 20;
};

// clang-format off

// If several rows match a line, the first one counts.
inline constexpr ChatArgumentCommand kChatArgumentCommands[] = {
    {"/ㅠ",            kSlashB,             ChatArgumentRule::FreeText},
    {"/b",             kSlashB,             ChatArgumentRule::FreeText},
    {"/lb",            kSlashLb,            ChatArgumentRule::FreeText},
    {"/ㅣㅠ",          kSlashLb,            ChatArgumentRule::FreeText},
    {"/nb",            kSlashNb,            ChatArgumentRule::FreeText},
    {"/파란말",        kSlashBb,            ChatArgumentRule::FreeText},
    {"/ㅜㅠ",          kSlashNb,            ChatArgumentRule::FreeText},
    {"/nlb",           kSlashNlb,           ChatArgumentRule::FreeText},
    {"/ㅟㅠ",          kSlashNlb,           ChatArgumentRule::FreeText},
    {"/bb",            kSlashBb,            ChatArgumentRule::FreeText},
    {"/지역파란말",    kSlashMb,            ChatArgumentRule::FreeText},
    {"/mb",            kSlashMb,            ChatArgumentRule::FreeText},
    {"/kill",          kSlashKill,          ChatArgumentRule::FreeText},
    {"/v",             kSlashEffectVolume,  ChatArgumentRule::EffectVolume},
    {"/ㅍ",            kSlashEffectVolume,  ChatArgumentRule::EffectVolume},
    {"/bv",            kSlashMusicVolume,   ChatArgumentRule::MusicVolume},
    {"/ㅠㅍ",          kSlashMusicVolume,   ChatArgumentRule::MusicVolume},
    {"/gc",            kSlashGuildChat,     ChatArgumentRule::RestOfLine, 2},
    {"/guildchat",     kSlashGuildChat,     ChatArgumentRule::RestOfLine, 2},
    {"/ex",            kSlashExName,        ChatArgumentRule::RestOfLine, 2},
    {"/차단",          kSlashExName,        ChatArgumentRule::RestOfLine, 2},
    {"/in",            kSlashInName,        ChatArgumentRule::RestOfLine, 2},
    {"/해제",          kSlashInName,        ChatArgumentRule::RestOfLine, 2},
    {"/red",           kSlashRed,           ChatArgumentRule::AllTokens},
    {"/거래",          kSlashDeal,          ChatArgumentRule::Token, 2, 2},
    {"/rjfo",          kSlashDeal,          ChatArgumentRule::Token, 2, 2},
    {"/교환",          kSlashDeal,          ChatArgumentRule::Token, 2, 2},
    {"/ryghks",        kSlashDeal,          ChatArgumentRule::Token, 2, 2},
    {"/deal",          kSlashDeal,          ChatArgumentRule::Token, 2, 2},
    {"/ㅇㄷ미",        kSlashDeal,          ChatArgumentRule::Token, 2, 2},
    {"/길드",          kSlashGuild,         ChatArgumentRule::Token, 2, 2},
    {"/rlfem",         kSlashGuild,         ChatArgumentRule::Token, 2, 2},
    {"/guild",         kSlashGuild,         ChatArgumentRule::Token, 2, 2},
    {"/해체",          kSlashBreakGuild,    ChatArgumentRule::Token, 2, 2},
    {"/gocp",          kSlashBreakGuild,    ChatArgumentRule::Token, 2, 2},
    {"/breakguild",    kSlashBreakGuild,    ChatArgumentRule::Token, 2, 2},
    {"/결성",          kSlashOrganize,      ChatArgumentRule::Token, 2, 2},
    {"/ruftjd",        kSlashOrganize,      ChatArgumentRule::Token, 2, 2},
    {"/organize",      kSlashOrganize,      ChatArgumentRule::Token, 2, 2},
    {"/파티모집",      kSlashRecruit,       ChatArgumentRule::None, 1, 1},
    {"/recruit",       kSlashRecruit,       ChatArgumentRule::None, 1, 1},
    {"/vkxlahwlq",     kSlashRecruit,       ChatArgumentRule::None, 1, 1},
    {"/모집리스트",    kSlashBooking,       ChatArgumentRule::None, 1, 1},
    {"/booking",       kSlashBooking,       ChatArgumentRule::None, 1, 1},
    {"/ahwlqfltmxm",   kSlashBooking,       ChatArgumentRule::None, 1, 1},
    {"/몬스터",        kSlashItem,          ChatArgumentRule::ItemName, 2},
    {"/아이템",        kSlashItem,          ChatArgumentRule::ItemName, 2},
    {"/item",          kSlashItem,          ChatArgumentRule::ItemName, 2},
    {"/monster",       kSlashItem,          ChatArgumentRule::ItemName, 2},
    {"/맵이동",        kSlashMapMove,       ChatArgumentRule::MapPlace, 2},
    {"/mapmove",       kSlashMapMove,       ChatArgumentRule::MapPlace, 2},
    {"/mm",            kSlashMapMove,       ChatArgumentRule::MapPlace, 2},
    {"/제명",          kSlashExpel,         ChatArgumentRule::Token, 2, 2},
    {"/wpaud",         kSlashExpel,         ChatArgumentRule::Token, 2, 2},
    {"/expel",         kSlashExpel,         ChatArgumentRule::Token, 2, 2},
    {"/sm",            kSlashSm,            ChatArgumentRule::Token, 2, 2},
    {"/resetstate",    kSlashResetState,    ChatArgumentRule::None},
    {"/resetskill",    kSlashResetSkill,    ChatArgumentRule::None},
    {"/changemaptype", kSlashChangeMapType, ChatArgumentRule::UpToThree, 4, 4},
    {"/cmt",           kSlashChangeMapType, ChatArgumentRule::UpToThree, 4, 4},
    {"/emblem",        kSlashEmblem,        ChatArgumentRule::None},
    {"/엠블렘",        kSlashEmblem,        ChatArgumentRule::None},
    {"/앰블렘",        kSlashEmblem,        ChatArgumentRule::None},
    {"/dpaqmffpa",     kSlashEmblem,        ChatArgumentRule::None},
    {"/doaqmffpa",     kSlashEmblem,        ChatArgumentRule::None},
    {"/hide",          kSlashHide,          ChatArgumentRule::None},
    {"/폰트",          kSlashFont,          ChatArgumentRule::None},
    {"/font",          kSlashFont,          ChatArgumentRule::None},
    {"/mineffect",     kSlashRed,           ChatArgumentRule::MinEffect},
    {"/remove",        kSlashRemove,        ChatArgumentRule::Token, 2, 2},
    {"/summon",        kSlashSummon,        ChatArgumentRule::Token, 2, 2},
    {"/shift",         kSlashShift,         ChatArgumentRule::UpToThree},
    {"/recall",        kSlashRecall,        ChatArgumentRule::Token, 2, 2},
    {"/check",         kSlashCheck,         ChatArgumentRule::Token, 2, 2},
    {"/rc",            kSlashRc,            ChatArgumentRule::Token, 2, 2},
    {"/요금",          kSlashPlan,          ChatArgumentRule::None},
    {"/이름표시",      kSlashShowName,      ChatArgumentRule::None},
    {"/showname",      kSlashShowName,      ChatArgumentRule::None},
    {"/str+",          kSlashRaiseStat,     ChatArgumentRule::Stat, 2},
    {"/agi+",          kSlashRaiseStat,     ChatArgumentRule::Stat, 2},
    {"/luk+",          kSlashRaiseStat,     ChatArgumentRule::Stat, 2},
    {"/int+",          kSlashRaiseStat,     ChatArgumentRule::Stat, 2},
    {"/vit+",          kSlashRaiseStat,     ChatArgumentRule::Stat, 2},
    {"/dex+",          kSlashRaiseStat,     ChatArgumentRule::Stat, 2},
    {"/hi",            kSlashHi,            ChatArgumentRule::AllTokens},
    {"/초대",          kSlashInvite,        ChatArgumentRule::Token, 2, 2},
    {"/cheo",          kSlashInvite,        ChatArgumentRule::Token, 2, 2},
    {"/invite",        kSlashInvite,        ChatArgumentRule::Token, 2, 2},
};

// clang-format on
