// The files of a client folder in the making.
#pragma once

#include <string>
#include <string_view>

#include "core/pak_writer.h"

class GameFiles {
public:
    // Below the data folder. Sprites and sounds go into the archive "rdata.kvf", the others into "data.kvf".
    void Add(std::string_view name, std::string_view bytes);
    // Beside the archives, below the client folder: what players may want to change, and music.
    void AddLoose(std::string_view name, std::string_view bytes);
    // False when anything could not be written.
    bool Finish();

private:
    CPakWriter m_data, m_actors;
    bool m_isWritten = true;
};
