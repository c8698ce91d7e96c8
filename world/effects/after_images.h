// The colours of after-images, which are tinted copies that a moving character leaves behind. Pass one of
// them to `CGameActor::LaunchTintedEffect`.
#pragma once

struct AfterImageTint {
    int red = 255, green = 255, blue = 255;
    // Tints the character itself, rapidly between rose and white, and leaves no copies.
    bool flickers = false;
};

inline constexpr AfterImageTint kYellowImages{200, 200, 0}, kRoseImages{250, 150, 150},
    kBlueImages{180, 180, 250}, kPaleImages{250, 250, 250}, kFlickeringImages{.flickers = true};
