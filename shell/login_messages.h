// What the windows of the login ask of the login mode.
#pragma once

#include <array>
#include <string>

#include "shell/request.h"

// clang-format off
enum LoginStep : int {
    kStepMakeCharacter    = 10001,
    kStepEnterGame        = 10002,
    kStepSelectCharacter  = 10004,
    kStepDeleteCharacter  = 10010,
};

// Str, Agi, Vit, Int, Dex, Luk, hair colour, hair style.
using NewStats = std::array<int, 8>;

inline constexpr Request<void, LoginStep>               kLoginGoTo{0};
inline constexpr Request<void>                          kLoginConnect{10000};  // to the account server, with the stored name and password
inline constexpr Request<void, int /*index*/>           kLoginCharServer{10003};
inline constexpr Request<void>                          kLoginMakeCharacter{10005};
inline constexpr Request<void>                          kLoginBack{10006};  // as the state has it
inline constexpr Request<void, std::string>             kLoginPassword{10007};
inline constexpr Request<void, std::string>             kLoginAccountName{10008};
inline constexpr Request<void, std::string>             kLoginDeletionText{10012};
inline constexpr Request<void, std::string>             kLoginNewName{10015};
inline constexpr Request<NewStats>                      kLoginGetNewStats{10016};  // what was chosen last
inline constexpr Request<void, NewStats>                kLoginSetNewStats{10017};
inline constexpr Request<void>                          kLoginAccountServers{10018};  // also leads on from the notice and the agreement
inline constexpr Request<void, int /*index*/>           kLoginAccountServer{10019};
inline constexpr Request<std::string>                   kLoginPremiumTime{10020};
inline constexpr Request<void>                          kLoginCancelWaiting{10021};
inline constexpr Request<void, int /*index*/>           kLoginSubServer{10022};
inline constexpr Request<void>                          kLoginLeaveReplays{10025};
inline constexpr Request<void>                          kLoginReplayList{10026};
inline constexpr Request<void>                          kLoginPlayReplay{10027};  // the one that was opened
inline constexpr Request<void, int /*index*/>           kLoginReplayZone{10028};
inline constexpr Request<void>                          kLoginReplayFile{10032};  // that the command line names

// States of the login mode to which `g_startState` leads, from the game and from replays.
enum LoginStart : int {
    kStateAccountServers  = 2,
    kStateLogin           = 3,
    kStateReturnToCharacters = 5,  // to the character server that was chosen before
    kStateSubServers      = 13,
    kStateReplayAgain     = 25,  // the same one from its beginning
    kStateAfterReplay     = 26,
    kStateReplayList      = 27,
    kStateEnterReplay     = 28,
    kStateReplays         = 29,  // the notice before the list
    kStateReplayFile      = 34,  // the notice before the one that the command line names
};

// clang-format on
