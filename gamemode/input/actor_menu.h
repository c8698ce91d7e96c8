// The menu that a right click on another character opens. Its choice comes back as `kModeMenuChosen`.
#pragma once

class CGameMode;
struct MouseFrame;
struct PickBox;

// What an entry does.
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

// What was chosen about somebody whose name isn't known yet: it goes on once the name has come.
struct PendingMenuAction {
    MenuCode waitingCode{};  // 0: nothing waits
    int targetId = 0;
};

void ShowActorMenu(CGameMode& mode, const MouseFrame& mouse, const PickBox& entry);
void ResumeMenuAction(CGameMode& mode, int actorId);  // the actor's name has come
