// The slash commands without arguments, in all their spellings: the English word, the Korean one, and what comes
// of either when the keyboard is in the other layout.
#pragma once

#include <iterator>

inline constexpr bool kNotOnServer3 = true;

struct ChatCommandWord {
    const char* text;  // null: the text of the message
    int message;
    int number;
    bool isNotOnServer3 = false;
};

struct HelpCommand {
    const char* text;
    int number;
};

struct AltKeyLabels {
    char key;
    const char* label;
    const char* portuguese;  // on service type 12
};

// clang-format off

// Of equal texts the first one counts.
inline constexpr ChatCommandWord kChatCommandWords[] = {
    {"/help", 0, 14},
    {"/h", 0, 14},
    {"/killall", 0, 5},
    {"/wjqthrwk", 0, 6},
    {"/snrn", 0, 6},
    {"/who", 0, 6},
    {"/w", 0, 6},
    {"/dmadkr", 0, 7},
    {"/bgm", 0, 7},
    {"/effect", 0, 8},
    {"/dlvprxm", 0, 8},
    {"/sound", 0, 11},
    {"/tingonly", 0, 194},
    {"/gyrhkdma", 0, 11},
    {"/skip", 0, 10},
    {"/ex", 0, 15},
    {"/inall", 0, 17},
    {"/exall", 0, 16},
    {"/sit", 0, 22},
    {"/dkswrl", 0, 22},
    {"/stand", 0, 21},
    {"/tjrl", 0, 21},
    {"/coxldqkd", 0, 23},
    {"/chat", 0, 23},
    {"/xkfxhl", 0, 27},
    {"/leave", 0, 27},
    {"/stat", 0, 2},
    {nullptr, 544, 29},  // "/!"
    {nullptr, 545, 30},  // "/?"
    {"/delight", 0, 31},
    {"/ghk", 0, 36},
    {"/fret", 0, 35},
    {"/q", 0, 24},
    {"/heart", 0, 32},
    {"/gkxm", 0, 32},
    {"/sweat", 0, 33},
    {"/wnajr", 0, 40},
    {"/qh", 0, 41},
    {"/bo", 0, 41},
    {"/rkdnl", 0, 39},
    {"/gawi", 0, 39},
    {"/bawi", 0, 40},
    {"/qkdnl", 0, 40},
    {"/whkvy", 0, 9},
    {"/wkdth", 0, 9},
    {"/where", 0, 9},
    {nullptr, 554, 38},  // "/..."
    {"/money", 0, 37},
    {"/ehs", 0, 37},
    {"/anger", 0, 36},
    {"/aha", 0, 34},
    {"/dkgk", 0, 34},
    {"/tip", 0, 42},
    {"/rldjr", 0, 43},
    {"/memo", 0, 43},
    {"/snap", 0, 46},
    {"/tmsoq", 0, 46},
    {"/skillsnap", 0, 45},
    {"/tmzlftmsoq", 0, 45},
    {"/itemsnap", 0, 47},
    {"/dkdlxpatmsoq", 0, 47},
    {"/rkfanfl", 0, 51},
    {"/savechat", 0, 51},
    {"/miss", 0, 53},
    {"/noshift", 0, 105, kNotOnServer3},
    {"/noctrl", 0, 108, kNotOnServer3},
    {"/ns", 0, 105, kNotOnServer3},
    {"/nc", 0, 108, kNotOnServer3},
    {"/window", 0, 140},
    {"/wi", 0, 140},
    {"/aura", 0, 106},
    {"/doridori", 0, 109},
    {"/bingbing", 0, 110},
    {"/bangbang", 0, 111},
    {"/skillfail", 0, 112},
    {"/sf", 0, 112},
    {"/loginout", 0, 164},
    {"/li", 0, 164},
    {"/shopping", 0, 166},
    {"/sh", 0, 166},
    {"/quickspell", 0, 119},
    {"/q1", 0, 119},
    {"/quickspell2", 0, 120},
    {"/q2", 0, 120},
    {"/q3", 0, 121},
    {"/notalkmsg", 0, 113},
    {"/nm", 0, 113},
    {"/notalkmsg2", 0, 147},
    {"/nm2", 0, 147},
    {"/notrade", 0, 135},
    {"/nt", 0, 135},
    {"/set1", 0, 114},
    {"/set2", 0, 137},
    {"/set3", 0, 165},
    {"/camera", 0, 54},
    {"/tp", 0, 59},
    {"/fog", 0, 60},
    {"/ㅗ", 0, 14},
    {"/채팅방", 0, 23},
    {"/촘ㅅ", 0, 23},
    {"/접속자", 0, 6},
    {"/누구", 0, 6},
    {"/ㅈ", 0, 6},
    {"/좨", 0, 6},
    {"/음악", 0, 7},
    {"/ㅠ흐", 0, 7},
    {"/이펙트", 0, 8},
    {"/효과음", 0, 11},
    {"/나ㅑㅔ", 0, 10},
    {"/차단", 0, 15},
    {"/해제전부", 0, 17},
    {"/차단전부", 0, 16},
    {"/앉기", 0, 22},
    {"/냣", 0, 22},
    {"/서기", 0, 21},
    {"/ㄴㅅ뭉", 0, 21},
    {"/ㅂ", 0, 24},
    {"/탈퇴", 0, 27},
    {nullptr, 546, 31},  // "/기쁨"
    {nullptr, 547, 32},  // "/하트"
    {nullptr, 549, 33},  // "/땀"
    {"/주먹", 0, 40},
    {"/보", 0, 41},
    {"/가위", 0, 39},
    {"/바위", 0, 40},
    {"/좌표", 0, 9},
    {"/장소", 0, 9},
    {nullptr, 553, 37},  // "/돈"
    {nullptr, 552, 36},  // "/화"
    {nullptr, 551, 35},  // "/짜증"
    {nullptr, 550, 34},  // "/아하"
    {"/샤ㅔ", 0, 42},
    {"/기억", 0, 43},
    {"/누메", 0, 46},
    {"/스냅", 0, 46},
    {"/나ㅑㅣㅣ누메", 0, 45},
    {"/스킬스냅", 0, 45},
    {"/ㅑㅅ드누메", 0, 47},
    {"/아이템스냅", 0, 47},
    {"/갈무리", 0, 51},
    {"/autosavechat", 0, 104},
    {"/objlight", 0, 65},
    {"/loading", 0, 144},
    {"/minigame", 0, 172},
    {"/신고", 0, 115},
    {"/tlsrh", 0, 115},
    {"/report", 0, 115},
    {"/battlemode", 0, 134},
    {"/bm", 0, 134},
    {"/battlechat", 0, 185},
    {"/전장", 0, 185},
    {"/pvpinfo", 0, 141},
    {"/pi", 0, 141},
    {"/자동응답", 0, 152},
    {"/automsg", 0, 152},
    {"/am", 0, 152},
    {"/traceai", 0, 161},
    {"/호문지능", 0, 163},
    {"/hoai", 0, 163},
    {"/용병지능", 0, 173},
    {"/merai", 0, 173},
    {"/상태정보", 0, 200},
    {"/stateinfo", 0, 200},
    {nullptr, 548, 79},  // "/왕하트"
    {nullptr, 555, 66},  // "/감사"
    {"/ㄳ", 0, 66},
    {nullptr, 556, 67},  // "/꽥"
    {nullptr, 557, 68},  // "/죄송"
    {"/sorry", 0, 68},
    {nullptr, 558, 69},  // "/웃음"
    {"/하하", 0, 69},
    {"/ㅇ", 0, 69},
    {"/smile", 0, 69},
    {"/ㄱ", 0, 31},
    {nullptr, 559, 70},  // "/뻘뻘"
    {nullptr, 560, 71},  // "/긁적"
    {nullptr, 561, 72},  // "/최고"
    {"/원츄", 0, 72},
    {"/ㅊ", 0, 72},
    {"/emotion", 0, 86},
    {"/clipmouse", 0, 117},
    {"/lightmap", 0, 118},
    {nullptr, 562, 73},  // "/두리번"
    {nullptr, 563, 74},  // "/헉"
    {"/ㅎ", 0, 74},
    {nullptr, 564, 75},  // "/오"
    {"/o", 0, 75},
    {nullptr, 565, 76},  // "/엑스"
    {"/x", 0, 76},
    {nullptr, 566, 77},  // "/헬프"
    {"/ㅊㅊ", 0, 77},
    {"/help", 0, 77},
    {nullptr, 567, 78},  // "/가"
    {nullptr, 568, 80},  // "/엉엉"
    {nullptr, 569, 81},  // "/킥킥"
    {"/킥", 0, 81},
    {"/ㅋ", 0, 81},
    {"/케케", 0, 81},
    {nullptr, 570, 82},  // "/쪽"
    {nullptr, 571, 83},  // "/쪽쪽"
    {nullptr, 572, 84},  // "/흥"
    {"/끄덕", 0, 85},
    {nullptr, 573, 85},  // "/응"
    {"/이모션", 0, 86},
    {nullptr, 772, 122},  // "/찌릿"
    {"/ㅉ", 0, 122},
    {nullptr, 773, 123},  // "/밥"
    {nullptr, 774, 124},  // "/멋져"
    {nullptr, 775, 125},  // "/메롱"
    {nullptr, 776, 126},  // "/부끄"
    {"/부", 0, 126},
    {nullptr, 777, 127},  // "/쓱쓱"
    {nullptr, 778, 128},  // "/엠탐"
    {"/엠", 0, 128},
    {nullptr, 779, 129},  // "/질질"
    {nullptr, 780, 130},  // "/컴온"
    {nullptr, 781, 131},  // "/하품"
    {"/ㅈ", 0, 131},
    {nullptr, 782, 132},  // "/축하"
    {"/ㅊㅋ", 0, 132},
    {nullptr, 783, 133},  // "/피탐"
    {"/피", 0, 133},
    {"/e1", 0, 122},
    {"/e2", 0, 123},
    {"/e3", 0, 124},
    {"/e4", 0, 125},
    {"/e5", 0, 126},
    {"/e6", 0, 127},
    {"/e7", 0, 128},
    {"/e8", 0, 129},
    {"/e9", 0, 130},
    {"/e10", 0, 131},
    {"/e11", 0, 132},
    {"/e12", 0, 133},
    {nullptr, 945, 153},  // "/번쩍"
    {nullptr, 946, 154},  // "/빙빙"
    {nullptr, 947, 155},  // "/하아"
    {"/한숨", 0, 155},
    {nullptr, 948, 156},  // "/덤덤"
    {nullptr, 949, 157},  // "/시끌"
    {"/시끌시끌", 0, 157},
    {nullptr, 950, 158},  // "/좌절"
    {nullptr, 951, 159},  // "/주사위"
    {"/dice", 0, 159},
    {"/e13", 0, 153},
    {"/e14", 0, 154},
    {"/e15", 0, 155},
    {"/e16", 0, 156},
    {"/e17", 0, 157},
    {"/e18", 0, 158},
    {"/e19", 0, 159},
    {"/otl", 0, 158},
    {"/러브", 0, 170},
    {"/e20", 0, 170},
    {"/e27", 0, 186},
    {"/e28", 0, 187},
    {"/e29", 0, 188},
    {"/e30", 0, 189},
    {"/e31", 0, 190},
    {"/e32", 0, 191},
    {"/e33", 0, 192},
    {"/흠", 0, 186},
    {"/멍", 0, 187},
    {"/웁", 0, 188},
    {"/웩", 0, 189},
    {"/탈력", 0, 190},
    {"/공황", 0, 191},
    {"/위스퍼", 0, 192},
    {"/hum", 0, 186},
    {"/abs", 0, 187},
    {"/oops", 0, 188},
    {"/spit", 0, 189},
    {"/ene", 0, 190},
    {"/panic", 0, 191},
    {"/whisp", 0, 192},
    {"/hw", 0, 162},
    {"/ㅗㅈ", 0, 162},
    {"/blacksmith", 0, 145},
    {"/alchemist", 0, 146},
    {"/taekwon", 0, 151},
    {"/lv", 0, 148},
    {"/sp", 0, 149},
    {"/pk", 0, 160},
    {"/cn", 0, 180},
    {"/초대거부", 0, 182},
    {"/초대수락", 0, 181},
    {"/refuse", 0, 182},
    {"/accept", 0, 181},
    {"/장비공개", 0, 184},
    {"/wkdqlrhdro", 0, 184},
    {"/eqopen", 0, 184},
    {"/show_addressbar", 0, 204},
    {"/wkwmd", 0, 35},
    {"/rlqma", 0, 31},
    {"/eka", 0, 33},
};
static_assert(std::size(kChatCommandWords) == 295);

