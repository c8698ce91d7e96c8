// Decides whether a click on an actor attacks it, or uses the chosen skill on it.
#pragma once

class CGameActor;
class CGameMode;

bool IsAttackable(const CGameMode& mode, const CGameActor& actor);
