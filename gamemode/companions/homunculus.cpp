// The player's homunculus: the packet with all its data, the packets that change one of its values, and the
// player's requests.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/input/companion_orders.h"
#include "render/texts/format_text.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "session/account_rights.h"
#include "session/character/player_state.h"
#include "session/companions/companions.h"
#include "session/session.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "world/actors/game_actor.h"

namespace {

// Returns the session's own record, not a copy. What the handlers below write here is what the
// companion scripts are told about the homunculus's points and range.
HomunInfo& GetHomunculus() { return g_session.m_homun; }

// Warns the player once when `hunger` is 10, once at 5 and once at 1. At 100, the homunculus is full.
void WarnOfHunger() {
    constexpr int kSteps[] = {1, 5, 10};
    HomunInfo& homunculus = GetHomunculus();
    const int hunger = homunculus.hunger;
    // Only the exact steps count, so a hunger of 4 gives no warning. The last step is remembered
    // because the whole record can arrive again with the same hunger, and the line would then be
    // repeated.
    if (std::ranges::find(kSteps, hunger) == std::end(kSteps) || hunger == homunculus.warnedHunger) return;
    GetChat().AddLine(MsgStr(kTextHomunculusHungry), kRefusalColor);
    homunculus.warnedHunger = hunger;
}

void OnHomunculusRecord(CGameMode&, ByteReader& in) {
    // Each read moves the reader on, so the statements must stay in the order of the packet. A
    // line moved or left out would shift every value after it.
    HomunInfo& homunculus = GetHomunculus();
    homunculus.name = in.FixedText(kNameBytes);
    homunculus.isRenamed = (in.U8() & 1) != 0;  // The other bits have another meaning.
    homunculus.level = in.I16();
    homunculus.hunger = in.I16();
    homunculus.intimacy = in.I16();
    homunculus.accessory = in.U16();
    for (int& stat : homunculus.stats) stat = in.I16();
    homunculus.attackDelay = in.I16();
    // The pointers are listed in the order of the packet, with each maximum right after its
    // current value. Points have 16 bits here, while OnHomunculusPoints receives 32.
    for (int* points : {&homunculus.hp, &homunculus.maxHp, &homunculus.sp, &homunculus.maxSp})
        *points = in.I16();
    homunculus.exp = in.I32();
    homunculus.maxExp = in.I32();
    // The skill points are kept in the player's status, not in the homunculus's record.
    g_session.m_status.homunSkillPoints = in.I16();
    homunculus.attackRange = in.I16();
    // Needs the new hunger, so it can't come before the values are read.
    WarnOfHunger();
}

// --- Packets that change one value of the homunculus

void ReportToOperator(const std::string& line, TextColor color) {
    if (g_session.HasAccountRight(kCompanionRight)) GetChat().AddLine(line, color);
}

void SetAccessory(CGameActor& actor, int accessory) {
    // The actor may be somebody else's homunculus, whose accessory must not end up in the player's
    // record.
    if (IsMyHomunculus(actor.m_gid)) GetHomunculus().accessory = accessory;
    if (accessory == 0) actor.ApplyJob(actor.GetJob());
}

void OnHomunculusValue(CGameMode&, ByteReader& in) {
    // The first byte isn't used, but it has to be passed over to reach the type.
    in.Skip(1);
    const int type = in.U8(), id = in.I32(), value = in.I32();
    HomunInfo& homunculus = GetHomunculus();
    CGameActor* actor = FindActor(id);
    // An id without an actor on the map leaves the known job unchanged, and so do the types above
    // kCompanionHunger.
    if (type <= kCompanionHunger && actor != nullptr) homunculus.job = actor->GetJob();
    switch (type) {
        case kCompanionAppears:
            // The id is kept even if the actor isn't on the map yet. The homunculus counts as
            // present only if its actor is found.
            homunculus.actorId = id;
            if (actor != nullptr) homunculus.isPresent = true;
            break;
        case kCompanionIntimacy:
            homunculus.intimacy = value;
            ReportToOperator(std::to_string(value), Rgb(0xf5, 0xf5, 0xf5));
            break;
        case kCompanionHunger:
            homunculus.hunger = value;
            ReportToOperator(FormatText("Full : %d", value), Rgb(0xf5, 0xf5, 0x1e));
            break;
        case kCompanionAccessory:
            if (actor != nullptr) SetAccessory(*actor, value);
            break;
        default: return;
    }
}

void OnHomunculusPoints(CGameMode&, ByteReader& in) {
    const int type = in.I16(), value = in.I32();
    // Other types change nothing, although their value has been read.
    if (type == kValueBaseExp) GetHomunculus().exp = value;
    if (type == kValueHp) GetHomunculus().hp = value;
    if (type == kValueSp) GetHomunculus().sp = value;
}

// --- Requests

void ChooseHomunculusMenuEntry(CGameMode& mode, HomunculusCommand command) {
    if (command == kHomunculusFeed) {
        // One meal at a time: while an earlier one is still waiting, another request to feed is
        // dropped without being sent. The other commands don't depend on this.
        if (mode.m_itemActions.homunculusMeal.IsWaiting()) return;
        mode.m_itemActions.homunculusMeal.Begin();
    }
    PacketWriter(kAskHomunculusMenu).U16(0).U8(command).Send();
}

void NameHomunculus(CGameMode&, const std::string& name) {
    // The name is cut to one byte less than the field, which leaves room for a closing zero.
    PacketWriter(kAskNameHomunculus).FixedText(TruncateText(name, kNameBytes - 1), kNameBytes).Send();
}

// OrderStandBy has to be told which companion is meant, so the kind is fixed here.
void StandBy(CGameMode&) { OrderStandBy(kAiHomunculus); }

// clang-format off
constexpr GamePacket kHomunculusPackets[] = {
    {kTellHomunculus,          OnHomunculusRecord},
    {kTellHomunculusValue,     OnHomunculusValue},
    {kTellHomunculusLongValue, OnHomunculusPoints},
};
constexpr GameMessage kHomunculusMessages[] = {
    On<kModeHomunculusMenu, ChooseHomunculusMenuEntry>,
    On<kModeNameHomunculus, NameHomunculus>,
    On<kModeHomunculusStandBy, StandBy>,
};
// clang-format on

}  // namespace

// The only name in this code that other files can use. With constinit it is initialized at compile
// time, so it is ready before the constructors of other static objects run.
constinit const GameHandlers kHomunculusHandlers{kHomunculusPackets, kHomunculusMessages, {}};
