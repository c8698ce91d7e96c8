// The parts of the client's configuration that the session needs. The shell layer sets them after reading the
// configuration.
#pragma once

#include <cstdint>
#include <string>

struct SessionConfig {
    // The key under which this client's settings are saved.
    std::string registryKey = "Software\\Kelvane Soft\\Vexholme";
    bool (*isAdminAid)(std::uint32_t accountId) = nullptr;
};
extern SessionConfig g_sessionConfig;
