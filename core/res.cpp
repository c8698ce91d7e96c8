/*
 * Ends the life of shared resources and reports failed loads.
 */
#include "core/res.h"

#include "core/error_msg.h"
#include "platform/clock.h"

int CRes::Release() {
    m_lastUse = timeGetTime();
    // From an m_owners of 1, this gives -1: nobody is left.
    const int holders = --m_owners - 1;
    if (holders < 0) {
        Reset();
        delete this;
    }
    return holders;
}

void CRes::OnLoadError(const char* name) {
    ErrorMsg("ResourceError : Can't find file " + std::string(name) + "\n");
}
