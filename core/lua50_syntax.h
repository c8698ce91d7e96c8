// Converts the source text of Lua 5.0 scripts, which players share, to Lua 5.1, which the game uses.
#pragma once

#include <string>
#include <string_view>

// Changes what Lua 5.1 refuses: long strings and comments that contain others ("[[a [[b]] c]]"), and a word
// directly after a number ("10do"). If `entersLoops` is set, the expressions after the "in" of each `for`
// loop become arguments of `kLoopFunction`. Everything else stays the same, and each line keeps its number.
std::string ConvertToLua51(std::string_view script, bool entersLoops);

// The name of a function that lets scripts iterate over a table as in Lua 5.0: `for key, value in list do`.
// Lua arguments: (nil, the expressions after the "in" of the loop). Returns what a loop of Lua 5.1 needs: the
// iterator function, its state and the first key. The function is in the string library, like `upper` and
// `len`. So a script can call it through any string, `("")["(loop)"]`, even if the script has replaced its
// global variables.
inline constexpr char kLoopFunction[] = "(loop)";
