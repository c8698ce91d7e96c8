/*
 * Plays music and samples on one sound device, which is null until `Init` has opened it. Samples
 * start in `PlayWave`, which applies the global switches and fetches the wave. `CSoundMgr::Play`
 * then drops what is too far away and chooses 2D or 3D by `g_soundMode`. The music methods hold
 * `m_bgmLock` while they use the device and the name of the music, and `Init` and `Shutdown` hold
 * it while they replace them.
 */
#include "render/sound_mgr.h"

#include <algorithm>
#include <string_view>

#include "core/res_mgr.h"
#include "core/wave.h"
#include "platform/clock.h"
#include "platform/sound.h"
#include "render/math3d.h"

SoundMode g_soundMode = kSoundOff;
bool g_soundOn = true;
bool g_buttonSoundOnly = false;
CSoundMgr g_soundMgr;

namespace {

constexpr std::string_view kButtonSound = "버튼소리.wav";

int ClampVolume(int volume) { return std::clamp(volume, 0, kMaxVolume); }
float VolumeToGain(int volume) { return static_cast<float>(ClampVolume(volume)) / kMaxVolume; }

// Returns which part of its volume a sound keeps at its distance, from 0 to 1.
float GetDistanceFactor(const SoundSource& source) {
    const float distance = source.place.Length();
    const auto full = static_cast<float>(source.fullVolumeDistance);
    // The volume falls with the inverse of the distance: with a full volume distance of 10, a
    // sound at 40 keeps 0.25. The comparison also covers 0 / 0, which gives 1.
    return distance <= full ? 1.0f : full / distance;
}

// Any type other than 0 and 1 gets the lowest rate, and below, the fewest voices.
int GetSampleRate(int type) { return type == 0 ? 22050 : type == 1 ? 11025 : 8000; }
int GetMaxVoices(int type) { return type == 0 ? 48 : type == 1 ? 32 : 16; }

}  // namespace

CSoundMgr::CSoundMgr() = default;
CSoundMgr::~CSoundMgr() = default;

bool CSoundMgr::Init(const SoundSettings& settings) {
    // This comes before the lock, because `Shutdown` takes `m_bgmLock` itself.
    Shutdown();
    const std::lock_guard lock(m_bgmLock);
    m_settings = settings;
    m_device = platform::SoundDevice::Open(GetSampleRate(settings.digitalRateType),
                                           GetMaxVoices(settings.numSampleType));
    return m_device != nullptr;
}

void CSoundMgr::Shutdown() {
    const std::lock_guard lock(m_bgmLock);
    m_bgmName.clear();
    m_device.reset();
}

void CSoundMgr::UpdateSoundDevice() {
    constexpr std::uint32_t kInterval = 3000;
    if (!m_device || timeGetTime() - m_lastDeviceCheck < kInterval) return;
    m_lastDeviceCheck = timeGetTime();
    if (!m_device->ShouldReopen()) return;
    // `Init` calls `Shutdown`, which clears `m_bgmName`, so a copy is needed. Because the name is
    // cleared, `PlayBgm` doesn't mistake the music for one that still plays. `m_bgmLoops`
    // survives.
    const std::string music = m_bgmName;
    const SoundSettings settings = m_settings;
    if (Init(settings) && !music.empty()) PlayBgm(music, m_bgmLoops);
}

void CSoundMgr::PlayBgm(const std::string& fileName, int loopCount) {
    const std::lock_guard lock(m_bgmLock);
    // Music with a loop count of 0 goes on whatever count is asked for. With another count, it
    // only goes on if the count is the same: 3 followed by 1 opens the file again. `StopBgm`
    // clears the name, so the same music can be started anew after it.
    const bool goesOn = fileName == m_bgmName && (m_bgmLoops == 0 || loopCount == m_bgmLoops);
    if (g_soundMode == kSoundOff || !m_device || goesOn) return;
    m_bgmName = fileName;
    m_bgmLoops = loopCount;
    m_device->OpenMusic(fileName, VolumeToGain(m_bgmVolume), loopCount);
}

