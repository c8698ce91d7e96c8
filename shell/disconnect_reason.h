// The reasons for which a server ends the connection (`kTellDisconnect`), and their texts.
#pragma once

#include "render/texts/text_ids.h"

struct DisconnectReason {
    int reason;
    TextId text;
    // Shown instead of the text if the player has the account `ClientInfo::debugAccount`.
    const char* codeName;
};

// Returns a row with a general text if the reason is unknown.
const DisconnectReason& FindDisconnectReason(int reason);
