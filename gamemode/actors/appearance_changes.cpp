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
#include "ui/window_mgr.h"
#include "world/actors/pc.h"
#include "world/map/world.h"
#include "world/objects/skill.h"

namespace {

struct AppearanceChange {
    int type;
    int value;
    // Whether the value of `kAppearanceWeapon` holds the items of both hands (newer packet) or the class of a
    // weapon (older packet).
    bool isItems;

    int GetLeftHand() const { return UnpackHands(value).left; }
    bool HasShield() const { return GetWeaponClass(GetLeftHand()) == -1; }
};

void SetPlayerJob(const AppearanceChange& news) {
    int& palette = g_session.m_appearance.bodyPalette;
    if (palette < 2) palette = IsRebornJob(news.value) ? 1 : 0;
    if (news.isItems && news.value == g_session.m_playerJob) return;
    g_session.m_playerJob = news.value;
    g_session.m_skillBook.BuildTrees(news.value);
}

// Stores the player's appearance in the session, from which the windows and the next map take it.
void StorePlayerAppearance(const AppearanceChange& news) {
    PlayerAppearance& look = g_session.m_appearance;
    switch (news.type) {
        case kAppearanceJob: SetPlayerJob(news); break;
        case kAppearanceHead: look.head = news.value; break;
        case kAppearanceWeapon:
            look.weapon = news.value;
            if (news.isItems) look.shield = news.HasShield() ? news.GetLeftHand() : 0;
            break;
        case kAppearanceAccessory1: look.accessories[0] = news.value; break;
        case kAppearanceAccessory2: look.accessories[1] = news.value; break;
        case kAppearanceAccessory3: look.accessories[2] = news.value; break;
        case kAppearanceHeadPalette: look.headPalette = news.value; break;
        case kAppearanceBodyPalette: look.bodyPalette = news.value; break;
        case kAppearanceShield: look.shield = news.value; break;
        case kAppearanceNoAccessories: look.accessories = {}; break;
        case kAppearanceRobe: look.robe = news.value; break;
        default: break;
    }
}

void ChangeJob(CPc& pc, const AppearanceChange& news) {
    pc.SetJob(news.value);
    if (news.isItems && pc.IsPlayer() && IsRebornJob(news.value))
        pc.SetBodyPalette(g_session.m_appearance.bodyPalette);
    // Each job has its own sprites for weapons and shields.
    pc.ReloadAppearance();
}

void ApplyAppearance(CPc& pc, const AppearanceChange& news) {
    switch (news.type) {
        case kAppearanceJob: ChangeJob(pc, news); break;
        case kAppearanceHead:
            pc.SetHeadRes(news.value);
            pc.SetImfName();
            pc.SetHeadPaletteName();
            break;
        case kAppearanceWeapon:
            if (news.isItems)
                pc.SetWeaponAndShield(news.value);
            else
                pc.SetWeaponClass(news.value);
            break;
        case kAppearanceAccessory1: pc.SetAccessory1Res(news.value); break;
        case kAppearanceAccessory2: pc.SetAccessory2Res(news.value); break;
        case kAppearanceAccessory3: pc.SetAccessory3Res(news.value); break;
        case kAppearanceHeadPalette: pc.SetHeadPalette(news.value); break;
        case kAppearanceBodyPalette: pc.SetBodyPalette(news.value); break;
        case kAppearanceShield: pc.SetShieldRes(news.value); break;
        case kAppearanceShoes: pc.SetShoes(news.value); break;
        case kAppearanceNoAccessories:
            pc.SetAccessory1Res(0);
            pc.SetAccessory2Res(0);
            pc.SetAccessory3Res(0);
            break;
        case kAppearanceRobe: pc.SetRobe(news.value); break;
        default: break;
    }
}

template <bool isItems>
void OnAppearanceChange(CGameMode&, ByteReader& in) {
    const int id = in.I32();
    AppearanceChange news{in.U8(), 0, isItems};
    news.value = isItems ? in.I32() : in.U8();
    if (isItems ? news.type == kAppearanceShield : news.type > kAppearanceShield)
        // Shields are only taken from the older packet, and the types after them only from the newer one.
        return;
    if (IsMe(id)) StorePlayerAppearance(news);
    CGameActor* actor = FindActor(id);
    if (auto* pc = dynamic_cast<CPc*>(actor)) return ApplyAppearance(*pc, news);
    if (news.type != kAppearanceJob) return;
    if (actor != nullptr)
        actor->SetJob(news.value);
    else if (CSkill* unit = GetWorld()->GetSkillById(id))
        unit->ChangeJob(news.value);
}

// Changes the class of a monster or an NPC.
void OnChangeClass(CGameMode&, ByteReader& in) {
    CGameActor* actor = GetWorld()->GetGameActorById(in.I32());
    in.Skip(1);
    if (actor != nullptr) actor->LoadBodyRes(in.I32(), 0);
}

// clang-format off
constexpr GamePacket kAppearanceChangesPackets[] = {
    {kTellLookV1,    OnAppearanceChange<false>},
    {kTellJobChange, OnChangeClass},
    {kTellLookV2,    OnAppearanceChange<true>},
};
// clang-format on

}  // namespace

constinit const GameHandlers kAppearanceChangesHandlers{kAppearanceChangesPackets, {}, {}};
