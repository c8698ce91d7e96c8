// What is seen and heard when a skill hits, by skill id.
#pragma once

namespace skillhits {

enum class Kind { None, User, Target, Player, Flying, Ground, Wave, Shake, IfStarted };
// The position that a started effect is sent.
enum Move { kStay, kToUser, kToTarget, kTargetId };
inline constexpr int kCallersValue = -1;

struct Action {
    Kind kind = Kind::None;
    int effect = 0;
    Move move = kStay;
    int value = 0;  // 0 is not sent
    const char* wave = nullptr;
};

// Starts an effect on the user, on the target, or on the player's own character, which then stands where the
// user is.
constexpr Action User(int effect, Move move = kStay, int value = 0) {
    return {Kind::User, effect, move, value};
}
constexpr Action Target(int effect, Move move = kStay, int value = 0) {
    return {Kind::Target, effect, move, value};
}
constexpr Action Player(int effect, Move move = kToUser) { return {Kind::Player, effect, move}; }
constexpr Action Flying(int effect) { return {Kind::Flying, effect}; }  // from the user to the target
// These live so many frames of 24 ms.
constexpr Action GroundAtUser(int effect, int life) { return {Kind::Ground, effect, kToUser, life}; }
constexpr Action GroundAtTarget(int effect, int life) { return {Kind::Ground, effect, kToTarget, life}; }
constexpr Action Wave(const char* wave) { return {Kind::Wave, 0, kStay, 0, wave}; }
constexpr Action Shake() { return {Kind::Shake}; }
// What follows needs the effect before it to have started.
constexpr Action IfStarted() { return {Kind::IfStarted}; }

enum Who { kAlways, kUserShows, kTargetShows };
struct Condition {
    Who who = kAlways;
    int effect = 0;
};

struct SkillHit {
    int skillId;
    Condition when;  // the first row of a skill that applies counts
    Action actions[6];
};

// clang-format off
inline constexpr SkillHit kSkillHits[] = {
    {  14, {},                  {Target(26, kStay, kCallersValue)}},
    {  15, {},                  {User(27, kToTarget)}},
    {  17, {},                  {User(24, kToTarget)}},
    {  19, {},                  {Target(31, kStay, kCallersValue)}},
    {  20, {},                  {Target(29, kStay, kCallersValue)}},
    {  21, {},                  {Target(30)}},
    {  28, {},                  {Target(320)}},
    {  56, {},                  {User(148, kToUser, kCallersValue)}},
    {  57, {},                  {Target(70, kToTarget)}},
    {  58, {},                  {User(150, kToTarget)}},
    {  59, {},                  {User(80, kToTarget), User(151, kToUser)}},
    {  62, {},                  {User(149, kToUser)}},
    {  77, {},                  {User(82, kToTarget)}},
    {  84, {},                  {User(93, kToTarget)}},
    {  86, {},                  {User(117, kToTarget)}},
    {  90, {},                  {Target(79, kToTarget)}},
    { 136, {},                  {User(121, kToTarget), User(143, kToUser)}},
    { 137, {},                  {User(123, kToTarget)}},
    { 149, {},                  {Target(310)}},
    { 152, {},                  {Flying(308)}},
    { 153, {},                  {User(170)}},
    { 160, {},                  {User(80, kToTarget)}},
    { 212, {},                  {User(275, kToTarget)}},
    { 219, {},                  {Player(227)}},
    { 230, {},                  {Flying(298)}},
    { 250, {},                  {Target(246)}},
    { 251, {},                  {User(249, kToTarget)}},
    { 253, {},                  {Target(245)}},
    { 254, {},                  {User(226)}},
    { 263, {},                  {User(329, kToTarget)}},
    { 266, {},                  {User(264, kToTarget), User(267, kToTarget)}},
    { 267, {},                  {User(265, kToTarget, kCallersValue)}},
    { 271, {},                  {Shake(), Wave("effect\\mon_아수라 패황권.wav"), Target(266)}},
    { 337, {},                  {User(494, kToTarget)}},
    { 338, {},                  {Target(245)}},
    { 339, {},                  {User(450)}},
    { 341, {},                  {User(93, kToTarget)}},
    { 344, {},                  {Target(271)}},
    { 345, {},                  {Target(272)}},
    { 346, {},                  {Target(270)}},
    { 365, {},                  {Target(380)}},
    { 367, {},                  {Target(365)}},
    { 368, {},                  {User(366)}},
    { 379, {},                  {User(361, kToTarget)}},
    { 381, {},                  {Target(387)}},
    { 382, {},                  {User(388, kToTarget)}},
    { 394, {},                  {User(393, kToTarget)}},
    { 397, {},                  {Target(339)}},
    { 398, {},                  {User(399)}},
    { 399, {},                  {User(400)}},
    { 400, {},                  {Target(401)}},
    { 415, {},                  {Target(413), Target(431)}},
    { 417, {},                  {Target(466), Target(429)}},
    { 419, {},                  {Target(415), Target(430, kToUser)}},
    { 421, {},                  {User(457), User(439, kToTarget), Target(458)}},
    { 467, {},                  {User(547, kToTarget), Target(550)}},
    { 468, {},                  {User(555, kToTarget), Target(429)}},
    { 469, {},                  {Target(425), User(553, kTargetId), Target(431), Target(554)}},
    { 480, {},                  {Target(520)}},
    { 485, {},                  {Target(518)}},
    { 490, {},                  {GroundAtTarget(537, 100)}},
    { 501, {},                  {Target(548)}},
    { 502, {},                  {Target(648)}},
    { 503, {},                  {Target(649)}},
    { 507, {},                  {Target(644)}},
    { 512, {},                  {Target(647)}},
    { 514, {},                  {User(623, kToTarget)}},
    { 515, {},                  {Target(643)}},
    { 518, {},                  {Target(628)}},
    { 519, {},                  {User(584, kToTarget)}},
    { 520, {},                  {User(645, kToTarget)}},
    { 523, {},                  {Flying(613), IfStarted(), Wave("effect\\닌자_던지기.wav")}},
    { 524, {},                  {Flying(614), IfStarted(), Wave("effect\\닌자_던지기.wav")}},
    { 525, {},                  {Flying(615), IfStarted(), Wave("effect\\닌자_던지기.wav")}},
    { 526, {},                  {Flying(616), IfStarted(), Wave("effect\\닌자_던지기.wav")}},
    { 528, {},                  {Target(632)}},
    { 530, {},                  {Target(630)}},
    { 534, {},                  {Target(618)}},
    { 537, {},                  {Target(619, kToTarget)}},
    { 540, {},                  {User(621, kTargetId, kCallersValue)}},
    { 542, {},                  {User(624, kToTarget)}},
    { 544, {},                  {Target(633)}},
    { 653, {},                  {User(666)}},
    { 654, {},                  {Wave("effect\\EF_FireWall.wav")}},
    { 659, {},                  {User(668)}},
    { 661, {},                  {User(409)}},
    { 665, {},                  {User(669)}},
    { 666, {},                  {Wave("_stonecurse.wav")}},
    { 667, {},                  {Wave("amon_ra_die01.wav"), User(670)}},
    { 668, {},                  {Wave("effect\\widesleep.wav")}},
    { 669, {},                  {User(22)}},
    { 672, {},                  {Target(676)}},
    { 673, {},                  {Target(677)}},
    { 674, {},                  {Player(227, kToTarget)}},
    { 675, {},                  {User(214)}},
    { 676, {},                  {User(675)}},
    {1004, {},                  {Flying(600)}},
    {2002, {},                  {Wave("effect\\기공포.wav"), User(832, kToTarget)}},
    {2004, {},                  {User(723, kToTarget), User(835, kToTarget)}},
    {2005, {},                  {User(724)}},
    {2006, {},                  {Wave("effect\\wl_jackfrost.wav"), User(722)}},
    {2008, {},                  {Wave("dragon_breath.wav")}},
    {2012, {},                  {Shake(), Target(589), Wave("_enemy_hit_wind2.wav")}},
    {2022, {},                  {User(768), User(834), User(836, kToTarget), User(121, kToTarget), User(143, kToUser)}},
    {2023, {},                  {User(457), User(439, kToTarget), Target(458)}},
    {2030, {},                  {Target(770, kToTarget)}},
    {2031, {},                  {User(768), Target(589), Wave("effect\\EF_PoisonAttack.wav")}},
    {2034, {},                  {User(768), Wave("effect\\mon_맹룡과강.wav"), User(773)}},
    {2037, {},                  {User(769, kTargetId), Target(431), Target(550)}},
    {2038, {},                  {Wave("effect\\AB_judex.wav"), Target(718)}},
    {2040, {},                  {Wave("effect\\AB_adoramus.wav"), Target(38), Target(719), Target(721), Target(425)}},
    {2055, {},                  {User(265, kToTarget, 3)}},
    {2056, {},                  {User(265, kToTarget, 3)}},
    {2202, {},                  {Target(730), Player(798, kToTarget)}},
    {2211, {},                  {Target(727)}},
    {2212, {},                  {Target(728), Target(800)}},
    {2214, {},                  {Target(734)}},
    {2215, {},                  {Target(734)}},
    {2218, {},                  {User(804, kToTarget)}},
    {2225, {},                  {Target(49)}},
    {2226, {},                  {Target(52)}},
    {2227, {},                  {Target(51)}},
    {2228, {},                  {Target(147)}},
    {2233, {},                  {Target(746)}},
    {2236, {},                  {Target(745)}},
    {2237, {},                  {User(750)}},
    {2243, {},                  {Wave("wug_strike.wav")}},
    {2244, {},                  {Wave("wug_bite.wav")}},
    {2246, {},                  {Wave("were_wolf_attack.wav")}},
    {2256, {},                  {Wave("effect\\맹호경파산.wav"), User(806, kToTarget)}},
    {2257, {},                  {Shake(), Wave("effect\\맹호경파산.wav")}},
    {2258, {},                  {User(776)}},
    {2270, {},                  {User(780), User(794)}},
    {2271, {},                  {Target(786)}},
    {2272, {},                  {User(781)}},
    {2278, {},                  {User(774, kToTarget)}},
    {2279, {},                  {Target(795)}},
    {2280, {kUserShows, 460},   {}},
    {2280, {},                  {User(460)}},
    {2284, {},                  {Player(807)}},
    {2288, {},                  {Player(810), Player(810, kToTarget)}},
    {2307, {},                  {User(886), User(439, kToTarget), User(892, kToTarget), Wave("effect\\LG_CANNONSPEAR.wav")}},
    {2308, {},                  {User(885), Wave("effect\\LG_BANISHINGPOINT.wav")}},
    {2309, {},                  {Shake(), User(905), Wave("effect\\LG_TRAMPLE.wav")}},
    {2310, {},                  {User(906)}},
    {2312, {},                  {User(907, kToTarget)}},
    {2314, {},                  {User(58), User(377), Wave("effect\\LG_RAGEBURST.wav")}},
    {2320, {kUserShows, 890},   {User(58), User(885)}},
    {2320, {},                  {User(886), User(890), Wave("effect\\LG_MOONSLASHER.wav"), User(58), User(885)}},
    {2321, {},                  {User(58)}},
    {2322, {},                  {Target(91)}},
    {2323, {},                  {User(886), GroundAtUser(142, 260), Wave("effect\\LG_EARTHDRIVE.wav")}},
    {2324, {},                  {User(886), Target(886), Target(899), Target(894), Target(906), Wave("effect\\LG_HESPERUSLIT.wav")}},
    {2326, {},                  {User(885), User(886), Wave("effect\\SR_DRAGONCOMBO.wav")}},
    {2327, {kUserShows, 890},   {Target(548), Target(550)}},
    {2327, {},                  {User(886), User(890), Wave("effect\\SR_SKYNETBLOW.wav"), Target(548), Target(550)}},
    {2330, {},                  {User(886), Target(889), Wave("effect\\SR_TIGERCANNON.wav")}},
    {2332, {},                  {User(886), Wave("effect\\SR_RAMPAGEBLASTER.wav")}},
    {2336, {},                  {User(457), User(886), User(893, kToTarget), Target(458), Wave("effect\\SR_KNUCKLEARROW.wav")}},
    {2340, {},                  {User(886), Wave("effect\\흡기.wav")}},
    {2343, {},                  {User(886), User(885), Wave("effect\\SR_GATEOFHELL.wav")}},
    {2344, {},                  {User(885), User(886), Wave("effect\\mon_탄지신통.wav")}},
    {2413, {},                  {User(854, kToTarget), IfStarted(), Wave("effect\\metalic.wav")}},
    {2426, {},                  {User(863, kToTarget), IfStarted(), Shake(), Target(466), Wave("effect\\LG_EARTHDRIVE.wav")}},
    {2429, {},                  {Target(869, kToTarget), Target(425), Wave("effect\\metalic.wav")}},
    {2448, {},                  {Wave("effect\\S포이즌버스터.wav"), Target(923)}},
    {8009, {},                  {Target(567)}},
    {8012, {},                  {Target(567), Target(425)}},
    {8024, {},                  {Target(960)}},
    {8028, {},                  {Target(965)}},
    {8030, {},                  {Target(967)}},
    {8036, {},                  {Target(966)}},
    {8037, {},                  {Target(966)}},
    {8038, {},                  {Target(966)}},
    {8401, {},                  {Target(252), Target(336)}},
    {8404, {},                  {User(441), Target(441)}},
    {8407, {},                  {Target(389)}},
    {8410, {},                  {User(214), Target(214)}},
    {8413, {},                  {Wave("effect\\EF_FireWall.wav"), User(936), Target(956)}},
    {8414, {},                  {Wave("effect\\ef_firehit.wav"), User(936), Target(958)}},
    {8415, {},                  {Wave("effect\\EF_FireArrow1.wav"), User(936), Shake(), Target(955)}},
    {8416, {},                  {Wave("effect\\EF_FrostDiver2.wav"), User(886), Target(949)}},
    {8417, {},                  {Wave("effect\\EF_FrostDiver.wav"), User(886), Target(954)}},
    {8418, {},                  {Wave("effect\\EF_IceArrow1.wav"), User(886), User(894), Target(952)}},
    {8419, {},                  {Wave("effect\\EF_ThunderStorm.wav"), User(937), Target(947)}},
    {8420, {},                  {Wave("effect\\EF_LightBolt1.wav"), User(937), Target(948)}},
    {8421, {},                  {Wave("effect\\EF_LightBolt3.wav"), User(937), Shake(), Target(951)}},
    {8422, {},                  {Wave("_stonecurse.wav"), User(938), Target(957)}},
    {8423, {},                  {Wave("evil_cloud_hermit_attack.wav"), User(938), Target(953)}},
    {8424, {},                  {Wave("effect\\wizard_earthspike.wav"), User(938), Shake(), Target(950)}},
    {8425, {},                  {Target(31, kStay, 1)}},
    {8426, {},                  {Wave("effect\\화염진.wav"), User(24), IfStarted(), Target(17, kToTarget)}},
    {8428, {},                  {Target(901), Target(17), Wave("effect\\폭염룡.wav")}},
    {8430, {},                  {Target(26, kStay, 1)}},
    {8431, {},                  {Target(941)}},
    {8433, {},                  {Target(942), User(439, kToTarget)}},
    {8434, {},                  {Wave("effect\\기공포.wav"), User(943, kToTarget)}},
    {8435, {kTargetShows, 460}, {Target(466)}},
    {8435, {},                  {Target(466), Target(460)}},
    {8437, {},                  {Wave("effect\\맹호경파산.wav"), User(935, kToTarget)}},
    {8442, {},                  {Target(944)}},
};
// clang-format on

}  // namespace skillhits
