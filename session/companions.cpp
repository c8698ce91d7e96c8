/*
 * Resets the state of the player's companions and tells by actor id whether an actor is one of
 * them.
 */
#include "session/companions.h"

#include "session/item_bag.h"
#include "session/session.h"

void PutPetIntoEgg() {
    PetInfo& pet = g_session.m_pet;
    // Must run before the next line, which overwrites the egg's index with -1.
    g_session.m_inventory.Edit(pet.eggIndex, [](ItemInfo& egg) { egg.m_damaged = false; });
    pet.actorId = pet.job = pet.eggIndex = -1;
}

void CSession::ClearHomunCommand() { m_homun.order = {}; }

void CSession::ClearMerCommand() { m_mer.order = {}; }

// -1 stands for no actor. Without the first test it would match a companion whose own id is -1.
bool CSession::IsMyHomunculus(int actorId) const { return actorId != -1 && actorId == m_homun.actorId; }

bool CSession::IsMyMercenary(int actorId) const { return actorId != -1 && actorId == m_mer.actorId; }

// The pet isn't checked, so it doesn't count as a servant.
bool CSession::IsMyServant(int actorId) const {
    return IsMyHomunculus(actorId) || IsMyMercenary(actorId) ||
           (actorId != -1 && actorId == m_servant.actorId);
}

bool CSession::IsAllowedAiValue(int value) { return value != 45 && value != 104 && value != 111; }
