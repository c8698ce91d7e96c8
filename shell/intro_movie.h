// The movie that opens the game: "openning.bik" in the client folder.
#pragma once

namespace platform {
struct Event;
}

class CIntroMovie {
public:
    static bool Exists();

    // Fills the window until the movie is over or the player ends it. With `skipsSeen`, a player sees it only
    // once. Nothing happens without the file.
    static void Play(bool skipsSeen);

    // What happens in the window meanwhile. True: it is meant for the movie and nobody else.
    static bool OnEvent(const platform::Event& event);

private:
    static void DrawFrame();
};
