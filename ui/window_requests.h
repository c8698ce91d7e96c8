// What floors below the windows' own ask of a window whose class they don't know:
// `g_windowMgr.Ask(kSayDialogWnd, kNpcSays, npc, text)`, or `Ask(*window, ...)` to one that is at hand. The window
// answers in `OnRequest`. Windows that know each other's class call its functions.
//
// Each request is numbered by its line, so that no number stands twice.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "shell/request.h"

struct GroundSkillRecord;
struct MonsterInfo;

// --- Who talks to the player
inline constexpr Request<void, int /*npc*/, std::string /*text*/> kNpcSays{__LINE__};
inline constexpr Request<void, int /*npc*/> kNpcOffersNextPage{__LINE__};
inline constexpr Request<void, int /*npc*/> kNpcOffersToClose{__LINE__};
inline constexpr Request<void> kNpcHasAsked{__LINE__};  // in another window: no button leads on from here
inline constexpr Request<void, int /*npc*/, std::vector<std::string> /*answers*/> kOfferAnswers{__LINE__};
inline constexpr Request<void, int /*npc*/> kAnswerTo{__LINE__};  // what will be typed
inline constexpr Request<void, int /*skill*/, std::vector<std::string> /*maps*/> kOfferDestinations{__LINE__};
inline constexpr Request<void, std::string /*picture*/, bool /*has a title*/, bool /*has a frame*/>
    kShowIllustration{__LINE__};
inline constexpr Request<void, std::string /*item id*/, int /*page; 0: at the bookmark*/> kOpenBook{__LINE__};
inline constexpr Request<void, GroundSkillRecord> kAskTextFor{__LINE__};

// --- Machines that catch monsters
inline constexpr Request<void, int /*monster*/> kTurnFor{__LINE__};
inline constexpr Request<void, int /*picture*/> kStopAt{__LINE__};

// --- How many?
inline constexpr Request<void, int /*recorded as*/, std::function<void(int /*count*/)>> kAskCount{__LINE__};
inline constexpr Request<void, std::string /*caption*/, int /*at first*/, std::function<void(int /*number*/)>>
    kAskNumber{__LINE__};
