/*
 * Draws a character as a stack of sprites: the robe, the body, the head and then the head gear,
 * each over the ones before. `CharSlotDrawInfo` first collects the file names, and `SetBody` has
 * to run before `SetHead`, because the head's palette name depends on the job. `DrawCharacter`
 * then passes the layers to a `CharacterPainter`, which remembers the motions of body and head so
 * that later layers can hang on them. The files are looked up again at every redraw, and a layer
 * without its act file is left out.
 */
#include "windows/character/character_drawing.h"

#include <algorithm>

#include "core/act_res.h"
#include "core/imf_res.h"
#include "core/palette_res.h"
#include "core/res_mgr.h"
#include "core/spr_res.h"
#include "core/text_utils.h"
#include "session/character/job_rules.h"
#include "session/character/sprite_paths.h"
#include "session/session.h"
#include "session/session_tables.h"
#include "session/synced_frames.h"
#include "ui/window.h"

namespace {

using Sprite = CharSlotDrawInfo::Sprite;

struct Point {
    int x = 0, y = 0;
};

// Returns null if the file doesn't exist. The character is drawn without that part then, and no error is
// shown, because it would appear again at every redraw.
template <typename T>
T* Find(const std::string& name) {
    CResMgr& resources = *GetResMgr();
    std::string alias = name;
    StringToLower(alias);
    alias = resources.GetAliasName(alias);
    // Either name is enough for the file to count as present, but `Get` receives the name as it
    // was passed in.
    const bool isThere = resources.IsExist(name.c_str()) || resources.IsExist(alias.c_str());
    return isThere ? resources.Get<T>(name.c_str()) : nullptr;
}

// Returns how far `upper` has to move so that its attach point lies on that of `lower`. Returns no offset if
// the attach points are missing or of different kinds.
Point GetAttachOffset(const CMotion& lower, const CMotion& upper) {
    if (lower.attachPoints.empty() || upper.attachPoints.empty()) return {};
    const CAttachPoint& on = lower.attachPoints.front();
    const CAttachPoint& own = upper.attachPoints.front();
    if (on.attribute != own.attribute) return {};
    // If the point on `lower` is (3, -40) and the one on `upper` is (1, -10), `upper` moves by (2,
    // -30), which is 2 pixels right and 30 up.
    return {on.x - own.x, on.y - own.y};
}

// Returns whether this head gear would hang too low. Such head gear is drawn `kRaisedBy` pixels higher.
bool IsRaised(int gear) { return gear == 181 || gear == 197; }
// This is measured before scaling. At a scale of 0.5 the gear rises by 3.5 pixels on the screen.
constexpr int kRaisedBy = 7;

// Some head gear consists of two sprites. This is the second one.
struct ExtraPart {
    int gear;                       // The index in `CharSlotDrawInfo::gears`.
    int firstId, lastId;            // The range of item ids that have this part.
    CharSlotDrawInfo::Layer after;  // The second sprite is drawn directly after this layer, and so covers it.
    const char* name;
};
// `SetCharacter` fills `gears` in the order middle, upper, lower, so index 0 is the middle gear
// and 1 the upper one. With 290 as upper gear, the second sprite follows `kGear2`, and the gear of
// `kGear3` is still drawn over it.
constexpr ExtraPart kExtraParts[] = {
    {0, 288, 289, CharSlotDrawInfo::kGear3, "_요정의귀"},
    {0, 292, 293, CharSlotDrawInfo::kGear3, "_눈가리개"},
    {1, 290, 291, CharSlotDrawInfo::kGear2, "_헬름"},
};

// The folder's name also begins the file's name. `sex` is used as an index and must lie within
// `sexFolders`.
Sprite GetExtraPartSprite(int sex, const char* name) {
    const std::string& folder = g_session.m_tables.sexFolders[sex];
    const std::string path = "sprite\\악세사리\\" + folder + "\\" + folder + name;
    return {path + ".act", path + ".spr"};
}

float GetDrawingScale(int job, bool isScaled) { return isScaled ? GetBodyScale(job) : 1.0f; }

// Paints one character once. Call `DrawBody`, `DrawHead` and `DrawGear` in this order, since each
// relies on what the earlier ones stored. The painter keeps references, so the window and the
// character must outlive it.
class CharacterPainter {
public:
    CharacterPainter(UIWindow& window, const CharSlotDrawInfo& character, float scale,
                     std::uint32_t startTime)
        : m_window(window), m_character(character), m_scale(scale), m_startTime(startTime) {}

