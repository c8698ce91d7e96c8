// Packets that change what actors wear or which job they have.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "session/character/hands.h"
#include "session/character/job_rules.h"
#include "session/character/player_state.h"
#include "session/companions/companions.h"
#include "session/items/item_rules.h"
#include "session/session.h"
#include "session/skills/skill_book.h"
#include "shell/packet_values.h"
#include "world/actors/pc.h"
#include "world/map/world.h"
#include "world/objects/skill.h"

namespace {

struct AppearanceChange {
    int type;
    int value;
    // True if the change came in the newer packet (`kTellAppearanceV2`). There, the value of
    // `kAppearanceWeapon` contains the items in both hands. In the older packet, it is the class of a weapon.
    bool isFromNewPacket;

    int GetLeftHand() const { return UnpackHands(value).left; }
    bool HasShield() const { return GetWeaponClass(GetLeftHand()) == -1; }
};

void SetPlayerJob(const AppearanceChange& change) {
    int& palette = g_session.m_appearance.bodyPalette;
    if (palette < 2) palette = IsRebornFirstJob(change.value) ? 1 : 0;
    if (change.isFromNewPacket && change.value == g_session.m_playerJob) return;
    g_session.m_playerJob = change.value;
    g_session.m_skillBook.BuildTrees(change.value);
}

// Stores the player's appearance in the session. The windows and the next map read it there.
void StorePlayerAppearance(const AppearanceChange& change) {
    PlayerAppearance& look = g_session.m_appearance;
    switch (change.type) {
        case kAppearanceJob: SetPlayerJob(change); break;
        case kAppearanceHead: look.head = change.value; break;
        case kAppearanceWeapon:
            look.weapon = change.value;
            if (change.isFromNewPacket) look.shield = change.HasShield() ? change.GetLeftHand() : 0;
            break;
        case kAppearanceAccessory1: look.accessories[0] = change.value; break;
        case kAppearanceAccessory2: look.accessories[1] = change.value; break;
        case kAppearanceAccessory3: look.accessories[2] = change.value; break;
        case kAppearanceHeadPalette: look.headPalette = change.value; break;
        case kAppearanceBodyPalette: look.bodyPalette = change.value; break;
        case kAppearanceShield: look.shield = change.value; break;
        case kAppearanceNoAccessories: look.accessories = {}; break;
        case kAppearanceRobe: look.robe = change.value; break;
        default: break;
    }
}

void ChangeJob(CPc& pc, const AppearanceChange& change) {
    pc.SetJob(change.value);
    if (change.isFromNewPacket && pc.IsPlayer() && IsRebornFirstJob(change.value))
        pc.SetBodyPalette(g_session.m_appearance.bodyPalette);
    // Each job has its own sprites for weapons and shields.
    pc.ReloadAppearance();
}

void ApplyAppearance(CPc& pc, const AppearanceChange& change) {
    switch (change.type) {
        case kAppearanceJob: ChangeJob(pc, change); break;
        case kAppearanceHead:
            pc.SetHeadRes(change.value);
            pc.SetImfName();
            pc.SetHeadPaletteName();
            break;
        case kAppearanceWeapon:
            if (change.isFromNewPacket)
                pc.SetWeaponAndShield(change.value);
            else
                pc.SetWeaponClass(change.value);
            break;
        case kAppearanceAccessory1: pc.SetAccessory1Res(change.value); break;
        case kAppearanceAccessory2: pc.SetAccessory2Res(change.value); break;
        case kAppearanceAccessory3: pc.SetAccessory3Res(change.value); break;
        case kAppearanceHeadPalette: pc.SetHeadPalette(change.value); break;
        case kAppearanceBodyPalette: pc.SetBodyPalette(change.value); break;
        case kAppearanceShield: pc.SetShieldRes(change.value); break;
        case kAppearanceShoes: pc.SetShoes(change.value); break;
        case kAppearanceNoAccessories:
            pc.SetAccessory1Res(0);
            pc.SetAccessory2Res(0);
            pc.SetAccessory3Res(0);
            break;
        case kAppearanceRobe: pc.SetRobe(change.value); break;
        default: break;
    }
}

template <bool isFromNewPacket>
void OnAppearanceChange(CGameMode&, ByteReader& in) {
    const int id = in.I32();
    AppearanceChange change{in.U8(), 0, isFromNewPacket};
    change.value = isFromNewPacket ? in.I32() : in.U8();
    if (isFromNewPacket ? change.type == kAppearanceShield : change.type > kAppearanceShield)
        // In the newer packet, the value for the weapon contains the shield, so a separate shield is ignored.
        // The older packet has no types after the shield.
        return;
    if (IsMe(id)) StorePlayerAppearance(change);
    CGameActor* actor = FindActor(id);
    if (auto* pc = dynamic_cast<CPc*>(actor)) return ApplyAppearance(*pc, change);
    if (change.type != kAppearanceJob) return;
    if (actor != nullptr)
        actor->SetJob(change.value);
    else if (CSkill* unit = GetWorld()->GetSkillById(id))
        unit->ChangeJob(change.value);
}

// Changes the kind (job) of a monster or an NPC, and loads the sprite for it.
void OnChangeClass(CGameMode&, ByteReader& in) {
    CGameActor* actor = GetWorld()->GetGameActorById(in.I32());
    in.Skip(1);
    if (actor != nullptr) actor->LoadBodyRes(in.I32(), 0);
}

// clang-format off
constexpr GamePacket kAppearanceChangesPackets[] = {
    {kTellAppearanceV1,    OnAppearanceChange<false>},
    {kTellJobChange,       OnChangeClass},
    {kTellAppearanceV2,    OnAppearanceChange<true>},
};
// clang-format on

}  // namespace

constinit const GameHandlers kAppearanceChangesHandlers{kAppearanceChangesPackets, {}, {}};
