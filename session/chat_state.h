// What the player's chat is to remember beyond a map: whispers that wait for their answer, and the reply that
// goes out while he is away.
#pragma once

#include <string>

struct ChatState {
    bool autoReply = false;  // the player is away: whispers are answered with the text
    std::string autoReplyText;

    // The last whisper that was sent. Its result comes without a name.
    std::string whisperTarget;
    std::string whisperText;
    int silentWhispers = 0;  // sent, and their results are not to be shown
    std::string
        ignoredName;  // whom the server was last asked to block or to let through; the answer has no name
};
