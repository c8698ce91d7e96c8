// Tests everything that can be drawn on or around an actor. Showing a thing must change the frame, and hiding
// it must leave no trace.
#include <gtest/gtest.h>

#include <functional>

#include "core/emblem_res.h"
#include "core/file.h"
#include "platform/files.h"
#include "sample/writers/picture_writer.h"
#include "session/character/jobs.h"
#include "session/character/player_state.h"
#include "session/companions/companions.h"
#include "session/guild/emblem_cache.h"
#include "session/session_tables.h"
#include "session/skills/status_ids.h"
#include "tests/support/meadow_scene.h"
#include "world/actors/msg_effect.h"
#include "world/actors/npc_jobs.h"
#include "world/objects/ground_scope.h"
#include "world/objects/item.h"
#include "world/objects/mouse_pointer.h"
#include "world/objects/skill.h"
#include "world/skills/show_skill.h"
#include "world/view/pick.h"
#include "world/weather/weather.h"

namespace {

// Draws the meadow scene into a pixel array, changes one thing, draws again and compares the
// arrays exactly, so a single differing pixel counts. The fixture supplies a standing swordsman
// and helpers that build toggles, functions that show a thing on `true` and take it away on
// `false`. Things that need time are awaited over many ticks, while equipment, disguises and
// visual flags are compared without a tick between the frames. Drawing also fills the global
// `g_actorPickTree`, so the tests clear it before the frames whose pickable actors they check.
constexpr int kHare = 1063, kWoodenFigure = 1287, kSwordMercenary = 6040;
constexpr int kArcher = 1016, kMandrake = 1020;
// Object ids. The things that tests add share `kNewActor`, so one lookup in the pick tree fits
// them all, but the old one must be gone before the next is added.
constexpr int kPerson = 3, kNewActor = 4;

using Toggle = std::function<void(bool isThere)>;

// A scene with a swordsman beside the player. Nothing moves by itself.
class ActorDrawing : public testing::Test {
protected:
    // Three cells from the player along x. `kBefore` is three more cells away along y, so what
    // stands there has its own place in the frame.
    static constexpr Cell kBeside{MeadowScene::kPlace.x - 3, MeadowScene::kPlace.y};
    static constexpr Cell kBefore{kBeside.x, kBeside.y - 3};

    ActorDrawing() {
        scene.world.RemoveObject(scene.monster);
        scene.view.m_targetDistance = 220;
        // Brings the camera to the new distance at once. A camera still on its way would change
        // the frames by itself and spoil the comparisons.
        scene.view.JumpToTargets();
        person = scene.world.AddActor(std::make_unique<CPc>());
        person->AppearStanding({.id = kPerson,
                                .job = kSwordman,
                                .sex = 1,
                                .cell = kBeside,
                                .direction = 4,
                                .speed = 150,
                                .head = 1});
        RunTicks(4);
    }

    // Steps the global weather once after each scene tick, so both advance at the same rate. Zero
    // or a negative number runs nothing.
    void RunTicks(int ticks) {
        while (ticks-- > 0) {
            scene.Tick();
            g_weather.Process();
        }
    }
    // Runs ticks until the frame is equal to `picture`, or different if `isSame` is false. Returns false if
    // that doesn't happen within `ticks`.
    bool WaitForPicture(const std::vector<std::uint32_t>& picture, bool isSame, int ticks) {
        // A frame is drawn only after every fourth tick, so 100 ticks give 25 comparisons. The
        // first comes after four ticks, and a change that lasts for less than four may be missed.
        constexpr int kStep = 4;
        for (; ticks > 0; ticks -= kStep) {
            RunTicks(kStep);
            if ((scene.DrawFrame() == picture) == isSame) return true;
        }
        return false;
    }

    // Copies the sprite of the archer's arrow to a new sprite with this name, which the sample game doesn't
    // have.
    static void CopyArrow(const std::string& name) {
        for (const char* ending : {".spr", ".act"}) {
            const std::string folder = "sprite\\몬스터\\";
            CFile arrow;
            EXPECT_TRUE(arrow.Open((folder + "skel_archer_arrow" + ending).c_str()));
            // `CFile` gets the name without `data\`, but writing to the disk needs the full path.
            // Both files are copied, since a sprite consists of its images and its animation.
            platform::WriteWholeFile("data\\" + folder + name + ending, arrow.Bytes());
        }
    }

