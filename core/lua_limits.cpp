#include "core/lua_limits.h"

#include <cmath>
#include <lua.hpp>
#include <string_view>

namespace {

// Upvalue 1 is the function that this one stands in for.
int CallItself(lua_State* state) {
    lua_pushvalue(state, lua_upvalueindex(1));
    lua_insert(state, 1);
    lua_call(state, lua_gettop(state) - 1, LUA_MULTRET);
    return lua_gettop(state);
}

// ---- Patterns

// The index behind a set: "[a-z]", "[^]]".
std::size_t EndOfSet(std::string_view pattern, std::size_t at) {
    ++at;
    if (at < pattern.size() && pattern[at] == '^') ++at;
    for (bool isFirst = true; at < pattern.size() && (isFirst || pattern[at] != ']'); isFirst = false)
        at += pattern[at] == '%' ? 2 : 1;
    return at + 1;
}

// No match takes more steps: from each place of the text, it tries every way to share out what follows among
// the pattern's repetitions.
double MostSteps(std::string_view pattern, std::size_t textLength, bool isAnchored) {
    constexpr int kMaxRepetitions = 100;  // each takes a bit of the stack
    const auto length = static_cast<double>(textLength);
    int shares = 0;
    double ways = 1, stepsOfWay = static_cast<double>(pattern.size());
    const auto addShare = [&] {
        ++shares;
        ways *= (length + shares) / shares;
    };
    if (!isAnchored) addShare();
    for (std::size_t i = 0; i < pattern.size();) {
        const char c = pattern[i];
        if (c == '%' && i + 1 < pattern.size()) {
            // A pair of brackets or an earlier part may be as long as the text.
            const char next = pattern[i + 1];
            if (next == 'b' || (next >= '0' && next <= '9')) stepsOfWay += length;
            i += next == 'b' ? 4 : 2;
        } else if (c == '[') {
            i = EndOfSet(pattern, i);
        } else {
            if (c == '*' || c == '+' || c == '-') addShare();
            if (c == '?') ++shares, ways *= 2;
            ++i;
        }
    }
    return shares > kMaxRepetitions ? HUGE_VAL : ways * stepsOfWay;
}

enum PatternUse { kFind, kMatch, kMatchEach };

// (text, pattern, ...): upvalue 2 is a `PatternUse`.
int UsePattern(lua_State* state) {
    constexpr double kMaxSteps = 1e9;  // about a second; most matches take a small part of what they could
    const auto use = lua_tointeger(state, lua_upvalueindex(2));
    std::size_t textLength = 0, length = 0;
    luaL_checklstring(state, 1, &textLength);
    const std::string_view pattern{luaL_checklstring(state, 2, &length), length};
    const bool isPlain = use == kFind && lua_toboolean(state, 4) != 0;
    const double steps = isPlain
                             ? static_cast<double>(textLength) * static_cast<double>(length)
                             : MostSteps(pattern, textLength, use != kMatchEach && pattern.starts_with('^'));
    if (steps > kMaxSteps) return luaL_error(state, "this pattern could take too long");
    return CallItself(state);
}

// ---- Others

// Nothing, two thousand million times
int Repeat(lua_State* state) {
    std::size_t length = 0;
    luaL_checklstring(state, 1, &length);
    if (length > 0) return CallItself(state);
    lua_pushliteral(state, "");
    return 1;
}

int IsLess(lua_State* state) {
    lua_pushboolean(state, lua_lessthan(state, 1, 2));
    return 1;
}

// The limit of time reaches every call, but no comparison without one.
int Sort(lua_State* state) {
    lua_settop(state, 2);
    if (lua_isnil(state, 2)) {
        lua_pushcfunction(state, IsLess);
        lua_replace(state, 2);
    }
    return CallItself(state);
}

// (list, [place,] value): moves all that lies between the place and the list's end.
int Insert(lua_State* state) {
    constexpr double kLast = 0x7fffffff;
    const double place = lua_gettop(state) == 3 ? luaL_checknumber(state, 2) : 0;
    luaL_argcheck(state, place >= 0 && place <= kLast, 2, "no place in a list");
    return CallItself(state);
}

// (list, first, last): counts them as an int, so that more than fit lead far behind its stack.
int Unpack(lua_State* state) {
    constexpr double kFarthest = 0x7fffffff, kMost = 8000;
    luaL_checktype(state, 1, LUA_TTABLE);
    const double first = luaL_optnumber(state, 2, 1);
    const double last =
        lua_isnoneornil(state, 3) ? static_cast<double>(lua_objlen(state, 1)) : luaL_checknumber(state, 3);
    const bool areInts = std::abs(first) <= kFarthest && std::abs(last) <= kFarthest;
    if (!areInts || last - first >= kMost) return luaL_error(state, "too many results to unpack");
    return CallItself(state);
}

// Takes the function from its table's field and puts another there, which gets it as upvalue 1.
void Replace(lua_State* state, const char* table, const char* function, lua_CFunction by, int second = 0) {
    lua_getglobal(state, table);
    lua_getfield(state, -1, function);
    lua_pushinteger(state, second);
    lua_pushcclosure(state, by, 2);
    lua_setfield(state, -2, function);
    lua_pop(state, 1);
}

}  // namespace

void LimitLuaLibraries(lua_State* state) {
    lua_pushnil(state);
    lua_setglobal(state, "newproxy");  // its objects run a function at their end, which nothing limits
    Replace(state, LUA_STRLIBNAME, "find", UsePattern, kFind);
    Replace(state, LUA_STRLIBNAME, "match", UsePattern, kMatch);
    Replace(state, LUA_STRLIBNAME, "gsub", UsePattern, kMatch);
    for (const char* each : {"gmatch", "gfind"}) Replace(state, LUA_STRLIBNAME, each, UsePattern, kMatchEach);
    Replace(state, LUA_STRLIBNAME, "rep", Repeat);
    Replace(state, LUA_TABLIBNAME, "sort", Sort);
    Replace(state, LUA_TABLIBNAME, "insert", Insert);
    Replace(state, "_G", "unpack", Unpack);
}