void CSoundMgr::StopBgm() {
    const std::lock_guard lock(m_bgmLock);
    m_bgmName.clear();
    if (m_device) m_device->CloseMusic();
}

void CSoundMgr::PauseBgm(bool pause) {
    const std::lock_guard lock(m_bgmLock);
    if (m_device) m_device->PauseMusic(pause);
}

bool CSoundMgr::IsBgmDone() const {
    const std::lock_guard lock(m_bgmLock);
    return g_soundMode != kSoundOff && m_device && m_device->IsMusicDone();
}

int CSoundMgr::GetBgmVolume() const {
    const std::lock_guard lock(m_bgmLock);
    return m_bgmVolume;
}

void CSoundMgr::SetBgmVolume(int volume) {
    const std::lock_guard lock(m_bgmLock);
    // The volume is kept even without a device, and `PlayBgm` uses it for the next music.
    m_bgmVolume = ClampVolume(volume);
    if (m_device) m_device->SetMusicVolume(VolumeToGain(m_bgmVolume));
}

void CSoundMgr::SetEffectVolume(int volume) { m_effectVolume = ClampVolume(volume); }
void CSoundMgr::Set3dVolume(int volume) { m_3dVolume = ClampVolume(volume); }

bool CSoundMgr::Play(const CWave& wave, const SoundSource& source) {
    // A sound exactly at `maxDistance` is already dropped, so with 0 nothing is played. The two
    // methods below rely on this check of `m_device`.
    if (!m_device || static_cast<float>(source.maxDistance) <= source.place.Length()) return false;
    switch (g_soundMode) {
        case kSound2D: return PlaySample2D(wave, source);
        case kSound3D: return PlaySample3D(wave, source);
        default: return false;
    }
}

bool CSoundMgr::PlaySample2D(const CWave& wave, const SoundSource& source) {
    // Both steps round down to whole volumes. An effect volume of 50 with a distance factor of
    // 0.25 gives 12, and a `source.factor` of 0.5 then gives 6.
    const int volume = static_cast<int>(static_cast<float>(m_effectVolume) * GetDistanceFactor(source));
    return m_device->Play(wave.Sound(),
                          VolumeToGain(static_cast<int>(source.factor * static_cast<float>(volume))));
}

// Plays without reverb, whatever room is set. The last 0 of `place` is the share of the sound that gets an
// echo.
bool CSoundMgr::PlaySample3D(const CWave& wave, const SoundSource& source) {
    const int volume = static_cast<int>(static_cast<float>(m_3dVolume) * source.factor);
    const platform::SoundPosition place{source.place.x, source.place.y, source.place.z, 0};
    // The distance is applied after the volume has been limited, so a `source.factor` above 1
    // can't make up for it. In `PlaySample2D`, it can.
    return m_device->Play(wave.Sound(), place, VolumeToGain(volume) * GetDistanceFactor(source));
}

void CSoundMgr::StopAllSamples() {
    if (m_device) m_device->StopAll();
}

void CSoundMgr::SetRoomType(int type) {
    if (m_device && g_soundMode == kSound3D) m_device->SetReverb(type);
}

void CSoundMgr::SetListenerAngle(float cameraAngle) {
    // Cut to whole degrees. A camera angle of 0 gives 180 and the direction (0, 0, 1), and 90
    // gives (1, 0, 0).
    const int angle = static_cast<int>(180.0f - cameraAngle);
    if (m_device) m_device->SetListener(SinDeg(angle), 0, -CosDeg(angle));
}

void PlayWave(const char* fileName, float x, float y, float z, int maxDistance, int fullVolumeDistance,
              float factor) {
    if (g_soundMode == kSoundOff || !g_soundOn) return;
    // `kButtonSound` is a `string_view`, so this compares the characters and not the addresses.
    // The name must match exactly.
    if (g_buttonSoundOnly && fileName != kButtonSound) return;
    if (const auto* wave = GetResMgr()->Get<CWave>(fileName))
        g_soundMgr.Play(*wave, {{x, y, z}, maxDistance, fullVolumeDistance, factor});
}
