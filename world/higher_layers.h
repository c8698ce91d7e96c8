// The functions of the game mode that the world calls: the interface `WorldGame`. When the program starts,
// the game mode passes its implementation to `SetWorldGame`. In tests without a game mode, `GetWorldGame`
// returns an object whose functions do nothing. Don't add requests to the server or windows here, because
// `Ask` and `g_windowMgr` are enough for these.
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

    // Lets the player use and drop items again, even if a response to an earlier request is missing.
    virtual void OnPlayerRevived() {}
    // Called when the player's character has almost reached its destination. If the player follows another
    // actor, the character then walks on.
    virtual void OnPlayerArrived() {}
    virtual void ClearPendingItemUse() {}  // Lets the player use items again, even if a response is missing.
    virtual NpcMark GetNpcMark(int /*actorId*/) { return {}; }
    virtual std::unique_ptr<CompanionAi> CreateCompanionAi(AiKind /*kind*/) { return nullptr; }
    virtual void OnLoadProgress(int /*percent*/) {}  // Called while a map loads. Shows a frame.
};

WorldGame& GetWorldGame();
void SetWorldGame(WorldGame* game);  // Null stands for the implementation that does nothing.
