// Which handler takes which packet. Each subject of a mode keeps its rows in the file of its handlers; the
// mode joins them once.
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

// The handler is called with the mode and the reader behind the id, and behind the length where a packet
// tells it: an operation of the mode, or a function.
template <typename Mode, typename Handler = void (Mode::*)(ByteReader& in)>
struct PacketRow {
    PacketId id;
    Handler handler;  // null: taken and dropped
};

template <typename Mode, typename Handler = void (Mode::*)(ByteReader& in)>
class PacketTable {
public:
    using Row = PacketRow<Mode, Handler>;

    PacketTable(std::initializer_list<std::span<const Row>> subjects) {
        for (const auto rows : subjects) Add(rows);
    }

    // The rows must outlive the table. No two may have one id.
    void Add(std::span<const Row> rows) {
        for (const Row& row : rows) {
            assert(FindPacketLength(row.id) != nullptr);
            if (row.id >= m_rows.size()) m_rows.resize(row.id + std::size_t{1});
            assert(m_rows[row.id] == nullptr);
            m_rows[row.id] = &row;
        }
    }

    // A packet that is shorter than the table of lengths tells is dropped. False when no row has its id:
    // nothing that follows it can be trusted then.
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
    std::vector<const Row*> m_rows;  // by id
};
