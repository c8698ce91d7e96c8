// The reasons for which a server ends the connection (`kTellDisconnect`), and their texts.
#pragma once

#include "render/texts/text_ids.h"

struct DisconnectReason {
    int reason;
    TextId text;
    const char* codeName;  // The debug account sees this instead of the text.
};

// Unknown reasons have a row of their own.
const DisconnectReason& FindDisconnectReason(int reason);
