// What lies over the finished frame besides the windows: the hourly notice, the time and the score board.
#pragma once

// The scores of two fighting teams; below 0 hides the board.
extern int g_teamScoreA;
extern int g_teamScoreB;

// The game mode writes these before each frame.
struct OverlayState {
    bool showTime = false;       // the session's flag
    bool isTeamMap = false;      // two teams fight in the current world
    bool screenEffects = false;  // the player's option: the picture may be distorted
};
extern OverlayState g_overlays;

// The age rating that the default service must show for ten seconds each full hour. It fades by one part of
// its alpha a step of the game.
class HourlyNotice {
public:
    int Step(int minute, int second, int steps = 1);  // the notice's alpha; 0 shows nothing

private:
    enum State { kIdle, kFadingIn, kFadingOut };
    State m_state = kIdle;
    int m_alpha = 0;
};
