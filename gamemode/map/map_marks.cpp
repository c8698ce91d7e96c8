/*
 * Keeps the marks that the server sets on the map, and draws them together with those of the
 * party, the guild and a shop that was found. The packet handlers only change the maps in
 * `m_marks`, and the two drawing functions read them later. Compass marks are drawn apart from the
 * rest, because they blink and can expire.
 */
#include "gamemode/map/map_marks.h"

#include "core/text_utils.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/map/minimap.h"
#include "platform/clock.h"
#include "session/party/party.h"
#include "session/session.h"
#include "session/trade/shop_search.h"

namespace {

constexpr char kPictures[] = "유저인터페이스\\basic_interface\\";
constexpr std::uint32_t kTemporaryMarkTime = 15000, kBlinkTime = 1000;  // In milliseconds.

// The picture stays empty, so the icon is described by its shape and colour alone.
void DrawMark(const Cell& cell, int halfSize, MinimapIcon::Kind kind, std::uint32_t color) {
    DrawMinimapIcon({.cell = cell, .halfSize = halfSize, .picture = {}, .kind = kind, .color = color});
}

void DrawPicture(const Cell& cell, const std::string& name) {
    DrawMinimapIcon({.cell = cell, .halfSize = 4, .picture = kPictures + name, .staysAtEdge = true});
}

void OnCompass(CGameMode& mode, ByteReader& in) {
    in.Skip(4);
    CompassMark mark;
    mark.type = static_cast<CompassMark::Type>(in.I32());
    mark.cell.x = in.I32();
    mark.cell.y = in.I32();
    const int id = in.U8();
    // Fills the top byte, which makes the colour opaque: 0x0000ff00 becomes 0xff00ff00.
    mark.color = in.U32() | 0xff000000;
    mark.since = timeGetTime();
    if (mark.type == CompassMark::kRemoved) {
        mode.m_marks.compass.erase(id);
    } else {
        // A mark with a known id replaces the old one, and its time starts again.
        mode.m_marks.compass[id] = mark;
    }
}

// Stores the mark of an NPC. It is shown on the minimap and above the NPC.
void OnQuestIcon(CGameMode& mode, ByteReader& in) {
    const int npcId = in.I32();
    QuestIcon icon;
    icon.cell.x = in.I16();
    icon.cell.y = in.I16();
    icon.picture = in.I16();
    icon.color = in.I16();
    // Picture 0 means that the NPC has no mark any more.
    if (icon.picture == 0)
        mode.m_marks.quests.erase(npcId);
    else
        mode.m_marks.quests[npcId] = icon;
}

constexpr GamePacket kMapMarksPackets[] = {
    {kTellMapMark, OnCompass},
    {kTellQuestSign, OnQuestIcon},
};

}  // namespace

constinit const GameHandlers kMapMarksHandlers{kMapMarksPackets, {}, {}};

void DrawMinimapMarks(CGameMode& mode) {
    constexpr std::uint32_t kPink = 0xffffa6d2;
    const MapMarks& marks = mode.m_marks;
    for (const auto& [account, cell] : marks.party) {
        const PartyMemberInfo* const member = g_session.m_party.members.Find(account);
        // The colour comes from the member list, so a position without a member there isn't drawn.
        if (member != nullptr) DrawMark(cell, 2, MinimapIcon::kSquare, member->color);
    }
    for (const auto& [account, cell] : marks.guild) {
        // Somebody with a position in both lists is left to the party loop, so that two shapes
        // don't cover each other.
        if (!marks.party.contains(account)) DrawMark(cell, 2, MinimapIcon::kTriangle, kPink);
    }
    for (const auto& [actor, icon] : marks.quests)
        DrawPicture(icon.cell, FormatString("quest_%d.bmp", icon.picture));
    const StoreSearch& search = g_session.m_storeSearch;
    // Both coordinates must be above 0, so the default of 0 draws nothing.
    if (search.x > 0 && search.y > 0) DrawPicture({search.x, search.y}, "search_store.bmp");
}

void DrawCompassMarks(CGameMode& mode) {
    auto& marks = mode.m_marks.compass;
    const std::uint32_t now = timeGetTime();
    // Expired marks go before the drawing. A temporary mark of exactly 15000 milliseconds stays,
    // one of 15001 is erased.
    std::erase_if(marks, [now](const auto& entry) {
        return entry.second.type == CompassMark::kTemporary && now - entry.second.since > kTemporaryMarkTime;
    });
    for (const auto& [id, mark] : marks) {
        // Visible in the first half of each second of its age: at 300 milliseconds it is shown, at
        // 700 hidden, at 1200 shown again. The age counts from `since`, so a new mark appears at
        // once.
        if ((now - mark.since) % kBlinkTime < kBlinkTime / 2)
            DrawMark(mark.cell, 1, MinimapIcon::kCross, mark.color);
    }
}
