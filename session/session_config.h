// What the session takes from the client's configuration; the shell fills it in once it has read that.
#pragma once

#include <cstdint>
#include <string>

struct SessionConfig {
    std::string registryKey = "Software\\Kelvane Soft\\Vexholme";  // of this client's settings
    bool (*isAdminAid)(std::uint32_t accountId) = nullptr;
};
extern SessionConfig g_sessionConfig;
