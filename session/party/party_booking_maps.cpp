// Loads the regions and maps for which parties can be recruited from the Lua data files.
#include "core/lua_state.h"
#include "session/party/party_booking_info.h"
#include "session/session.h"

namespace {

constexpr int kFirstRegion = 2;
constexpr int kMaxNumber = 256;  // Entries store a region and a map in one byte each.

// Returns false if the data files have no such region.
bool LoadRegion(CLuaState& lua, int number, PartyBookingRegion& region) {
    int id = 0;
    if (!lua.CallLuaFunc("queryRegionInfo", "d>ds", number, &id, &region.name) || region.name.empty())
        return false;
    for (int map = 1; map <= kMaxNumber; ++map) {
        int first = 0, second = 0, red = 0, green = 0, blue = 0;
        std::string mapName;
        if (!lua.CallLuaFunc("queryMapInfo", "dd>ddsddd", number, map, &first, &second, &mapName, &red,
                             &green, &blue) ||
            mapName.empty()) {
            break;
        }
        region.maps.push_back({mapName, Rgb(red, green, blue)});
    }
    return true;
}

}  // namespace

void PartyBookingInfo::LoadMapList() {
    CLuaState& lua = *g_session.m_lua;
    regions.clear();
    maps.clear();
    anyRegion = {};
    if (!lua.IsGlobalTable("map_list")) return;
    LoadRegion(lua, kFirstRegion - 1, anyRegion);
    for (int number = kFirstRegion; number <= kMaxNumber; ++number) {
        PartyBookingRegion region;
        if (!LoadRegion(lua, number, region)) break;
        regions.push_back(std::move(region.name));
        maps[number] = std::move(region.maps);
    }
}
