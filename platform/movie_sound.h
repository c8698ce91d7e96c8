// For platform/ itself: the sound of a movie file.
#pragma once

#include <memory>
#include <string>

#include "platform/sound_file.h"

namespace platform {

std::unique_ptr<SoundReader> OpenMovieSound(const std::string& path);  // null when it has none

}  // namespace platform
