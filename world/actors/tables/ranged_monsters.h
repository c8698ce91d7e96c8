// The monsters that attack from afar, and how long their attacks take until they hit.
#pragma once

// clang-format off

// These shoot a projectile at the target.
inline constexpr int kShootingJobs[] = {
    1016, 1189, 1253, 1258, 1276, 1282, 1285, 1410, 1412, 1420, 1453, 1455, 1473, 1495, 1498, 1500, 1531, 1550, 1555,
    1664, 1665, 1666, 1667, 1688, 1865, 2021, 6017, 6018, 6019, 6020, 6021, 6022, 6023, 6024, 6025, 6026,
};

// The attacks of these monsters break out of the ground at the target.
inline constexpr int kGroundStrikeJobs[] = {
    1020, 1068, 1704, 1709, 1781, 1884, 1886, 1957, 1958, 1959, 1960, 1961, 1988,
};

// The time from the frame in which the monster strikes until the hit lands, in milliseconds.
struct HitDelay {
    int job;
    int attack;
    int skill;
};

inline constexpr HitDelay kHitDelays[] = {
    {1016, 192, 192}, {1420, 192, 192}, {1285, 912, 0}, {1830, 912, 0}, {1286, 408, 0}, {1287, 408, 0}, {1829, 408, 0},
};
// clang-format on
