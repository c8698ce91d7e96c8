// Whom a click attacks, or aims the chosen skill at.
#pragma once

class CGameActor;
class CGameMode;

bool IsAttackable(const CGameMode& mode, const CGameActor& actor);
