/*
 * Passes the first word of a text, in lower case, to the Lua function ReqEmotionByMsgStr, and
 * reports whether that yields an emotion.
 */
#include "core/lua_state.h"
#include "core/text_utils.h"
#include "core/tokenizer.h"
#include "session/chat/chat_commands.h"
#include "session/session.h"

bool RequestEmotionByWord(const char* text) {
    if (!text) return false;
    CTokenizer words;
    words.Tokenize(text, false);
    if (words.Size() == 0) return false;
    std::string word = words[0];
    StringToLower(word);
    // If the script leaves this negative, the word counts as no emotion, even though the call
    // itself succeeded.
    int emotion = -1;
    return g_session.m_lua->CallLuaFunc("ReqEmotionByMsgStr", "s>d", word, &emotion) && emotion >= 0;
}
