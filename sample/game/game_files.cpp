/*
 * Gathers named files in memory and saves them in one go. Packed files and loose ones wait in two
 * lists, which can take over the lists of another collection. Write splits the packed ones by
 * folder into two archives and saves the loose ones as they are.
 */
#include "sample/game/game_files.h"

#include <algorithm>
#include <future>
#include <iterator>

#include "platform/files.h"
#include "sample/writers/pak_writer.h"

namespace {

constexpr std::string_view kActorFolders[] = {"data\\sprite\\", "data\\palette\\", "data\\imf\\",
                                              "data\\wav\\"};

// `name` must already start with "data\", which Add puts in front.
bool IsActorFile(std::string_view name) {
    return std::ranges::any_of(kActorFolders,
                               [name](std::string_view folder) { return name.starts_with(folder); });
}

template <typename List>
void Append(List& list, List& others) {
    list.insert(list.end(), std::move_iterator(others.begin()), std::move_iterator(others.end()));
}

}  // namespace

void GameFiles::Add(std::string_view name, std::string bytes) {
    m_members.push_back({"data\\" + std::string(name), std::move(bytes)});
}

void GameFiles::AddUnpacked(std::string_view name, std::string bytes) {
    m_loose.push_back({std::string(name), std::move(bytes)});
}

void GameFiles::Add(GameFiles&& others) {
    // Equal names aren't merged: both entries stay, in order.
    Append(m_members, others.m_members);
    Append(m_loose, others.m_loose);
}

bool GameFiles::Write() const {
    const auto makeArchive = [this](bool isOfActors) {
        CPakWriter archive;
        for (const File& file : m_members)
            if (IsActorFile(file.name) == isOfActors) archive.Add(file.name, file.bytes);
        return archive.Build();
    };
    // Both archives are built at once. The two threads only read m_members, so they need no lock.
    auto actors = std::async(std::launch::async, makeArchive, true);
    const auto others = makeArchive(false);
    bool isWritten = platform::WriteWholeFile("rdata.kvf", actors.get());
    // The call stands before `&&`, so one failure doesn't keep the remaining files from being
    // written.
    for (const File& file : m_loose) isWritten = platform::WriteWholeFile(file.name, file.bytes) && isWritten;
    // This archive is written last, because the build takes it as the sign that the whole folder is complete.
    return isWritten && platform::WriteWholeFile("data.kvf", others);
}
