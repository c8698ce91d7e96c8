#include "sample/game/game_files.h"

#include <algorithm>

#include "platform/files.h"

namespace {

constexpr std::string_view kActorFolders[] = {"sprite\\", "palette\\", "imf\\", "wav\\"};

std::string_view ToText(const std::vector<std::uint8_t>& bytes) {
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

}  // namespace

void GameFiles::Add(std::string_view name, std::string_view bytes) {
    const bool isOfActors = std::ranges::any_of(
        kActorFolders, [name](std::string_view folder) { return name.starts_with(folder); });
    (isOfActors ? m_actors : m_data).Add("data\\" + std::string(name), bytes);
}

void GameFiles::AddLoose(std::string_view name, std::string_view bytes) {
    m_isWritten = platform::WriteWholeFile(name, bytes) && m_isWritten;
}

bool GameFiles::Finish() {
    AddLoose("data.kvf", ToText(m_data.Build()));
    AddLoose("rdata.kvf", ToText(m_actors.Build()));
    return m_isWritten;
}
