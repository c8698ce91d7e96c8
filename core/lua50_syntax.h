// Converts the source text of Lua 5.0 scripts, which players share, to Lua 5.1, which the game uses.
#pragma once

#include <string>
#include <string_view>

// Changes what Lua 5.1 refuses: long strings and comments that contain others ("[[a [[b]] c]]"), and a word
// directly after a number ("10do"). If `entersLoops` is set, the expressions after the "in" of each `for`
// loop become arguments of `kLoopFunction`. Everything else stays the same, and each line keeps its number.
std::string ConvertToLua51(std::string_view script, bool entersLoops);

// Lua arguments: (nil, the expressions after the "in" of a `for` loop). Returns the iterator function, its
// state and the first key. It allows `for key, value in list do`, with which Lua 5.0 iterates over a table.
// The function is a field of all strings, like `upper` and `len`, so scripts find it in any environment.
inline constexpr char kLoopFunction[] = "(loop)";
