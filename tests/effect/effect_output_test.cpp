// Runs every effect of the game from its start to its end, on a character beside the player. Checks what is
// visible, and from which side the sounds come.
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <map>
#include <ranges>
#include <set>

#include "core/is_among.h"
#include "core/wave.h"
#include "effect/effect_helpers.h"
#include "platform/sound.h"
#include "render/sound_mgr.h"
#include "sample/writers/sound_writer.h"
#include "session/character/jobs.h"
#include "shell/mode_mgr.h"
#include "tests/support/meadow_scene.h"
#include "world/actors/pc.h"
#include "world/effects/vex_effect.h"

namespace {

// Loads the same short sound for every file name.
class TestSound : public CWave {
public:
    static void Register() {
        constexpr std::uint32_t kRate = 22050;
        constexpr std::int16_t kQuiet = 1000;  // Quiet, because many sounds may play at once.
        platform::WriteWholeFile("data\\wav\\tone.wav",
                                 WriteWave(std::vector<std::int16_t>(kLength, kQuiet), kRate));
        static const TestSound prototype;
        static const bool isDone = (GetResMgr()->RegisterType("wav", "wav\\", &prototype), true);
        static_cast<void>(isDone);
    }
    CRes* Clone() const override { return new TestSound; }
    bool Load(const char*) override { return CWave::Load("wav\\tone.wav"); }

    static constexpr int kLength = 100;
};

// Counts the requests that effects send to the game mode, for example to shake the camera or to let the
// player speak.
class RequestCountingMode : public CMode {
public:
    void OnInit(const char*) override { calls = 0; }
    void OnUpdate() override {}
    void Answer(RequestCall&) override { ++calls; }

    static inline int calls = 0;
};

// What the test has seen of one part of an effect, or of the animation that the effect plays from a `.str`
// file.
struct ElementRecord {
    int seen = 0;  // The number of ticks in which the part was visible.
    bool moves = false, isThere = true;
    // Hashes of the last tick's frame with the part (`look`) and without it (`nothing`).
    std::size_t look = 0, nothing = 0;
};
using Elements = std::map<EffectPart*, ElementRecord>;

// The state of the owner that effects may change.
struct OwnerState {
    std::uint32_t flags, color;
    float rotation;
    ActorState state;
    std::size_t marks;
    bool operator==(const OwnerState&) const = default;
};

struct Loudness {
    int left = 0, right = 0;

    static constexpr int kNoise = 10;
    bool IsSilent() const { return std::max(left, right) <= kNoise; }
    bool IsCentred() const { return !IsSilent() && std::abs(left - right) <= kNoise; }
};

class EffectOutput : public testing::Test {
protected:
    EffectOutput() {
        constexpr int kFadesIn = 40, kFarAway = 1200;
        scene.view.m_targetDistance = kFarAway;  // From far away, more of the effects is visible.
        const Cell toTheRight{MeadowScene::kPlace.x + 2, MeadowScene::kPlace.y};
        owner->AppearStanding({.id = 3, .job = kSwordman, .cell = toTheRight});
        for (int tick = 0; tick < kFadesIn; ++tick) scene.Tick();
        g_modeMgr.SetFactory(CModeMgr::kGame, [] { return std::make_unique<RequestCountingMode>(); });
        g_modeMgr.Enter(CModeMgr::kGame, "");
        TestSound::Register();
        platform::SetSoundCapture(true);
        g_soundMode = kSound3D;
        EXPECT_TRUE(g_soundMgr.Init({}));
    }
    ~EffectOutput() override {
        g_soundMgr.Shutdown();
        g_soundMode = kSoundOff;
        platform::SetSoundCapture(false);
        g_modeMgr.Leave();
    }

