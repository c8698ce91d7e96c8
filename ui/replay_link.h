// What windows and actors ask of the replay recorder and player. Without one, nothing is recorded or played.
#pragma once

#include <cstdint>
#include <span>

// What a recording holds; while it plays, only those windows are shown.
enum ReplayOption : int {
    kReplayBasicInfo = 0,
    kReplayEquip = 1,
    kReplayItem = 2,
    kReplaySkill = 3,
    kReplayGuild = 4,
    kReplayParty = 5,
    kReplayChat = 6,
    kReplayShortcut = 7,
};

class ReplayLink {
public:
    virtual ~ReplayLink() = default;
    virtual bool IsPlaying() const { return false; }
    virtual bool IsRecording() const { return false; }
    virtual bool IsStopped() const { return false; }  // a playback stands still, or is about to start
    virtual bool HasOption(int /*option*/) const { return true; }
    // By the speed of the playback; 1 outside of one.
    virtual float GetMotionScale() const { return 1; }  // for the time that a motion's picture is shown
    virtual float GetTimeScale() const { return 1; }    // for the milliseconds that a walker takes a cell
    // A client event: u16 2222, u16 kind, u16 length, and what it tells. Unstamped ones play right after the
    // one before them.
    virtual void Record(std::span<const std::uint8_t> /*event*/, bool /*isStamped*/) {}
};

ReplayLink& GetReplayLink();
void SetReplayLink(ReplayLink* link);  // null: none
