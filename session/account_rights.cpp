// The rights of staff accounts. They only change what the client shows, because the server checks every
// action itself.
#include "session/account_rights.h"

#include <sstream>

#include "core/service.h"
#include "platform/settings.h"
#include "session/session.h"
#include "session/session_config.h"

SessionConfig g_sessionConfig;

// The settings contain the rights under the key "AccountRights". There, the name of each value is an account
// id, and its text lists the numbers of the account's rights, for example "1 2".
bool CSession::HasAccountRight(int rightType) const {
    if (rightType == kAdminRight && g_sessionConfig.isAdminAid && g_sessionConfig.isAdminAid(m_accountId)) {
        return true;
    }
    if (g_serviceType != kKoreanService) return false;
    const auto rights = platform::UserSettings().GetText(g_sessionConfig.registryKey + "\\AccountRights",
                                                         std::to_string(m_accountId));
    std::istringstream in(rights.value_or(""));
    for (int right = 0; in >> right;) {
        if (right == rightType) return true;
    }
    return false;
}
