/*
 * Decodes a sound file into memory; loading fails only if the file can't be opened.
 */
#include "core/wave.h"

#include "core/file.h"

CRes* CWave::Clone() const { return new CWave; }

bool CWave::Load(const char* path) {
    CFile file;
    if (!file.Open(path)) return false;
    platform::DecodeSound(file.Bytes(), m_sound);
    return true;
}

void CWave::Reset() { m_sound = {}; }
