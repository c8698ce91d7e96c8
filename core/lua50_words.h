// Scripts in the words of Lua 5.0, as players pass them on: the engine here is Lua 5.1.
#pragma once

#include <string>
#include <string_view>

// Puts in place what Lua 5.1 refuses: long texts and comments within others ("[[a [[b]] c]]"), and a word
// right behind a number ("10do"). With `entersLoops`, what a loop goes through becomes the argument of
// `kLoopFunction`. All else stays as it is, each line where it was.
std::string InNewLuaWords(std::string_view script, bool entersLoops);

// (nothing, what a loop goes through ...): its generator, state and first key. `for key, value in list do`
// went through a table itself. Texts know this function like their own: so it is found from whatever
// environment a script has been given.
inline constexpr char kLoopFunction[] = "(loop)";
