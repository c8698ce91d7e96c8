// What the world needs from the game around it. The game mode sets its implementation by `SetWorldGame`.
// Until then, and in tests that don't need it, one that does nothing is used. Requests to the server go
// through `Ask`, windows through `g_windowMgr`, and the names of actors through `GetSessionGame`.
#pragma once

#include <memory>

enum AiKind : int;
class CGameActor;

// The quest mark over an NPC. Icon 0 means no mark.
struct NpcMark {
    int icon = 0;
    int color = 0;
};

// Controls a homunculus or mercenary of the player. Owned by the companion's actor.
class CompanionAi {
public:
    virtual ~CompanionAi() = default;
    virtual void OnProcess(CGameActor& companion) = 0;  // Called once per tick.
    // Returns whether the AI script is running. Only then can the player give orders to the companion.
    virtual bool IsActive() const = 0;
};

class WorldGame {
public:
    virtual ~WorldGame() = default;

    virtual void OnPlayerRevived() {}      // Stops waiting for the response to a used or dropped item.
    virtual void OnPlayerArrived() {}      // Lets the player walk on at once if they follow another actor.
    virtual void ClearPendingItemUse() {}  // Stops waiting for the response to a used item.
    virtual NpcMark GetNpcMark(int /*actorId*/) { return {}; }
    virtual std::unique_ptr<CompanionAi> CreateCompanionAi(AiKind /*kind*/) { return nullptr; }
    virtual void OnLoadProgress(int /*percent*/) {}  // Called while a map loads. Shows a frame.
};

WorldGame& GetWorldGame();
void SetWorldGame(WorldGame* game);  // Null stands for the implementation that does nothing.
