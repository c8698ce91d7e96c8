// The reasons for which a server ends the connection (`kTellDisconnect`), and their texts.
#pragma once

#include "render/texts/text_ids.h"

struct DisconnectReason {
    int reason;
    TextId text;
    const char* codeName;  // The debug account sees this instead of the text.
};

// Returns a row with a general text if the reason is unknown.
const DisconnectReason& FindDisconnectReason(int reason);
