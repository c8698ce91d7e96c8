// Plays the game's short sounds and its music.
#pragma once

#include <memory>
#include <mutex>
#include <string>

#include "core/vector.h"

class CWave;
namespace platform {
class SoundDevice;
}

enum SoundMode : int { kSoundOff = 0, kSound2D = 1, kSound3D = 2 };
// From the display settings; off also when the sound manager can't start.
extern SoundMode g_soundMode;

// The player's options.
extern bool g_soundOn;          // short sounds play
extern bool g_buttonSoundOnly;  // of these, only the click of a button

// The values of the display settings of the same names.
struct SoundSettings {
    int digitalRateType = 0;  // "DIGITALRATETYPE": 0 is 22050 Hz, 1 is 11025 Hz, others 8000 Hz
    int numSampleType = 2;    // "NUMSAMPLETYPE": 0 is 48 sounds at once, 1 is 32, others 16
};

struct SoundSource {
    Vec3 place;  // relative to the listener
    int maxDistance = 250;
    int fullVolumeDistance = 40;  // farther away, a sound grows fainter
    float factor = 1.0f;          // of its volume
};

inline constexpr int kMaxVolume = 127;

// All volumes go from 0 to `kMaxVolume`. The calls for the music may come from any thread, the others only
// from the main one. While the manager is not started, every call is allowed and silent.
class CSoundMgr {
public:
    CSoundMgr();
    ~CSoundMgr();

    bool Init(const SoundSettings& settings);
    void Shutdown();
    void
    FollowCard();  // once a frame: where the sound card has vanished, the next one that appears takes over

    // A file below the client folder ("bgm\01.mp3"); a loop count of 0 plays it for ever. Does nothing while
    // that very file is the current music, unless it would end too early.
    void PlayBgm(const std::string& fileName, int loopCount);
    void StopBgm();
    void PauseBgm(bool pause);
    bool IsBgmDone() const;  // played to its end: time for the next piece
    int GetBgmVolume() const;
    void SetBgmVolume(int volume);

    // For sounds that start afterwards.
    int GetEffectVolume() const { return m_effectVolume; }
    void SetEffectVolume(int volume);
    int Get3dVolume() const { return m_3dVolume; }
    void Set3dVolume(int volume);

    // False when nothing will be heard: the sound is too far away, or all voices are busy.
    bool Play(const CWave& wave, const SoundSource& source);
    void StopAllSamples();
    void SetRoomType(int type);
    void SetListenerAngle(float cameraAngle);  // degrees

private:
    bool PlaySample2D(const CWave& wave, const SoundSource& source);
    bool PlaySample3D(const CWave& wave, const SoundSource& source);

    SoundSettings m_settings;
    std::unique_ptr<platform::SoundDevice> m_device;
    std::uint32_t m_lastLook = 0;  // for another card
    int m_effectVolume = 100;
    int m_3dVolume = 100;

    // The thread that fades the music works beside the main thread: this guards the music and its volume.
    mutable std::mutex m_bgmLock;
    std::string m_bgmName;
    int m_bgmLoops = 0;
    int m_bgmVolume = 100;
};

extern CSoundMgr g_soundMgr;

// Plays a sound of the folder "wav\" by name, at a place relative to the listener: without one, at the
// listener's own.
void PlayWave(const char* fileName, float x = 0, float y = 0, float z = 0, int maxDistance = 250,
              int fullVolumeDistance = 40, float factor = 1.0f);
