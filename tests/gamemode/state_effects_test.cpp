// Tests the effects that show the states of actors: when they begin, are hidden, appear again, and end.
#include <set>

#include "session/skills/effect_ids.h"
#include "tests/support/game_screen.h"
#include "world/effects/vex_effect.h"

namespace {

// This is both the number of registered rows and the last id that ListEffects looks for, so an
// effect above 999 would be missing from the lists.
constexpr int kAnn = 8, kHare = 9, kHighestEffect = 999;
constexpr int kSmoke = 16;  // Appears when somebody hides.

// Makes all effects last, except for the smoke.
void RegisterTestEffects() {
    // Static, so that the rows outlive this call: RegisterEffectRows gets just a pointer and a
    // length.
    static const std::vector<EffectRow> rows = [] {
        std::vector<EffectRow> all(kHighestEffect);
        // Row i belongs to effect i + 1, so row 15 is the smoke with 500, and its neighbours have
        // 100000.
        for (int i = 0; i < kHighestEffect; ++i)
            all[i] = {i + 1, i + 1 == kSmoke ? 500 : 100000, {}, [](CVexEffect&) {}};
        return all;
    }();
    RegisterEffectRows(rows.data(), rows.size());
}

// Returns the ids of the actor's visible effects, as "203 254".
std::string ListEffects(int id) {
    std::string all;
    // The ids are tried in rising order, so the expected strings must be sorted too, whichever
    // effect began first.
    for (int effect = 1; effect <= kHighestEffect; ++effect) {
        const CVexEffect* running = FindActor(id)->FindEffect(effect);
        if (running == nullptr || running->IsHidden()) continue;
        if (!all.empty()) all += ' ';
        all += std::to_string(effect);
    }
    return all;
}

}  // namespace

TEST(MissionNotices, StartTheirEffects) {
    // Static, because the callback in the rows captures nothing and must still reach this set.
    static std::set<int> begun;
    static const std::vector<EffectRow> rows = [] {
        std::vector<EffectRow> all(kHighestEffect);
        for (int i = 0; i < kHighestEffect; ++i)
            all[i] = {i + 1, 10, {}, [](CVexEffect& fx) { begun.insert(fx.GetEffectId()); }};
        return all;
    }();
    RegisterEffectRows(rows.data(), rows.size());
    const auto mission = [](int notice) {
        return PacketWriter(kTellMission).FixedText("Meadow", 24).U32(0).U8(0).U8(notice);
    };
    const struct {
        const char* what;
        PacketWriter packet;
        EffectId effect;
    } kCases[] = {
        {"a place is chosen for the mission", mission(1), kBlueVeilEffect},
        {"the mission is completed", mission(30), kElectricShockEffect},
    };
    GameScreen game;
    for (const auto& [what, packet, effect] : kCases) {
        // Otherwise an effect from the previous case could satisfy this one.
        begun.clear();
        PacketWriter sent = packet;
        game.Receive(sent);
        // The rows have a duration of 10, so the effect may be over after 50. That is why the
        // callback records the ids.
        game.AdvanceTime(50);
        EXPECT_TRUE(begun.contains(effect)) << what;
    }
}

TEST(States, ShowTheirEffectsWhileTheyLast) {
    RegisterTestEffects();
    const auto status = [](int id, int status, bool isOn) {
        return PacketWriter(kTellStatus).U16(status).U32(id).U8(isOn);
    };
    const auto options = [](int id, std::uint32_t option) {
        return PacketWriter(kTellConditionV2).U32(id).U32(0).U32(option);
    };
    const auto bits = [](int id, std::uint32_t bits) {
        return PacketWriter(kTellActorOptions).U32(id).U32(0).U32(1).U32(bits);
    };
    const struct {
        const char* what;
        int who;
        struct Step {
            PacketWriter packet;
            std::string effects;
        };
        // The steps of a case share one game, so each list also depends on the steps before it. In
        // the first case, bits 3 and 4 give 203 and 254, and hiding leaves just the smoke, 16. Bit
        // 13 is set while the character is hidden and shows nothing yet, but 419 appears with the
        // others once the option is cleared.
        std::vector<Step> steps;
    } kCases[] = {
        {"a hidden character doesn't show its lasting effects",
         kAnn,
         {{bits(kAnn, 1 << 3 | 1 << 4), "203 254"},
          {options(kAnn, kOptionHidden), "16"},
          {bits(kAnn, 1 << 3 | 1 << 4 | 1 << 13), "16"},
          {options(kAnn, 0), "16 203 254 419"}}},
        {"a monster's effects end when their bits are cleared",
         kHare,
         {{bits(kHare, 1 << 1 | 1 << 4 | 1 << 15), "254 420 667"}, {bits(kHare, 1 << 4), "254 540"}}},
        {"a status starts another effect when it ends",
         kAnn,
         {{status(kAnn, 97, true), "655"}, {status(kAnn, 97, false), "656"}}},
    };
    for (const auto& [what, who, steps] : kCases) {
        GameScreen game;
        game.Receive(PacketWriter(kTellStandingV6).U8(0).U32(kAnn).Skip(56).Text("Ann"));
        game.AddActor(kHare, 1063, {12, 10});
        int number = 0;
        for (const auto& [packet, effects] : steps) {
            PacketWriter sent = packet;
            game.Receive(sent);
            EXPECT_EQ(ListEffects(who), effects) << what << ", step " << ++number;
        }
    }
}
