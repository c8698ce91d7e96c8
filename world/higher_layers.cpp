/*
 * Holds the current `WorldGame`, so that callers never get a null one.
 */
#include "world/higher_layers.h"

namespace {
WorldGame g_noGame;
WorldGame* g_worldGame = &g_noGame;
}  // namespace

WorldGame& GetWorldGame() { return *g_worldGame; }
void SetWorldGame(WorldGame* game) { g_worldGame = game ? game : &g_noGame; }
