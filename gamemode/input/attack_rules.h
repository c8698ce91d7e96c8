// Decides whether the player can click an actor to attack it, or to make it the target of the chosen skill.
#pragma once

class CGameActor;
class CGameMode;

bool IsAttackable(const CGameMode& mode, const CGameActor& actor);
