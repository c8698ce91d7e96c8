// Short news about one actor: what it shows over its head, how it feels, whom it belongs to.
#include "gamemode/game_mode.h"
#include "gamemode/subjects.h"
#include "session/chat_state.h"
#include "session/map_state.h"
#include "session/player_state.h"
#include "session/session.h"
#include "ui/messages.h"
#include "world/map/world.h"
#include "world/objects/ground_scope.h"
#include "world/objects/player.h"

namespace {

// The packet's 86 bytes less two for its number and four for the actor's id.
constexpr std::size_t kTitleSize = 80;

// The id is consumed even if no actor has it, so later fields are read from the right place. The
// result can be null.
CGameActor* ReadOther(ByteReader& in) { return GetWorld()->GetGameActorById(in.I32()); }

// The message is a template argument, so that one body serves several rows of the packet table.
template <int message>
void OnSignal(CGameMode&, ByteReader& in) {
    if (CGameActor* actor = FindActor(in.I32())) actor->SendMsg(nullptr, message);
}

// ---- Over its head

template <int message>
void OnTitle(CGameMode&, ByteReader& in) {
    CGameActor* actor = ReadOther(in);
    const std::string title = in.FixedText(kTitleSize);
    // The title is a local string that ends with this handler, so the receiver must take what it
    // needs during the call.
    if (actor != nullptr) actor->SendMsg(nullptr, message, PtrArg(title));
}

template <int message>
void OnTitleGone(CGameMode&, ByteReader& in) {
    if (CGameActor* actor = ReadOther(in)) actor->SendMsg(nullptr, message);
}

void OnEmotion(CGameMode&, ByteReader& in) {
    const int id = in.I32();
    // An ignored actor is treated like one that isn't there, and its emotion is dropped.
    CGameActor* actor = g_session.m_chat.ignoredActors.contains(id) ? nullptr : FindActor(id);
    if (actor != nullptr) actor->SendMsg(nullptr, kActorEmotion, in.U8());
}

void OnPlayerCastBar(CGameMode&, ByteReader& in) {
    in.Skip(4);
    // The value is widened before it is multiplied: 5 becomes 5000.
    GetWorld()->GetPlayer()->SendMsg(nullptr, kActorShowCastBar, static_cast<std::intptr_t>(in.U32()) * 1000);
    g_session.m_status.reportsCastBar = true;
}

void OnPlayerCastBarGone(CGameMode&, ByteReader&) {
    GetWorld()->GetPlayer()->SendMsg(nullptr, kActorHideCastBar);
}

// ---- What it does

// A cast that was broken off: the bar's own end doesn't come any more.
void OnCastCancelled(CGameMode&, ByteReader& in) {
    CGameActor* actor = FindActor(in.I32());
    if (actor == nullptr) return;
    for (const int message : {kActorCastEffectOff, kActorTargetEffectOff, kActorHideCastBar})
        actor->SendMsg(nullptr, message);
    // Only casting, action 11 and the states from `kStateSpecial` upwards are ended. An actor that
    // is doing something else by now isn't interrupted.
    const int state = actor->m_state;
    if (state == kStateCast || state == kStateAction11 || state >= kStateSpecial)
        actor->SetState(kStateStand);
    // Only a freeze that has an end time is lifted here. One without it stays.
    if (actor->m_freezeEndTime != 0) actor->m_motionFrozen = false;
    actor->m_freezeEndTime = 0;
    CGroundScope::EndThoseOf(actor->m_gid);
    // The target carries its own mark of the cast, apart from the caster's, so it needs a message
    // too.
    if (CGameActor* target = FindActor(actor->m_targetId)) target->SendMsg(nullptr, kActorTargetEffectOff);
}

void OnSkillDelay(CGameMode&, ByteReader& in) {
    const int id = in.I32(), milliseconds = in.I32();
    // The delay is stored by id first and so is kept even if the actor isn't found.
    g_session.m_map.actorDelays[id] = milliseconds;
    if (CGameActor* actor = FindActor(id)) actor->SetDelayEnd(milliseconds);
}

// The target stands too far away for the player's blow: the server puts both right.
void OnOutOfReach(CGameMode&, ByteReader& in) {
    const int id = in.I32();
    // The fields must be read in the packet's order. Declarations in one statement run from left
    // to right, which the arguments of a call needn't do.
    const int x = in.I16(), y = in.I16(), playerX = in.I16(), playerY = in.I16();
    g_session.m_status.attackRange = in.I16();
    if (CGameActor* target = GetWorld()->GetGameActorById(id)) target->SendMsg(nullptr, kActorPutOn, x, y);
    CPlayer& player = *GetWorld()->GetPlayer();
    player.SendMsg(nullptr, kActorPutOn, playerX, playerY);
    // The chase comes last, so that it starts from the corrected places. The player is put right
    // even if the target is unknown.
    player.SendMsg(nullptr, kPlayerChase, id);
}

// ---- What it belongs to

void OnGuild(CGameMode&, ByteReader& in) {
    CGameActor* actor = ReadOther(in);
    const int guildId = in.I32();
    if (actor == nullptr) return;
    // An id of 0 means no guild. The number after it is read only for a real guild.
    if (guildId == 0)
        actor->LeaveGuild();
    else
        actor->SetGuild(guildId, in.I16());
}

void OnHonour(CGameMode&, ByteReader& in) {
    constexpr int kHonour = 4;
    CGameActor* actor = ReadOther(in);
    // The kind is read before the actor is tested, and the value only if both fit. Other kinds are
    // ignored.
    if (in.U16() == kHonour && actor != nullptr) actor->SetHonor(in.I32());
}

void OnSide(CGameMode&, ByteReader& in) {
    const int id = in.I32();
    in.Skip(24);
    const int side = in.U8();
    // The player's own side goes into the session, where it serves as the measure for others:
    // `ShowWord` is called just for actors whose side differs from it.
    if (id == g_session.m_accountId) {
        g_session.m_map.side = side;
    } else if (CGameActor* actor = GetWorld()->GetGameActorById(id)) {
        actor->m_side = side;
        if (side != g_session.m_map.side) actor->ShowWord();
    }
}

void OnFont(CGameMode&, ByteReader& in) {
    const int id = in.I32(), font = in.U16();
    // The player's own font is kept in the session as a single byte, that of others in their
    // actors.
    if (id == g_session.m_accountId)
        g_session.m_playerFont = static_cast<std::uint8_t>(font);
    else if (CGameActor* actor = GetWorld()->GetGameActorById(id))
        actor->m_font = font;
}

// clang-format off
constexpr GamePacket kPackets[] = {
    {0x0c0, 7,  OnEmotion},
    {0x10c, 6,  OnSignal<kActorEffect68>},
    {0x131, 86, OnTitle<kActorShowShop>},
    {0x132, 6,  OnTitleGone<kActorHideShop>},
    {0x139, 16, OnOutOfReach},
    {0x1ab, 12, OnHonour},
    {0x1b4, 12, OnGuild},
    {0x1b9, 6,  OnCastCancelled},
    {0x1d2, 10, OnSkillDelay},
    {0x2dd, 32, OnSide},
    {0x2ef, 8,  OnFont},
    {0x2f0, 10, OnPlayerCastBar},
    {0x2f2, 2,  OnPlayerCastBarGone},
    {0x814, 86, OnTitle<kActorShowBuyingStore>},
    {0x816, 6,  OnTitleGone<kActorHideBuyingStore>},
};
// clang-format on

}  // namespace

// The subject is set up at compile time, so it is ready before any code runs. Each row of its
// table holds a packet's number, its full length and its handler; the length includes the two
// bytes of the number, so a packet of length 2 carries nothing else.
constinit const GameSubject kActorNewsSubject{kPackets, {}, {}};
