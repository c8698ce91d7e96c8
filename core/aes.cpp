/*
 * Implements the Rijndael cipher for keys and blocks of 16, 24 or 32 bytes, with lookup tables
 * computed at compile time. `MakeKey` must run before any data is processed: it expands the key
 * into one list of round keys for encryption and derives a second list for decryption. `Encrypt`
 * and `Decrypt` then go through the data block by block. Except in codebook mode, they carry
 * `m_chain` from block to block and on into the next call, so both sides must start with the same
 * chain and keep the blocks in order.
 */
#include "core/aes.h"

#include <algorithm>
#include <bit>
#include <charconv>
#include <cstring>
#include <stdexcept>

// The two-argument constructor of `CAES` copies from here, so a later change doesn't reach objects
// that already have their key.
AESSettings g_aesSettings;

namespace {

using Word = std::uint32_t;  // A column of the block, with the first row in the lowest byte.
using ByteTable = std::array<std::uint8_t, 256>;
// One table for each row, indexed by the byte in that row.
using WordTables = std::array<std::array<Word, 256>, 4>;

// Multiplies by 2 in the field of 256 elements. When the top bit is shifted out, XOR with 0x1b
// brings the result back into the field: 0x57 becomes 0xae, and 0x80 becomes 0x1b.
constexpr std::uint8_t Double(std::uint8_t x) {
    return static_cast<std::uint8_t>(x << 1 ^ ((x & 0x80) != 0 ? 0x1b : 0));
}

// Adds up, by XOR, the doublings of `a` that belong to the set bits of `b`. For example, 0x57
// times 3 is 0x57 ^ 0xae = 0xf9.
constexpr std::uint8_t Multiply(std::uint8_t a, std::uint8_t b) {
    std::uint8_t product = 0;
    for (; b != 0; b >>= 1, a = Double(a)) {
        if ((b & 1) != 0) product ^= a;
    }
    return product;
}

// The S-box: the inverse in the field of 256 elements, followed by an affine map.
constexpr ByteTable kSubstitution = [] {
    ByteTable table{};
    std::uint8_t power = 1, inverse = 1;  // Powers of 3, and their inverses (the powers of 0xf6).
    // The powers of 3 run through all 255 nonzero elements before they return to 1, so the loop
    // fills each entry but the one for 0. In the first pass both values are 1, which gives 0x1f ^
    // 0x63 = 0x7c.
    do {
        const auto turned = [inverse](int bits) { return std::rotl(inverse, bits); };
        table[power] = inverse ^ turned(1) ^ turned(2) ^ turned(3) ^ turned(4) ^ 0x63;
        power = Multiply(power, 3);
        inverse = Multiply(inverse, 0xf6);
    } while (power != 1);
    // 0 has no inverse and is never a power of 3, so its entry is set by hand.
    table[0] = 0x63;
    return table;
}();

constexpr ByteTable kInverseSubstitution = [] {
    ByteTable table{};
    for (int i = 0; i < 256; ++i) table[kSubstitution[i]] = static_cast<std::uint8_t>(i);
    return table;
}();

// Returns tables that substitute a byte and mix its column in one step. A new column is the XOR of four
// entries: `tables[row][byte]` for the byte in each row of the old column. `factors` is the first column of
// the mixing matrix.
constexpr WordTables MixTables(const ByteTable& substitution, const std::array<std::uint8_t, 4>& factors) {
    WordTables tables{};
    for (int i = 0; i < 256; ++i) {
        Word column = 0;
        for (int row = 0; row < 4; ++row) {
            column |= Word{Multiply(substitution[i], factors[row])} << 8 * row;
        }
        // Each column of the matrix is the previous one moved down by a row, so rotating the word
        // by 8 bits per row is enough. For byte 0 in `kMix`, row 0 holds 0xa56363c6 and row 1
        // holds 0x6363c6a5.
        for (int row = 0; row < 4; ++row) tables[row][i] = std::rotl(column, 8 * row);
    }
    return tables;
}

constexpr WordTables kMix = MixTables(kSubstitution, {2, 1, 1, 3});
constexpr WordTables kInverseMix = MixTables(kInverseSubstitution, {14, 9, 13, 11});

constexpr std::uint8_t ByteAt(Word word, int row) { return static_cast<std::uint8_t>(word >> 8 * row); }

// Takes row 0 from `a`, row 1 from `b`, and so on, without mixing. If the same word is passed four
// times, its bytes are substituted in place.
Word Substitute(const ByteTable& table, Word a, Word b, Word c, Word d) {
    return table[ByteAt(a, 0)] | table[ByteAt(b, 1)] << 8 | table[ByteAt(c, 2)] << 16 |
           Word{table[ByteAt(d, 3)]} << 24;
}

Word InverseMixColumn(Word word) {
    Word mixed = 0;
    // `kInverseMix` also contains the inverse substitution. Applying `kSubstitution` first cancels
    // it, so that only the mixing remains.
    for (int row = 0; row < 4; ++row) mixed ^= kInverseMix[row][kSubstitution[ByteAt(word, row)]];
    return mixed;
}

// By how many columns each row is shifted: to the left for encryption, to the right for decryption. The
// number of columns is a template parameter, so that the compiler can unroll each round.
template <int Columns>
constexpr std::array<int, 4> kShifts = Columns == 8 ? std::array{0, 1, 3, 4} : std::array{0, 1, 2, 3};

template <int Columns, int Direction>
void EncryptOrDecrypt(const std::uint8_t* in, std::uint8_t* out, const Word* key, int rounds) {
    constexpr const WordTables& mix = Direction > 0 ? kMix : kInverseMix;
    constexpr const ByteTable& substitution = Direction > 0 ? kSubstitution : kInverseSubstitution;
    const auto from = [](int column, int row) {
        // Adding `Columns` keeps the dividend from being negative. With 4 columns, decryption
        // takes row 1 of column 0 from (0 - 1 + 4) % 4 = 3.
        return (column + Direction * kShifts<Columns>[row] + Columns) % Columns;
    };
    std::array<Word, Columns> state, next;
    // The input is copied before any output is written, so `in` and `out` may be the same block.
    // The chained modes rely on this.
    std::memcpy(state.data(), in, sizeof state);
    for (Word& column : state) column ^= *key++;
    for (int round = 1; round < rounds; ++round) {
        for (int i = 0; i < Columns; ++i) {
            next[i] = mix[0][ByteAt(state[i], 0)] ^ mix[1][ByteAt(state[from(i, 1)], 1)] ^
                      mix[2][ByteAt(state[from(i, 2)], 2)] ^ mix[3][ByteAt(state[from(i, 3)], 3)] ^ *key++;
        }
        state = next;
    }
    // The last round substitutes and shifts but doesn't mix, so it can't use the `mix` tables.
    for (int i = 0; i < Columns; ++i) {
        next[i] =
            Substitute(substitution, state[i], state[from(i, 1)], state[from(i, 2)], state[from(i, 3)]) ^
            *key++;
    }
    std::memcpy(out, next.data(), sizeof next);
}

template <int Direction>
void EncryptOrDecrypt(const std::uint8_t* in, std::uint8_t* out, const Word* key, int rounds,
                      int blockLength) {
    // The blocks are copied into words as they are, which puts the first row into the lowest byte
    // only on a little-endian machine.
    static_assert(std::endian::native == std::endian::little);
    if (blockLength == 16) EncryptOrDecrypt<4, Direction>(in, out, key, rounds);
    if (blockLength == 24) EncryptOrDecrypt<6, Direction>(in, out, key, rounds);
    if (blockLength == 32) EncryptOrDecrypt<8, Direction>(in, out, key, rounds);
}

bool IsValidLength(int length) { return length == 16 || length == 24 || length == 32; }

template <typename Bytes>
void CopyPadded(std::span<const std::uint8_t> from, Bytes& to, int length) {
    // Input shorter than `length` is filled up with zeros, and longer input is cut off.
    to = {};
    std::copy_n(from.data(), std::min<std::size_t>(from.size(), length), to.data());
}

// Fills `words` with the round keys for a key of `keyWords` words.
void ExpandKey(const std::uint8_t* key, int keyWords, std::span<Word> words) {
    std::memcpy(words.data(), key, keyWords * sizeof(Word));
    std::uint8_t constant = 1;
    // Each word needs the one before it and the one `keyWords` earlier, so the order must be
    // ascending.
    for (int i = keyWords; i < static_cast<int>(words.size()); ++i) {
        Word word = words[i - 1];
        if (i % keyWords == 0) {
            word = std::rotr(word, 8);
            word = Substitute(kSubstitution, word, word, word, word) ^ constant;
            // The constants run 1, 2, 4 and so on up to 0x80, then continue with 0x1b.
            constant = Double(constant);
        } else if (keyWords > 6 && i % keyWords == 4) {
            word = Substitute(kSubstitution, word, word, word, word);
        }
        words[i] = words[i - keyWords] ^ word;
    }
}

}  // namespace