// What the list of commands shows.
inline constexpr HelpCommand kHelpCommands[] = {
    {"/taekwon", 151},
    {"/hi", 150},
    {"/blacksmith", 145},
    {"/alchemist", 146},
    {"/help", 14},
    {"/who", 6},
    {"/sit", 22},
    {"/stand", 21},
    {"/q", 24},
    {"/leave", 27},
    {"/where", 9},
    {"/memo", 43},
    {"/chat", 23},
    {"/savechat", 51},
    {"/doridori", 109},
    {"/bangbang", 111},
    {"/bingbing", 110},
    {"/ex", 15},
    {"/inall", 17},
    {"/exall", 16},
    {"/pvpinfo", 141},
    {"/show_addressbar", 204},
};

inline constexpr AltKeyLabels kAltKeyLabels[] = {
    {'C', "Chat", "Sala de Chat"},
    {'A', "Status", "Atributos"},
    {'D', "DetailLevel", "Detalhes"},
    {'O', "Option", "Configura\xE7\xE3o"},
    {'E', "Items", "Invent?io"},
    {'W', "Merchant", "Carrinho"},
    {'S', "Skill", "Habilidades"},
    {'Q', "Equipment", "Equipamentos"},
    {'V', "BasicInfo", "Inf. B?icas"},
    {'G', "Guild", "Cl?"},
    {'P', "PartySetting", "Conf. Grupo"},
    {'I', "FriendOption", "Conf. Contatos"},
    {'Z', "Messenger", "Grupo"},
    {'H', "WhisperList", "Contatos"},
    {'M', "Emotion", "Atalhos"},
    {'L', "EmotionList", "Lista Emoticons"},
    {'J', "PetInfo", "Bicho de Est."},
};

// clang-format on
