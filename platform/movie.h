// Plays a movie: its frames, and also its sound if a sound device is open.
#pragma once

#include <memory>
#include <string_view>

#include "platform/rect.h"

namespace platform {

class Texture;

class Movie {
public:
    // Opens a file below the client folder, in any format that the machine can decode, and starts to play it
    // at once. Returns null if the file has no frames that can be decoded.
    static std::unique_ptr<Movie> Open(std::string_view name, float volume);
    virtual ~Movie() = default;

    // Goes on to the frame for the current time. Returns false if the movie is over.
    virtual bool Step() = 0;
    virtual Texture& GetFrameTexture() = 0;
    // Returns the largest area for the movie within this size. The area is centred and has the movie's
    // proportions.
    virtual Rect GetFittedRect(int width, int height) const = 0;
};

}  // namespace platform
