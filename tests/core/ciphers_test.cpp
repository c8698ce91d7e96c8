/*
 * Tests block ciphers, stream ciphers and hash functions, partly against fixed values and partly
 * by their properties. The block ciphers share one template, which encrypts with single bits
 * changed, decrypts again and counts how many bits of the result differ. Objects that produce a
 * stream remember their position, so their results depend on the calls made before.
 */
#include "core/ciphers/ciphers.h"

#include <gtest/gtest.h>

#include <string>

namespace {

using namespace ciphers;
using Block = std::vector<std::uint8_t>;

// The upper four bits come first, so 0xce becomes "ce". The local `kDigits` is the hex alphabet,
// unlike the constant of the same name below.
std::string Hex(std::span<const std::uint8_t> bytes) {
    constexpr char kDigits[] = "0123456789abcdef";
    std::string hex;
    for (const std::uint8_t byte : bytes) hex.append(1, kDigits[byte >> 4]).append(1, kDigits[byte & 15]);
    return hex;
}

// These 80 characters do not fit into one 64-byte block, so the hash functions must carry their
// state over to a second one.
constexpr std::string_view kDigits =
    "12345678901234567890123456789012345678901234567890123456789012345678901234567890";

// The result points into `text` and copies nothing, so the characters must outlive it.
Bytes AsBytes(std::string_view text) {
    return {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()};
}

// Decryption must undo the encryption. A change of one bit in the text or the key must change about half of
// the block.
template <typename Cipher>
void ExpectGoodCipher(std::size_t blockSize, std::size_t keySize) {
    SCOPED_TRACE(testing::Message() << "block " << blockSize << ", key " << keySize);
    // An index of -1 leaves the text or the key as it is. Otherwise one bit is flipped: index 10
    // means bit 2 of byte 1.
    const auto encrypt = [&](int textBit, int keyBit) {
        Block key(keySize, 0x5a), block(blockSize, 0x33);
        if (keyBit >= 0) key[keyBit / 8] ^= 1 << keyBit % 8;
        if (textBit >= 0) block[textBit / 8] ^= 1 << textBit % 8;
        const Block plain = block;
        const Cipher cipher(key);
        cipher.Encrypt(block.data());
        // Decryption works on a copy, because the caller needs the encrypted block.
        Block back = block;
        cipher.Decrypt(back.data());
        EXPECT_EQ(back, plain);
        return block;
    };
    const Block usual = encrypt(-1, -1);
    int changed = 0, runs = 0;
    // A step of 3 saves time and still reaches each bit position within a byte, as 3 and 8 have no
    // common factor. A key of 16 bytes gives 43 steps with two runs each.
    for (int bit = 0; bit < static_cast<int>(8 * keySize); bit += 3) {
        // The key can be longer than the block, so the text bit wraps around: with a block of 8
        // bytes, bit 66 becomes bit 2.
        for (const Block& other : {encrypt(bit % static_cast<int>(8 * blockSize), -1), encrypt(-1, bit)}) {
            ++runs;
            for (std::size_t i = 0; i < blockSize; ++i)
                changed += std::popcount(static_cast<std::uint8_t>(other[i] ^ usual[i]));
        }
    }
    // Divides the changed bits by the number of compared bits. The share must lie between 0.44 and
    // 0.56.
    const double share = changed / (8.0 * blockSize * runs);
    EXPECT_NEAR(share, 0.5, 0.06);
}

TEST(CiphersTest, DecryptionUndoesEncryptionAndEveryBitMatters) {
    ExpectGoodCipher<MacGuffin>(8, 16);
    ExpectGoodCipher<Safer>(8, 8);
    // Sizes 10 and 11 lie on both sides of the step from 12 to 16 rounds.
    for (const std::size_t keySize : {5, 10, 11, 16}) ExpectGoodCipher<Cast128>(8, keySize);
    for (const std::size_t keySize : {16, 24, 32}) ExpectGoodCipher<Crypton>(16, keySize);
    ExpectGoodCipher<Feal8>(8, 8);
    ExpectGoodCipher<Misty1>(8, 16);
}

TEST(CiphersTest, PublishedValues) {
    const Block up = {1, 2, 3, 4, 5, 6, 7, 8}, down = {8, 7, 6, 5, 4, 3, 2, 1};
    Block block = up;
    Safer(down).Encrypt(block.data());
    EXPECT_EQ(block, (Block{200, 242, 156, 221, 135, 120, 62, 217}));
    block = up;
    Safer(up, 6, true).Encrypt(block.data());
    EXPECT_EQ(block, (Block{95, 206, 155, 162, 5, 132, 56, 199}));

    block.assign(8, 0);
    const Feal8 feal(Block{0x01, 0x23, 0x45, 0x67, 0x89, 0xab, 0xcd, 0xef});
    // Checking two round keys first shows whether a wrong block comes from the key setup or from
    // the encryption itself.
    EXPECT_EQ(feal.Keys()[0], 0xdf3b);
    EXPECT_EQ(feal.Keys()[15], 0x0cb5);
    feal.Encrypt(block.data());
    EXPECT_EQ(Hex(block), "ceef2c86f2490752");

    EXPECT_EQ(Hex(Ripemd128(Ripemd128::kPublished).Hash({})), "cdf26213a150dc3ecb610f18f6b38b46");
    EXPECT_EQ(Hex(Ripemd128(Ripemd128::kPublished).Hash(AsBytes(kDigits))),
              "3f45ef194732c2dbb2c4a2c769795fa3");

    Block abc(64);
    // `Compress` takes a bare block, so the padding is done by hand: the byte 0x80 after the
    // message, and its length in bits, 3 * 8 = 24, at the end.
    abc[0] = 'a', abc[1] = 'b', abc[2] = 'c', abc[3] = 0x80, abc[63] = 24;
    Sha1::State state{0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476, 0xc3d2e1f0};
    Sha1::Compress(state, abc.data(), Sha1::kPublished);
    EXPECT_EQ(state, (Sha1::State{0xa9993e36, 0x4706816a, 0xba3e2571, 0x7850c26c, 0x9cd0d89d}));

    Seal seal({0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476, 0xc3d2e1f0}, Sha1::kPublished);
    seal.SetBlock(0x013577af);
    const std::uint32_t stream[] = {0x37a00595, 0x9b84c49c, 0xa4be1e05, 0x0673530f, 0x0ac8389d, 0xc5878ec8,
                                    0xda6666d0, 0x6da71328, 0x1419bdf2, 0xd258bebb, 0xb6a42a4d, 0x8a311a72};
    // Compares only the first twelve words of the block.
    EXPECT_TRUE(std::equal(std::begin(stream), std::end(stream), seal.Block().begin()));
}

TEST(CiphersTest, NumberOfRoundsDependsOnTheKey) {
    // The requested 99 rounds are cut down to 13.
    EXPECT_EQ(Safer(Block(8), 99).Rounds(), 13);
    EXPECT_EQ(Cast128(Block(10)).Rounds(), 12);
    EXPECT_EQ(Cast128(Block(11)).Rounds(), 16);
}

TEST(CiphersTest, StreamContinuesBetweenCalls) {
    const std::string text(5000, 'x');
    Block whole(text.begin(), text.end()), inPieces = whole;
    Seal seal({1, 2, 3, 4, 5});
    seal.Encrypt(whole);
    // Goes back to the start of the stream, so that the pieces meet the same stream bytes as
    // `whole` did.
    seal.SetBlock(0);
    // 4095 bytes are 1023 words of four bytes and three bytes more, so the next call must continue
    // in the middle of a word.
    seal.Encrypt(std::span(inPieces).first(4095));
    seal.Encrypt(std::span(inPieces).subspan(4095));
    EXPECT_EQ(inPieces, whole);
    // Without this check, a cipher that changes nothing would pass.
    EXPECT_NE(whole, Block(text.begin(), text.end()));

    // `Next` changes the object, so comparing two equal streams takes two objects with the same
    // key.
    ByteBoxes boxes(AsBytes("key")), same(AsBytes("key")), other(AsBytes("kez"));
    Block stream, sameStream, otherStream;
    for (int i = 0; i < 99; ++i) {
        stream.push_back(boxes.Next());
        sameStream.push_back(same.Next());
        otherStream.push_back(other.Next());
    }
    EXPECT_EQ(stream, sameStream);
    EXPECT_NE(stream, otherStream);
}

TEST(CiphersTest, DecryptsTextsOfAnyLength) {
    const ByteBoxes boxes(AsBytes("key"));
    for (const int length : {0, 1, 2, 3, 7, 64, 101}) {
        const Block plain(length, 'x');
        Block text = plain;
        boxes.Encrypt(text);
        // Texts of zero or one byte stay as they are; from two bytes on, the text must change.
        EXPECT_EQ(text != plain, length > 1);
        boxes.Decrypt(text);
        EXPECT_EQ(text, plain);
    }
    // All 64 bytes of the 8 by 8 square are equal, so merely moving them would change nothing.
    // Their values must change.
    Block square(64, 1);
    boxes.MixSquare(square, 8);
    EXPECT_NE(square, Block(64, 1));
}

TEST(CiphersTest, HashValues) {
    // `TigerHash` uses other tables than the published algorithm, so there is no published hash to compare
    // with. A separate program has calculated the expected value. It was checked with the published tables
    // and hashes.
    EXPECT_EQ(TigerHash(AsBytes(kDigits)),
              (std::array<std::uint64_t, 3>{0x4ab831db92e61de0, 0xa5d6cce04a8a2f38, 0x118ca05af0292c96}));
    std::array<std::uint32_t, 16> input{};
    const auto usual = SnefruCompress(input);
    // Changing the last of the 16 words shows that the input is used up to its end.
    input[15] = 1;
    EXPECT_NE(SnefruCompress(input), usual);
}

}  // namespace
