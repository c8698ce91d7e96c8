/*
 * Connects effect numbers with the code that draws them. Each table row holds a number, a
 * duration, optional `.str` animation files and a function, and `RegisterSpriteEffects` hands all
 * five tables over. The functions are called frame after frame, so each one checks the frame
 * itself or leaves that to the helper it calls, and must not launch something unconditionally. The
 * small functions before the tables bundle settings that several rows share or that are too long
 * for a row.
 */
#include "effect/catalogue.h"
#include "effect/sprites/sprites.h"
#include "session/options.h"
#include "session/session.h"

namespace {

// ---- Sprites at the owner

void ShowSprite(CVexEffect& fx, const char* sprite) { ShowSpriteOnOwner(fx, {sprite}); }
// Differs from `ShowSprite` only in the second field of `OwnerSprite`. Rows that need another
// value there fill in an `OwnerSprite` themselves.
void ShowSlowSprite(CVexEffect& fx, const char* sprite) { ShowSpriteOnOwner(fx, {sprite, 4}); }
// A looping sprite has no end of its own; the duration in the row decides how long it is seen.
void ShowLoopingSprite(CVexEffect& fx, const char* sprite) {
    ShowSpriteOnOwner(fx, {.sprite = sprite, .loops = true});
}

// Returns a sprite on the ground. Unlike the other sprites, it is hidden by objects in front of it.
OwnerSprite MakeGroundSprite(const char* sprite) {
    // Negative y is up, so the sprite lies one unit above the ground. `renderFlags` replaces the
    // default flags instead of adding to them, so a flag that isn't named here is off.
    return {.sprite = sprite, .y = -1, .loops = true, .renderFlags = kRenderBlended};
}
// Used for the rows that last only 23 frames. The sprite loops, so its own length doesn't have to
// match that.
void ShowGroundSprite(CVexEffect& fx, const char* sprite) { ShowSpriteOnOwner(fx, MakeGroundSprite(sprite)); }

void ShowFirecracker(CVexEffect& fx, const char* sprite) {
    // Played at the listener rather than at the owner, unlike the sounds of most other rows.
    PlaySoundAtListener(fx, 0, "effect\\itempokjuk.wav");
    ShowSlowSprite(fx, sprite);
}

void ShowBurningGround(CVexEffect& fx) {
    // A copy of the common ground sprite, so the change of `ticks` below affects this effect
    // alone.
    OwnerSprite fire = MakeGroundSprite("이팩트\\화염진");
    // Drawn anew for each effect, so that fires burning next to each other don't flicker in step.
    fire.ticks = 3 + Random(5);
    ShowSpriteOnOwner(fx, fire);
}

void ShowEarthquake(CVexEffect& fx) {
    fx.PlaySoundAtOwner(0, "effect\\earth_quake.wav");
    ShowSlowSprite(fx, "이팩트\\어스퀘이크");
    // Three shakes, 35 frames apart. The last one, at frame 70, still fits into the 100 frames of
    // the row; a row shorter than that would lose it.
    for (int frame : {0, 35, 70}) ShakeCameraAtFrame(fx, frame);
}

// A slash that starts on either side, at random.
void ShowSlash(CVexEffect& fx, const char* wave, const char* sprite, int otherAction) {
    fx.PlaySoundAtOwner(0, wave);
    // The random factor picks action 0 or `otherAction`. Row 630 passes 4 and so shows action 0 or
    // 4; row 632 passes 2.
    ShowSpriteOnOwner(fx, {.sprite = sprite, .ticks = 4, .action = Random(2) * otherAction});
}

// Shows a shot. The sprite has an action, which is an animation, for each of four directions.
void ShowShot(CVexEffect& fx, const char* sprite, const int (&actions)[4]) {
    // Comes before the sprite is shown, so the effect is at the place of its owner when the
    // direction to the target is worked out.
    FollowOwner(fx);
    // The direction is an index into `actions` and must be from 0 to 3. Sprites number their
    // actions differently: direction 1 is action 3 in row 584 but action 6 in row 645.
    ShowSpriteOnOwner(fx, {.sprite = sprite, .ticks = 4, .action = actions[GetScreenDirectionToTarget(fx)]});
}

// Collects what the tinted, looping sprites have in common. The colour and the alpha aren't part
// of it; callers pass them to `ShowTintedSpriteOnOwner`.
OwnerSprite MakeShiningSprite(const char* sprite, int ticks, float size, int action) {
    return {.sprite = sprite,
            .ticks = ticks,
            .y = -1,
            .loops = true,
            .action = action,
            .size = size,
            .renderFlags = kRenderBlended | kRenderOwnBlend};
}

void ShowAncientTree(CVexEffect& fx) {
    // Random sizes, speeds, actions and alphas make several trees look different. Draws of 0 to 10
    // give sizes from 0.4 to 0.8 in steps of 0.04.
    const float size = 0.4f + 0.04f * static_cast<float>(Random(11));
    ShowTintedSpriteOnOwner(fx, MakeShiningSprite("몬스터\\Ancient_tree", 8 + Random(3), size, Random(8)),
                            {85, 255, 85}, static_cast<float>(70 + Random(71)));
}

void ShowBreeze(CVexEffect& fx) {
    // This grey of 155 is local to the function. The `kGrey` that the rows use is declared further
    // down and is a slightly darker 151.
    constexpr RgbColor kGrey{155, 155, 155};
    // Two layers of the same sprite lie on top of each other. They use different actions and
    // different tick counts, so they drift apart instead of repeating as one picture.
    ShowTintedSpriteOnOwner(fx, MakeShiningSprite("몬스터\\breeze", 3, 2.5f, 0), kGrey, 205);
    ShowTintedSpriteOnOwner(fx, MakeShiningSprite("몬스터\\breeze", 2, 2.5f, 4), kGrey, 205);
}

// The sound is the same for all callers; they differ only in the picture, which each row builds in
// its own call.
void ShowValentine(CVexEffect& fx, const OwnerSprite& picture) {
    fx.PlaySoundAtOwner(0, "effect\\vallentine.wav");
    ShowSpriteOnOwner(fx, picture);
}

// ---- Phantoms

constexpr RgbColor kGreen{1, 255, 1}, kRed{255, 1, 1}, kMagenta{255, 1, 255}, kGrey{151, 151, 151};

// Rows 916, 917 and 918 differ only in the aura. There are two rings, so `size` and `distance`
// have two entries each: 0.4 at distance 6 and 0.5 at distance 12. Change `rings` and both lists
// together.
void ShowIfrits(CVexEffect& fx, const RgbColor& aura) {
    ShowSummonedMonsters(fx, {.sprite = "몬스터\\ifrit",
                              .count = 20,
                              .aura = aura,
                              .action = 32,
                              .rings = 2,
                              .size = {0.4f, 0.5f},
                              .distance = {6, 12},
                              .growth = 0.03f});
}

// ---- Sparks and smoke

void ShowPoisonBubbles(CVexEffect& fx) {
    // Both sounds start in frame 0 and are heard at the same time.
    PlaySoundAtEffect(fx, 0, "effect\\assasin_enchantpoison.wav");
    PlaySoundAtEffect(fx, 0, "effect\\EF_PoisonAttack.wav");
    // One mote every 5 frames makes about 20 in row 20, which lasts 100 frames, and about 50 in
    // row 125, which lasts 250.
    if (IsFrameMultipleOf(fx, 5)) LaunchRisingMote(fx, {});
}

void ShowSilentBubbles(CVexEffect& fx) {
    // The scale is about 0.59; the `f` makes this a division of floats, not integers. With a mote
    // every 9 frames, row 772 gets about 12 of them and row 924 about 45.
    if (IsFrameMultipleOf(fx, 9)) LaunchRisingMote(fx, {.scale = 1 / 1.7f});
}

void ShowDetoxication(CVexEffect& fx) {
    PlaySoundAtEffect(fx, 0, "effect\\EF_Detoxication.wav");
    // With reduced effects a mote comes every 15 frames instead of every 5, so about 7 instead of
    // 20 in the 100 frames of the row.
    if (IsFrameMultipleOf(fx, g_session.m_options.isMinEffect ? 15 : 5))
        LaunchRisingMote(fx, {.sprite = "이팩트\\particle2"});
}

void ShowEnchantPoison(CVexEffect& fx) {
    // The same sound is repeated at growing intervals of 5, 6, 7, 8 and 14 frames, so the bubbling
    // seems to slow down.
    for (int frame : {0, 5, 11, 18, 26, 40})
        PlaySoundAtEffect(fx, frame, "effect\\assasin_enchantpoison.wav");
    // A mote every 3 frames, the densest stream among the bubble effects: about 40 in the 120
    // frames of the row.
    if (IsFrameMultipleOf(fx, 3)) LaunchRisingMote(fx, {.speeds = 50, .least = 20, .sizes = 20});
    // The flash is over before the effect is, so the last motes rise without it.
    FlashOwner(fx, 0, 80, {255, 0, 255});
}

// The arches and the glow are independent of each other. Both helpers are called on every frame
// and decide by the frame number what to do, so neither call may be skipped.
void ShowSparksFromTarget(CVexEffect& fx) {
    ShowSparkArchesFromTarget(fx);
    GlowOwner(fx, 55, 65, {100, 100, 255});
}

void ShowSparksAround(CVexEffect& fx) {
    ShowSparkArchesAround(fx);
    // The arches are called before this check and so go on for the whole effect; only the aura and
    // the tint below are limited to these frames.
    if (!IsWithinFrames(fx, 50, 80)) return;
    AddVisualFlag(fx, kVisualAura);
    // Red and green fall from 150 at frame 50 to 90 at frame 80 while blue stays at 250, so the
    // owner turns a deeper blue. A window that went beyond frame 125 would make the value
    // negative.
    const int pale = 250 - 2 * fx.GetFrame();
    TintOwner(fx, {pale, pale, 250});
}

void ShowAqua(CVexEffect& fx) {
    fx.PlaySoundAtOwner(0, "effect\\EF_Aqua.wav");
    // Negative y is up: the sprite appears 20 units above the owner.
    ShowTintedSpriteOnOwner(fx, {.sprite = "이팩트\\성수뜨기", .y = -20, .renderFlags = kRenderBlended}, {},
                            254);
}

// The sprite stays where the owner was hit.
void ShowPoisonHit(CVexEffect& fx) {
    // `ShowSpriteOnOwner` is called in this one frame only. Calling it on every frame, as the
    // other rows do, would move the sprite along with its owner.
    if (IsAtFrame(fx, 0))
        ShowSpriteOnOwner(fx, {.sprite = "이팩트\\PoisonHit", .size = 1.5f, .renderFlags = kRenderBlended});
}

void ShowThunderstorm(CVexEffect& fx) {
    fx.PlaySoundAtOwner(0, "effect\\EF_ThunderStorm.wav");
    // The sprite loops, so it fills the 100 frames of its row whatever its own length is.
    ShowSpriteOnOwner(fx, {.sprite = "이팩트\\썬더스톰", .y = -4.5f, .loops = true, .size = 2.5f});
}

void ShowChimneyPuff(CVexEffect& fx) {
    // Follows the owner before the launch, so the puff starts from the owner's current position.
    FollowOwner(fx);
    // A single puff per effect. It starts at the offset stored in the effect, so one row serves
    // chimneys of different heights.
    if (IsAtFrame(fx, 0)) LaunchSmokePuff(fx, fx.m_launchOffset);
}

// clang-format off
constexpr EffectRow kPictures[] = {
    {363, 100, {}, [](CVexEffect& fx) { ShowValentine(fx, {.sprite = "이팩트\\vallentine", .renderFlags = kRenderBlended}); }},
    {364, 100, {}, [](CVexEffect& fx) { ShowValentine(fx, {.sprite = "이팩트\\vallentine", .action = 1, .renderFlags = kRenderBlended}); }},
    {509, 100, {}, [](CVexEffect& fx) { ShowValentine(fx, {.sprite = "이팩트\\05vallentine", .renderFlags = kRenderBlended}); }},
    {519, 100, {}, [](CVexEffect& fx) { ShowValentine(fx, {.sprite = "이팩트\\fast", .ticks = 4, .renderFlags = kRenderBlended}); }},
    {545, 200, {}, [](CVexEffect& fx) { ShowValentine(fx, {.sprite = "이팩트\\vo2effect", .ticks = 4}); }},
    {570, 100, {}, [](CVexEffect& fx) { ShowSprite(fx, "이팩트\\캐슬링"); }},
    {571, 100, {}, [](CVexEffect& fx) { fx.PlaySoundAtOwner(0, "effect\\h_blood_lust.wav"); ShowSprite(fx, "이팩트\\블러드러스트"); }},
    {576, 100, {}, [](CVexEffect& fx) { ShowSprite(fx, "이팩트\\item_thunder"); }},
    {577, 100, {}, [](CVexEffect& fx) { ShowSprite(fx, "이팩트\\item_cloud"); }},
    {578, 100, {}, [](CVexEffect& fx) { ShowSprite(fx, "이팩트\\item_curse"); }},
    {579, 100, {}, [](CVexEffect& fx) { ShowSprite(fx, "이팩트\\item_zzz"); }},
    {580, 100, {}, [](CVexEffect& fx) { ShowSprite(fx, "이팩트\\item_rain"); }},
    {583, 50,  {}, [](CVexEffect& fx) { fx.PlaySoundAtOwner(0, "effect\\ef_firehit.wav"); ShowTintedSpriteOnOwner(fx, {"이팩트\\m_ef01", 3}, {}, 220); }},
    {584, 100, {}, [](CVexEffect& fx) { fx.PlaySoundAtOwner(5, "effect\\풀버스터.wav"); ShowShot(fx, "이팩트\\m_ef02", {0, 3, 2, 1}); }},
    {585, 100, {}, [](CVexEffect& fx) { ShowSlowSprite(fx, "이팩트\\m_ef03"); }},
    {586, kForever, {}, [](CVexEffect& fx) { ShowSpriteOnOwner(fx, {.sprite = "이팩트\\m_ef04", .ticks = 4, .loops = true}); }},
    {587, 100, {}, [](CVexEffect& fx) { ShowSlowSprite(fx, "이팩트\\m_ef05"); }},
    {588, 100, {}, [](CVexEffect& fx) { ShowSlowSprite(fx, "이팩트\\m_ef06"); }},
    {589, 100, {}, [](CVexEffect& fx) { ShowSlowSprite(fx, "이팩트\\m_ef07"); }},
    {612, 100, PlayAndHold("itempokjuk.str"), [](CVexEffect& fx) { ShowSprite(fx, "이팩트\\합격_"); fx.StepStrDefault(); }},
    {630, 100, {}, [](CVexEffect& fx) { ShowSlash(fx, "effect\\그림자베기.wav", "이팩트\\그림자베기", 4); }},
    {631, 100, {}, [](CVexEffect& fx) { ShowSpriteOnOwner(fx, {.sprite = "이팩트\\다다미", .ticks = 6, .y = -6, .renderFlags = kRenderBlended}); }},
    {632, 100, {}, [](CVexEffect& fx) { ShowSlash(fx, "effect\\안개베기.wav", "이팩트\\안개베기", 2); }},
    {633, 100, {}, [](CVexEffect& fx) { fx.PlaySoundAtOwner(0, "effect\\일섬.wav"); ShowSpriteOnOwner(fx, {.sprite = "이팩트\\일섬", .y = -6}); }},
    {634, 23,  {}, ShowBurningGround},
    {637, 200, {}, [](CVexEffect& fx) { fx.PlaySoundAtOwner(10, "effect\\데스페라도.wav"); ShowSlowSprite(fx, "이팩트\\데스페라도"); }},
    {638, 23,  {}, [](CVexEffect& fx) { ShowGroundSprite(fx, "이팩트\\라이트닝스피어"); }},
    {639, 23,  {}, [](CVexEffect& fx) { ShowGroundSprite(fx, "이팩트\\블라인드스피어"); }},
    {640, 23,  {}, [](CVexEffect& fx) { ShowGroundSprite(fx, "이팩트\\포이즌스피어"); }},
    {641, 23,  {}, [](CVexEffect& fx) { ShowGroundSprite(fx, "이팩트\\프리징스피어"); }},
    {642, 23,  {}, [](CVexEffect& fx) { ShowGroundSprite(fx, "이팩트\\플레어스피어"); }},
    {643, 100, {}, [](CVexEffect& fx) { fx.PlaySoundAtOwner(20, "effect\\래피드샤워.wav"); ShowSlowSprite(fx, "이팩트\\래피드샤워"); }},
    {644, 100, {}, [](CVexEffect& fx) { fx.PlaySoundAtOwner(0, "effect\\매지컬블릿.wav"); ShowSprite(fx, "이팩트\\매지컬불릿"); }},
    {645, 100, {}, [](CVexEffect& fx) { ShowShot(fx, "이팩트\\스프레드", {0, 6, 4, 2}); }},
    {647, 100, {}, [](CVexEffect& fx) { ShowSprite(fx, "이팩트\\트래킹"); }},
    {648, 100, {}, [](CVexEffect& fx) { PlaySoundAtListener(fx, 25, "effect\\트리플액션.wav"); ShowSpriteOnOwner(fx, {.sprite = "이팩트\\트리플액션", .frame = 30}); }},
    {666, 100, {}, ShowEarthquake},
    {682, 100, {}, [](CVexEffect& fx) { ShowFirecracker(fx, "이팩트\\폭죽_러브"); }},
    {683, 100, {}, [](CVexEffect& fx) { ShowFirecracker(fx, "이팩트\\폭죽_화이트데이"); }},
    {684, 100, {}, [](CVexEffect& fx) { ShowFirecracker(fx, "이팩트\\폭죽_발렌타인"); }},
    {685, 100, {}, [](CVexEffect& fx) { ShowFirecracker(fx, "이팩트\\폭죽_생일"); }},
    {686, 100, {}, [](CVexEffect& fx) { ShowFirecracker(fx, "이팩트\\폭죽_크리스마스"); }},
    {707, 100, {}, [](CVexEffect& fx) { ShowSlowSprite(fx, "이팩트\\mobile_ef04"); }},
    {729, 100, {}, [](CVexEffect& fx) { PlaySoundAtListener(fx, 0, "effect\\t_에너지방출.wav"); ShowSlowSprite(fx, "이팩트\\mashofa"); }},
    {730, 100, {}, [](CVexEffect& fx) { PlaySoundAtListener(fx, 0, "effect\\매직 크래쉬.wav"); ShowSlowSprite(fx, "이팩트\\soule"); }},
    {739, 23,  {}, [](CVexEffect& fx) { ShowGroundSprite(fx, "이팩트\\자홍색트랩"); }},
    {740, 23,  {}, [](CVexEffect& fx) { ShowGroundSprite(fx, "이팩트\\암청색트랩"); }},
    {741, 23,  {}, [](CVexEffect& fx) { ShowGroundSprite(fx, "이팩트\\담황색트랩"); }},
    {742, 23,  {}, [](CVexEffect& fx) { ShowGroundSprite(fx, "이팩트\\청록색트랩"); }},
    {743, 23,  {}, [](CVexEffect& fx) { ShowGroundSprite(fx, "이팩트\\기본트랩"); }},
    {797, 300, {}, [](CVexEffect& fx) { PlaySoundAtListener(fx, 0, "effect\\wl_siennaexecrate.wav"); ShowSpriteOnOwner(fx, {.sprite = "몬스터\\stapo", .ticks = 4, .y = -8, .action = Random(2) * 7}); }},
    {912, 1000, {}, ShowAncientTree},
    {919, 1000, {}, [](CVexEffect& fx) { ShowTintedSpriteOnOwner(fx, MakeShiningSprite("몬스터\\mavka_bullet", 6, 0.7f, Random(8)), {155, 255, 155}, 255); }},
    {921, 1000, {}, ShowBreeze},
    {947, 100, {}, [](CVexEffect& fx) { ShowLoopingSprite(fx, "이팩트\\거스트"); }},
    {948, 100, {}, [](CVexEffect& fx) { ShowLoopingSprite(fx, "이팩트\\블래스트"); }},
    {949, 100, {}, [](CVexEffect& fx) { ShowLoopingSprite(fx, "이팩트\\아쿠아플레이"); }},
    {950, 100, {}, [](CVexEffect& fx) { ShowLoopingSprite(fx, "이팩트\\업히벌"); }},
    {951, 100, {}, [](CVexEffect& fx) { ShowLoopingSprite(fx, "이팩트\\와일드스톰"); }},
    {952, 100, {}, [](CVexEffect& fx) { ShowLoopingSprite(fx, "이팩트\\칠리에어"); }},
    {953, 100, {}, [](CVexEffect& fx) { ShowLoopingSprite(fx, "이팩트\\커즈드소일"); }},
    {954, 100, {}, [](CVexEffect& fx) { ShowLoopingSprite(fx, "이팩트\\쿨러"); }},
    {955, 100, {}, [](CVexEffect& fx) { ShowLoopingSprite(fx, "이팩트\\트로픽"); }},
    {956, 100, {}, [](CVexEffect& fx) { ShowLoopingSprite(fx, "이팩트\\파이로테크닉"); }},
    {957, 100, {}, [](CVexEffect& fx) { ShowLoopingSprite(fx, "이팩트\\페트롤로지"); }},
    {958, 100, {}, [](CVexEffect& fx) { ShowLoopingSprite(fx, "이팩트\\히터"); }},
    {961, 100, {}, [](CVexEffect& fx) { ShowSpriteOnOwner(fx, {.sprite = "이팩트\\silent_brz", .ticks = 4, .loops = true}); }},
    {962, 100, {}, [](CVexEffect& fx) { ShowSlowSprite(fx, "이팩트\\magma_flow"); }},
};

// These rows have no end of their own, so whatever starts the weather also has to end it.
constexpr EffectRow kWeather[] = {
    {162, kForever, {}, ShowSnowfall},
    {163, kForever, {}, ShowCherryPetals},
    {333, kForever, {}, ShowMapleLeaves},
};

// The durations of the flyers belong to the timing in `UpdateFlyer`: they begin to fly away at age
// 2600, and 4000 ticks leave them 1400 to widen their circle and fade. A much shorter duration
// would cut them off in full view. In rows that set `rings`, the lists `size` and `distance` have
// one entry per ring.
constexpr EffectRow kPhantoms[] = {
    {358, 4000, {}, [](CVexEffect& fx) { ShowFlyers(fx, kGhost); }},
    {359, 4000, {}, [](CVexEffect& fx) { ShowFlyers(fx, kBat); }},
    {360, 4000, {}, [](CVexEffect& fx) { ShowFlyers(fx, kBatInEights); }},
    {851, 300,  {}, [](CVexEffect& fx) { ShowForestSpirits(fx, false); }},
    {852, 300,  {}, [](CVexEffect& fx) { ShowForestSpirits(fx, true); }},
    {853, 400,  {}, [](CVexEffect& fx) { ShowSummonedMonsters(fx, {.sprite = "몬스터\\geographer", .count = 50, .aura = kGreen, .sides = 1, .size = {0.7f}, .isScattered = true}); }},
    {866, 400,  {}, [](CVexEffect& fx) { ShowSummonedMonsters(fx, {.sprite = "몬스터\\워그", .aura = {255, 255, 1}, .ticks = 6, .moreTicks = 3, .size = {0.6f}}); }},
    {868, 400,  {}, [](CVexEffect& fx) { ShowSummonedMonsters(fx, {.sprite = "몬스터\\violy", .aura = {1, 1, 255}, .ticks = 6, .moreTicks = 3}); }},
    {870, 400,  {}, [](CVexEffect& fx) { ShowSummonedMonsters(fx, {.sprite = "몬스터\\succubus", .aura = kRed, .action = 40, .sides = 24, .ticks = 6, .moreTicks = 3}); }},
    {872, 400,  {}, [](CVexEffect& fx) { ShowSummonedMonsters(fx, {.sprite = "몬스터\\mineral", .aura = kRed, .ticks = 6, .moreTicks = 3}); }},
    {874, 400,  {}, [](CVexEffect& fx) { ShowSummonedMonsters(fx, {.sprite = "몬스터\\ktullanux", .aura = kMagenta, .ticks = 6, .moreTicks = 3}); }},
    {876, 400,  {}, [](CVexEffect& fx) { ShowSummonedMonsters(fx, {.sprite = "몬스터\\garm", .aura = {1, 255, 255}, .ticks = 6, .moreTicks = 3}); }},
    {878, 400,  {}, [](CVexEffect& fx) { ShowSummonedMonsters(fx, {.sprite = "몬스터\\miyabi_ningyo", .aura = kGrey, .action = 48, .ticks = 6, .moreTicks = 3}); }},
    {901, 500,  {}, [](CVexEffect& fx) { ShowBurstingSprite(fx, "이팩트\\m_ef03", kBurstOwnColors); }},
    {915, 140,  {}, [](CVexEffect& fx) { ShowSummonedMonsters(fx, {.sprite = "몬스터\\garden_keeper", .count = 20, .aura = kGreen, .action = 16, .rings = 2, .size = {0.85f, 0.95f}, .distance = {12, 24}}); }},
    {916, 2000, {}, [](CVexEffect& fx) { ShowIfrits(fx, kRed); }},
    {917, 2000, {}, [](CVexEffect& fx) { ShowIfrits(fx, kMagenta); }},
    {918, 2000, {}, [](CVexEffect& fx) { ShowIfrits(fx, kGrey); }},
    {922, 140,  {}, [](CVexEffect& fx) { ShowSummonedMonsters(fx, {.sprite = "몬스터\\ginseng_bullet", .count = 30, .aura = {71, 71, 255}, .shading = 30, .ticks = 3, .rings = 3, .size = {0.9f, 1, 1.1f}, .distance = {8, 15, 22}}); }},
    {923, 500,  {}, [](CVexEffect& fx) { ShowBurstingSprite(fx, "이팩트\\m_ef03", kBurstBlue); }},
    {927, 140,  {}, [](CVexEffect& fx) { ShowSummonedMonsters(fx, {.sprite = "몬스터\\nepenthes2_bullet", .count = 30, .aura = kGrey, .sides = 1, .rings = 3, .size = {0.5f, 0.65f, 0.8f}, .distance = {8, 14, 20}}); }},
    {929, 9999, {}, [](CVexEffect& fx) { ShowSummonedMonsters(fx, {.sprite = "몬스터\\imp", .count = 20, .aura = kGrey, .rings = 2, .size = {1.5f, 2}, .distance = {4, 10}, .growth = 0.05f, .isRed = true}); }},
    {933, kForever, {}, [](CVexEffect& fx) { ShowSpriteOnOwner(fx, {.sprite = "이팩트\\charEffect", .ticks = 4, .loops = true, .renderFlags = kRenderBlended | kRenderOwnBlend, .facesLikeOwner = true}); }},
    {941, 500,  {}, [](CVexEffect& fx) { ShowBurstingSprite(fx, "이팩트\\m_ef05", kBurstOwnColors); }},
};

// Two groups share this table. Signs that stay on their target have a duration of 99999, far
// longer than their animation, and are expected to be ended from outside. The others play at the
// target and end with their short duration; row 267 lasts only 16 frames although its sprite
// loops.
constexpr EffectRow kSigns[] = {
    {267, 16,    {}, [](CVexEffect& fx) { fx.PlaySoundAtOwner(0, "effect\\mon_침투경.wav"); ShowSpriteAtTarget(fx, {.sprite = "이팩트\\침투경_", .loops = true, .size = 2.5f}, 200); }},
    {302, 99999, {}, [](CVexEffect& fx) { ShowSignSprite(fx, {.sprite = "이팩트\\데몬스트레이션", .ticks = 4, .y = -1, .loops = true, .size = 1.2f, .renderFlags = kRenderBlended}, 200); }},
    {453, 99999, {}, [](CVexEffect& fx) { ShowSignSprite(fx, {.sprite = "이팩트\\스톱", .ticks = 4, .y = -7, .loops = true}, 200); }},
    {604, 99999, {}, [](CVexEffect& fx) { ShowSignSprite(fx, {"이팩트\\cconfine", 12}, 100); }},
    {606, 100,   {}, [](CVexEffect& fx) { ShowSpriteAtTarget(fx, {"이팩트\\fvoice", 6}); }},
    {607, 100,   {}, [](CVexEffect& fx) { ShowSpriteAtTarget(fx, {"이팩트\\wink", 6}); }},
    {723, 100,   {}, [](CVexEffect& fx) { fx.PlaySoundAtOwner(0, "hundred.wav"); ShowSpriteAtTarget(fx, {"이팩트\\헌드레드스피어", 6}); }},
    {806, 100,   {}, ShowRocketFists},
    {935, 100,   {}, ShowGreenRocketFists},
};

// Rows may share a function and differ only in duration, as 20 and 125 or 772 and 924 do, so a
// change to such a function affects both. Row 10 names a second, reduced animation beside the
// usual one. Row 62 stops the circling fire of its owner when it starts, and `kEndless` keeps the
// faint fire of row 601 burning until something ends it.
constexpr EffectRow kSparks[] = {
    {10,  100,  {.name = "Maemor.str", .reduced = "memor_min.str"}, ShowCoinBurst},
    {18,  50,   {}, ShowSteal},
    {20,  100,  {}, ShowPoisonBubbles},
    {21,  100,  {}, ShowDetoxication},
    {22,  270,  {}, ShowCirclingFire},
    {33,  200,  {}, ShowCirclingSparks},
    {39,  100,  {}, ShowAqua},
    {44,  50,   {}, ShowSmokePuffs},
    {45,  100,  {}, ShowDriftingSpark},
    {47,  250,  {}, ShowTorch},
    {53,  50,   {}, ShowPoisonHit},
    {61,  250,  {}, ShowSparkCircle},
    {62,  250,  {}, ShowFireBurst},
    {71,  250,  {}, ShowSparkFountain},
    {72,  500,  {}, ShowSpiralSparks},
    {86,  999,  PlayAndHold("Aspersio.str"), ShowAspersio},
    {100, 70,   {}, ShowTrapRemoval},
    {125, 250,  {}, ShowPoisonBubbles},
    {165, 1000, {}, ShowChristmasSprite},
    {171, 9999, {}, ShowSmallMotes},
    {212, 500,  {}, ShowDarkBreath},
    {373, 50,   {}, ShowChimneyPuff},
    {378, 200,  {}, ShowSparksFromTarget},
    {383, 200,  {}, ShowSparksAround},
    {493, 120,  {}, ShowEnchantPoison},
    {601, kEndless, {}, ShowFaintCirclingFire},
    {622, 100,  {}, ShowThunderstorm},
    {772, 100,  {}, ShowSilentBubbles},
    {924, 400,  {}, ShowSilentBubbles},
};
// clang-format on

}  // namespace

// A table has an effect only if it is registered here, so a new one needs its own call. No number
// occurs twice in the five tables, which is why the order of the calls doesn't matter; keep it so
// when adding rows.
void RegisterSpriteEffects() {
    RegisterRows(kPictures);
    RegisterRows(kWeather);
    RegisterRows(kPhantoms);
    RegisterRows(kSigns);
    RegisterRows(kSparks);
}