bool SetAESValue(AESSettings::Value& value, std::string_view hex) {
    // Parses into a temporary, so `value` stays unchanged if the text is rejected. Bytes that the
    // text doesn't reach become 0: "0aff" gives 10, 255 and then zeros.
    AESSettings::Value read{};
    if (hex.empty() || hex.size() % 2 != 0 || hex.size() / 2 > read.size()) return false;
    for (std::size_t i = 0; i < hex.size(); i += 2) {
        const char* end = hex.data() + i + 2;
        // Parsing stops at the first character that isn't a hexadecimal digit, so a pair such as
        // "1g" ends early and is rejected.
        if (std::from_chars(hex.data() + i, end, read[i / 2], 16).ptr != end) return false;
    }
    value = read;
    return true;
}

CAES::CAES(int keyLength, int blockLength) {
    MakeKey(g_aesSettings.key, g_aesSettings.chain, keyLength, blockLength);
}

void CAES::MakeKey(std::span<const std::uint8_t> key, std::span<const std::uint8_t> chain, int keyLength,
                   int blockLength) {
    // All checks come before the first assignment, so a call that throws leaves the previous key
    // usable.
    if (key.empty()) throw std::logic_error("Empty key");
    if (!IsValidLength(keyLength)) throw std::logic_error("Incorrect key length");
    if (!IsValidLength(blockLength)) throw std::logic_error("Incorrect block length");
    m_blockLength = blockLength;
    // The longer of the two lengths decides: 16 bytes give 10 rounds, 24 give 12, and 32 give 14.
    m_rounds = std::max(keyLength, blockLength) / 4 + 6;
    CopyPadded(chain, m_chain, blockLength);

    Block padded;
    CopyPadded(key, padded, keyLength);
    const int columns = blockLength / 4;
    // One round key is used before the first round, hence the 1. Blocks of 16 bytes with 10 rounds
    // need 4 * 11 = 44 words.
    const auto count = static_cast<std::size_t>(columns) * (m_rounds + 1);
    ExpandKey(padded.data(), keyLength / 4, std::span(m_encryptKeys).first(count));
    for (int round = 0; round <= m_rounds; ++round) {
        const bool isMixed = round > 0 && round < m_rounds;
        for (int i = 0; i < columns; ++i) {
            // Decryption uses the round keys in reverse order. Its inner rounds mix the state
            // before they add the key, so these keys must be mixed as well; the first and the last
            // are added without mixing.
            const Word word = m_encryptKeys[(m_rounds - round) * columns + i];
            m_decryptKeys[round * columns + i] = isMixed ? InverseMixColumn(word) : word;
        }
    }
    m_isKeyed = true;
}

