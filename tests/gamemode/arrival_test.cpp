// Tests what the player sees and hears on arriving at a map, and which state of the last map is dropped.
#include <set>

#include "gamemode/input/attack_rules.h"
#include "gamemode/map/map_properties.h"
#include "platform/clock.h"
#include "platform/files.h"
#include "platform/sound.h"
#include "render/sound_mgr.h"
#include "sample/writers/sound_writer.h"
#include "sample/writers/sprite_writer.h"
#include "session/character/player_state.h"
#include "session/character/weapon_class.h"
#include "session/map/map_rules.h"
#include "session/map/map_state.h"
#include "session/options.h"
#include "session/session_tables.h"
#include "session/skills/effect_ids.h"
#include "session/skills/hit_sounds.h"
#include "session/skills/status_ids.h"
#include "shell/client_info.h"
#include "tests/support/game_screen.h"
#include "world/actors/npc.h"
#include "world/effects/vex_effect.h"
#include "world/view/view.h"

namespace {

constexpr int kMe = GameScreen::kMe, kAnn = 8;

// Enters a map with this name. Its ground is the same as on the map before.
void Arrive(GameScreen& game, const std::string& map) {
    // The map is built anew and written under the given name before the mode changes, because
    // Enter gets nothing but this name. Leave comes first, so that the running mode has ended when
    // the next one starts.
    SmallMap small(10, 10);
    game.screen.Folder().Write(map, WriteWorld(small.world));
    g_modeMgr.Leave();
    g_modeMgr.Enter(CModeMgr::kGame, map.c_str());
    for (int i = 0; i < 3; ++i) game.screen.Wait(300);  // Until the map has faded in.
}

}  // namespace

// Goes through all the maps in one game, so each arrival also has to remove the effect of the map
// before: on yuno.rsw only the clouds may remain, not the snow of xmas.rsw.
TEST(Arrivals, ShowSkyWeatherAndFog) {
    constexpr int kNothing = 0;
    // These are static so that the lambda below can loop over them without capturing them.
    static constexpr int kSeen[] = {kSnowEffect, kCherryPetalsEffect,     kFireworksEffect,
                                    kFogEffect,  kCloudsBelowTowerEffect, kCloudsEffect,
                                    kStarsEffect};
    // The rows replace the real effects with ones that draw nothing and last far longer than the
    // test. They are static, so the pointer given to RegisterEffectRows stays valid after the test
    // has ended.
    static const std::vector<EffectRow> rows = [] {
        std::vector<EffectRow> all;
        for (const int id : kSeen) all.push_back({id, 100000, {}, [](CVexEffect&) {}});
        return all;
    }();
    RegisterEffectRows(rows.data(), rows.size());
    // Each map shows at most one of the effects. With kNothing, none of the ids in kSeen may be
    // found on the player.
    constexpr struct {
        const char* map;
        int effect;
        std::uint32_t background;
    } kMaps[] = {
        {"field.rsw", kNothing, 0x000000},         {"xmas.rsw", kSnowEffect, 0x000000},
        {"yuno.rsw", kCloudsEffect, 0x99ccff},     {"einbroch.rsw", kFogEffect, 0x000000},
        {"0021@mist.rsw", kStarsEffect, 0x290086}, {"garden.rsw", kCherryPetalsEffect, 0x000000},
        {"feast.rsw", kFireworksEffect, 0x000000}, {"moor.rsw", kNothing, 0x405060},
    };
    GameScreen game;
    // These two maps get their weather from the table alone: "sakura" has to give cherry petals,
    // and "pokjuk" fireworks.
    g_etcInfo.mapWeather = {{"garden.rsw", "sakura"}, {"feast.rsw", "pokjuk"}};
    // The third text is the fog color. It has to come back as the background 0x405060 of moor.rsw,
    // which needs fog to be switched on in the options.
    g_session.m_tables.fogTable["moor.rsw"] = {"0.1", "0.9", "0x405060", "1"};
    g_session.m_options.isFogOn = true;
    for (const auto& [map, effect, background] : kMaps) {
        Arrive(game, map);
        for (const int id : kSeen) EXPECT_EQ(game.Player().HasEffect(id), id == effect) << map << " " << id;
        EXPECT_EQ(game.screen.Pixel(0, 0), background) << map;
    }
    // The table is global and would otherwise reach the tests that run after this one.
    g_etcInfo.mapWeather.clear();
}

