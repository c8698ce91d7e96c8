// Reads the sound of a movie file. Only for platform/.
#pragma once

#include <memory>
#include <string>

#include "platform/sound_file.h"

namespace platform {

// Returns null if the movie has no sound.
std::unique_ptr<SoundReader> OpenMovieSound(const std::string& path);

}  // namespace platform
