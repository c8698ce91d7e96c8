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
// The player's setting (see `ReadDisplaySettings`), or `kSoundOff` if the sound device can't be opened.
extern SoundMode g_soundMode;

// The player's options.
extern bool g_soundOn;          // Whether short sounds are played.
extern bool g_buttonSoundOnly;  // Whether the click of buttons is the only short sound.

// The player's settings for the sound device. They are stored under the names in quotation marks (see
// `ReadDisplaySettings`).
struct SoundSettings {
    int digitalRateType = 0;  // "DIGITALRATETYPE": 0 is 22050 Hz, 1 is 11025 Hz, others 8000 Hz
    int numSampleType = 2;    // "NUMSAMPLETYPE": 0 is 48 sounds at once, 1 is 32, others 16
};

struct SoundSource {
    Vec3 place;  // Relative to the listener.
    int maxDistance = 250;
    int fullVolumeDistance = 40;  // Farther away, the sound gets quieter.
    float factor = 1.0f;          // Multiplies the volume.
};

inline constexpr int kMaxVolume = 127;

// All volumes go from 0 to `kMaxVolume`. Any thread may call the functions for the music, but only the main
// thread may call the others. Before `Init` and after `Shutdown`, all functions can be called but play
// nothing.
class CSoundMgr {
public:
    CSoundMgr();
    ~CSoundMgr();

    bool Init(const SoundSettings& settings);
    void Shutdown();
    // Call once per frame. If the sound device has vanished, opens the next one that becomes available.
    void UpdateSoundDevice();

    // Plays a file below the client folder ("bgm\01.mp3"). With a loop count of 0, it is repeated forever.
    // Does nothing if the same file is already playing, either forever or with the same loop count.
    void PlayBgm(const std::string& fileName, int loopCount);
    void StopBgm();
    void PauseBgm(bool pause);
    bool IsBgmDone() const;  // Returns whether the music has played to its end.
    int GetBgmVolume() const;
    void SetBgmVolume(int volume);

    // These volumes are used for sounds that start afterwards.
    int GetEffectVolume() const { return m_effectVolume; }
    void SetEffectVolume(int volume);
    int Get3dVolume() const { return m_3dVolume; }
    void Set3dVolume(int volume);

    // Returns false if the sound can't be heard, because it is too far away or too many others are playing.
    bool Play(const CWave& wave, const SoundSource& source);
    void StopAllSamples();
    void SetRoomType(int type);
    void SetListenerAngle(float cameraAngle);  // In degrees.

private:
    bool PlaySample2D(const CWave& wave, const SoundSource& source);
    bool PlaySample3D(const CWave& wave, const SoundSource& source);

    SoundSettings m_settings;
    std::unique_ptr<platform::SoundDevice> m_device;
    std::uint32_t m_lastDeviceCheck = 0;  // When `UpdateSoundDevice` last checked the sound device.
    int m_effectVolume = 100;
    int m_3dVolume = 100;

    // Guards the music and its volume, because the thread that fades the music changes them, too.
    mutable std::mutex m_bgmLock;
    std::string m_bgmName;
    int m_bgmLoops = 0;
    int m_bgmVolume = 100;
};

extern CSoundMgr g_soundMgr;

// Plays a sound from the folder "wav\" by its file name, at a position relative to the listener. By default,
// that is the listener's own position.
void PlayWave(const char* fileName, float x = 0, float y = 0, float z = 0, int maxDistance = 250,
              int fullVolumeDistance = 40, float factor = 1.0f);