TEST(Arrivals, ResetTheRulesOfTheLastMap) {
    GameScreen game;
    // Puts the rules in force into one text, so that a failed comparison shows which rule differs.
    // Ann is added on each call because the attack check needs an actor in the current mode. The
    // side comes last and is written even when no rule applies.
    const auto describe = [&] {
        std::string text;
        const TestActor* ann = game.AddActor(kAnn, 0, {12, 10});
        if (IsAttackable(game.Mode(), *ann)) text += "may be attacked, ";
        if (AreRanksShown()) text += "ranks, ";
        if (g_session.m_map.isBattle) text += "battle, ";
        if (g_session.m_options.isMinEffect) text += "simple effects, ";
        if (game.Mode().m_mapSettings.bossCell) text += "a boss, ";
        return text + std::to_string(g_session.m_map.side);
    };
    Arrive(game, "arena.rsw");
    // The state after a plain arrival is measured rather than spelled out. The second arrival has
    // to lead back to exactly this text.
    const std::string before = describe();
    // All the rule bytes are 1, so the test doesn't depend on which byte holds which rule.
    std::vector<std::uint8_t> rules(25, 1);
    for (PacketWriter packet :
         {PacketWriter(kTellMapProperty).U16(3), PacketWriter(kTellMapType).U16(6),
          PacketWriter(kTellMapRules).U16(20).Bytes(rules), PacketWriter(kTellSide).U32(kMe).Skip(24).U8(2),
          PacketWriter(kTellBoss).U8(1).U32(5).U32(5).Skip(8)})
        game.Receive(packet);
    EXPECT_EQ(describe(), "may be attacked, ranks, battle, simple effects, a boss, 2");
    Arrive(game, "field.rsw");
    EXPECT_EQ(describe(), before);
}

// The condition is sent before the arrival and the effects are checked after it, so they must
// outlast the change of maps. The second round sends a condition of 0 and proves that neither
// effect stays on a healthy player.
TEST(Arrivals, KeepPoisonAndBlindness) {
    constexpr int kOwnEffects[] = {kDarkVeilEffect, kPoisonFogEffect};
    static constexpr EffectRow kRows[] = {{kDarkVeilEffect, 100000, {}, [](CVexEffect&) {}},
                                          {kPoisonFogEffect, 100000, {}, [](CVexEffect&) {}}};
    RegisterEffectRows(kRows, std::size(kRows));
    GameScreen game;
    for (const bool isIll : {true, false}) {
        const int health = isIll ? kHealthBlind | kHealthPoison : 0;
        game.Receive(PacketWriter(kTellConditionV2).U32(kMe).U16(0).U16(health).U32(0));
        Arrive(game, "field.rsw");
        for (const int effect : kOwnEffects) EXPECT_EQ(game.Player().HasEffect(effect), isIll) << effect;
    }
}

TEST(Arrivals, ShowTheWelcomeOnlyAfterTheLogin) {
    GameScreen game;
    GameScreen::CaptureChat();
    // The flag is set once, before the loop. The second round finds no welcome only if the first
    // arrival has cleared the flag.
    g_session.m_map.isFirstAfterLogin = true;
    for (const bool isGreeted : {true, false}) {
        Arrive(game, "field.rsw");
        EXPECT_EQ(game.TakeChatLines().find(MsgStr(kTextWelcome)) != std::string::npos, isGreeted);
    }
}

TEST(Arrivals, EndBindingStatusAndKeepCameraDistance) {
    constexpr float kDistance = 260;
    GameScreen game;
    // The move to another map has to end the first status and keep the one with id 5, which leaves
    // one of the two.
    g_session.m_statusEffects = {{.statusId = kFirstConfinementStatus}, {.statusId = 5}};
    game.Receive(PacketWriter(kTellMapMove).FixedText("small.gat", 16).U16(4).U16(5));
    EXPECT_EQ(g_session.m_statusEffects.size(), 1u);
    GetView()->m_targetDistance = kDistance;
    // Brings the camera to the target distance at once, so that the check after the arrival
    // doesn't meet a camera that is still moving.
    GetView()->JumpToTargets();
    Arrive(game, "field.rsw");
    EXPECT_EQ(GetView()->m_distance, kDistance);
}

