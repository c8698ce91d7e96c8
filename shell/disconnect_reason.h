// Why a server ends the connection (`kTellDisconnect`), in words.
#pragma once

#include "render/texts/text_ids.h"

struct DisconnectReason {
    int reason;
    TextId text;
    const char* codeName;  // what the debug account sees
};

// What it does not know has a row of its own.
const DisconnectReason& FindDisconnectReason(int reason);
