// A short sound, loaded from the folder "wav\".
#pragma once

#include "core/res.h"
#include "platform/sound_file.h"

class CWave : public CRes {
public:
    CRes* Clone() const override;
    bool Load(const char* path) override;
    void Reset() override;

    // The decoded sound. If the file can't be decoded, it has no samples and nothing is heard.
    const platform::SoundData& Sound() const { return m_sound; }

private:
    platform::SoundData m_sound;
};