    void DrawBody() {
        const Sprite& sprite = m_character.layers[CharSlotDrawInfo::kBody];
        const auto* act = Find<CActRes>(sprite.act);
        if (act == nullptr) return;
        m_body = &act->GetMotion(m_character.action, m_character.frame);
        Draw(sprite, m_body->GetClip(0), GetLayerOffset(0), Find<CPaletteRes>(m_character.bodyPaletteName));
    }

    void DrawHead() {
        const Sprite& sprite = m_character.layers[CharSlotDrawInfo::kHead];
        m_headAct = Find<CActRes>(sprite.act);
        if (m_headAct == nullptr) return;
        m_head = &m_headAct->GetMotion(m_character.action, m_character.frame);
        // The shift is stored without the layer offset, because `DrawGear` adds it to the gear's
        // own shift. Without a body it stays zero, and the head is drawn at the character's
        // position.
        if (m_body != nullptr) m_headShift = GetAttachOffset(*m_body, *m_head);
        const Point offset = GetLayerOffset(1);
        Draw(sprite, m_head->GetClip(1), {m_headShift.x + offset.x, m_headShift.y + offset.y},
             Find<CPaletteRes>(m_character.headPaletteName));
    }

    void DrawGear(const Sprite& sprite, int raisedBy) {
        const auto* act = Find<CActRes>(sprite.act);
        if (act == nullptr) return;
        const CMotion* motion = &act->GetMotion(m_character.action, m_character.frame);
        int frame = m_character.frame;
        const CMotion* synced =
            GetSyncedActFrame(m_headAct, act, m_character.action, m_character.frame, m_startTime, frame);
        // One synced piece of gear is enough to make the whole character count as moving, even if
        // its frame is the same at the moment.
        m_isMoving |= synced != nullptr;
        if (synced != nullptr && frame != m_character.frame) motion = synced;
        // The gear hangs on the head, and the head on the body, so both shifts add up. With a head
        // shift of (2, -30), a gear shift of (0, -5) and `raisedBy` 7, the gear is drawn at (2,
        // -42).
        const Point shift = m_head == nullptr ? Point{} : GetAttachOffset(*m_head, *motion);
        Draw(sprite, motion->GetClip(0), {m_headShift.x + shift.x, m_headShift.y + shift.y - raisedBy});
    }

    bool IsMoving() const { return m_isMoving; }

private:
    Point GetLayerOffset(int layer) const {
        const auto* order = Find<CImfRes>(m_character.imfName);
        if (order == nullptr) return {};
        const platform::Point offset = order->GetClipOffset(layer, m_character.action, m_character.frame);
        return {offset.x, offset.y};
    }

    // Only the shift is scaled, not the character's position. At (100, 200) with a scale of 0.5, a
    // shift of (2, -30) leads to (101, 185).
    void Draw(const Sprite& sprite, const CSprClip& clip, Point shift, CPaletteRes* palette = nullptr) {
        m_window.DrawActorSprite(static_cast<float>(m_character.x) + static_cast<float>(shift.x) * m_scale,
                                 static_cast<float>(m_character.y) + static_cast<float>(shift.y) * m_scale,
                                 Find<CSprRes>(sprite.spr), clip, m_scale, palette);
    }

    UIWindow& m_window;
    const CharSlotDrawInfo& m_character;
    float m_scale;
    std::uint32_t m_startTime;
    const CMotion* m_body = nullptr;
    const CMotion* m_head = nullptr;
    const CActRes* m_headAct = nullptr;
    Point m_headShift;
    bool m_isMoving = false;
};

}  // namespace

