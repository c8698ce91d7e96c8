#include "session/companions/companions.h"

#include "session/items/item_list.h"
#include "session/session.h"

void OnPetReturnedToEgg() {
    PetInfo& pet = g_session.m_pet;
    g_session.m_inventory.Edit(pet.eggIndex, [](ItemInfo& egg) { egg.damaged = false; });
    pet.actorId = pet.job = pet.eggIndex = -1;
}

bool IsMe(int actorId) { return actorId == g_session.m_accountId; }

// -1 matches nothing, because it is the id of a companion that doesn't exist, and also of actors that are
// fading out.
bool IsMyPet(int actorId) { return actorId != -1 && actorId == g_session.m_pet.actorId; }

bool IsMyHomunculus(int actorId) { return actorId != -1 && actorId == g_session.m_homun.actorId; }

bool IsMyMercenary(int actorId) { return actorId != -1 && actorId == g_session.m_mer.actorId; }

bool IsMyServant(int actorId) {
    return IsMyHomunculus(actorId) || IsMyMercenary(actorId) ||
           (actorId != -1 && actorId == g_session.m_servant.actorId);
}

bool IsAllowedAiValue(int value) { return value != 45 && value != 104 && value != 111; }
