// Runs a script that players share. Unlike the scripts of the game's data, it is untrusted. So it runs in a
// sandboxed process of its own (`player_scripts/`), which is ended if it takes too long. The script can read
// only the scripts beside it, and knows of the game only what is sent with each request.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "platform/child_process.h"

class PlayerScript {
public:
    enum class Kind : std::uint8_t { Companion, Settings };

    struct Response {
        std::string error;  // Empty if the script did what was requested.
        // The results of the script, which are untrusted. After an error, only a companion's script returns
        // any: the actions that it requested before the error.
        std::string bytes;
    };

    // Starts the script from scratch. `folder` is relative to the client folder, and `file` is the script in
    // it that runs first. Only a companion's script may include other scripts of the folder.
    void Start(Kind kind, const std::string& folder, const std::string& file);
    void SendRequest(std::string_view question);
    // Returns the response if it has arrived. In tests with their own clock, waits for it, so that each run
    // takes the same number of frames.
    std::optional<Response> TakeResponse();
    Response WaitForResponse();

    // Returns false after the script has failed, because that ends its process.
    bool IsRunning() const { return m_process.IsRunning(); }
    bool HasPendingRequest() const { return m_hasPendingRequest; }

private:
    Response Read(const std::optional<std::string>& message);
    std::string GetEndReason() const;

    platform::ChildProcess m_process;
    bool m_isStarted = false, m_hasPendingRequest = false;
};
