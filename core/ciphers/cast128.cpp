#include "core/ciphers/ciphers.h"
#include "core/ciphers/tables.h"

namespace ciphers {

namespace {

using KeyBytes = std::array<std::uint8_t, 16>;

// The substitution tables of the cipher, which are called boxes: S1 to S8.
constexpr auto kBoxes = [] {
    TableSource source(0x43415354);
    std::array<std::array<std::uint32_t, 256>, 8> boxes{};
    for (auto& box : boxes) box = source.Words<std::uint32_t, 256>();
    return boxes;
}();

// The key schedule turns 16 bytes into 16 new ones. Each `MixRow` tells how four of them are made. The new
// bytes from index `to` on are the XOR of six words:
// - the four old bytes from index `from` on
// - an entry of each of the boxes S5 to S8, selected by the bytes with the indexes `lookUp`
// - an entry of the box with the index `fifthBox`, selected by the old byte with the index `fifth`
struct MixRow {
    int to, from;
    int lookUp[4];
    int fifthBox, fifth;
};
constexpr MixRow kMixToZ[] = {{0, 0, {13, 15, 12, 14}, 6, 8},
                              {4, 8, {0, 2, 1, 3}, 7, 10},
                              {8, 12, {7, 6, 5, 4}, 4, 9},
                              {12, 4, {10, 9, 11, 8}, 5, 11}};
constexpr MixRow kMixToX[] = {{0, 8, {5, 7, 4, 6}, 6, 0},
                              {4, 0, {0, 2, 1, 3}, 7, 2},
                              {8, 4, {7, 6, 5, 4}, 4, 1},
                              {12, 12, {10, 9, 11, 8}, 5, 3}};
// Each call of `Mix` gives 16 bytes, from which four round keys are made. The table has a row for each of the
// four keys, for four calls. The next four calls use the same rows again. A round key is the XOR of five
// entries of the boxes, selected by the bytes with the indexes in its row. The first four entries come from
// the boxes S5 to S8. The fifth comes from S5 for the first key, from S6 for the second, and so on.
constexpr int kKeyRows[4][4][5] = {
    {{8, 9, 7, 6, 2}, {10, 11, 5, 4, 6}, {12, 13, 3, 2, 9}, {14, 15, 1, 0, 12}},
    {{3, 2, 12, 13, 8}, {1, 0, 14, 15, 13}, {7, 6, 8, 9, 3}, {5, 4, 10, 11, 7}},
    {{3, 2, 12, 13, 9}, {1, 0, 14, 15, 12}, {7, 6, 8, 9, 2}, {5, 4, 10, 11, 6}},
    {{8, 9, 7, 6, 3}, {10, 11, 5, 4, 7}, {12, 13, 3, 2, 8}, {14, 15, 1, 0, 13}},
};

KeyBytes Mix(const KeyBytes& old, const MixRow (&rows)[4]) {
    KeyBytes made{};
    for (int row = 0; row < 4; ++row) {
        const MixRow& plan = rows[row];
        // The first row looks up old bytes, as there are no new ones yet.
        const KeyBytes& looked = row == 0 ? old : made;
        std::uint32_t word = LoadBig<std::uint32_t>(&old[plan.from]);
        for (int i = 0; i < 4; ++i) word ^= kBoxes[4 + i][looked[plan.lookUp[i]]];
        StoreBig(&made[plan.to], word ^ kBoxes[plan.fifthBox][old[plan.fifth]]);
    }
    return made;
}

}  // namespace

Cast128::Cast128(Bytes key) : m_rounds(key.size() <= 10 ? 12 : 16) {
    KeyBytes x = Padded<16>(key);
    for (int set = 0; set < 8; ++set) {
        x = Mix(x, set % 2 == 0 ? kMixToZ : kMixToX);
        for (int place = 0; place < 4; ++place) {
            const int(&row)[5] = kKeyRows[set % 4][place];
            std::uint32_t word = kBoxes[4 + place][x[row[4]]];
            for (int i = 0; i < 4; ++i) word ^= kBoxes[4 + i][x[row[i]]];
            m_keys[set * 4 + place] = word;
        }
    }
}

// Three kinds of rounds alternate. They differ in the order of their operations.
std::uint32_t Cast128::Round(int round, std::uint32_t half) const {
    const std::uint32_t mask = m_keys[round];
    const int turn = static_cast<int>(m_keys[16 + round] & 31);
    const int kind = round % 3;
    const std::uint32_t masked = kind == 0 ? mask + half : kind == 1 ? mask ^ half : mask - half;
    const std::uint32_t turned = std::rotl(masked, turn);
    const std::uint32_t a = kBoxes[0][ByteOf(turned, 3)], b = kBoxes[1][ByteOf(turned, 2)];
    const std::uint32_t c = kBoxes[2][ByteOf(turned, 1)], d = kBoxes[3][ByteOf(turned, 0)];
    if (kind == 0) return ((a ^ b) - c) + d;
    return kind == 1 ? ((a - b) + c) ^ d : ((a + b) ^ c) - d;
}

void Cast128::Encrypt(std::uint8_t* block) const {
    auto left = LoadBig<std::uint32_t>(block), right = LoadBig<std::uint32_t>(block + 4);
    for (int i = 0; i < m_rounds; ++i) left = std::exchange(right, left ^ Round(i, right));
    StoreBig(block, right);
    StoreBig(block + 4, left);
}

void Cast128::Decrypt(std::uint8_t* block) const {
    auto left = LoadBig<std::uint32_t>(block), right = LoadBig<std::uint32_t>(block + 4);
    for (int i = m_rounds; i-- > 0;) left = std::exchange(right, left ^ Round(i, right));
    StoreBig(block, right);
    StoreBig(block + 4, left);
}

}  // namespace ciphers
