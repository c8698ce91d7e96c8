// The slash commands without arguments, in all their spellings: the English word, the Korean one, and what
// comes of either when the keyboard is in the other layout.
#pragma once

#include "session/chat_commands.h"

// Lets the last column of a row say what it means instead of a bare `true`. Rows without this
// column are not restricted.
inline constexpr bool kNotOnServer3 = true;

// One spelling of one command, given either as a text or as the number of a message that holds the
// text. The order of the rows matters, because the first match wins: "/help" is kSlashHelp
// although a later row gives it to kSlashSos, and "/ㅈ" is kSlashWho before it is kSlashYawn.
// Before you add or move a row, look for the same spelling elsewhere in the table.
struct ChatCommandWord {
    // Test for null before you compare, and take the message's text instead. The spelling noted
    // behind such a row is only a help to the reader; what counts is the message.
    const char* text;  // null: the text of the message
    // Used only if `text` is null; the other rows hold 0 as a filler. The numbers in use are 544
    // to 573, 772 to 783 and 945 to 951, and each of them occurs once.
    int message;
    // The command that the spelling stands for. Many rows can share it: message 772, "/ㅉ" and
    // "/e1" all give kSlashGlare. A new spelling therefore needs just a new row with the same
    // number.
    int number;
    // The mark belongs to the spelling, not to the command, so every spelling needs it: with
    // "/noshift" marked alone, "/ns" would still be open. It is set for the two spellings each of
    // kSlashNoShift and kSlashNoCtrl. The table only carries it; whoever searches the table has to
    // act on it.
    bool isNotOnServer3 = false;
};

// A list kept by hand, with one spelling for each command. It draws on both kinds of commands:
// "/hi" takes arguments and has its row in kChatArgumentCommands, while "/sit" is in
// kChatCommandWords. A new command doesn't appear here until it gets a row.
struct HelpCommand {
    // Never null, unlike in ChatCommandWord, as there is no message to take its place. The rows
    // use the spelling in Latin letters.
    const char* text;
    // Nothing ties this number to the one that the same text has in the command tables, so change
    // both together. "/help" carries kSlashHelp, as in the first row of kChatCommandWords, and not
    // the kSlashSos of the later one.
    int number;
};

// The name of what a letter key opens or does together with Alt, in two languages. Both texts
// stand in every row, so the choice between them can be made when the label is shown.
struct AltKeyLabels {
    // A capital letter, which has the same value as the key's virtual-key code on Windows: 'C' is
    // 0x43 in both. A typed small 'c' is 0x63 and would match no row.
    char key;
    // For all service types but the one named below. Plain ASCII in every row, so it needs no code
    // page.
    const char* label;
    // Bytes of a single-byte code page, not UTF-8: "\xE7\xE3" in the row of 'O' are two
    // characters, ç and ã in Windows-1252. A hex escape runs on for as long as hex digits follow.
    // It ends properly before the "o" there, but a letter from a to f right behind it would be
    // swallowed, and the literal would have to be split in two.
    const char* portuguese;  // on service type 12
};

// clang-format off

