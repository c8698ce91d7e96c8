// Packets about skill units on the ground (traps, areas of fire ...), about graffiti, and about cooldowns.
#include "gamemode/actors/skill_units.h"

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "session/companions/companions.h"
#include "session/higher_layers.h"
#include "session/session.h"
#include "session/skills/skill_book.h"
#include "shell/packet_values.h"
#include "world/map/world.h"
#include "world/objects/skill.h"

namespace {

// Turns packets about skill units into objects in the world, and stores when cooldowns end.
// `ReadUnit` reads the fields shared by the three packets that announce a unit. Their handlers
// then pass the record to `ShowUnit` or `ShowGraffiti`. `ShowUnit` and `OnUnitGone` share
// `shownIds`, so both must keep it in step with the units in the world.
constexpr int kFirstUnit = 45;
constexpr std::size_t kMaxTextLength = 255;

void ShowGraffiti(const SkillUnitRecord& record, const std::string& text) {
    // If the server sends a graffiti again, its text must not appear twice.
    GetWorld()->RemoveSkillById(record.objectId);
    auto* graffiti = GetWorld()->AddSkill(std::make_unique<CGraffiSkill>(record.objectId));
    graffiti->m_creatorId = record.ownerId;
    graffiti->Write(text, record.cell);
}

void ShowUnit(CGameMode& mode, SkillUnitRecord record) {
    CSkill* unit = GetWorld()->GetSkillById(record.objectId);
    // A unit with a job below 45 can be updated but not created. For an unknown id, job 44 ends
    // here and leaves `shownIds` unchanged, while job 45 goes on.
    if (unit == nullptr && record.job < kFirstUnit) return;
    std::set<int>& shown = mode.m_skillUnits.shownIds;
    // For another player's unit, the first packet adds the id, the second removes it and hides the
    // unit, and the third shows it again. `IsMe` is tested first, so the player's own ids are
    // never erased here and his units don't alternate.
    if (!IsMe(record.ownerId) && shown.erase(record.objectId) != 0)
        record.isShown = false;
    else if (record.isShown)
        shown.insert(record.objectId);
    if (unit == nullptr) unit = GetWorld()->AddSkill(std::make_unique<CSkill>(record.objectId));
    unit->m_creatorId = record.ownerId;
    unit->InitFromRecord(record);
}

SkillUnitRecord ReadUnit(ByteReader& in) {
    SkillUnitRecord record;
    record.objectId = in.I32();
    record.ownerId = in.I32();
    record.cell.x = in.I16();
    record.cell.y = in.I16();
    record.job = in.U8();
    record.isShown = true;
    return record;
}

void OnUnit(CGameMode& mode, ByteReader& in) { ShowUnit(mode, ReadUnit(in)); }

void OnUnitOrGraffiti(CGameMode& mode, ByteReader& in) {
    const SkillUnitRecord record = ReadUnit(in);
    in.Skip(1);
    if (in.U8() == 1)
        ShowGraffiti(record, in.FixedText(kGraffitiBytes));
    else
        ShowUnit(mode, record);
}

void OnAreaUnit(CGameMode& mode, ByteReader& in) {
    SkillUnitRecord record = ReadUnit(in);
    record.radius = in.U8();
    record.isShown = in.U8() != 0;
    // The job tells a graffiti here, not a separate flag. Its text fills the rest of the packet
    // and is cut to 255 bytes. Without any text, a graffiti that exists already stays as it is.
    if (record.job != kGraffitiUnit)
        ShowUnit(mode, record);
    else if (!in.AtEnd())
        ShowGraffiti(record, in.FixedText(in.BytesLeft()).substr(0, kMaxTextLength));
}

// Also removes the unit from `shownIds`. Otherwise `ShowUnit` would hide the unit when it comes back into
// view and the server sends it again.
void OnUnitGone(CGameMode& mode, ByteReader& in) {
    const int id = in.I32();
    mode.m_skillUnits.shownIds.erase(id);
    GetWorld()->RemoveSkillById(id);
}

void OnUnitText(CGameMode&, ByteReader& in) {
    CSkill* unit = GetWorld()->GetSkillById(in.I32());
    const std::string text = in.FixedText(kGraffitiBytes);
    if (unit != nullptr) unit->Say(text);
}

void OnTrapSeen(CGameMode&, ByteReader& in) {
    constexpr int kBeforeTraps = 138, kLastTrap = 153;
    CSkill* unit = GetWorld()->GetSkillById(in.I32());
    // Accepts the jobs 139 to 153. The lower bound itself, 138, is excluded.
    if (unit != nullptr && unit->GetJob() > kBeforeTraps && unit->GetJob() <= kLastTrap) unit->Reveal();
}

// --- Cooldowns of the player's skills

void StoreCooldown(ByteReader& in) {
    const int skillId = in.U16();
    // Stores the end of the cooldown, not its length: a delay of 5000 at game time 20000 gives
    // 25000. A later packet for the same skill replaces the value.
    g_session.m_skillBook.delays[skillId] = GetSessionGame().GetGameTime() + in.U32();
}

void OnSkillCooldown(CGameMode&, ByteReader& in) { StoreCooldown(in); }

void OnSkillCooldowns(CGameMode&, ByteReader& in) {
    // Two bytes of skill id and four of delay, as `StoreCooldown` reads them. An incomplete entry
    // at the end is ignored.
    constexpr std::size_t kEntrySize = 6;
    while (in.HasBytesFor(1, kEntrySize)) StoreCooldown(in);
}

// clang-format off
constexpr GamePacket kSkillUnitsPackets[] = {
    {kTellSkillUnitV1,   OnUnit},
    {kTellSkillUnitGone, OnUnitGone},
    {kTellSkillUnitText, OnUnitText},
    {kTellTrapSeen,      OnTrapSeen},
    {kTellSkillUnitV2,   OnUnitOrGraffiti},
    {kTellSkillDelay,    OnSkillCooldown},
    {kTellSkillDelays,   OnSkillCooldowns},
    {kTellSkillUnitV3,   OnAreaUnit},
};
// clang-format on

}  // namespace

constinit const GameHandlers kSkillUnitsHandlers{kSkillUnitsPackets, {}, {}};
