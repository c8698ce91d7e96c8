// The colour of after-images, which whoever starts them may choose: `CGameActor::LaunchTinted`.
#pragma once

struct AfterImageTint {
    int red = 255, green = 255, blue = 255;
    bool flickers = false;  // between rose and white; it leaves no copies
};

inline constexpr AfterImageTint kYellowImages{200, 200, 0}, kRoseImages{250, 150, 150},
    kBlueImages{180, 180, 250}, kPaleImages{250, 250, 250}, kFlickeringImages{.flickers = true};
