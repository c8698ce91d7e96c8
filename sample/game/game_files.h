// Collects the files of a client folder, and writes them.
#pragma once

#include <string>
#include <string_view>
#include <vector>

class GameFiles {
public:
    // Adds a file to one of the archives. `name` is relative to the data folder.
    void Add(std::string_view name, std::string bytes);
    // Adds a file that stays outside the archives, because players may want to change it, or because the game
    // plays it directly from the disk. `name` is relative to the client folder.
    void AddUnpacked(std::string_view name, std::string bytes);
    void Add(GameFiles&& others);

    // Writes everything into the client folder. Sprites and sounds become the archive "rdata.kvf", the other
    // packed files "data.kvf". Returns false if a file can't be written.
    bool Write() const;

private:
    struct File {
        std::string name, bytes;
    };
    std::vector<File> m_members, m_loose;
};
