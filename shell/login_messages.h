// The numbered messages that the windows of the login post to the login mode.
#pragma once

// clang-format off
enum LoginModeMessage : int {
    kLoginGoTo            = 0,      // p1: a `LoginStep`
    kLoginGetCharacter    = 8,      // p1: slot; gives its CHARACTER_INFO* or null
    kLoginConnect         = 10000,  // to the account server, with the stored name and password
    kLoginCharServer      = 10003,  // p1: index of the character server
    kLoginMakeCharacter   = 10005,
    kLoginBack            = 10006,  // as the state has it
    kLoginPassword        = 10007,  // p1: text
    kLoginAccountName     = 10008,  // p1: text
    kLoginDeletionText    = 10012,  // p1: text
    kLoginNewName         = 10015,  // p1: text
    kLoginGetNewStats     = 10016,  // gives int*: Str, Agi, Vit, Int, Dex, Luk, hair colour, hair style
    kLoginSetNewStats     = 10017,  // p1: the same eight
    kLoginAccountServers  = 10018,  // also leads on from the notice and the agreement; p2 145: quit
    kLoginAccountServer   = 10019,  // p1: index
    kLoginPremiumTime     = 10020,  // p1: std::string* that gets the text
    kLoginCancelWaiting   = 10021,
    kLoginSubServer       = 10022,  // p1: index
    kLoginLeaveReplays    = 10025,
    kLoginReplayList      = 10026,
    kLoginPlayReplay      = 10027,  // the one that was opened
    kLoginReplayZone      = 10028,  // p1: index
    kLoginReplayFile      = 10032,  // that the command line names
};

// States of the login mode that play replays: `g_startState` leads to them.
enum ReplayState : int {
    kStateReplayAgain     = 25,  // the same one from its beginning
    kStateAfterReplay     = 26,
    kStateReplayList      = 27,
    kStateEnterReplay     = 28,
    kStateReplays         = 29,  // the notice before the list
    kStateReplayFile      = 34,  // the notice before the one that the command line names
};

enum LoginStep : int {
    kStepMakeCharacter    = 10001,
    kStepEnterGame        = 10002,
    kStepSelectCharacter  = 10004,
    kStepDeleteCharacter  = 10010,
};
// clang-format on
