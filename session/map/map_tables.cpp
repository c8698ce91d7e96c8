#include "session/map/map_tables.h"

#include <algorithm>

#include "core/file.h"
#include "core/text_table.h"
#include "render/renderer.h"
#include "render/texts/msg_strings.h"
#include "session/session.h"
#include "session/session_tables.h"

namespace {

bool LoadTexts(MapTexts& texts, const char* fileName) {
    texts.clear();
    return ForEachTableRow<2>(fileName,
                              [&texts](const std::string_view* row) { texts.emplace(row[0], row[1]); });
}

// Calls `field` for each character in the file that is one of `separators`, with the text before it. This
// text begins after the last line break or '#', even if these are not among the separators.
template <typename Field>
bool ForEachField(const char* fileName, std::string_view separators, Field field) {
    CFile file;
    if (!file.Open(fileName)) return false;
    const auto bytes = file.Bytes();
    const std::string_view text(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    std::size_t start = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        if (separators.find(c) != separators.npos) field(text.substr(start, i - start), c);
        if (c == '\n' || c == '\r' || c == '#') start = i + 1;
    }
    return true;
}

// Loads records of a name and a fixed number of values. Drops a truncated record at the end.
bool LoadValues(MapValues& table, const char* fileName, std::size_t valueCount) {
    table.clear();
    std::string name;
    std::vector<std::string> values;
    return ForEachField(fileName, "#", [&](std::string_view field, char) {
        if (name.empty()) {
            name = field;
            return;
        }
        values.emplace_back(field);
        if (values.size() < valueCount) return;
        table.emplace(std::move(name), std::move(values));
        name.clear();
        values.clear();
    });
}

// Removes the instance's number. Copies of an instanced map have three additional digits in their names,
// which the data files don't know: "0021@cave.rsw" is a copy of "1@cave.rsw".
std::string RemoveInstanceNumber(std::string_view worldFile) {
    std::string name(worldFile);
    const auto at = name.rfind('@');
    if (at != name.npos && at >= 4) name.erase(at - 4, 3);
    return name;
}

// Returns null if the table doesn't contain the map.
template <typename Table>
auto* Find(const Table& table, std::string_view key) {
    const auto found = table.find(key);
    return found == table.end() ? nullptr : &found->second;
}

constexpr int kMaxMapGroups = 1000;

void ExpandToInclude(MapRect& all, const MapRect& rect) {
    all.x0 = std::min(all.x0, rect.x0);
    all.y0 = std::min(all.y0, rect.y0);
    all.x1 = std::max(all.x1, rect.x1);
    all.y1 = std::max(all.y1, rect.y1);
}

}  // namespace

void LoadMapNames() { LoadTexts(g_session.m_tables.mapDisplayNames, "mapNameTable.txt"); }

void LoadMapTables() {
    SessionTables& tables = g_session.m_tables;
    LoadTexts(tables.mapBgmNames, "mp3NameTable.txt");
    LoadValues(tables.viewPointTable, "ViewPointTable.txt", 9);
    LoadValues(tables.fogTable, "fogParameterTable.txt", 4);
    tables.mapLightTable.clear();
    ForEachTableRow<2>("mapObjLightTable.txt", [&tables](const std::string_view* row) {
        tables.mapLightTable.emplace(row[0], row[1] != "off");
    });
    tables.indoorRswNames.clear();
    ForEachTableRow<1>("indoorRswTable.txt",
                       [&tables](const std::string_view* row) { tables.indoorRswNames.emplace(row[0]); });
}

// The file contains the number of groups and "@", then for each map: group, name, left, top, right, bottom.
bool LoadWorldMap() {
    g_session.m_tables.mapPosTable = {};
    MapPosTable& table = g_session.m_tables.mapPosTable;
    std::vector<std::string_view> record;
    return ForEachField("mapPosTable.txt", "#@", [&](std::string_view field, char separator) {
        if (separator == '@') {
            if (table.groups.empty()) table.groups.resize(std::clamp(TokenToInt(field), 0, kMaxMapGroups));
            return;
        }
        // Skips empty fields until the group and the name are read, because these two are never empty.
        if (field.empty() && record.size() < 2) return;
        record.push_back(field);
        if (record.size() < 6) return;
        const int group = TokenToInt(record[0]);
        if (group >= 0 && group < static_cast<int>(table.groups.size())) {
            const std::string name(record[1]);
            const MapRect rect{TokenToInt(record[2]), TokenToInt(record[3]), TokenToInt(record[4]),
                               TokenToInt(record[5])};
            table.groups[group][name] = rect;
            table.all[name] = rect;
            ExpandToInclude(table.groupRects.emplace(group, rect).first->second, rect);
        }
        record.clear();
    });
}

// The image of the world map begins 17 pixels below the top of the screen.
MapRect ScaleWorldMapRect(const MapRect& rect) {
    if (!g_renderer) return rect;
    constexpr int kTop = 17;
    const float scaleX = static_cast<float>(g_renderer->GetWidth()) / 1280;
    const float scaleY = static_cast<float>(g_renderer->GetHeight() - kTop) / 1024;
    const auto scaled = [](int value, float scale) {
        return static_cast<int>(static_cast<float>(value) * scale + 0.5f);
    };
    return {scaled(rect.x0, scaleX), scaled(rect.y0, scaleY) + kTop, scaled(rect.x1, scaleX),
            scaled(rect.y1, scaleY) + kTop};
}

void ScaleWorldMapMarks() {
    if (g_session.m_tables.mapPosTable.isScaled || !g_renderer) return;
    g_session.m_tables.mapPosTable.isScaled = true;
    for (auto& group : g_session.m_tables.mapPosTable.groups)
        for (auto& [name, rect] : group) rect = ScaleWorldMapRect(rect);
    for (auto& [group, rect] : g_session.m_tables.mapPosTable.groupRects) rect = ScaleWorldMapRect(rect);
}

std::string GetMapDisplayName(std::string_view worldFile) {
    const std::string* name = Find(g_session.m_tables.mapDisplayNames, RemoveInstanceNumber(worldFile));
    return name ? *name : MsgStr(kTextUnknownArea);
}

std::string GetMapBgmName(std::string_view worldFile) {
    const std::string* name = Find(g_session.m_tables.mapBgmNames, RemoveInstanceNumber(worldFile));
    return name ? *name : "bgm\\01.mp3";
}

bool AreModelsLit(std::string_view worldFile) {
    const bool* isLit = Find(g_session.m_tables.mapLightTable, worldFile);
    return !isLit || *isLit;
}

bool IsIndoorMap(std::string_view worldFile) {
    return g_session.m_tables.indoorRswNames.contains(RemoveInstanceNumber(worldFile));
}

const std::vector<std::string>* GetViewPoint(std::string_view worldFile) {
    return Find(g_session.m_tables.viewPointTable, RemoveInstanceNumber(worldFile));
}

const std::vector<std::string>* GetFogParameters(std::string_view worldFile) {
    return Find(g_session.m_tables.fogTable, RemoveInstanceNumber(worldFile));
}

std::string ToWorldFileName(const std::string& map) { return map + ".rsw"; }

// The name comes from a server. If it would lead out of the folder of maps, the result is empty.
std::string GetRswName(std::string_view mapName) {
    if (mapName.find_first_of("/\\:") != mapName.npos || mapName.find("..") != mapName.npos) return {};
    std::string name(mapName);
    if (name.size() > 4) name.replace(name.size() - 3, 3, "rsw");
    return name;
}
