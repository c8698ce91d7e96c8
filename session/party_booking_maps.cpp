// The regions and maps that parties are recruited for, from the Lua data files.
#include "core/lua_state.h"
#include "session/party_booking_info.h"
#include "session/session.h"

namespace {

constexpr int kFirstRegion = 2;
constexpr int kMaxNumber = 256;  // entries name regions and maps with a byte

// Packs three byte values with `low` in bits 0 to 7 and `high` in bits 16 to 23. Color(1, 2, 3)
// gives 0x030201, and bits 24 to 31 stay 0.
std::uint32_t Color(int low, int middle, int high) {
    return static_cast<std::uint32_t>((low & 0xFF) | (middle & 0xFF) << 8 | (high & 0xFF) << 16);
}

}  // namespace

// Both containers are emptied before the check for the table, so without `map_list` they stay
// empty instead of keeping old entries.
void PartyBookingInfo::LoadMapList() {
    CLuaState& lua = *g_session.m_lua;
    m_regions.clear();
    m_maps.clear();
    if (!lua.IsGlobalTable("map_list")) return;
    for (int region = kFirstRegion; region <= kMaxNumber; ++region) {
        int id = 0;
        std::string name;
        // The first failed query or empty name ends the numbering, so regions after a gap aren't
        // loaded.
        if (!lua.CallLuaFunc("queryRegionInfo", "d>ds", region, &id, &name) || name.empty()) break;
        m_regions.push_back(name);

        // `m_maps` uses the region number itself, while `m_regions` fills from position 0: region
        // 2 is at m_regions[0].
        auto& maps = m_maps[region];
        for (int map = 1; map <= kMaxNumber; ++map) {
            int first = 0, second = 0, low = 0, middle = 0, high = 0;
            std::string mapName;
            if (!lua.CallLuaFunc("queryMapInfo", "dd>ddsddd", region, map, &first, &second, &mapName, &low,
                                 &middle, &high) ||
                mapName.empty()) {
                break;
            }
            maps.push_back({mapName, Color(low, middle, high)});
        }
    }
}
