// Why a server ends the connection (`kTellDisconnect`), in words.
#pragma once

struct DisconnectReason {
    int reason;
    int message;           // number in the message table
    const char* codeName;  // what the debug account sees
};

// What it does not know has a row of its own.
const DisconnectReason& FindDisconnectReason(int reason);
