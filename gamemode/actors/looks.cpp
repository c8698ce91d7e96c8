// What actors wear, and what they become.
#include "gamemode/game_mode.h"
#include "gamemode/subjects.h"
#include "session/character/hands.h"
#include "session/character/job_rules.h"
#include "session/character/player_state.h"
#include "session/companions/companions.h"
#include "session/items/item_rules.h"
#include "session/session.h"
#include "session/skills/skill_book.h"
#include "shell/packet_words.h"
#include "ui/window_mgr.h"
#include "world/actors/pc.h"
#include "world/map/world.h"
#include "world/objects/skill.h"

namespace {

struct LookNews {
    int type;
    int value;
    bool isItems;  // The newer packet tells the items of both hands, the older one the class of a weapon.

    int LeftHand() const { return UnpackHands(value).left; }
    // A left-hand item without a weapon class (-1) counts as a shield. This only has a meaning
    // with `isItems`, since the older packet has no items in `value`.
    bool HasShield() const { return GetWeaponClass(LeftHand()) == -1; }
};

// Palettes 0 and 1 follow the job, while 2 and above are kept: palette 1 becomes 0 if
// `IsRebornJob` is false for the new job, but 5 stays 5. This happens before the early return, so
// the palette is settled even if the job is the same.
void SetPlayerJob(const LookNews& news) {
    int& palette = g_session.m_look.bodyPalette;
    if (palette < 2) palette = IsRebornJob(news.value) ? 1 : 0;
    // The older packet rebuilds the trees even for the same job.
    if (news.isItems && news.value == g_session.m_playerJob) return;
    g_session.m_playerJob = news.value;
    g_session.m_skillBook.BuildTrees(news.value);
}

// The windows and the next map show the player as the session has him.
void KeepPlayerLook(const LookNews& news) {
    PlayerLook& look = g_session.m_look;
    switch (news.type) {
        case kLookJob: SetPlayerJob(news); break;
        case kLookHead: look.head = news.value; break;
        case kLookWeapon:
            look.weapon = news.value;
            // `weapon` keeps the packed value of both hands. A weapon in the left hand sets the
            // shield to 0, so an earlier shield doesn't stay.
            if (news.isItems) look.shield = news.HasShield() ? news.LeftHand() : 0;
            break;
        case kLookAccessory1: look.accessories[0] = news.value; break;
        case kLookAccessory2: look.accessories[1] = news.value; break;
        case kLookAccessory3: look.accessories[2] = news.value; break;
        case kLookHeadPalette: look.headPalette = news.value; break;
        case kLookBodyPalette: look.bodyPalette = news.value; break;
        case kLookShield: look.shield = news.value; break;
        case kLookNoAccessories: look.accessories = {}; break;
        case kLookRobe: look.robe = news.value; break;
        // Shoes end here: `Dress` puts them on the actor, but the session doesn't keep them.
        default: break;
    }
}

// For the player, `KeepPlayerLook` must have run first, because the palette read here is the one
// that `SetPlayerJob` has just settled.
void ChangeJob(CPc& pc, const LookNews& news) {
    pc.SetJob(news.value);
    if (news.isItems && pc.IsPlayer() && IsRebornJob(news.value))
        pc.SetBodyPalette(g_session.m_look.bodyPalette);
    pc.DressAnew();  // each job has pictures of its own for what it holds
}

void Dress(CPc& pc, const LookNews& news) {
    switch (news.type) {
        case kLookJob: ChangeJob(pc, news); break;
        case kLookHead:
            pc.SetHeadRes(news.value);
            pc.SetImfName();
            pc.SetHeadPaletteName();
            break;
        case kLookWeapon:
            if (news.isItems)
                pc.SetHands(news.value);
            else
                pc.SetWeaponClass(news.value);
            break;
        case kLookAccessory1: pc.SetAccessory1Res(news.value); break;
        case kLookAccessory2: pc.SetAccessory2Res(news.value); break;
        case kLookAccessory3: pc.SetAccessory3Res(news.value); break;
        case kLookHeadPalette: pc.SetHeadPalette(news.value); break;
        case kLookBodyPalette: pc.SetBodyPalette(news.value); break;
        case kLookShield: pc.SetShieldRes(news.value); break;
        case kLookShoes: pc.SetShoes(news.value); break;
        case kLookNoAccessories:
            pc.SetAccessory1Res(0);
            pc.SetAccessory2Res(0);
            pc.SetAccessory3Res(0);
            break;
        case kLookRobe: pc.SetRobe(news.value); break;
        default: break;
    }
}

template <bool isItems>
void OnLook(CGameMode&, ByteReader& in) {
    const int id = in.I32();
    LookNews news{in.U8(), 0, isItems};
    news.value = isItems ? in.I32() : in.U8();
    // In the newer packet, a shield is part of the weapon's value, and a separate one would
    // overwrite what was worked out from it.
    if (isItems ? news.type == kLookShield : news.type > kLookShield) return;  // the other packet's
    if (IsMe(id)) KeepPlayerLook(news);
    CGameActor* actor = FindActor(id);
    // A null actor also fails the cast. Whatever isn't a `CPc` goes on, and can only change its
    // job.
    if (auto* pc = dynamic_cast<CPc*>(actor)) return Dress(*pc, news);
    if (news.type != kLookJob) return;
    // If no actor has the id, it may belong to a skill object, which can change its job as well.
    if (actor != nullptr)
        actor->SetJob(news.value);
    else if (CSkill* unit = GetWorld()->GetSkillById(id))
        unit->ChangeJob(news.value);
}

// Monsters and NPCs
void OnChangeClass(CGameMode&, ByteReader& in) {
    CGameActor* actor = GetWorld()->GetGameActorById(in.I32());
    in.Skip(1);
    // The new class follows the skipped byte, and is read only if the actor exists.
    if (actor != nullptr) actor->LoadBodyRes(in.I32(), 0);
}

// clang-format off
constexpr GamePacket kLooksPackets[] = {
    {kTellLookV1,    OnLook<false>},
    {kTellJobChange, OnChangeClass},
    {kTellLookV2,    OnLook<true>},
};
// clang-format on

}  // namespace

constinit const GameSubject kLooksSubject{kLooksPackets, {}, {}};