    void RunEffect(int id) {
        // In ticks. Effects that haven't been visible yet get more time.
        constexpr int kTicks = 400, kLate = 500;
        constexpr int kOnItsWay = 20;
        // Each effect gets the same random numbers, whichever effects ran before.
        std::srand(static_cast<unsigned>(id));
        const OwnerState body = GetOwnerState();
        const int calls = RequestCountingMode::calls;
        CVexEffect* effect = Launch(id);
        ElementRecord clip;
        Elements elements;
        for (int tick = 0; tick < (visibleEffects.contains(id) ? kTicks : kLate); ++tick) {
            scene.Tick();
            if (GetOwnerState() != body) ownerChangingEffects.insert(id);
            // Pretends that the owner was drawn. Only then does the next tick reset the owner's
            // `m_visualFlags`, which the effect may have set.
            owner->m_drawn = true;
            if (!owner->HoldsEffect(effect)) break;
            if (tick == kOnItsWay && StartsOthers(id)) launchingEffects.insert(id);
            CheckMovement(*effect, clip);
            RecordElements(*effect, elements);
        }
        for (const auto& element : elements) ReportElement(id, element.second);
        if (clip.moves) clips.insert(id);
        if (RequestCountingMode::calls != calls) requestingEffects.insert(id);
        const Loudness heard = MeasureLoudness();
        if (!heard.IsSilent()) sounds.insert(id);
        if (heard.IsCentred()) everywhere.insert(id);
        for (CGameActor* actor : {static_cast<CGameActor*>(owner), scene.monster}) actor->ReleaseAllEffects();
        owner->SetColor(255, 255, 255, 255);
        scene.Tick();
    }
    // Launches the effect with the monster as its target. The level is 5, because some effects have one part
    // per level.
    CVexEffect* Launch(int id) {
        CVexEffect* effect = owner->LaunchEffect(id);
        effect->SetTarget(scene.monster->m_pos);
        effect->SetLevel(5);
        effect->m_targetId = scene.monster->m_gid;
        return effect;
    }
    bool StartsOthers(int id) const {
        for (int other = 0; other < kTestEffect; ++other)
            if (other != id && (owner->HasEffect(other) || scene.monster->HasEffect(other))) return true;
        return false;
    }
    // Returns the name of the part's image, or an empty string if it has none. Digits are removed from the
    // name, because some effects select one of several images at random.
    static std::string GetImageName(EffectPart& element) {
        constexpr const char* kUsual = "sprite\\npc\\guide.act";
        const CTexture* texture = static_cast<CEffectPrim&>(element).GetTexture(0);
        const char* sprite = element.GetActName();
        std::string name = texture != nullptr ? texture->GetName() : sprite != nullptr ? sprite : kUsual;
        if (texture == &g_dummyTexture || name == kUsual) return "";
        std::erase_if(name, [](char letter) { return letter >= '0' && letter <= '9'; });
        return name;
    }
    OwnerState GetOwnerState() const {
        return {owner->m_visualFlags, owner->m_color, owner->m_rotation, owner->m_state,
                owner->Marks().GetAll().size()};
    }
    // Sets `moves` if the object is drawn differently than at the last call. Does nothing if `moves` is
    // already set.
    void CheckMovement(CGameObject& object, ElementRecord& watched) {
        if (watched.moves) return;
        object.Render(scene.view.m_viewMatrix);
        const std::size_t look = g_renderer->GetSceneHash();
        g_renderer->ResetLists();
        // The hash without the object. It changes when the content of a texture has changed. In this case,
        // the two frames can't be compared.
        const std::size_t nothing = g_renderer->GetSceneHash();
        if (watched.seen > 0 && nothing == watched.nothing) watched.moves = look != watched.look;
        if (look != nothing) ++watched.seen;
        watched.look = look;
        watched.nothing = nothing;
    }
    void RecordElements(const CVexEffect& effect, Elements& elements) {
        const int id = effect.GetEffectId();
        for (auto& element : elements) element.second.isThere = false;
        for (EffectPart* part : effect.GetParts()) {
            ElementRecord& element = elements[part];
            const bool wasSeen = element.seen > 0;
            CheckMovement(*part, element);
            element.isThere = true;
            if (wasSeen || element.seen == 0) continue;
            visibleEffects.insert(id);
            pictures.emplace(id, GetImageName(*part));
        }
        std::erase_if(elements, [&](const auto& element) {
            if (!element.second.isThere) ReportElement(id, element.second);
            return !element.second.isThere;
        });
    }
    void ReportElement(int id, const ElementRecord& element) {
        if (element.seen == 0) unseen.insert(id);
        if (element.seen > 1 && !element.moves) still.insert(id);
    }
    // Returns the volume of the sounds that have begun since the last call. Some sound libraries start a
    // sound late, so this records for much longer than a sound lasts.
    static Loudness MeasureLoudness() {
        Loudness loudest;
        const std::vector<std::int16_t> heard = platform::CaptureSound(20 * TestSound::kLength);
        for (std::size_t i = 0; i < heard.size(); i += 2) {
            loudest.left = std::max<int>(loudest.left, heard[i]);
            loudest.right = std::max<int>(loudest.right, heard[i + 1]);
        }
        return loudest;
    }

    static constexpr int kTestEffect = 999;  // The id of the effects that tests define.

    MeadowScene scene{64, 48};
    CPc* owner = scene.world.AddActor(std::make_unique<CPc>());
    // The ids of the effects that do something, one set for each: show a moving clip, have a visible part,
    // change their owner, send requests to the game mode, launch other effects, and play sounds.
    std::set<int> clips, visibleEffects, ownerChangingEffects, requestingEffects, launchingEffects, sounds;
    std::set<std::pair<int, std::string>> pictures;  // Effects, with the images of their parts.
    std::set<int> unseen, still;  // Effects with a part that was never visible or never moved.
    std::set<int> everywhere;     // Effects whose sound doesn't come from one side.
};

}  // namespace

