// The player's pet: its condition, what it says and does, and pet eggs.
#include <utility>
#include <vector>

#include "gamemode/companions/pet_reactions.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/requests.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "replay/client_event.h"
#include "session/account_rights.h"
#include "session/character/job_kind.h"
#include "session/companions/companions.h"
#include "session/companions/monster_tables.h"
#include "session/items/item_list.h"
#include "session/items/item_rules.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "world/actors/game_actor.h"

namespace {

// --- Condition

// The player is looking at an egg. The record describes the pet in the egg, not the one that accompanies the
// player.
void ShowPetInEgg(const PetInfo& pet) {
    if (UIWindow* window = g_windowMgr.MakeWindow(kItemCollectionWnd)) Ask(*window, kShowPetInEgg, pet);
}

void OnPetRecord(CGameMode&, ByteReader& in) {
    // The server adds this to the level if the packet describes a pet in an egg.
    constexpr int kInEgg = 10000;
    // Works on a copy. Fields that the packet doesn't carry, such as actorId and eggIndex, keep
    // their values, and the data of a pet in an egg never reaches the session.
    PetInfo pet = g_session.m_pet;
    pet.name = in.FixedText(kNameBytes);
    pet.isRenamed = in.U8() != 0;
    pet.level = in.I16();
    // Must come before the new hunger is read, or the old value would be lost.
    pet.lastHunger = pet.hunger;
    pet.hunger = in.I16();
    pet.intimacy = in.I16();
    pet.accessory = in.U16();
    pet.job = in.I16();
    // A level of 10035 means a pet of level 35 in an egg, while 35 alone means the pet that
    // accompanies the player.
    if (pet.level >= kInEgg) {
        pet.level -= kInEgg;
        return ShowPetInEgg(pet);
    }
    g_session.m_pet = pet;
}

void ComplainOfHunger() {
    constexpr int kDislikes = 100, kHungry = 30;
    // All three conditions must hold. An intimacy of 99 with a hunger of 29 is low enough, but an
    // intimacy of 100 or a hunger of 30 already keeps the pet quiet.
    const bool complains = IsUndeadJob(g_session.GetMountedJob()) && g_session.m_pet.intimacy < kDislikes &&
                           g_session.m_pet.hunger < kHungry;
    if (complains) GetChat().AddLine(MsgStr(kTextCompanionHungry), Rgb(255, 0x32, 0x32));
}

void SetPetAccessory(CGameActor& actor, int accessory) {
    actor.m_petAccessory = accessory;
    // An accessory comes with an act of its own. Without one, the actor's present job is applied
    // again in place of that act.
    if (accessory != 0)
        actor.SetActName(GetPetAccActName(accessory).c_str());
    else
        actor.ApplyJob(actor.GetJob());
    // Pets of other players pass through here too, so only the player's own changes the session.
    if (IsMyPet(actor.m_gid)) g_session.m_pet.accessory = accessory;
}

void StartPerformance(CGameActor& actor, int performance) {
    // Set before the state changes, so that the number is already in place when the actor starts
    // to stand.
    actor.m_performance = performance;
    actor.SetState(kStateStand);
}

// Marks the pet's egg as damaged while the pet is out. The inventory doesn't show such eggs.
void HideEgg() {
    g_session.m_inventory.Edit(g_session.m_pet.eggIndex, [](ItemInfo& egg) {
        // The check keeps any other item that has this index from being marked as damaged.
        if (IsPetEggItem(egg.GetItemId())) egg.damaged = true;
    });
}

void OnPetValue(CGameMode&, ByteReader& in) {
    const int type = in.U8(), id = in.I32(), value = in.I32();
    PetInfo& pet = g_session.m_pet;
    CGameActor* actor = FindActor(id);
    if (type <= kCompanionHunger && actor != nullptr) pet.job = actor->GetJob();
    switch (type) {
        case kCompanionAppears:
            // The chosen egg becomes the pet's egg only when a pet with a new id appears. The
            // exchange sets the choice back to 0, which means none, so it is used once. If the
            // same pet is reported again, its egg stays the same.
            if (pet.actorId != id && pet.chosenEgg != 0) pet.eggIndex = std::exchange(pet.chosenEgg, 0);
            pet.actorId = id;
            // Uses eggIndex, so it must follow the lines that may have changed it.
            HideEgg();
            break;
        case kCompanionIntimacy:
            pet.intimacy = value;
            ComplainOfHunger();
            break;
        // The inner exchange stores the new hunger and returns the old one. If 40 is stored and 35
        // arrives, hunger becomes 35 and lastHunger 40.
        case kCompanionHunger: pet.lastHunger = std::exchange(pet.hunger, value); break;
        case kCompanionAccessory:
            if (actor != nullptr) SetPetAccessory(*actor, value);
            break;
        case kCompanionPerformance:
            if (actor != nullptr) StartPerformance(*actor, value);
            break;
        case kCompanionTamed:
            if (actor != nullptr) actor->m_head = kPetHead;
            break;
        default: break;
    }
}

// --- Lines and emotions

void OnPetSpeaks(CGameMode&, ByteReader& in) {
    constexpr std::uint32_t kEmotion = 2;
    CGameActor* pet = FindActor(in.I32());
    const std::uint32_t value = in.U32();
    if (pet == nullptr) return;
    // The last digit tells what kind of reaction this is. With 2, the digits before it are the
    // number of the emotion, so 342 shows emotion 34.
    if (value % 10 == kEmotion) return pet->Marks().ShowEmotion(static_cast<int>(value / 10));
    const auto digit = [value](std::uint32_t unit) { return static_cast<int>(value / unit % 10); };
    // The value 1002310 is split into 1002, the tens digit 1 and the hundreds digit 3, passed in
    // this order. Its last digit, 0, matters only for the format of the line below.
    const std::string line = GetPetTalk(static_cast<int>(value / 1000), digit(10), digit(100));
    if (!line.empty()) SayLine(*pet, FormatTalkLine(line, pet->m_gid, value % 10 == 0));
}

// --- Eggs

void OnEggList(CGameMode&, ByteReader& in) {
    g_windowMgr.CloseWindow(kPetEggListWnd);  // An open window would keep its old list.
    UIWindow* window = g_windowMgr.MakeWindow(kPetEggListWnd);
    if (window == nullptr) return;
    // The packet has no count, so the list runs to its end. Each entry takes two bytes, and a
    // single byte left over is ignored.
    std::vector<int> eggs;
    while (in.BytesLeft() >= 2) eggs.push_back(in.U16());
    Ask(*window, kOfferItems, std::move(eggs));
}

// --- Requests

void NamePet(CGameMode&, const std::string& name) {
    PacketWriter(kAskNamePet).FixedText(TruncateText(name, kNameBytes - 1), kNameBytes).Send();
}

void ChoosePetMenuEntry(CGameMode& mode, PetCommand command) {
    if (command == kPetFeed) {
        // As long as one meal is waiting, another request to feed is dropped before anything is
        // sent.
        if (mode.m_itemActions.petMeal.IsWaiting()) return;
        mode.m_itemActions.petMeal.Begin();
    }
    SendU8<kAskPetMenu>(mode, command);
    if (command != kPetIntoEgg) return;
    // The request is recorded, because no packet would tell the playback that the pet has returned to its
    // egg.
    ClientEvent::RecordRequest(kModePetMenu.number, command);
    // Called right after the request is sent, without waiting for an answer from the server.
    OnPetReturnedToEgg();
}

// Sends an emotion or a line of the pet. Lines are only sent if the pet loves the player.
void SendPetReaction(CGameMode&, int reaction) {
    constexpr int kSpoken = 2, kLoves = 90;
    // Numbers that end in 0 or 1 are lines, so 1002310 is spoken and 342 is not. This matches how
    // OnPetSpeaks reads the last digit.
    const bool isSpoken = reaction % 10 < kSpoken;
    // A reaction of -1 is never sent. A line needs an intimacy of at least 900, because 899 / 10
    // is 89 and thus below 90. Accounts with kCompanionRight may send lines at any intimacy, and
    // emotions don't depend on it at all.
    if (reaction == -1 ||
        (isSpoken && g_session.m_pet.intimacy / 10 < kLoves && !g_session.HasAccountRight(kCompanionRight)))
        return;
    PacketWriter(kAskPetReaction).U32(reaction).Send();
}

// clang-format off
constexpr GamePacket kPetsPackets[] = {
    {kTellPet,         OnPetRecord},
    {kTellPetValue,    OnPetValue},
    {kTellEggs,        OnEggList},
    {kTellPetReaction, OnPetSpeaks},
};
constexpr GameMessage kPetsMessages[] = {
    On<kModeNamePet, NamePet>,
    On<kModeHatchPet, SendU16<kAskHatchPet>>,
    On<kModePetEmotion, SendU16<kAskPetEmotion>>,
    On<kModePetReaction, SendPetReaction>,
    On<kModePetMenu, ChoosePetMenuEntry>,
};
// clang-format on

}  // namespace

