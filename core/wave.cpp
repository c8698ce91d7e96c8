#include "core/wave.h"

#include <string>

#include "core/error_msg.h"
#include "core/file.h"

CRes* CWave::Clone() const { return new CWave; }

bool CWave::Load(const char* path) {
    CFile file;
    if (!file.Open(path)) {
        ErrorMsg(std::string("Wave :: Cannot find File : ") + path);
        return false;
    }
    platform::DecodeSound(file.Bytes(), m_sound);
    return true;
}

void CWave::Reset() { m_sound = {}; }
