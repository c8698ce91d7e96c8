/*
 * Holds the game's answering object, with a silent default in place of null.
 */
#include "world/neighbours.h"

namespace {
WorldGame g_nobody;
WorldGame* g_worldGame = &g_nobody;
}  // namespace

WorldGame& GetWorldGame() { return *g_worldGame; }
void SetWorldGame(WorldGame* game) { g_worldGame = game ? game : &g_nobody; }