// Of equal texts the first one counts.
inline constexpr ChatCommandWord kChatCommandWords[] = {
    {"/help", 0, kSlashHelp},
    {"/h", 0, kSlashHelp},
    {"/killall", 0, kSlashKillAll},
    {"/wjqthrwk", 0, kSlashWho},
    {"/snrn", 0, kSlashWho},
    {"/who", 0, kSlashWho},
    {"/w", 0, kSlashWho},
    {"/dmadkr", 0, kSlashBgm},
    {"/bgm", 0, kSlashBgm},
    {"/effect", 0, kSlashEffect},
    {"/dlvprxm", 0, kSlashEffect},
    {"/sound", 0, kSlashSound},
    {"/tingonly", 0, kSlashTingOnly},
    {"/gyrhkdma", 0, kSlashSound},
    {"/skip", 0, kSlashSkip},
    {"/ex", 0, kSlashEx},
    {"/inall", 0, kSlashInAll},
    {"/exall", 0, kSlashExAll},
    {"/sit", 0, kSlashSit},
    {"/dkswrl", 0, kSlashSit},
    {"/stand", 0, kSlashStand},
    {"/tjrl", 0, kSlashStand},
    {"/coxldqkd", 0, kSlashChat},
    {"/chat", 0, kSlashChat},
    {"/xkfxhl", 0, kSlashLeave},
    {"/leave", 0, kSlashLeave},
    {"/stat", 0, kSlashStat},
    {nullptr, 544, kSlashExclamation},  // "/!"
    {nullptr, 545, kSlashQuestion},  // "/?"
    {"/delight", 0, kSlashDelight},
    {"/ghk", 0, kSlashAnger},
    {"/fret", 0, kSlashFret},
    {"/q", 0, kSlashQ},
    {"/heart", 0, kSlashHeart},
    {"/gkxm", 0, kSlashHeart},
    {"/sweat", 0, kSlashSweat},
    {"/wnajr", 0, kSlashRock},
    {"/qh", 0, kSlashPaper},
    {"/bo", 0, kSlashPaper},
    {"/rkdnl", 0, kSlashScissors},
    {"/gawi", 0, kSlashScissors},
    {"/bawi", 0, kSlashRock},
    {"/qkdnl", 0, kSlashRock},
    {"/whkvy", 0, kSlashWhere},
    {"/wkdth", 0, kSlashWhere},
    {"/where", 0, kSlashWhere},
    {nullptr, 554, kSlashDots},  // "/..."
    {"/money", 0, kSlashMoney},
    {"/ehs", 0, kSlashMoney},
    {"/anger", 0, kSlashAnger},
    {"/aha", 0, kSlashAha},
    {"/dkgk", 0, kSlashAha},
    {"/tip", 0, kSlashTip},
    {"/rldjr", 0, kSlashMemo},
    {"/memo", 0, kSlashMemo},
    {"/snap", 0, kSlashSnap},
    {"/tmsoq", 0, kSlashSnap},
    {"/skillsnap", 0, kSlashSkillSnap},
    {"/tmzlftmsoq", 0, kSlashSkillSnap},
    {"/itemsnap", 0, kSlashItemSnap},
    {"/dkdlxpatmsoq", 0, kSlashItemSnap},
    {"/rkfanfl", 0, kSlashSaveChat},
    {"/savechat", 0, kSlashSaveChat},
    {"/miss", 0, kSlashMiss},
    {"/noshift", 0, kSlashNoShift, kNotOnServer3},
    {"/noctrl", 0, kSlashNoCtrl, kNotOnServer3},
    {"/ns", 0, kSlashNoShift, kNotOnServer3},
    {"/nc", 0, kSlashNoCtrl, kNotOnServer3},
    {"/window", 0, kSlashWindow},
    {"/wi", 0, kSlashWindow},
    {"/aura", 0, kSlashAura},
    {"/doridori", 0, kSlashDoriDori},
    {"/bingbing", 0, kSlashBingBing},
    {"/bangbang", 0, kSlashBangBang},
    {"/skillfail", 0, kSlashSkillFail},
    {"/sf", 0, kSlashSkillFail},
    {"/loginout", 0, kSlashLoginOut},
    {"/li", 0, kSlashLoginOut},
    {"/shopping", 0, kSlashShopping},
    {"/sh", 0, kSlashShopping},
    {"/quickspell", 0, kSlashQuickSpell},
    {"/q1", 0, kSlashQuickSpell},
    {"/quickspell2", 0, kSlashQuickSpell2},
    {"/q2", 0, kSlashQuickSpell2},
    {"/q3", 0, kSlashQ3},
    {"/notalkmsg", 0, kSlashNoTalkMsg},
    {"/nm", 0, kSlashNoTalkMsg},
    {"/notalkmsg2", 0, kSlashNoTalkMsg2},
    {"/nm2", 0, kSlashNoTalkMsg2},
    {"/notrade", 0, kSlashNoTrade},
    {"/nt", 0, kSlashNoTrade},
    {"/set1", 0, kSlashSet1},
    {"/set2", 0, kSlashSet2},
    {"/set3", 0, kSlashSet3},
    {"/camera", 0, kSlashCamera},
    {"/tp", 0, kSlashTp},
    {"/fog", 0, kSlashFog},
    {"/ㅗ", 0, kSlashHelp},
    {"/채팅방", 0, kSlashChat},
    {"/촘ㅅ", 0, kSlashChat},
    {"/접속자", 0, kSlashWho},
    {"/누구", 0, kSlashWho},
    {"/ㅈ", 0, kSlashWho},
    {"/좨", 0, kSlashWho},
    {"/음악", 0, kSlashBgm},
    {"/ㅠ흐", 0, kSlashBgm},
    {"/이펙트", 0, kSlashEffect},
    {"/효과음", 0, kSlashSound},
    {"/나ㅑㅔ", 0, kSlashSkip},
    {"/차단", 0, kSlashEx},
    {"/해제전부", 0, kSlashInAll},
    {"/차단전부", 0, kSlashExAll},
    {"/앉기", 0, kSlashSit},
    {"/냣", 0, kSlashSit},
    {"/서기", 0, kSlashStand},
    {"/ㄴㅅ뭉", 0, kSlashStand},
    {"/ㅂ", 0, kSlashQ},
    {"/탈퇴", 0, kSlashLeave},
    {nullptr, 546, kSlashDelight},  // "/기쁨"
    {nullptr, 547, kSlashHeart},  // "/하트"
    {nullptr, 549, kSlashSweat},  // "/땀"
    {"/주먹", 0, kSlashRock},
    {"/보", 0, kSlashPaper},
    {"/가위", 0, kSlashScissors},
    {"/바위", 0, kSlashRock},
    {"/좌표", 0, kSlashWhere},
    {"/장소", 0, kSlashWhere},
    {nullptr, 553, kSlashMoney},  // "/돈"
    {nullptr, 552, kSlashAnger},  // "/화"
    {nullptr, 551, kSlashFret},  // "/짜증"
    {nullptr, 550, kSlashAha},  // "/아하"
    {"/샤ㅔ", 0, kSlashTip},
    {"/기억", 0, kSlashMemo},
    {"/누메", 0, kSlashSnap},
    {"/스냅", 0, kSlashSnap},
    {"/나ㅑㅣㅣ누메", 0, kSlashSkillSnap},
    {"/스킬스냅", 0, kSlashSkillSnap},
    {"/ㅑㅅ드누메", 0, kSlashItemSnap},
    {"/아이템스냅", 0, kSlashItemSnap},
    {"/갈무리", 0, kSlashSaveChat},
    {"/autosavechat", 0, kSlashAutoSaveChat},
    {"/objlight", 0, kSlashObjLight},
    {"/loading", 0, kSlashLoading},
    {"/minigame", 0, kSlashMiniGame},
    {"/신고", 0, kSlashReport},
    {"/tlsrh", 0, kSlashReport},
    {"/report", 0, kSlashReport},
    {"/battlemode", 0, kSlashBattleMode},
    {"/bm", 0, kSlashBattleMode},
    {"/battlechat", 0, kSlashBattleChat},
    {"/전장", 0, kSlashBattleChat},
    {"/pvpinfo", 0, kSlashPvpInfo},
    {"/pi", 0, kSlashPvpInfo},
    {"/자동응답", 0, kSlashAutoMsg},
    {"/automsg", 0, kSlashAutoMsg},
    {"/am", 0, kSlashAutoMsg},
    {"/traceai", 0, kSlashTraceAi},
    {"/호문지능", 0, kSlashHoAi},
    {"/hoai", 0, kSlashHoAi},
    {"/용병지능", 0, kSlashMerAi},
    {"/merai", 0, kSlashMerAi},
    {"/상태정보", 0, kSlashStateInfo},
    {"/stateinfo", 0, kSlashStateInfo},
    {nullptr, 548, kSlashBigHeart},  // "/왕하트"
    {nullptr, 555, kSlashThanks},  // "/감사"
    {"/ㄳ", 0, kSlashThanks},
    {nullptr, 556, kSlashEek},  // "/꽥"
    {nullptr, 557, kSlashSorry},  // "/죄송"
    {"/sorry", 0, kSlashSorry},
    {nullptr, 558, kSlashSmile},  // "/웃음"
    {"/하하", 0, kSlashSmile},
    {"/ㅇ", 0, kSlashSmile},
    {"/smile", 0, kSlashSmile},
    {"/ㄱ", 0, kSlashDelight},
    {nullptr, 559, kSlashFluster},  // "/뻘뻘"
    {nullptr, 560, kSlashScratch},  // "/긁적"
    {nullptr, 561, kSlashBest},  // "/최고"
    {"/원츄", 0, kSlashBest},
    {"/ㅊ", 0, kSlashBest},
    {"/emotion", 0, kSlashEmotion},
    {"/clipmouse", 0, kSlashClipMouse},
    {"/lightmap", 0, kSlashLightmap},
    {nullptr, 562, kSlashLookAround},  // "/두리번"
    {nullptr, 563, kSlashGasp},  // "/헉"
    {"/ㅎ", 0, kSlashGasp},
    {nullptr, 564, kSlashO},  // "/오"
    {"/o", 0, kSlashO},
    {nullptr, 565, kSlashX},  // "/엑스"
    {"/x", 0, kSlashX},
    {nullptr, 566, kSlashSos},  // "/헬프"
    {"/ㅊㅊ", 0, kSlashSos},
    {"/help", 0, kSlashSos},
    {nullptr, 567, kSlashGo},  // "/가"
    {nullptr, 568, kSlashCry},  // "/엉엉"
    {nullptr, 569, kSlashGiggle},  // "/킥킥"
    {"/킥", 0, kSlashGiggle},
    {"/ㅋ", 0, kSlashGiggle},
    {"/케케", 0, kSlashGiggle},
    {nullptr, 570, kSlashKiss},  // "/쪽"
    {nullptr, 571, kSlashKisses},  // "/쪽쪽"
    {nullptr, 572, kSlashHmph},  // "/흥"
    {"/끄덕", 0, kSlashYes},
    {nullptr, 573, kSlashYes},  // "/응"
    {"/이모션", 0, kSlashEmotion},
    {nullptr, 772, kSlashGlare},  // "/찌릿"
    {"/ㅉ", 0, kSlashGlare},
    {nullptr, 773, kSlashRice},  // "/밥"
    {nullptr, 774, kSlashCool},  // "/멋져"
    {nullptr, 775, kSlashBleh},  // "/메롱"
    {nullptr, 776, kSlashShy},  // "/부끄"
    {"/부", 0, kSlashShy},
    {nullptr, 777, kSlashRub},  // "/쓱쓱"
    {nullptr, 778, kSlashSpTime},  // "/엠탐"
    {"/엠", 0, kSlashSpTime},
    {nullptr, 779, kSlashDrool},  // "/질질"
    {nullptr, 780, kSlashComeOn},  // "/컴온"
    {nullptr, 781, kSlashYawn},  // "/하품"
    {"/ㅈ", 0, kSlashYawn},
    {nullptr, 782, kSlashCongrats},  // "/축하"
    {"/ㅊㅋ", 0, kSlashCongrats},
    {nullptr, 783, kSlashHpTime},  // "/피탐"
    {"/피", 0, kSlashHpTime},
    {"/e1", 0, kSlashGlare},
    {"/e2", 0, kSlashRice},
    {"/e3", 0, kSlashCool},
    {"/e4", 0, kSlashBleh},
    {"/e5", 0, kSlashShy},
    {"/e6", 0, kSlashRub},
    {"/e7", 0, kSlashSpTime},
    {"/e8", 0, kSlashDrool},
    {"/e9", 0, kSlashComeOn},
    {"/e10", 0, kSlashYawn},
    {"/e11", 0, kSlashCongrats},
    {"/e12", 0, kSlashHpTime},
    {nullptr, 945, kSlashFlash},  // "/번쩍"
    {nullptr, 946, kSlashSpin},  // "/빙빙"
    {nullptr, 947, kSlashSigh},  // "/하아"
    {"/한숨", 0, kSlashSigh},
    {nullptr, 948, kSlashBlank},  // "/덤덤"
    {nullptr, 949, kSlashNoisy},  // "/시끌"
    {"/시끌시끌", 0, kSlashNoisy},
    {nullptr, 950, kSlashDespair},  // "/좌절"
    {nullptr, 951, kSlashDice},  // "/주사위"
    {"/dice", 0, kSlashDice},
    {"/e13", 0, kSlashFlash},
    {"/e14", 0, kSlashSpin},
    {"/e15", 0, kSlashSigh},
    {"/e16", 0, kSlashBlank},
    {"/e17", 0, kSlashNoisy},
    {"/e18", 0, kSlashDespair},
    {"/e19", 0, kSlashDice},
    {"/otl", 0, kSlashDespair},
    {"/러브", 0, kSlashLove},
    {"/e20", 0, kSlashLove},
    {"/e27", 0, kSlashHum},
    {"/e28", 0, kSlashAbs},
    {"/e29", 0, kSlashOops},
    {"/e30", 0, kSlashSpit},
    {"/e31", 0, kSlashEne},
    {"/e32", 0, kSlashPanic},
    {"/e33", 0, kSlashWhisp},
    {"/흠", 0, kSlashHum},
    {"/멍", 0, kSlashAbs},
    {"/웁", 0, kSlashOops},
    {"/웩", 0, kSlashSpit},
    {"/탈력", 0, kSlashEne},
    {"/공황", 0, kSlashPanic},
    {"/위스퍼", 0, kSlashWhisp},
    {"/hum", 0, kSlashHum},
    {"/abs", 0, kSlashAbs},
    {"/oops", 0, kSlashOops},
    {"/spit", 0, kSlashSpit},
    {"/ene", 0, kSlashEne},
    {"/panic", 0, kSlashPanic},
    {"/whisp", 0, kSlashWhisp},
    {"/hw", 0, kSlashHw},
    {"/ㅗㅈ", 0, kSlashHw},
    {"/blacksmith", 0, kSlashBlacksmith},
    {"/alchemist", 0, kSlashAlchemist},
    {"/taekwon", 0, kSlashTaekwon},
    {"/lv", 0, kSlashLv},
    {"/sp", 0, kSlashSp},
    {"/pk", 0, kSlashPk},
    {"/cn", 0, kSlashCn},
    {"/초대거부", 0, kSlashRefuse},
    {"/초대수락", 0, kSlashAccept},
    {"/refuse", 0, kSlashRefuse},
    {"/accept", 0, kSlashAccept},
    {"/장비공개", 0, kSlashEqOpen},
    {"/wkdqlrhdro", 0, kSlashEqOpen},
    {"/eqopen", 0, kSlashEqOpen},
    {"/show_addressbar", 0, kSlashShowAddressBar},
    {"/wkwmd", 0, kSlashFret},
    {"/rlqma", 0, kSlashDelight},
    {"/eka", 0, kSlashSweat},
};

