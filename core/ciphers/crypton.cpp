#include "core/ciphers/ciphers.h"
#include "core/ciphers/tables.h"

namespace ciphers {

namespace {

using State = Crypton::State;
using Masks = std::array<std::uint32_t, 4>;

// Each mask clears two bits of every byte. No two masks clear the same bits.
constexpr Masks kMasks{0x3fcff3fc, 0xfc3fcff3, 0xf3fc3fcf, 0xcff3fc3f};
constexpr Masks kKeyMasks{0x3ff33ff3, 0xf33ff33f, 0xcffccffc, 0xfccffccf};

struct Boxes {
    std::array<std::uint8_t, 256> box{}, inverse{};
};

// Builds the substitution table from three tables for 4 bits. Each of them changes one half of the byte,
// depending on the other half.
constexpr Boxes kBoxes = [] {
    TableSource source(0x43525950);
    const std::array tables = {source.Permutation<std::uint8_t, 16>(), source.Permutation<std::uint8_t, 16>(),
                               source.Permutation<std::uint8_t, 16>()};
    Boxes boxes;
    for (int i = 0; i < 256; ++i) {
        int high = i >> 4, low = i & 15;
        high ^= tables[0][low];
        low ^= tables[1][high];
        high ^= tables[2][low];
        boxes.box[i] = static_cast<std::uint8_t>(high << 4 | low);
        boxes.inverse[boxes.box[i]] = static_cast<std::uint8_t>(i);
    }
    return boxes;
}();

// Replaces each byte by its entry in the substitution table or in the inverse table. The two tables alternate
// like the colours of a chessboard, and `color` (0 or 1) selects which one comes first. A call with the other
// value restores the bytes.
void Substitute(State& state, int color) {
    for (int row = 0; row < 4; ++row) {
        std::uint32_t word = 0;
        for (int i = 0; i < 4; ++i) {
            const auto& box = (row + i + color) % 2 == 0 ? kBoxes.box : kBoxes.inverse;
            word |= std::uint32_t{box[ByteOf(state[row], i)]} << 8 * i;
        }
        state[row] = word;
    }
}

// Replaces each bit by the XOR of three of the four bits in its column. The same call again restores them.
void MixColumns(State& state, int shift, const Masks& masks = kMasks) {
    const State from = state;
    for (int row = 0; row < 4; ++row) {
        state[row] = 0;
        for (int i = 0; i < 4; ++i) state[row] ^= from[i] & masks[(row + i + shift) % 4];
    }
}

void Transpose(State& state) {
    const State from = state;
    for (int row = 0; row < 4; ++row) {
        state[row] = 0;
        for (int i = 0; i < 4; ++i) state[row] |= std::uint32_t{ByteOf(from[i], row)} << 8 * i;
    }
}

void AddKey(State& state, const State& key) {
    for (int row = 0; row < 4; ++row) state[row] ^= key[row];
}

}  // namespace

// Splits the key into two halves and mixes each of them. The round keys are made from both halves in turn.
Crypton::Crypton(Bytes key) {
    const std::size_t words = key.size() <= 16 ? 4 : key.size() <= 24 ? 6 : 8;
    const auto bytes = Padded<32>(key);
    State halves[2]{};
    for (std::size_t i = 0; i < words; ++i) halves[i % 2][i / 2] = LoadLittle<std::uint32_t>(&bytes[4 * i]);
    halves[0][3] ^= static_cast<std::uint32_t>(words);
    for (int half = 0; half < 2; ++half) {
        for (int pass = 0; pass < 2; ++pass) {
            AddKey(halves[half], {0x9e3779b9, 0x3c6ef372, 0xdaa66d2b, 0x78dde6e4});
            Substitute(halves[half], half);
            MixColumns(halves[half], pass, kKeyMasks);
            Transpose(halves[half]);
        }
    }
    for (int round = 0; round <= kRounds; ++round) {
        State& own = halves[round % 2];
        const State& other = halves[1 - round % 2];
        for (int row = 0; row < 4; ++row) {
            own[row] = std::rotl(own[row], 8 * row + 3) + other[(row + 1) % 4] + 0x9e3779b9u * (round + 1);
        }
        m_keys[round] = own;
    }
}

void Crypton::Encrypt(std::uint8_t* block) const {
    auto state = LoadLittle<State>(block);
    AddKey(state, m_keys[0]);
    for (int round = 1; round <= kRounds; ++round) {
        Substitute(state, round % 2);
        MixColumns(state, round % 2 * 2);
        Transpose(state);
        AddKey(state, m_keys[round]);
    }
    StoreLittle(block, state);
}

void Crypton::Decrypt(std::uint8_t* block) const {
    auto state = LoadLittle<State>(block);
    for (int round = kRounds; round > 0; --round) {
        AddKey(state, m_keys[round]);
        Transpose(state);
        MixColumns(state, round % 2 * 2);
        Substitute(state, 1 - round % 2);
    }
    AddKey(state, m_keys[0]);
    StoreLittle(block, state);
}

}  // namespace ciphers