TEST_F(EffectOutput, EveryEffectIsVisibleOrAudible) {
    // Effect 165 shows an image or none at random, and effect 803 shows icons of random skills.
    constexpr int kVisibleAtRandom[] = {165, 803};
    constexpr int kWithRandomImages[] = {165, 281, 284, 349, 351, 352, 354, 355, 356, 803};
    constexpr int kAudibleAtRandom = 95;
    std::set<int> lostClips, bare, silent;
    for (int id = 0; id < kTestEffect; ++id) {
        const EffectRow* row = FindEffectRow(id);
        if (row == nullptr) continue;
        RunEffect(id);
        if (pictures.contains({id, ""})) bare.insert(id);
        if (row->clip.name != nullptr && !clips.contains(id)) lostClips.insert(id);
        const auto has = [id](const auto& effects) { return effects.contains(id); };
        if (has(visibleEffects) || has(clips) || has(ownerChangingEffects) || has(requestingEffects) ||
            has(launchingEffects) || has(sounds))
            continue;
        silent.insert(id);
        unseen.erase(id);
    }
    for (const int id : kVisibleAtRandom) silent.erase(id);
    std::erase_if(pictures, [&](const auto& picture) { return IsAmong(kWithRandomImages, picture.first); });
    sounds.erase(kAudibleAtRandom);
    EXPECT_EQ(lostClips, std::set<int>{});
    const std::set<int> plain = {669, 673};  // A flash and a fog. They have one colour and need no image.
    EXPECT_EQ(bare, plain);
    const std::set<int> partlySeen = {
        162, 163, 333,       // Most of the snow, petals and leaves is outside the frame.
        651, 695,            // The highest of these motes are too pale to be visible.
        551, 555, 849, 931,  // An invisible part moves, and leaves visible effects on its way.
    };
    EXPECT_EQ(unseen, partlySeen);
    const std::set<int> standing = {
        63,  895, 896,  // A dome, and blades of light.
        160,            // The mark of a party member.
        711,            // A curtain of rain.
    };
    EXPECT_EQ(still, standing);
    const std::set<int> nothing = {
        19, 105, 161, 198, 243, 357, 443, 489, 490, 511, 591,
        // Do nothing. Other code only checks whether they run.
        657, 658, 659, 660, 661, 662, 663, 664, 855, 968, 974,
        605,                 // Only ends another effect.
        164,                 // Shows the player's statuses, and there are none.
        808,                 // The sample game has no icon for this effect.
        166, 792, 824, 925,  // Leave copies of their owner behind.
        229,                 // Clouds that are hidden until the player is high above the ground.
    };
    EXPECT_EQ(silent, nothing);
    const std::set<int> heardByAll = {218, 219, 220, 245, 301, 553, 648, 682, 683, 684,
                                      685, 686, 729, 730, 751, 769, 771, 776, 791, 794,
                                      797, 799, 802, 805, 825, 830, 891, 913, 942, 944};
    EXPECT_EQ(everywhere, heardByAll);

    // Checks that the list `effects` has `count` ids. If it has fewer, an effect has stopped working. If it
    // has more because you have added effects, raise the number below.
    const auto expect = [](const char* what, std::size_t count, const auto& effects) {
        std::string ids;
        for (const int id : effects) ids += " " + std::to_string(id);
        EXPECT_EQ(std::ranges::size(effects), count) << what << ":" << ids;
    };
    expect("effects that draw something", 837, std::views::keys(pictures));
    expect("effects with sounds", 348, sounds);
    expect("effects that change their owner", 112, ownerChangingEffects);
    expect("effects that send requests", 30, requestingEffects);
    expect("effects that start other effects", 6, launchingEffects);
}

// The owner moves to the other side of the player before the sound begins. Only a sound that belongs to the
// owner may move along.
TEST_F(EffectOutput, SoundsComeFromTheirPosition) {
    constexpr int kId = kTestEffect, kLate = 5;
    static constexpr EffectRow kHere{
        kId, 20, {}, [](CVexEffect& fx) { PlaySoundAtEffect(fx, kLate, "a.wav"); }};
    static constexpr EffectRow kOnOwner{
        kId, 20, {}, [](CVexEffect& fx) { fx.PlaySoundAtOwner(kLate, "a.wav"); }};
    static constexpr EffectRow kForAll{
        kId, 20, {}, [](CVexEffect& fx) { PlaySoundAtListener(fx, kLate, "a.wav"); }};
    const auto play = [&](const EffectRow& row) {
        RegisterEffectRows(&row, 1);
        owner->PlaceOn({MeadowScene::kPlace.x + 2, MeadowScene::kPlace.y});
        owner->LaunchEffect(kId);
        scene.Tick();
        owner->PlaceOn({MeadowScene::kPlace.x - 2, MeadowScene::kPlace.y});
        for (int tick = 0; tick < kLate; ++tick) scene.Tick();
        return MeasureLoudness();
    };
    const Loudness here = play(kHere), onOwner = play(kOnOwner);
    EXPECT_GT(here.right, here.left + Loudness::kNoise);
    EXPECT_GT(onOwner.left, onOwner.right + Loudness::kNoise);
    EXPECT_TRUE(play(kForAll).IsCentred());
}
