/*
 * Asks Lua for the hot keys and translates the positions that the player sees into the indices
 * that Lua uses. Lua counts pages from 1, hence `page + 1` in the queries.
 */
#include "session/hot_keys.h"

#include "core/lua_state.h"
#include "session/session.h"

namespace {

constexpr int kHiddenPage = 1;
// The indices of the hot keys that no window shows. `GetHotKeyIndex` needs them in ascending order.
constexpr int kHiddenHotKeys[] = {30, 36, 37};

int CountAllHotKeys(int page) {
    int size = 0;
    // A failed call counts as an empty page, for which `GetHotKeyIndex` then returns -1 from
    // position 0 on.
    return g_session.m_lua->CallLuaFunc("GetOriginalHotKeyListSize", "d>d", page + 1, &size) ? size : 0;
}

int CountHiddenHotKeysBefore(int page, int n) {
    int count = 0;
    for (const int hidden : kHiddenHotKeys) count += page == kHiddenPage && hidden < n;
    return count;
}

}  // namespace

void ResetHotKeys() {
    g_session.m_lua->CallLuaFunc("ResetTheHotKey", "dddd", 1, 132, 192, 18);
    g_session.m_lua->CallLuaFunc("ResetTheHotKey", "dddd", 1, 135, 36, 18);
}

HotKeyInfo GetHotKey(int page, int slot) {
    HotKeyInfo key;
    g_session.m_lua->CallLuaFunc("GetHotKey", "dd>ddss", page + 1, slot, &key.keyCode, &key.modifiers,
                                 &key.command, &key.description);
    return key;
}

int CountHotKeys(int page) {
    const int size = CountAllHotKeys(page);
    return size - CountHiddenHotKeysBefore(page, size);
}

int GetHotKeyIndex(int page, int position) {
    int index = position;
    // Each hidden index at or below the running index pushes it up by one. On page 1, position 35
    // becomes 36, 37 and finally 38.
    for (const int hidden : kHiddenHotKeys) index += page == kHiddenPage && hidden <= index;
    return index < CountAllHotKeys(page) ? index : -1;
}