// --- Sounds

namespace {

// A game with a sound device that plays nothing aloud. The test can read what would be heard.
class GameWithSound {
public:
    // Capturing is switched on and the mode is set before Init, so the sound manager starts with
    // both in place. The member m_game is built before this body runs and is destroyed after the
    // body of the destructor, so the sound manager shuts down while the game still exists.
    GameWithSound() {
        platform::SetSoundCapture(true);
        g_soundMode = kSound3D;
        EXPECT_TRUE(g_soundMgr.Init({}));
        m_game.screen.Folder().Write("wav\\bell.wav", Tone(50));
    }
    ~GameWithSound() {
        g_soundMgr.Shutdown();
        g_soundMode = kSoundOff;
        platform::SetSoundCapture(false);
    }
    GameScreen& operator*() { return m_game; }
    GameScreen* operator->() { return &m_game; }

    // Makes a square wave that changes its sign every 32 samples, which is about 345 Hz. 50 ms
    // give 22050 * 50 / 1000 = 1102 samples. The factor of type size_t comes first, so the product
    // isn't computed as an int, which would overflow for long tones.
    static std::string Tone(int milliseconds) {
        constexpr int kRate = 22050, kHalfWave = 32;
        std::vector<std::int16_t> samples(std::size_t{1} * kRate * milliseconds / 1000);
        for (std::size_t i = 0; i < samples.size(); ++i) samples[i] = i / kHalfWave % 2 == 0 ? 20000 : -20000;
        return WriteWave(samples, kRate);
    }
    // Returns from which side a sound is heard now: "left", "right", "both", or "" for silence.
    static std::string GetSoundSide() {
        // Each call takes the next 4000 frames out of the captured sound, so two calls in a row
        // hear different parts of it. The samples alternate between left and right, and the
        // loudest positive sample of each side is compared.
        constexpr std::size_t kFrames = 4000;
        constexpr int kNoise = 10;
        const std::vector<std::int16_t> heard = platform::CaptureSound(kFrames);
        int left = 0, right = 0;
        for (std::size_t i = 0; i + 1 < heard.size(); i += 2) {
            left = std::max<int>(left, heard[i]);
            right = std::max<int>(right, heard[i + 1]);
        }
        // Peaks below 10 count as silence, and so does an empty capture, where both stay 0. Sides
        // that differ by less than 10 count as equal: peaks of 5 and 5000 give "right", 5000 and
        // 5004 give "both".
        if (std::max(left, right) < kNoise) return "";
        return std::abs(left - right) < kNoise ? "both" : left > right ? "left" : "right";
    }
    // Returns all results of `GetSoundSide` during the next `moments` steps of 48 ms.
    std::set<std::string> CollectSoundSides(int moments) {
        // The set tells which sides were heard, but not when or how often. Expecting "" and "left"
        // thus demands a silent moment and one on the left, and rules out the right and the
        // middle.
        std::set<std::string> heard;
        for (int i = 0; i < moments; ++i) {
            m_game.screen.Wait(48);
            heard.insert(GetSoundSide());
        }
        return heard;
    }

private:
    GameScreen m_game;
};

}  // namespace

