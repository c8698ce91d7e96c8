// Finds the handler of a packet by its id. Each file with packet handlers has a table of them. The login mode
// and the game mode each join the tables of their files.
#pragma once

#include <cassert>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <span>
#include <vector>

#include "core/byte_reader.h"
#include "shell/packet_ids.h"
#include "shell/packet_lengths.h"

// The handler is a member function of the mode, or a function that gets the mode as its first argument. `in`
// begins with the first field after the id, or after the length if the packet contains one.
template <typename Mode, typename Handler = void (Mode::*)(ByteReader& in)>
struct PacketRow {
    PacketId id;
    Handler handler;  // Null: the packet is ignored.
};

template <typename Mode, typename Handler = void (Mode::*)(ByteReader& in)>
class PacketTable {
public:
    using Row = PacketRow<Mode, Handler>;

    PacketTable(std::initializer_list<std::span<const Row>> subjects) {
        for (const auto rows : subjects) Add(rows);
    }

    // `rows` must exist as long as this table. No id may occur twice.
    void Add(std::span<const Row> rows) {
        for (const Row& row : rows) {
            assert(FindPacketLength(row.id) != nullptr);
            if (row.id >= m_rows.size()) m_rows.resize(row.id + std::size_t{1});
            assert(m_rows[row.id] == nullptr);
            m_rows[row.id] = &row;
        }
    }

    // Passes a packet to its handler. Ignores packets that are too short. Returns false if no row has the
    // packet's id. Then nothing that follows the packet can be trusted.
    bool Dispatch(Mode& mode, std::span<const std::uint8_t> packet) const {
        ByteReader in(packet);
        const std::size_t id = in.U16();
        const Row* row = id < m_rows.size() ? m_rows[id] : nullptr;
        if (row == nullptr) return false;
        const PacketLength& length = *FindPacketLength(row->id);
        if (row->handler == nullptr || static_cast<int>(packet.size()) < length.length) return true;
        if (length.isVariable) in.Skip(2);
        std::invoke(row->handler, mode, in);
        return true;
    }

    std::vector<int> Ids() const {
        std::vector<int> ids;
        for (const Row* row : m_rows) {
            if (row != nullptr) ids.push_back(row->id);
        }
        return ids;
    }

private:
    std::vector<const Row*> m_rows;  // The index is the packet's id.
};
