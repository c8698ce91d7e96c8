// The menu that opens when the player right-clicks another character. The chosen entry arrives as the request
// `kModeMenuChosen`.
#pragma once

class CGameMode;
struct MouseFrame;
struct PickBox;

// The action of a menu entry.
enum MenuCode : int {
    kMenuExchange = 4,
    kMenuPartyInvitation = 5,
    kMenuFriend = 10,
    kMenuIgnore = 12,
    kMenuListen = 13,
    kMenuWhisper = 20,
    kMenuGuildInvitation = 22,
    kMenuLiftChatBan = 23,
    kMenuImposeChatBan = 24,
    kMenuAlliance = 25,
    kMenuHostility = 26,
    kMenuDisconnect = 28,
    kMenuPetFeed = 29,
    kMenuPetPerform = 30,
    kMenuPetToEgg = 31,
    kMenuPetTakeOff = 32,
    kMenuPetState = 33,
    kMenuShowIds = 34,
    kMenuChatBans = 35,
    kMenuAdoption = 36,
    kMenuHomunculusState = 37,
    kMenuHomunculusFeed = 38,
    kMenuHomunculusStandBy = 39,
    kMenuMercenaryState = 40,
    kMenuMercenaryStandBy = 41,
    kMenuEquipment = 42,
    kMenuAdminRequest = 44,
};

// An entry that was chosen before the name of its target was known. Its action runs when the server has sent
// the name.
struct PendingMenuAction {
    MenuCode waitingCode{};  // 0 if no entry is waiting.
    int targetId = 0;
};

void ShowActorMenu(CGameMode& mode, const MouseFrame& mouse, const PickBox& entry);
// Call this when the server has sent the name of an actor.
void ResumeMenuAction(CGameMode& mode, int actorId);
