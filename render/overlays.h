// What is drawn over the finished frame, even over the windows: the age rating, the time and the score board.
#pragma once

// The scores of two fighting teams. If one of them is negative, the score board is hidden.
extern int g_teamScoreA;
extern int g_teamScoreB;

// What the overlays need to know about the game. The game mode updates it before each frame.
struct OverlayState {
    bool showTime = false;       // Nothing sets this at present.
    bool isTeamMap = false;      // Two teams fight on the current map.
    bool screenEffects = false;  // The player's option for effects. Without it, the frame is never distorted.
};
extern OverlayState g_overlays;

// The age rating that the Korean edition must show for ten seconds at the beginning of each hour. While it
// fades in and out, its alpha changes by 1 per logic tick.
class AgeRatingNotice {
public:
    int Step(int minute, int second, int steps = 1);  // Returns the notice's alpha, or 0 while it is hidden.

private:
    enum State { kIdle, kFadingIn, kFadingOut };
    State m_state = kIdle;
    int m_alpha = 0;
};
