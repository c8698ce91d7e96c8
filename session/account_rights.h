// What accounts of the staff can see and do. `CSession::HasAccountRight` checks a right.
#pragma once

enum AccountRight : int {
    kDeveloperRight = 1,   // Is told about errors in data files.
    kExperienceRight = 2,  // Sees how much experience each victory brings.
    // Sees all values of their own homunculus, and hears everything that their pet says.
    kCompanionRight = 3,
    kCameraDistanceRight = 5,
    kCameraAngleRight = 6,
    kAdminRight = 7,      // Sees hidden actors and all damage, and can save chat logs.
    kInvisibleRight = 8,  // Sees invisible actors.
};