void LetPetReact(CGameMode&, PetEvent event) {
    const PetInfo& pet = g_session.m_pet;
    if (FindActor(pet.actorId) == nullptr) return;
    // The tables of lines and emotions work with grades, not with the raw numbers of the record.
    const int hunger = GetPetHungerGrade(pet.hunger);
    const int intimacy = GetPetIntimacyGrade(pet.intimacy);
    // The line and the emotion are two separate requests, and both end up in SendPetReaction. It
    // can refuse the line for lack of intimacy and still send the emotion, so a pet that isn't
    // fond enough of the player reacts without words.
    Ask(kModePetReaction, MakePetTalkKey(pet.job, event, hunger));
    Ask(kModePetReaction, GetPetEmotion(hunger, intimacy, event));
}

void SayLine(CGameActor& creature, const std::string& line) {
    if (line.empty()) return;
    creature.Windows().Say(line);
    // The option hides the line only in the chat. The words above the creature have already been
    // shown.
    if (!g_session.m_options.IsPublicChatHidden()) GetChat().AddLine(line, Rgb(0xfa, 0xfa, 0xfa));
}

// Refers to the tables above, which have static storage and therefore last as long as the program.
constinit const GameHandlers kPetsHandlers{kPetsPackets, kPetsMessages, {}};
