// The requests of the login's windows to the login mode.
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
// Connects to the account server with the stored name and password.
inline constexpr Request<void>                          kLoginConnect{10000};
inline constexpr Request<void, int /*index*/>           kLoginChooseCharServer{10003};
inline constexpr Request<void>                          kLoginMakeCharacter{10005};
// Goes back from the list of character servers or sub-servers to the previous step of the login.
inline constexpr Request<void>                          kLoginGoBack{10006};
inline constexpr Request<void, std::string>             kLoginSetPassword{10007};
inline constexpr Request<void, std::string>             kLoginSetAccountName{10008};
inline constexpr Request<void, std::string>             kLoginSetDeletionText{10012};
inline constexpr Request<void, std::string>             kLoginSetNewName{10015};
// Returns the stats and the hair that the player chose last for a new character.
inline constexpr Request<NewStats>                      kLoginGetNewStats{10016};
inline constexpr Request<void, NewStats>                kLoginSetNewStats{10017};
// Opens the choice of the account server, or the login window if there is only one server. If the player
// hasn't agreed to the terms of use yet, shows the terms first.
inline constexpr Request<void>                          kLoginContinueToServers{10018};
inline constexpr Request<void, int /*index*/>           kLoginChooseAccountServer{10019};
inline constexpr Request<std::string>                   kLoginGetPremiumTime{10020};
inline constexpr Request<void>                          kLoginCancelWaiting{10021};
inline constexpr Request<void, int /*index*/>           kLoginChooseSubServer{10022};
inline constexpr Request<void>                          kLoginLeaveReplays{10025};
inline constexpr Request<void>                          kLoginListReplays{10026};
// Plays the recording that was opened last.
inline constexpr Request<void>                          kLoginPlayReplay{10027};
inline constexpr Request<void, int /*index*/>           kLoginReplayZone{10028};
// Plays the recording that the command line names.
inline constexpr Request<void>                          kLoginPlayCommandLineReplay{10032};

// States in which the login mode can begin. The game and replays set `g_startState` to one of them.
enum LoginStart : int {
    kStateAccountServers  = 2,
    kStateLogin           = 3,
    kStateReturnToCharacters = 5,  // Connects again to the last character server.
    kStateSubServers      = 13,
    kStateReplayAgain     = 25,  // Plays the same recording again from its beginning.
    kStateAfterReplay     = 26,
    kStateReplayList      = 27,
    kStateEnterReplay     = 28,
    kStateReplays         = 29,  // Shows a picture with warnings, then the list of recordings.
    // Shows the picture with warnings, then plays the recording that the command line names.
    kStateReplayFile      = 34,
};

// clang-format on
