// Packets about the condition of actors: status flags, health, ranks on battle maps, and who takes damage for
// others.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/map/map_properties.h"
#include "render/texts/msg_strings.h"
#include "session/account_rights.h"
#include "session/character/player_state.h"
#include "session/companions/companions.h"
#include "session/higher_layers.h"
#include "session/items/cart.h"
#include "session/map/map_state.h"
#include "session/options.h"
#include "session/party/party.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "shell/client_info.h"
#include "ui/chat.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/effects/vex_effect.h"
#include "world/map/world.h"

namespace {

struct StatusFlags {
    BodyState bodyState{};
    std::uint32_t healthState = 0, option = 0;
};

// Runs for every status packet about the player, not only when a flag changes. While the cart flag
// is set, the items are left alone; without it, the session's cart is emptied and its window
// closed.
void StorePlayerStatus(const StatusFlags& status) {
    g_session.m_appearance.bodyState = status.bodyState;
    g_session.m_appearance.healthState = status.healthState;
    g_session.m_playerOption = status.option;
    if (HasCart(status.option)) return;
    g_session.m_cart.items.Clear();
    g_windowMgr.CloseWindow(kMerchantItemWnd);
}

template <bool isWide>
void OnStatusFlags(CGameMode&, ByteReader& in) {
    const int id = in.I32();
    StatusFlags status;
    status.bodyState = BodyState{in.I16()};
    status.healthState = in.U16();
    // Only the width of this field differs between the two packets. The 16-bit value is
    // zero-extended, so the upper flags read as not set after the older packet.
    status.option = isWide ? in.U32() : in.U16();
    if (IsMe(id)) StorePlayerStatus(status);
    CGameActor* actor = FindActor(id);
    if (actor == nullptr) return;
    actor->SetEffectState(status.bodyState, status.option, status.healthState, true);
    actor->m_performance = in.U8();
}

void OnHealthBar(CGameMode&, ByteReader& in) {
    const int id = in.I32();
    in.Skip(kNameBytes);
    const int hp = in.I16(), maxHp = in.I16();
    // The null stands for two cases, one of the player's own servants and an id that isn't in the
    // world. Neither gets a bar or a stored health here.
    CGameActor* actor = IsMyServant(id) ? nullptr : GetWorld()->GetGameActorById(id);
    if (actor == nullptr) return;
    actor->Windows().ShowHpBar(hp, maxHp);
    Party& party = g_session.m_party;
    if (party.members.Has(id)) party.health[id] = {hp, maxHp};
}

// --- Ranks, on maps where players fight each other

constexpr int kLastMarkedRank = 10;

// Compares the new rank with `m_rank`, where 0 means that no rank has arrived yet. From 12 to 8,
// the player enters the marked ranks, so a chat line and a sound follow. From 8 to 5, only the
// sound plays. A repeated rank does neither.
void UpdatePlayerRank(CPlayer& player, int rank, int count) {
    // The time is taken only on the step to rank 1. Further packets with rank 1 keep it, and any
    // other rank sets it back to 0.
    if (rank != 1)
        g_session.m_map.firstPlaceTime = 0;
    else if (player.m_rank != 1)
        g_session.m_map.firstPlaceTime = GetSessionGame().GetGameTime();
    if (rank != player.m_rank) {
        // A stored 0 also counts as marked here. Without the check for 0 below, a first rank of 30
        // would be announced as leaving the top ten.
        const bool wasMarked = player.m_rank <= kLastMarkedRank, isMarked = rank <= kLastMarkedRank;
        // The first rank that arrives isn't reported, since nothing has changed yet.
        if (player.m_rank != 0 && wasMarked != isMarked)
            GetChat().AddLine(
                FormatMsg(isMarked ? kTextEnteredTopTen : kTextLeftTopTen, g_session.GetCharName(), rank),
                kGoldColor);
        player.PlaySoundHere("effect\\number_change.wav");
    }
    // Written last, because the comparisons above need the old rank.
    player.m_rank = rank;
    player.m_rankedCount = count;
}

void OnRank(CGameMode&, ByteReader& in) {
    const int id = in.I32(), rank = in.I32(), count = in.I32();
    CGameActor* actor = FindActor(id);
    if (!AreRanksShown() || actor == nullptr) return;
    if (actor->IsPlayer())
        UpdatePlayerRank(*GetWorld()->GetPlayer(), rank, count);
    else if ((actor->m_option & kOptionUnseen) != 0)
        return;
    if (IsAdminAid(id) && !g_session.HasAccountRight(kAdminRight)) return;
    // The old marker goes first, so a changed rank doesn't leave two, and a rank after the tenth
    // leaves none.
    actor->StopEffect(kRankMarkerEffect);
    CVexEffect* mark = rank <= kLastMarkedRank ? actor->LaunchEffect(kRankMarkerEffect) : nullptr;
    if (mark != nullptr) mark->SetLevel(rank);
}

// --- Devotion: a character takes the damage of up to five others, and ropes of light lead to them

void OnDevotion(CGameMode&, ByteReader& in) {
    constexpr int kMostTargets = 5;
    if (!g_session.m_options.isEffectOn) return;
    CGameActor* source = FindActor(in.I32());
    if (source == nullptr) return;
    // The packet carries the full set of ropes, so the old ones are stopped before new ones start.
    // Five zeros simply remove them.
    for (int i = 0; i < kMostTargets; ++i) source->StopEffect(kBrightTetherEffect);
    for (int i = 0; i < kMostTargets; ++i) {
        const int target = in.I32();
        if (target != 0)
            source->StartSkillEffect(kBrightTetherEffect, EffectTarget{source->m_pos, target}, {});
    }
}

// clang-format off
constexpr GamePacket kConditionsPackets[] = {
    {kTellConditionV1, OnStatusFlags<false>},
    {kTellConditionV2, OnStatusFlags<true>},
    {kTellRank,        OnRank},
    {kTellDevotion,    OnDevotion},
    {kTellHealthBar,   OnHealthBar},
};
// clang-format on

}  // namespace

constinit const GameHandlers kConditionsHandlers{kConditionsPackets, {}, {}};