// Starts with the sex of the player. The setters build file names from `sex`, so a different value
// has to be set before they are called.
CharSlotDrawInfo::CharSlotDrawInfo() : sex(g_session.GetPlayerSex()) {}

void CharSlotDrawInfo::SetBody(int newJob, int palette) {
    job = newJob;
    layers[kBody] = {GetBodyActName(job, sex), GetBodySprName(job, sex)};
    bodyPaletteName = palette == 0 ? std::string() : GetBodyPaletteName(job, sex, palette);
}

int CharSlotDrawInfo::SetHead(int style, int palette) {
    layers[kHead].act = GetHeadActName(style, sex);
    layers[kHead].spr = GetHeadSprName(style, sex);
    headPaletteName = palette == 0 ? std::string() : GetHeadPaletteName(style, job, sex, palette);
    return style;
}

void CharSlotDrawInfo::SetCharacter(CHARACTER_INFO& character) {
    // These jobs use at least body palette 1: a stored 0 becomes 1, while 4 stays 4.
    SetBody(character.job, IsRebornFirstJob(character.job) ? std::max<int>(character.bodyPalette, 1)
                                                           : character.bodyPalette);
    // The head style is written back to `character`, which is why the parameter isn't const.
    character.head = static_cast<std::int16_t>(SetHead(character.head, character.headPalette));
    gears = {character.middleHeadGear, character.upperHeadGear, character.lowerHeadGear};
    // This must come after `gears` is filled, because `SetGear` reads the item ids from there.
    SetGear(character.head);
    robe = character.robe;
}

void CharSlotDrawInfo::SetGear(int head) {
    for (std::size_t i = 0; i < gears.size(); ++i) {
        layers[kGear1 + i] = {GetAccessoryActName(head, sex, gears[i]),
                              GetAccessorySprName(head, sex, gears[i])};
    }
}

bool DrawCharacter(UIWindow& window, const CharSlotDrawInfo& character, std::uint32_t startTime,
                   CharacterDrawing drawing) {
    // The robe comes first so that the body covers it. It has no part in the attach points and
    // stays at the character's position.
    DrawRobeSprite(window, character.job, character.sex, character.robe, character.x, character.y,
                   drawing.isScaled, character.action, character.frame);
    CharacterPainter painter(window, character, GetDrawingScale(character.job, drawing.isScaled), startTime);
    painter.DrawBody();
    painter.DrawHead();
    for (std::size_t i = 0; i < character.gears.size(); ++i) {
        const std::size_t layer = CharSlotDrawInfo::kGear1 + i;
        const bool isRaised = layer == CharSlotDrawInfo::kGear2 && IsRaised(character.gears[i]);
        painter.DrawGear(character.layers[layer], isRaised ? kRaisedBy : 0);
        if (!drawing.hasExtraParts) continue;
        for (const ExtraPart& part : kExtraParts) {
            const int gear = character.gears[part.gear];
            // The layer is compared first, so a second sprite appears in just one round of the
            // outer loop, although the table is searched in each.
            if (part.after == layer && gear >= part.firstId && gear <= part.lastId)
                painter.DrawGear(GetExtraPartSprite(character.sex, part.name), 0);
        }
    }
    return painter.IsMoving();
}

void DrawRobeSprite(UIWindow& window, int job, int sex, int robe, int x, int y, bool isScaled, int action,
                    int frame) {
    if (robe < 1) return;
    const auto* act = Find<CActRes>(GetRobeActName(job, sex, robe, false));
    if (act == nullptr) return;
    window.DrawActorSprite(static_cast<float>(x), static_cast<float>(y),
                           Find<CSprRes>(GetRobeSprName(job, sex, robe, false)),
                           act->GetMotion(action, frame).GetClip(0), GetDrawingScale(job, isScaled));
}