void CAES::CheckHasKey() const {
    if (!m_isKeyed) throw std::logic_error("Object not Initialized");
}

void CAES::CheckLength(int length) const {
    // Must come first, because `MakeKey` also sets `m_blockLength`, the divisor below.
    CheckHasKey();
    if (length <= 0 || length % m_blockLength != 0) throw std::logic_error("Data not multiple of Block Size");
}

void CAES::EncryptBlock(const std::uint8_t* in, std::uint8_t* out) const {
    CheckHasKey();
    EncryptOrDecrypt<1>(in, out, m_encryptKeys.data(), m_rounds, m_blockLength);
}

void CAES::DecryptBlock(const std::uint8_t* in, std::uint8_t* out) const {
    CheckHasKey();
    EncryptOrDecrypt<-1>(in, out, m_decryptKeys.data(), m_rounds, m_blockLength);
}

void CAES::Encrypt(const std::uint8_t* in, std::uint8_t* out, int length, Mode mode) {
    CheckLength(length);
    for (int at = 0; at < length; at += m_blockLength) {
        if (mode == kCodebook) {
            EncryptBlock(in + at, out + at);
            continue;
        }
        // Chaining adds the data before the cipher runs, feedback adds it afterwards. Either way
        // `m_chain` ends up as the encrypted block, ready for the next one.
        if (mode == kBlockChaining) Xor(m_chain.data(), in + at);
        EncryptBlock(m_chain.data(), m_chain.data());
        if (mode == kFeedback) Xor(m_chain.data(), in + at);
        std::copy_n(m_chain.data(), m_blockLength, out + at);
    }
}

void CAES::Decrypt(const std::uint8_t* in, std::uint8_t* out, int length, Mode mode) {
    CheckLength(length);
    for (int at = 0; at < length; at += m_blockLength) {
        if (mode == kCodebook) {
            DecryptBlock(in + at, out + at);
            continue;
        }
        Block plain = m_chain;
        // Keeps the encrypted block for the next step before `out` is written, so decrypting in
        // place works.
        std::copy_n(in + at, m_blockLength, m_chain.data());
        if (mode == kFeedback) {
            // Feedback encrypts here too, because the same mask must be rebuilt that was XORed
            // onto the data.
            EncryptBlock(plain.data(), plain.data());
            Xor(plain.data(), m_chain.data());
        } else {
            Block deciphered;
            DecryptBlock(m_chain.data(), deciphered.data());
            Xor(plain.data(), deciphered.data());
        }
        std::copy_n(plain.data(), m_blockLength, out + at);
    }
}

void CAES::Xor(std::uint8_t* block, const std::uint8_t* data) const {
    CheckHasKey();
    for (int i = 0; i < m_blockLength; ++i) block[i] ^= data[i];
}

// `length` serves as key length and block length at once, so the buffer is a single block. Lengths
// other than 16, 24 and 32 make `MakeKey` throw.
void AESEncryptBuffer(const std::uint8_t* in, std::uint8_t* out, int length) {
    CAES(length, length).Encrypt(in, out, length, CAES::kCodebook);
}

// Needs the length used for encryption, since it also selects how much of the key counts.
void AESDecryptBuffer(const std::uint8_t* in, std::uint8_t* out, int length) {
    CAES(length, length).Decrypt(in, out, length, CAES::kCodebook);
}
