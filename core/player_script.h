// A script that players pass on, as opposed to those of the game's data: nobody knows what it does. So it
// runs in a process of its own (`player_scripts/`), which the system ends when it takes too long, whatever it
// does. It sees no file but the scripts beside it, and nothing of the game but what it is told with each
// question.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "platform/child_process.h"

class PlayerScript {
public:
    enum class Kind : std::uint8_t { Companion, Settings };

    struct Answer {
        std::string error;  // empty: it did what it was asked
        std::string bytes;  // what it gave until then; may be anything
    };

    // Begins anew. `folder` lies below the client's, and `file` in it: that runs first. Whoever leads
    // companions may include the folder's other scripts.
    void Start(Kind kind, const std::string& folder, const std::string& file);
    void Ask(std::string_view question);
    // The answer, once it is there. Under a test's clock it is waited for, as every run takes the same
    // frames.
    std::optional<Answer> TakeAnswer();
    Answer WaitForAnswer();

    // One that fails is over.
    bool IsRunning() const { return m_process.IsRunning(); }
    bool IsAsked() const { return m_isAsked; }

private:
    Answer Read(const std::optional<std::string>& letter);
    std::string WhyItEnded() const;

    platform::ChildProcess m_process;
    bool m_isStarted = false, m_isAsked = false;
};
