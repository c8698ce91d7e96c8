// What the world asks of the game that runs in it. The game mode puts its own object here; until then, and in
// tests that don't care, nobody answers. Numbered requests go through `g_modeMgr.SendMsg`, windows through
// `g_windowMgr`, and what is known of actors' names through `GetSessionGame()`.
#pragma once

// What an NPC wants of the player: a quest, or an errand. Icon 0: nothing.
struct NpcMark {
    int icon = 0;
    int color = 0;
};

class WorldGame {
public:
    virtual ~WorldGame() = default;

    virtual void OnPlayerRevived() {}  // no use or drop of an item waits for its answer any more
    virtual void OnPlayerArrived() {}  // while the button is held he may walk on at once
    virtual void ForgetItemUse() {}    // as a status has ended, no use of an item waits any more
    virtual NpcMark GetNpcMark(int /*actorId*/) { return {}; }
    virtual void OnLoadProgress(int /*percent*/) {}  // while a map loads; shows a frame
};

WorldGame& GetWorldGame();
void SetWorldGame(WorldGame* game);  // null: nobody
