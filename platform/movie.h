// A movie that plays: its pictures, and its sound where a sound device is open.
#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

#include "platform/rect.h"

namespace platform {

class Texture;

class Movie {
public:
    // A file below the client folder, of any kind that the machine can read. It begins to play at once. Null
    // when it holds no pictures that can be read.
    static std::unique_ptr<Movie> Open(std::string_view name, float volume);
    virtual ~Movie() = default;

    virtual bool Step() = 0;  // to the picture of this moment; false when the movie is over
    virtual Texture& Picture() = 0;
    virtual Rect Fit(int width, int height) const = 0;  // the largest place for it there, in the middle
};

}  // namespace platform
