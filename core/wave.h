// A short sound, read from the folder "wav\".
#pragma once

#include "core/res.h"
#include "platform/sound_file.h"

class CWave : public CRes {
public:
    CRes* Clone() const override;
    bool Load(const char* path) override;
    void Reset() override;

    // Ready to play. Without samples when the file holds no sound that can be read: it stays silent.
    const platform::SoundData& Sound() const { return m_sound; }

private:
    platform::SoundData m_sound;
};