TEST(GameSounds, PacketsPlayRepeatAndStopSounds) {
    enum { kOnce, kAgain, kStops };
    // The order of the rows matters. The fourth row stops the sound that the third one repeats,
    // and the last row leaves Ann's sound running for the checks after the loop.
    const struct {
        const char* what;
        int action, from;
        // Expected from `GetSoundSide` at once, after one second, and after two.
        std::array<const char*, 3> heard;
    } kSounds[] = {
        {"a sound without a source", kOnce, 0, {"both", "", ""}},
        {"a sound from Ann", kOnce, kAnn, {"right", "", ""}},
        {"a repeated sound without a source", kAgain, 0, {"both", "both", "both"}},
        {"the repeated sound is stopped, and played a last time", kStops, 0, {"both", "", ""}},
        {"a repeated sound from Ann", kAgain, kAnn, {"both", "right", "right"}},
    };
    GameWithSound game;
    game->AddActor(kAnn, 0, {16, 10});
    for (const auto& [what, action, from, heard] : kSounds) {
        game->Receive(PacketWriter(kTellSound).FixedText("bell.wav", 24).U8(action).U32(1000).U32(from));
        // Each turn takes one second of game time, as long as the interval of 1000 in the packet.
        // A repeated sound is therefore heard again at the start of the next turn, and must be
        // silent in the middle of it.
        for (const char* ears : heard) {
            EXPECT_EQ(game.GetSoundSide(), ears) << what;
            game.GetSoundSide();  // Skips the rest of the sound.
            game->screen.Wait(500);
            EXPECT_EQ(game.GetSoundSide(), "") << what;
            game->screen.Wait(500);
        }
    }
    EXPECT_EQ(game.GetSoundSide(), "right");
    game->Receive(PacketWriter(kTellMapMove).FixedText("small.gat", 16).U16(4).U16(5));
    game.GetSoundSide();
    // Two intervals pass, so a sound that still repeated would have played again.
    game->screen.Wait(2000);
    EXPECT_EQ(game.GetSoundSide(), "") << "the sound isn't played on another map";
}

TEST(GameSounds, MotionsOfMonstersPlayTheirSounds) {
    GameWithSound game;
    ActionFile actions{.actions = {104, {4, ActionMotion{}}}, .events = {"bell.wav"}};
    // Motion 2 of every action refers to the first event, "bell.wav". So it doesn't matter which
    // action the standing monster shows.
    for (auto& action : actions.actions) action[2].event = 0;
    game->screen.Folder().Write("sprite\\몬스터\\crow.act", WriteActions(actions));
    CGameActor* crow = GetWorld()->AddActor(MakeNpc(1002));
    crow->AppearStanding({.id = 9, .job = 1002, .cell = {5, 10}, .speed = 100});
    crow->LoadSprite("몬스터\\crow");
    EXPECT_EQ(game.CollectSoundSides(12), (std::set<std::string>{"", "left"}));
}

TEST(GameSounds, HitsSoundAtTheirTarget) {
    constexpr int kMonster = 1002;
    GameWithSound game;
    // The game plays one of several sounds at random, so this writes files for all of them.
    for (int i = 0; i < 50; ++i)
        game->screen.Folder().Write("wav\\" + GetWeaponHitSound(kBareHands), GameWithSound::Tone(50));
    // The target stands to the left of the player. A sound placed at the attacker would be heard
    // on both sides instead.
    game->AddActor(9, kMonster, {5, 10});
    game->Player().ProcessAttack({.damage = 5, .targetId = 9});
    EXPECT_EQ(game.CollectSoundSides(20), (std::set<std::string>{"", "left"}));
}

TEST(GameSounds, MapMusicFollowsTheOption) {
    GameWithSound game;
    // The file holds wave data in spite of its name. The silence checked next shows that what is
    // heard later comes from the arrival.
    platform::WriteWholeFile("bgm\\01.mp3", GameWithSound::Tone(500));
    EXPECT_EQ(game.GetSoundSide(), "");
    Arrive(*game, "field.rsw");
    const auto becomes = [&](bool isHeard) {
        constexpr int kTimeout = 500;  // The music starts and stops on another thread.
        // Tries up to 500 times with 5 ms of real time in between, which is at least 2.5 seconds,
        // and returns as soon as the state fits.
        for (int i = 0; i < kTimeout; ++i) {
            if ((game.GetSoundSide() != "") == isHeard) return true;
            platform::SleepMilliseconds(5);
        }
        return false;
    };
    EXPECT_TRUE(becomes(true));
    // The music already plays, so it is switched off first. The second round then proves that it
    // starts again. The request comes after the change of the option, because it makes the game
    // act on the new value.
    for (const bool isOn : {false, true}) {
        g_session.m_options.isBgmOn = isOn;
        Ask(kModeMusicSwitched);
        EXPECT_TRUE(becomes(isOn)) << isOn;
    }
}
