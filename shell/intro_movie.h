// The movie that opens the game: "openning.bik" in the client folder.
#pragma once

namespace platform {
struct Event;
}

class CIntroMovie {
public:
    static bool Exists();

    // Plays the movie in the whole window until it is over or the player ends it. With `skipsSeen`, a movie
    // that the player has already seen isn't played again. Does nothing if the file is missing.
    static void Play(bool skipsSeen);

    // Call this for each event of the window. Returns true if a movie is playing and nothing else may handle
    // the event.
    static bool OnEvent(const platform::Event& event);

private:
    static void DrawFrame();
};
