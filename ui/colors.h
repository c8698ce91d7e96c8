// Colours that several windows and chat lines share.
#pragma once

#include "render/text_color.h"

inline constexpr TextColor kRed = Rgb(255, 0, 0), kGreen = Rgb(0, 255, 0), kBlue = Rgb(0, 0, 255);