// What the list of commands shows.
inline constexpr HelpCommand kHelpCommands[] = {
    {"/taekwon", kSlashTaekwon},
    {"/hi", kSlashHi},
    {"/blacksmith", kSlashBlacksmith},
    {"/alchemist", kSlashAlchemist},
    {"/help", kSlashHelp},
    {"/who", kSlashWho},
    {"/sit", kSlashSit},
    {"/stand", kSlashStand},
    {"/q", kSlashQ},
    {"/leave", kSlashLeave},
    {"/where", kSlashWhere},
    {"/memo", kSlashMemo},
    {"/chat", kSlashChat},
    {"/savechat", kSlashSaveChat},
    {"/doridori", kSlashDoriDori},
    {"/bangbang", kSlashBangBang},
    {"/bingbing", kSlashBingBing},
    {"/ex", kSlashEx},
    {"/inall", kSlashInAll},
    {"/exall", kSlashExAll},
    {"/pvpinfo", kSlashPvpInfo},
    {"/show_addressbar", kSlashShowAddressBar},
};

// Each letter occurs once, so the order of the rows doesn't decide which label a key gets. The two
// texts of a row aren't always translations of each other: 'Z' is "Messenger" in one and "Grupo"
// in the other. Don't derive one from the other when you change a row.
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
