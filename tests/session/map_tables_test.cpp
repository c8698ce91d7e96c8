/*
 * Loads small map tables from a temporary client folder and checks the lookups by map name,
 * including the defaults for maps without a record. The files must be written before the load
 * functions run. The world map test also scales the marks for a viewport, which needs a renderer.
 */
#include "session/map/map_tables.h"

#include <gtest/gtest.h>

#include "render/renderer.h"
#include "render/texts/msg_strings.h"
#include "session/session.h"
#include "session/session_tables.h"
#include "tests/support/fresh_session.h"

namespace {

class MapTables : public testing::Test {
protected:
    // As a member, the folder exists before the constructor's body calls ResetSession.
    TempClientFolder m_folder;
    MapTables() { ResetSession(); }
};

}  // namespace

TEST_F(MapTables, FindByMapNameOrReturnDefaults) {
    LoadMsgStringTable();
    m_folder.Write("mapNameTable.txt", "town.rsw#The Town#\r\ntown.rsw#Another#\r\n1@cave.rsw#Cave#\r\n");
    m_folder.Write("mp3NameTable.txt", "town.rsw#bgm\\08.mp3#\r\n");
    m_folder.Write("mapObjLightTable.txt", "town.rsw#off#\r\nfield.rsw#on#\r\n");
    m_folder.Write("indoorRswTable.txt", "inn.rsw#\r\n");
    LoadMapNames();
    LoadMapTables();

    EXPECT_EQ(GetMapDisplayName("town.rsw"), "The Town");
    EXPECT_EQ(GetMapDisplayName("0021@cave.rsw"), "Cave");
    EXPECT_EQ(GetMapDisplayName("021@cave.rsw"), MsgStr(kTextUnknownArea));
    EXPECT_EQ(GetMapBgmName("town.rsw"), "bgm\\08.mp3");
    // The lookup is case-sensitive, so "Town.rsw" gets the default music.
    EXPECT_EQ(GetMapBgmName("Town.rsw"), "bgm\\01.mp3");
    EXPECT_FALSE(AreModelsLit("town.rsw"));
    EXPECT_TRUE(AreModelsLit("field.rsw") && AreModelsLit("other.rsw"));
    EXPECT_TRUE(IsIndoorMap("inn.rsw") && !IsIndoorMap("town.rsw"));
    EXPECT_EQ(GetFogParameters("town.rsw"), nullptr);

    EXPECT_EQ(GetRswName("town.gat"), "town.rsw");
    EXPECT_EQ(GetRswName("town"), "town");
    for (const char* name : {"..\\town.gat", "a/town.gat", "c:town.gat"}) EXPECT_EQ(GetRswName(name), "");
}

TEST_F(MapTables, FogRecordsNeedAllValues) {
    // The values of a record may continue on the next lines. The last record has two values
    // instead of four, so it must be dropped.
    m_folder.Write("fogParameterTable.txt",
                   "town.rsw#0.1#0.9#0xff80c0#1.0#field.rsw#\r\n0.2#\n0.8#0x102030#0.5#\r\ncut.rsw#1#2#");
    LoadMapTables();
    ASSERT_NE(GetFogParameters("town.rsw"), nullptr);
    EXPECT_EQ(*GetFogParameters("field.rsw"), (std::vector<std::string>{"0.2", "0.8", "0x102030", "0.5"}));
    EXPECT_EQ(GetFogParameters("cut.rsw"), nullptr);
}

TEST_F(MapTables, WorldMapGroupsAndScale) {
    // The first line gives the number of groups, so group 9 doesn't exist and d.rsw is left out.
    // The rectangle of group 2 encloses both of its maps: 5 and 10 are the smallest coordinates,
    // 30 and 20 the largest.
    m_folder.Write(
        "mapPosTable.txt",
        "3@\r\n2#a.rsw#10#10#20#20#\r\n2#b.rsw#5#15#30#18#\r\n0#c.rsw#1#2#3#4#\r\n9#d.rsw#1#2#3#4#\r\n");
    ASSERT_TRUE(LoadWorldMap());
    MapPosTable& table = g_session.m_tables.mapPosTable;
    const auto isRect = [](const MapRect& r, int x0, int y0, int x1, int y1) {
        return r.x0 == x0 && r.y0 == y0 && r.x1 == x1 && r.y1 == y1;
    };
    ASSERT_EQ(table.groups.size(), 3u);
    EXPECT_EQ(table.groups[2].size(), 2u);
    EXPECT_TRUE(isRect(table.groupRects[2], 5, 10, 30, 20));
    EXPECT_FALSE(table.all.contains("d.rsw"));

    CRenderer renderer;
    renderer.SetViewport(1280, 1041);
    g_renderer = &renderer;
    ScaleWorldMapMarks();
    // A second call must change nothing. This viewport moves the marks down by 17, so y0 goes from
    // 10 to 27, and not on to 44. The rectangles in `all` keep their unscaled values.
    ScaleWorldMapMarks();
    // The renderer is a local variable, so the global pointer must not outlive it.
    g_renderer = nullptr;
    EXPECT_TRUE(isRect(table.groupRects[2], 5, 27, 30, 37));
    EXPECT_TRUE(isRect(table.groups[0]["c.rsw"], 1, 19, 3, 21));
    EXPECT_TRUE(isRect(table.all["c.rsw"], 1, 2, 3, 4));
}
