// The files of a client folder in the making.
#pragma once

#include <string>
#include <string_view>
#include <vector>

class GameFiles {
public:
    // Below the data folder, in one of the archives.
    void Add(std::string_view name, std::string bytes);
    // Beside the archives, below the client folder: what players may want to change, and what is played from
    // the disk.
    void AddUnpacked(std::string_view name, std::string bytes);
    void Add(GameFiles&& others);

    // Into the client folder: sprites and sounds as the archive "rdata.kvf", the other members as "data.kvf".
    // False when something can't be written.
    bool Write() const;

private:
    struct File {
        std::string name, bytes;
    };
    std::vector<File> m_members, m_loose;
};