    // --- Ways to show and hide things. What `RunOnce` shows disappears by itself.

    Toggle ToggleCondition(BodyState body, std::uint32_t option, std::uint32_t health) {
        // Switching off resets all three values, not just the one that was set. The values are
        // captured by copy because the toggle runs after this method has returned.
        return [=, this](bool on) {
            person->SetEffectState(on ? body : kBodyWell, on ? option : 0, on ? health : 0, true);
        };
    }
    // Ignores `false`. The caller's wait for the earlier picture then proves that the thing ends
    // without help.
    static Toggle RunOnce(std::function<void()> begin) {
        return [=](bool on) {
            if (on) begin();
        };
    }
    // Remembers what `make` returns in the single slot `m_object`. So each showing must be
    // followed by its hiding before another object is shown, and the object must still exist at
    // that time.
    Toggle ToggleObject(std::function<CGameObject*()> make) {
        return [=, this](bool on) {
            if (on)
                m_object = make();
            else
                scene.world.RemoveObject(m_object);
        };
    }
    Toggle ToggleActor(int job) {
        return ToggleObject([=, this] { return AddNpc(job); });
    }
    // Shows the corpse of a monster. Waits until the dying monster itself has left the world.
    Toggle ShowCorpse(int job) {
        // `person` must be the last actor in the world before this runs. The new monster is added
        // behind it, so the wait is over once `person` is last again, and the frames drawn later
        // show the corpse without the monster.
        return RunOnce([=, this] {
            AddNpc(job)->OnDied();
            while (!scene.world.GetActors().empty() && scene.world.GetActors().back() != person) RunTicks(1);
        });
    }
    // The shooter is outside the frame, so that only its projectile is visible.
    Toggle ToggleProjectile(int job) {
        return ToggleObject([=, this] {
            CGameActor* shooter = AddNpc(job);
            // Moves the shooter away before any frame is drawn. Its target is set before the
            // attack state, so that the attack has somebody to aim at. Hiding removes the shooter,
            // so no further shots follow.
            shooter->PlaceOn({kBeside.x - 20, kBeside.y});
            shooter->m_targetId = kPerson;
            shooter->SetState(kStateAttack);
            return shooter;
        });
    }
    // Serves monsters, mercenaries, flags and portals alike, because `MakeNpc` makes the object
    // that fits the job. The world owns the actor, and the returned pointer is valid until it is
    // removed.
    CGameActor* AddNpc(int job) {
        CGameActor* actor = scene.world.AddActor(MakeNpc(job));
        actor->AppearStanding({.id = kNewActor, .job = job, .cell = kBefore, .speed = 150});
        return actor;
    }

