// The menu that a right click on another character opens. Its choice comes back as `kModeMenuChosen`.
#pragma once

#include <string>
#include <vector>

class CGameMode;
struct MouseFrame;
struct PickBox;

// What an entry does.
enum MenuCode : int {
    kMenuExchange = 4,
    kMenuPartyInvitation = 5,
    kMenuFriend = 10,
    kMenuSaveWhispers = 11,  // these two from a name in the chat
    kMenuFriendByName = 21,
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

// Whom the open menu is about, and the code of each entry, separators left out.
struct ActorMenu {
    int targetId = 0;
    std::string targetName;  // when it was opened from a name
    std::vector<int> codes;
    int waitingCode = 0;  // of the chosen entry that goes on once the target's name has come; 0: none
};

void ShowActorMenu(CGameMode& mode, const MouseFrame& mouse, const PickBox& entry);
void GoOnWithMenu(CGameMode& mode, int actorId);  // the actor's name has come
