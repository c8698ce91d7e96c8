#include "core/res.h"

#include "core/error_msg.h"
#include "platform/clock.h"

int CRes::Release() {
    m_lastUse = timeGetTime();
    return --m_refCount;
}

void CRes::OnLoadError(const char* name) {
    ErrorMsg("ResourceError : Can't find file " + std::string(name) + "\n");
}
