// The clock of a recording and of its playback, and the playback's speed.
#include <algorithm>
#include <iterator>
#include <utility>

#include "core/wrapping_time.h"
#include "platform/clock.h"
#include "render/frame_timer.h"
#include "replay/replay_mgr.h"

namespace {

struct Speed {
    float factor;
    float motionScale;
};
constexpr Speed kSpeeds[] = {{0.25f, 1.4f}, {0.5f, 1.2f}, {1, 1}, {2, 0.8f}, {4, 0.6f}};

const Speed* FindSpeed(float factor) { return std::ranges::find(kSpeeds, factor, &Speed::factor); }

}  // namespace

// Does nothing during a map change, because the clock has to keep running.
void CReplayMgr::ResetClock() {
    if (m_mode == ReplayMode::kRecordingMapChange || m_mode == ReplayMode::kPlayingMapChange) return;
    m_frame = 0;
    m_lastTick = m_clockOrigin = timeGetTime();
}

void CReplayMgr::ResetPlayback() {
    if (m_mode == ReplayMode::kRecordingMapChange || m_mode == ReplayMode::kPlayingMapChange) return;
    m_packetIndex = m_frame = m_packetTime = m_seekTarget = 0;
    m_playTime = m_pace = 0;
}

// When the playback has reached the end of the recording, it goes on for one more frame, in which the last
// packets are handled.
bool CReplayMgr::UpdateClock() {
    ++m_frame;
    m_isInPacket = false;
    const std::uint32_t now = timeGetTime();
    const std::uint32_t passed = now - m_lastTick;
    m_lastTick = now;
    m_pace = 0;
    if (!IsInPlayback() || IsStopped()) return true;
    const bool isLoading = m_mode == ReplayMode::kPlayingMapChange;
    // Not while a map loads, because a stopped playback would begin again on the new map.
    if (GetPlayTime() >= m_info.length && !isLoading) {
        m_mode = ReplayMode::kStopped;
        return false;
    }
    // After a map was loaded, `passed` contains the loading time. That time is played at normal speed,
    // because a fast playback would skip what happens right after the map change.
    const bool hasLoaded = std::exchange(m_isLoading, isLoading);
    m_pace = hasLoaded || IsSeeking() ? 1 : m_speed;
    // Apart from loading, no frame takes this long, so the computer was asleep. The playback goes on where it
    // was then.
    constexpr std::uint32_t kLongestFrame = 5000;
    const bool wasAsleep = passed > kLongestFrame && !hasLoaded;
    if (!wasAsleep) m_playTime = std::min<double>(m_playTime + m_pace * passed, m_info.length);
    return true;
}

// `m_playTime` is the play time at the start of the frame. While a logic tick runs, `timeGetTime` returns the
// time of that tick, which may be slightly later. So the difference is added here.
std::uint32_t CReplayMgr::GetGameTime() const {
    if (m_isInPacket) return m_packetTime;
    const int ahead = MillisecondsBetween(m_lastTick, timeGetTime());
    return static_cast<std::uint32_t>(m_playTime + m_pace * std::max(ahead, 0));
}

int CReplayMgr::GetTicksToSkip() const {
    // During a jump forward, logic ticks are skipped. Only the last part before the target is played
    // completely. This is the length of that part, in milliseconds.
    constexpr int kLast = 16000;
    if (!IsSeeking()) return 0;
    return std::max(MillisecondsBetween(GetPlayTime(), m_seekTarget) - kLast, 0) / kTickTime;
}

std::uint32_t CReplayMgr::GetRecordTime() const { return timeGetTime() - m_clockOrigin; }

void CReplayMgr::SpeedUp() { m_speed = std::min(m_speed * 2, std::rbegin(kSpeeds)->factor); }
void CReplayMgr::SlowDown() { m_speed = std::max(m_speed / 2, kSpeeds[0].factor); }

int CReplayMgr::GetSpeedIndex() const { return static_cast<int>(FindSpeed(m_speed) - kSpeeds) + 1; }

float CReplayMgr::GetMotionScale() const { return IsInPlayback() ? FindSpeed(m_speed)->motionScale : 1; }
