// Packets that change one thing about an actor: an emotion, a sign above its head, its cast bar, its guild,
// its font, or the side for which it fights.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "session/character/player_state.h"
#include "session/chat/chat_state.h"
#include "session/companions/companions.h"
#include "session/map/map_state.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "shell/packet_values.h"
#include "ui/actor_windows.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/objects/ground_scope.h"

namespace {

CGameActor* ReadOtherActor(ByteReader& in) { return GetWorld()->GetGameActorById(in.I32()); }

template <int effect>
void OnEffect(CGameMode&, ByteReader& in) {
    if (CGameActor* actor = FindActor(in.I32())) actor->LaunchEffect(effect);
}

// --- Signs and bars above the actor

template <ShopKind kind>
void OnShopTitle(CGameMode&, ByteReader& in) {
    CGameActor* actor = ReadOtherActor(in);
    const std::string title = in.FixedText(kShopTitleBytes);
    if (actor != nullptr) actor->Windows().ShowShopTitle(kind, title);
}

template <ShopKind kind>
void OnShopTitleGone(CGameMode&, ByteReader& in) {
    if (CGameActor* actor = ReadOtherActor(in)) actor->Windows().HideShopTitle(kind);
}

void OnEmotion(CGameMode&, ByteReader& in) {
    const int id = in.I32();
    CGameActor* actor = g_session.m_chat.ignoredActors.contains(id) ? nullptr : FindActor(id);
    if (actor != nullptr) actor->Marks().ShowEmotion(in.U8());
}

void OnPlayerCastBar(CGameMode&, ByteReader& in) {
    in.Skip(4);
    GetWorld()->GetPlayer()->Windows().ShowCastBar(static_cast<int>(in.U32() * 1000));
    g_session.m_status.reportsCastBar = true;
}

void OnPlayerCastBarGone(CGameMode&, ByteReader&) { GetWorld()->GetPlayer()->Windows().HideCastBar(); }

// --- The actor's actions

// Ends the cast at once, with its effects, its pose and its cast bar.
void OnCastCancelled(CGameMode&, ByteReader& in) {
    CGameActor* actor = FindActor(in.I32());
    if (actor == nullptr) return;
    actor->EndCastEffect();
    actor->EndTargetEffect();
    actor->Windows().HideCastBar();
    const ActorState state = actor->m_state;
    const bool isInPose = state == kStateStand && actor->HasSpecialMotion();
    if (state == kStateCast || state == kStateReady || state >= kStateSpecial || isInPose)
        actor->SetState(kStateStand);
    if (actor->m_freezeEndTime != 0) actor->m_freezeEndTime = timeGetTime();
    CGroundScope::EndAllOfOwner(actor->m_gid);
    if (CGameActor* target = FindActor(actor->m_targetId)) target->EndTargetEffect();
}

void OnSkillDelay(CGameMode&, ByteReader& in) {
    const int id = in.I32(), milliseconds = in.I32();
    g_session.m_map.actorSkillDurations[id] = milliseconds;
    if (CGameActor* actor = FindActor(id)) actor->SetDelayEnd(milliseconds);
}

// Moves the actor to the cell at once. An actor that is less than a cell away is left alone, because it is
// already walking there.
void CorrectPosition(CGameActor& actor, const Cell& cell) {
    constexpr float kCellSize = 5;
    const GroundPoint place = ConvertToWorld(cell);
    if (actor.GetDistance(place.x, place.z) >= kCellSize) actor.SnapToCell(cell);
}

// The target is too far away for the player's attack. The server sends the correct positions of both.
void OnOutOfReach(CGameMode&, ByteReader& in) {
    const int id = in.I32();
    const int x = in.I16(), y = in.I16(), playerX = in.I16(), playerY = in.I16();
    g_session.m_status.attackRange = in.I16();
    if (CGameActor* target = GetWorld()->GetGameActorById(id)) CorrectPosition(*target, {x, y});
    CPlayer& player = *GetWorld()->GetPlayer();
    CorrectPosition(player, {playerX, playerY});
    player.OnTargetOutOfReach(id);
}

// --- Guild, honour, side and font

void OnGuild(CGameMode&, ByteReader& in) {
    CGameActor* actor = ReadOtherActor(in);
    const int guildId = in.I32();
    if (actor == nullptr) return;
    if (guildId == 0)
        actor->ClearGuild();
    else
        actor->SetGuild(guildId, in.I16());
}

void OnHonour(CGameMode&, ByteReader& in) {
    constexpr int kHonour = 4;
    auto* character = dynamic_cast<CPc*>(ReadOtherActor(in));
    if (in.U16() == kHonour && character != nullptr) character->SetHonor(in.I32());
}

void UpdateEnemyMark(CGameActor& actor) {
    if (actor.m_side == g_session.m_map.side)
        actor.Windows().UnmarkEnemy();
    else
        actor.Windows().MarkEnemy();
}

// Marks the actors of other sides as enemies. When the player's own side arrives, the marks of all actors are
// updated.
void OnSide(CGameMode&, ByteReader& in) {
    const int id = in.I32();
    in.Skip(kNameBytes);
    const int side = in.U8();
    if (IsMe(id)) {
        g_session.m_map.side = side;
        for (CGameActor* actor : GetWorld()->GetActors()) {
            if (actor->m_side != 0) UpdateEnemyMark(*actor);
        }
    } else if (CGameActor* actor = GetWorld()->GetGameActorById(id)) {
        actor->m_side = side;
        UpdateEnemyMark(*actor);
    }
}

void OnFont(CGameMode&, ByteReader& in) {
    const int id = in.I32(), font = in.U16();
    if (IsMe(id))
        g_session.m_playerFont = static_cast<std::uint8_t>(font);
    else if (CGameActor* actor = GetWorld()->GetGameActorById(id))
        actor->m_font = font;
}

// clang-format off
constexpr GamePacket kActorUpdatesPackets[] = {
    {kTellEmotion,              OnEmotion},
    {kTellBestFighter,          OnEffect<kBestFighterEffect>},
    {kTellShopTitle,            OnShopTitle<ShopKind::Vending>},
    {kTellShopTitleGone,        OnShopTitleGone<ShopKind::Vending>},
    {kTellOutOfReach,           OnOutOfReach},
    {kTellHonour,               OnHonour},
    {kTellGuildSign,            OnGuild},
    {kTellCastCancelled,        OnCastCancelled},
    {kTellActorDelay,           OnSkillDelay},
    {kTellSide,                 OnSide},
    {kTellFont,                 OnFont},
    {kTellPlayerCastBar,        OnPlayerCastBar},
    {kTellPlayerCastBarGone,    OnPlayerCastBarGone},
    {kTellBuyingStoreTitle,     OnShopTitle<ShopKind::BuyingStore>},
    {kTellBuyingStoreTitleGone, OnShopTitleGone<ShopKind::BuyingStore>},
};
// clang-format on

}  // namespace

constinit const GameHandlers kActorUpdatesHandlers{kActorUpdatesPackets, {}, {}};
