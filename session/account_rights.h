// What accounts of the staff may see and do: the rights that `CSession::HasAccountRight` is asked for.
#pragma once

enum AccountRight : int {
    kDeveloperRight = 1,   // hears of faults in data files
    kExperienceRight = 2,  // reads what each victory brings
    kCompanionRight = 3,   // reads the numbers of his companions, and hears all that they say
    kCameraDistanceRight = 5,
    kCameraAngleRight = 6,
    kAdminRight = 7,      // sees who hides and all damage, and may keep logs of the chat
    kInvisibleRight = 8,  // sees who is invisible
};
