// What the world asks of the game that runs in it. The game mode puts its own object here; until then, and in
// tests that don't care, nobody answers. Requests go through `Ask`, windows through
// `g_windowMgr`, and what is known of actors' names through `GetSessionGame()`.
#pragma once

#include <memory>

enum AiKind : int;
class CGameActor;

// What an NPC wants of the player: a quest, or an errand. Icon 0: nothing.
struct NpcMark {
    int icon = 0;
    int color = 0;
};

// Leads a homunculus or mercenary of the player's. It belongs to its actor and ends with it.
class CompanionMind {
public:
    virtual ~CompanionMind() = default;
    virtual void OnProcess(CGameActor& companion) = 0;  // once a tick
    virtual bool IsActive() const = 0;                  // it hears the player's orders
};

class WorldGame {
public:
    virtual ~WorldGame() = default;

    virtual void OnPlayerRevived() {}  // no use or drop of an item waits for its answer any more
    virtual void OnPlayerArrived() {}  // whom he follows may lead him on at once
    virtual void ForgetItemUse() {}    // as a status has ended, no use of an item waits any more
    virtual NpcMark GetNpcMark(int /*actorId*/) { return {}; }
    virtual std::unique_ptr<CompanionMind> MakeMind(AiKind /*kind*/) { return nullptr; }
    virtual void OnLoadProgress(int /*percent*/) {}  // while a map loads; shows a frame
};

WorldGame& GetWorldGame();
void SetWorldGame(WorldGame* game);  // null: nobody
