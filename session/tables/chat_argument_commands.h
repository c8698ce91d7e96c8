// The slash commands that take arguments, and how.
#pragma once

enum class ChatArgumentRule {
    None,
    FreeText,      // the first argument: the line behind the word and its blanks
    RestOfLine,    // the first argument: the line behind the word and one character
    Token,         // the first argument: the next word
    AllTokens,     // the first argument: all further words, each with a blank behind it
    UpToThree,     // one argument each
    ItemName,      // the next word, or the next two when there are no more
    MapPlace,      // a map, and a cell when there are just two words more
    EffectVolume,  // the next word, or the volume as it is
    MusicVolume,
    MinEffect,  // switches the simplified effects
    Stat,       // the amount by which a stat is to be raised
};

struct ChatArgumentCommand {
    const char* word;
    int kind;
    ChatArgumentRule rule;
    int minWords = 1;  // the command included
    int maxWords = 1 << 20;
};

// clang-format off

// The first row that fits a line decides.
inline constexpr ChatArgumentCommand kChatArgumentCommands[] = {
    {"/ㅠ",           1,   ChatArgumentRule::FreeText},
    {"/b",            1,   ChatArgumentRule::FreeText},
    {"/lb",           87,  ChatArgumentRule::FreeText},
    {"/ㅣㅠ",         87,  ChatArgumentRule::FreeText},
    {"/nb",           90,  ChatArgumentRule::FreeText},
    {"/파란말",       102, ChatArgumentRule::FreeText},
    {"/ㅜㅠ",         90,  ChatArgumentRule::FreeText},
    {"/nlb",          91,  ChatArgumentRule::FreeText},
    {"/ㅟㅠ",         91,  ChatArgumentRule::FreeText},
    {"/bb",           102, ChatArgumentRule::FreeText},
    {"/지역파란말",   103, ChatArgumentRule::FreeText},
    {"/mb",           103, ChatArgumentRule::FreeText},
    {"/kill",         4,   ChatArgumentRule::FreeText},
    {"/v",            12,  ChatArgumentRule::EffectVolume},
    {"/ㅍ",           12,  ChatArgumentRule::EffectVolume},
    {"/bv",           13,  ChatArgumentRule::MusicVolume},
    {"/ㅠㅍ",         13,  ChatArgumentRule::MusicVolume},
    {"/gc",           57,  ChatArgumentRule::RestOfLine, 2},
    {"/guildchat",    57,  ChatArgumentRule::RestOfLine, 2},
    {"/ex",           18,  ChatArgumentRule::RestOfLine, 2},
    {"/차단",         18,  ChatArgumentRule::RestOfLine, 2},
    {"/in",           19,  ChatArgumentRule::RestOfLine, 2},
    {"/해제",         19,  ChatArgumentRule::RestOfLine, 2},
    {"/red",          20,  ChatArgumentRule::AllTokens},
    {"/거래",         25,  ChatArgumentRule::Token, 2, 2},
    {"/rjfo",         25,  ChatArgumentRule::Token, 2, 2},
    {"/교환",         25,  ChatArgumentRule::Token, 2, 2},
    {"/ryghks",       25,  ChatArgumentRule::Token, 2, 2},
    {"/deal",         25,  ChatArgumentRule::Token, 2, 2},
    {"/ㅇㄷ미",       25,  ChatArgumentRule::Token, 2, 2},
    {"/길드",         55,  ChatArgumentRule::Token, 2, 2},
    {"/rlfem",        55,  ChatArgumentRule::Token, 2, 2},
    {"/guild",        55,  ChatArgumentRule::Token, 2, 2},
    {"/해체",         56,  ChatArgumentRule::Token, 2, 2},
    {"/gocp",         56,  ChatArgumentRule::Token, 2, 2},
    {"/breakguild",   56,  ChatArgumentRule::Token, 2, 2},
    {"/결성",         26,  ChatArgumentRule::Token, 2, 2},
    {"/ruftjd",       26,  ChatArgumentRule::Token, 2, 2},
    {"/organize",     26,  ChatArgumentRule::Token, 2, 2},
    {"/파티모집",     195, ChatArgumentRule::None, 1, 1},
    {"/recruit",      195, ChatArgumentRule::None, 1, 1},
    {"/vkxlahwlq",    195, ChatArgumentRule::None, 1, 1},
    {"/모집리스트",   199, ChatArgumentRule::None, 1, 1},
    {"/booking",      199, ChatArgumentRule::None, 1, 1},
    {"/ahwlqfltmxm",  199, ChatArgumentRule::None, 1, 1},
    {"/몬스터",       48,  ChatArgumentRule::ItemName, 2},
    {"/아이템",       48,  ChatArgumentRule::ItemName, 2},
    {"/item",         48,  ChatArgumentRule::ItemName, 2},
    {"/monster",      48,  ChatArgumentRule::ItemName, 2},
    {"/맵이동",       49,  ChatArgumentRule::MapPlace, 2},
    {"/mapmove",      49,  ChatArgumentRule::MapPlace, 2},
    {"/mm",           49,  ChatArgumentRule::MapPlace, 2},
    {"/제명",         28,  ChatArgumentRule::Token, 2, 2},
    {"/wpaud",        28,  ChatArgumentRule::Token, 2, 2},
    {"/expel",        28,  ChatArgumentRule::Token, 2, 2},
    {"/sm",           58,  ChatArgumentRule::Token, 2, 2},
    {"/resetstate",   61,  ChatArgumentRule::None},
    {"/resetskill",   62,  ChatArgumentRule::None},
    {"/changemaptype", 63, ChatArgumentRule::UpToThree, 4, 4},
    {"/cmt",          63,  ChatArgumentRule::UpToThree, 4, 4},
    {"/emblem",       64,  ChatArgumentRule::None},
    {"/엠블렘",       64,  ChatArgumentRule::None},
    {"/앰블렘",       64,  ChatArgumentRule::None},
    {"/dpaqmffpa",    64,  ChatArgumentRule::None},
    {"/doaqmffpa",    64,  ChatArgumentRule::None},
    {"/hide",         88,  ChatArgumentRule::None},
    {"/폰트",         92,  ChatArgumentRule::None},
    {"/font",         92,  ChatArgumentRule::None},
    {"/mineffect",    20,  ChatArgumentRule::MinEffect},
    {"/remove",       95,  ChatArgumentRule::Token, 2, 2},
    {"/summon",       98,  ChatArgumentRule::Token, 2, 2},
    {"/shift",        96,  ChatArgumentRule::UpToThree},
    {"/recall",       97,  ChatArgumentRule::Token, 2, 2},
    {"/check",        142, ChatArgumentRule::Token, 2, 2},
    {"/rc",           143, ChatArgumentRule::Token, 2, 2},
    {"/요금",         101, ChatArgumentRule::None},
    {"/이름표시",     107, ChatArgumentRule::None},
    {"/showname",     107, ChatArgumentRule::None},
    {"/str+",         136, ChatArgumentRule::Stat, 2},
    {"/agi+",         136, ChatArgumentRule::Stat, 2},
    {"/luk+",         136, ChatArgumentRule::Stat, 2},
    {"/int+",         136, ChatArgumentRule::Stat, 2},
    {"/vit+",         136, ChatArgumentRule::Stat, 2},
    {"/dex+",         136, ChatArgumentRule::Stat, 2},
    {"/hi",           150, ChatArgumentRule::AllTokens},
    {"/초대",         183, ChatArgumentRule::Token, 2, 2},
    {"/cheo",         183, ChatArgumentRule::Token, 2, 2},
    {"/invite",       183, ChatArgumentRule::Token, 2, 2},
};

// clang-format on