    MeadowScene scene{160, 160};
    CPc* person;

private:
    // Not owned. The world holds the object, and `RemoveObject` takes it out.
    CGameObject* m_object = nullptr;
};

TEST_F(ActorDrawing, ObjectsAreVisibleOnlyWhileTheyExist) {
    CopyArrow("mandragora_atk");
    // Makes a toggle from a start method of the weather. `start` is captured by copy, because the
    // parameter no longer exists when the toggle runs.
    const auto weather = [&](void (CWeather::*start)()) {
        return [&, start](bool on) {
            // No other weather can begin until the old one has faded out.
            constexpr int kFadeOutTicks = 320;
            if (on) return (g_weather.*start)();
            g_weather.EndWeather();
            RunTicks(kFadeOutTicks);
        };
    };
    // Each row has a name for failure messages, a toggle, and whether the pick tree must contain
    // `kNewActor` while the thing is shown. Rows that leave out the last value expect that nothing
    // new can be pointed at.
    const struct {
        const char* what;
        Toggle put;
        bool isPointedAt = false;
    } kThings[] = {
        {"the body of another job", [&](bool on) { person->SetJob(on ? kMagician : kSwordman); }},
        {"the sprite of a monster on a character", [&](bool on) { person->SetSpriteJob(on ? kHare : -1); }},
        {"a turned head", [&](bool on) { person->TurnHead(on ? 1 : 0); }},
        {"an orc's head", ToggleCondition(kBodyWell, kOptionOrcHead, 0)},
        {"a cart", ToggleCondition(kBodyWell, kOptionCart, 0)},
        {"a falcon", ToggleCondition(kBodyWell, kOptionFalcon, 0)},
        {"circling fire", ToggleCondition(kBodyWell, kOptionSight, 0)},
        {"circling sparks", ToggleCondition(kBodyWell, kOptionSight2, 0)},
        {"the hidden state", ToggleCondition(kBodyWell, kOptionHidden, 0)},
        {"the petrified state", ToggleCondition(kBodyStone, 0, 0)},
        {"the frozen state", ToggleCondition(kBodyFrozen, 0, 0)},
        {"the stunned state", ToggleCondition(kBodyStunned, 0, 0)},
        {"the sleeping state", ToggleCondition(kBodyAsleep, 0, 0)},
        {"the burning state", ToggleCondition(kBodyBurning, 0, 0)},
        {"the poisoned state", ToggleCondition(kBodyWell, 0, kHealthPoison)},
        {"the cursed state", ToggleCondition(kBodyWell, 0, kHealthCurse)},
        {"the silenced state", ToggleCondition(kBodyWell, 0, kHealthSilence)},
        {"an emotion", RunOnce([&] { person->Marks().ShowEmotion(1); })},
        {"the mark of a bad reputation", [&](bool on) { person->SetHonor(on ? -1 : 0); }},
        {"a damage number", RunOnce([&] { person->Marks().ShowNumber(1234, 0xffffffff, kMarkDigit); })},
        {"the mark of a miss", RunOnce([&] { person->Marks().ShowMiss(0xffff0000); })},
        {"a hare", ToggleActor(kHare), true},
        {"a mercenary", ToggleActor(kSwordMercenary), true},
        {"a wooden figure", ToggleActor(kWoodenFigure), true},
        {"a guild's flag", ToggleActor(kGuildFlagJob), true},
        {"a portal", ToggleActor(kPortalJob), true},
        {"a dead hare", ShowCorpse(kHare)},
        {"a dead mercenary", ShowCorpse(kSwordMercenary)},
        {"a dead wooden figure", ShowCorpse(kWoodenFigure)},
        {"an arrow", ToggleProjectile(kArcher)},
        {"the projectile of a mandrake", ToggleProjectile(kMandrake)},
        {"a shower of arrows", RunOnce([&] {
             constexpr int kShower = 47;
             ShowSkill(SkillMoment::Ground, {.skillId = kShower, .source = person, .cell = kBefore});
         })},
        {"an item on the ground", ToggleObject([&] {
             CItem* item = scene.world.AddItem(std::make_unique<CItem>());
             item->InitFromRecord(
                 {.name = "541", .objectId = kNewActor, .spot = {kBefore.x, kBefore.y, 8, 8}, .count = 1});
             return item;
         }),
         true},
        {"a trap", ToggleObject([&] {
             CSkill* trap = scene.world.AddSkill(std::make_unique<CSkill>(kNewActor));
             trap->InitFromRecord({.objectId = kNewActor, .job = 143, .cell = kBefore, .isShown = true});
             return trap;
         }),
         true},
        {"letters on the ground", ToggleObject([&] {
             // The letters carry the same id as the item and the trap, but their row leaves
             // `isPointedAt` false: they must be drawn without becoming something to point at.
             CGraffiSkill* letters = scene.world.AddSkill(std::make_unique<CGraffiSkill>(kNewActor));
             letters->Write("hello", kBefore);
             return letters;
         })},
        {"the area of a skill on the ground", RunOnce([&] {
             // The last argument is an end time, 1000 after the present time of the test clock.
             // The area therefore goes away by itself, which is what `RunOnce` expects.
             scene.world.AddObject(std::make_unique<CGroundScope>(kBefore, 79, TestClock::now + 1000));
         })},
        {"the mark of the attacked actor", ToggleObject([&] {
             auto* pointer = scene.world.AddObject(std::make_unique<CMousePointer>());
             pointer->Show(ConvertToWorld(kBefore), true);
             return pointer;
         })},
        {"the cell below the cursor", [&](bool on) { scene.view.m_cursorCell = {on, kBefore, 0xff00ff00}; }},
        {"the destination of a homunculus",
         [&](bool on) { g_session.m_homun.order = {.x = kBefore.x, .y = kBefore.y, .hasMove = on}; }},
        {"darkness",
         [](bool on) {
             // Clearing first in both cases leaves exactly one status when on and none when off.
             g_session.m_statusEffects.clear();
             if (on) g_session.m_statusEffects.push_back({.statusId = kDarknessStatus});
         }},
        {"snow", weather(&CWeather::StartSnow)},
        {"falling petals", weather(&CWeather::StartSakura)},
    };
    for (const auto& [what, put, isPointedAt] : kThings) {
        constexpr int kMaxTicksToAppear = 800, kMaxTicksToDisappear = 800;
        // Taken anew for each row, so a row is compared only with the frame just before it.
        const auto before = scene.DrawFrame();
        put(true);
        // Drops what earlier frames have entered. Since rows share one id, an old entry could
        // otherwise pass for the new thing.
        g_actorPickTree.Clear();
        EXPECT_TRUE(WaitForPicture(before, false, kMaxTicksToAppear)) << what << ": doesn't appear";
        EXPECT_EQ(g_actorPickTree.Find(kNewActor) != nullptr, isPointedAt) << what;
        put(false);
        // The frame must become equal to `before` in every pixel, so a remaining shade or a
        // shifted pose fails too.
        EXPECT_TRUE(WaitForPicture(before, true, kMaxTicksToDisappear)) << what << ": doesn't disappear";
    }
}

// Clothes, hair and weapons must appear in the next frame, without a tick.
TEST_F(ActorDrawing, EquipmentAppearsInTheNextFrame) {
    constexpr int kSword = 1130, kBuckler = 2104;
    const struct {
        const char* what;
        bool isSeenAtRest;
        Toggle put;
    } kLooks[] = {
        {"a hat", true, [&](bool on) { person->SetAccessory2Res(on ? 2 : 0); }},
        {"glasses", true, [&](bool on) { person->SetAccessory3Res(on ? 3 : 0); }},
        {"a ribbon", true, [&](bool on) { person->SetAccessory1Res(on ? 1 : 0); }},
        {"another hairstyle", true, [&](bool on) { person->SetHeadRes(on ? 4 : 1); }},
        {"dyed hair", true, [&](bool on) { person->SetHeadPalette(on ? 2 : 0); }},
        {"dyed clothes", true, [&](bool on) { person->SetBodyPalette(on ? 3 : 0); }},
        {"a robe", true, [&](bool on) { person->SetRobe(on ? 1 : 0); }},
        {"a sword", false, [&](bool on) { person->SetWeaponAndShield(on ? kSword : 0); }},
        {"a shield", false, [&](bool on) { person->SetWeaponAndShield(on ? kBuckler << 16 : 0); }},
    };
    // Standing comes first, because the attack state isn't undone afterwards. The ticks run before
    // the looks are tried, so within a look only `put` can change the frame.
    for (const bool isAtRest : {true, false}) {
        if (!isAtRest) {
            person->SetState(kStateAttack);
            RunTicks(16);
        }
        for (const auto& [what, isSeenAtRest, put] : kLooks) {
            const auto before = scene.DrawFrame();
            put(true);
            // At rest, a sword gives `false || false`, so the frame must stay the same. During the
            // attack the first part is true, and each look must be visible.
            EXPECT_EQ(scene.DrawFrame() != before, !isAtRest || isSeenAtRest) << what;
            put(false);
            EXPECT_TRUE(scene.DrawFrame() == before) << what;
        }
    }
}

TEST_F(ActorDrawing, StatusDisguisesMonsters) {
    CopyArrow("disguise");
    // All three jobs get the name of the copied sprite, so the result is the same on any day.
    for (const int job : {1312, 1389, 1272})  // The game selects one of these by the day of the month.
        g_session.m_tables.classNames.Set(job, "disguise");
    AddNpc(kHare);
    const auto before = scene.DrawFrame();
    g_session.m_statusEffects = {{.statusId = kSeesDisguisesStatus}};
    // The frame before has already entered the hare. Without this, the lookup below could succeed
    // even if the disguised hare weren't entered.
    g_actorPickTree.Clear();
    EXPECT_TRUE(scene.DrawFrame() != before);
    EXPECT_NE(g_actorPickTree.Find(kNewActor), nullptr) << "the disguised actor can still be pointed at";
}

TEST_F(ActorDrawing, VisualFlagsChangeTheBody) {
    constexpr int kSword = 1130;
    constexpr std::uint32_t kFigureFlags = kVisualSquash | kVisualSpin | kVisualBounce | kVisualShake;
    constexpr std::uint32_t kPlayerFlags =
        kVisualWeaponGlow | kVisualFootprints | kVisualRise | kVisualFall;  // Only players show these.
    // Values of `m_effectCounter`. Some flags are visible only at low values, others only at high ones.
    constexpr int kCounts[] = {5, 100};
    person->SetWeaponAndShield(kSword);
    // The weapon is seen during an attack but not at rest, so the flag for its glow needs this
    // state.
    person->SetState(kStateAttack);
    RunTicks(16);
    // Writes the state of the body directly and draws without a tick, so the counter keeps the
    // chosen value. One count that changes the frame is enough for `true`.
    const auto isSeen = [&](CRenderObject& body, std::uint32_t flag) {
        const auto before = scene.DrawFrame();
        bool isSeen = false;
        for (const int count : kCounts) {
            body.m_visualFlags = flag;
            body.m_effectCounter = static_cast<std::int16_t>(count);
            body.m_flashStep = 15;
            body.m_haloAlpha = 200;
            body.m_shrinkStep = body.m_growStep = 10;
            body.m_auraPhase = 0;
            if (scene.DrawFrame() != before) isSeen = true;
        }
        // Only the flag is cleared. The counter and the steps keep their values, and must have no
        // effect without it.
        body.m_visualFlags = 0;
        EXPECT_TRUE(scene.DrawFrame() == before) << flag;
        return isSeen;
    };
    // Job 0 stands for the person who is already there. For the others an actor is added, and
    // removed before the next one takes the same cell and id.
    for (const int job : {0, kHare, kSwordMercenary}) {
        CGameActor* body = job == 0 ? person : AddNpc(job);
        // Doubling visits one bit at a time, up to and including `kVisualTilt`. A flag with a
        // higher bit would need a new limit here.
        for (std::uint32_t flag = 1; flag <= kVisualTilt; flag *= 2) {
            // What each kind of body must show. `kVisualRise`, for example, is expected on the
            // person but not on the hare or the mercenary, while `kVisualAura` is expected on all
            // three.
            const bool isShown = job == 0       ? flag != kVisualFootprints
                                 : job == kHare ? (flag & kPlayerFlags) == 0
                                                : (flag & (kFigureFlags | kVisualAura)) != 0;
            EXPECT_EQ(isSeen(*body, flag), isShown) << job << " " << flag;
        }
        if (body != person) scene.world.RemoveObject(body);
    }
}

TEST_F(ActorDrawing, GuildFlagsShowTheirEmblem) {
    for (const int guild : {5, 6}) {
        // One solid colour for each guild, 576 pixels in all, so that the two emblems can't look
        // alike.
        const std::vector<std::uint32_t> pixels(24 * 24, guild == 5 ? 0xffff0000 : 0xff0000ff);
        const std::string picture = WriteBmp({24, 24, pixels});
        // Stored with version 1 before the flag asks for it. `SetGuild` below must name the same
        // guild and version to find it.
        SaveEmblem(PackEmblem({reinterpret_cast<const std::uint8_t*>(picture.data()), picture.size()}), guild,
                   1);
    }
    CGameActor* flag = AddNpc(kGuildFlagJob);
    RunTicks(4);
    auto before = scene.DrawFrame();
    for (const int guild : {5, 6}) {
        flag->SetGuild(guild, 1);
        EXPECT_TRUE(WaitForPicture(before, false, 100)) << guild;
        // The next guild is compared with this emblem and not with the bare flag, so the second
        // pass proves that one emblem replaces another.
        before = scene.DrawFrame();
    }
}

}  // namespace
