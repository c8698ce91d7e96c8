/*
 * Checks `CAES` against fixed ciphertexts and by decrypting back, then does the same round trip
 * with the buffer functions that take their key from the global `g_aesSettings`. An object needs
 * `MakeKey` before it can encrypt, and its chain value moves on with the calls to `Encrypt`. The
 * settings are shared by the whole process, so the test that changes the key also resets it.
 */
#include "core/aes.h"

#include <gtest/gtest.h>

#include <stdexcept>
#include <string>

namespace {

using Bytes = std::vector<std::uint8_t>;

// Two digits make one byte, so "2b7e" gives 0x2b and 0x7e. The length must be even, because a
// single digit at the end would become a byte of its own.
Bytes FromHex(const std::string& hex) {
    Bytes bytes;
    for (std::size_t i = 0; i < hex.size(); i += 2)
        bytes.push_back(static_cast<std::uint8_t>(std::stoi(hex.substr(i, 2), nullptr, 16)));
    return bytes;
}

// An empty result means that the call has thrown nothing. Only `std::logic_error` and types
// derived from it are caught; other exceptions leave this function and fail the test.
template <typename Call>
std::string GetError(Call&& call) {
    try {
        call();
    } catch (const std::logic_error& error) {
        return error.what();
    }
    return {};
}

TEST(AESTest, PublishedValues) {
    const std::string standardKey = "000102030405060708090a0b0c0d0e0f101112131415161718191a1b1c1d1e1f";
    const std::string standardText = "00112233445566778899aabbccddeeff";
    const std::string key = "2b7e151628aed2a6abf7158809cf4f3c762e7160f38b4da56a784d9045190cfe";
    const std::string text = "3243f6a8885a308d313198a2e03707344a4093822299f31d0082efa98ec4e6c8";
    // The key strings hold 32 bytes, of which the first `keyLength` count. The block length has no
    // column, since it follows from the text: 48 hex digits make a block of 24 bytes.
    const struct {
        int keyLength;
        std::string key, text, cipher;
    } rows[] = {
        {16, standardKey, standardText, "69c4e0d86a7b0430d8cdb78070b4c55a"},
        {24, standardKey, standardText, "dda97ca4864cdfe06eaf70a0ec0d7191"},
        {32, standardKey, standardText, "8ea2b7ca516745bfeafc49904b496089"},
        {16, key, text.substr(0, 48), "b24d275489e82bb8f7375e0d5fcdb1f481757c538b65148a"},
        {24, key, text.substr(0, 48), "725ae43b5f3161de806a7c93e0bca93c967ec1ae1b71e1cf"},
        {32, key, text.substr(0, 48), "0ebacf199e3315c2e34b24fcc7c46ef4388aa475d66c194c"},
        {16, key, text, "7d15479076b69a46ffb3b3beae97ad8313f622f67fedb487de9f06b9ed9c8f19"},
        {24, key, text, "5d7101727bb25781bf6715b0e6955282b9610e23a43c2eb062699f0ebf5887b2"},
        {32, key, text, "a49406115dfb30a40418aafa4869b7c6a886ff31602a7dd19c889dc64f7e4e7a"},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.cipher);
        const Bytes plain = FromHex(row.text);
        CAES aes;
        aes.MakeKey(FromHex(row.key), {}, row.keyLength, static_cast<int>(plain.size()));
        Bytes out(plain.size());
        aes.EncryptBlock(plain.data(), out.data());
        EXPECT_EQ(out, FromHex(row.cipher));
        // Input and output are the same buffer here, so decryption must also work in place.
        aes.DecryptBlock(out.data(), out.data());
        EXPECT_EQ(out, plain);
    }
}

TEST(AESTest, ChainingContinuesBetweenCalls) {
    // The example of NIST SP 800-38A, the standard on modes of operation. Except in the codebook mode, the
    // second block also depends on the first.
    const Bytes key = FromHex("2b7e151628aed2a6abf7158809cf4f3c");
    const Bytes chain = FromHex("000102030405060708090a0b0c0d0e0f");
    const Bytes plain = FromHex("6bc1bee22e409f96e93d7e117393172aae2d8a571e03ac9c9eb76fac45af8e51");
    const std::pair<CAES::Mode, std::string> rows[] = {
        {CAES::kCodebook, "3ad77bb40d7a3660a89ecaf32466ef97f5d3d58503b9699de785895a96fdbaaf"},
        {CAES::kBlockChaining, "7649abac8119b246cee98e9b12e9197d5086cb9b507219ee95db113a917678b2"},
        {CAES::kFeedback, "3b3fd92eb72dad20333449f8e83cfb4ac8a64537a0b3a93fcde3cdad9f1ce58b"},
    };
    for (const auto& [mode, cipher] : rows) {
        SCOPED_TRACE(mode);
        // Two objects are needed because encryption moves the chain value of `from` forward.
        // Decryption has to begin with the original `chain`, which `to` still holds.
        CAES from, to;
        from.MakeKey(key, chain, 16, 16);
        to.MakeKey(key, chain, 16, 16);
        Bytes out = plain;
        from.Encrypt(out.data(), out.data(), 16, mode);
        // This call must go on from the first block's result. If it began with `chain` again, the
        // second half would differ from the expected text in the two chained modes.
        from.Encrypt(out.data() + 16, out.data() + 16, 16, mode);
        EXPECT_EQ(out, FromHex(cipher));
        // Both blocks go through one call here, so the result may not depend on how the data is
        // divided into calls.
        to.Decrypt(out.data(), out.data(), 32, mode);
        EXPECT_EQ(out, plain);
    }
}

TEST(AESTest, KeyIsConfigurable) {
    const Bytes plain(24, 'p');
    Bytes usual(24), other(24), back(24);
    AESEncryptBuffer(plain.data(), usual.data(), 24);
    AESDecryptBuffer(usual.data(), back.data(), 24);
    EXPECT_EQ(back, plain);
    // The valid digits before the "g" must not be stored either: the encryption below has to give
    // the same result as before. The same holds for the 66 digits, which would be 33 bytes.
    EXPECT_FALSE(SetAESValue(g_aesSettings.key, "01020g"));
    EXPECT_FALSE(SetAESValue(g_aesSettings.key, std::string(66, '0')));
    AESEncryptBuffer(plain.data(), other.data(), 24);
    EXPECT_EQ(other, usual);
    // Digits may be upper or lower case, and three bytes are enough for a new value.
    EXPECT_TRUE(SetAESValue(g_aesSettings.key, "0102aF"));
    EXPECT_EQ(g_aesSettings.key[2], 0xaf);
    AESEncryptBuffer(plain.data(), other.data(), 24);
    // Without this reset, tests that run later in the same process would use the changed key.
    g_aesSettings = {};
    EXPECT_NE(other, usual);
}

TEST(AESTest, MisuseThrows) {
    CAES aes;
    std::uint8_t bytes[48] = {};
    const Bytes shortKey = {1};
    // Several arguments are wrong at once, so the messages also fix the order of the checks: first
    // the empty key, then the key length, then the block length.
    EXPECT_EQ(GetError([&] { aes.MakeKey({}, {}, 5, 5); }), "Empty key");
    EXPECT_EQ(GetError([&] { aes.MakeKey(shortKey, {}, 5, 5); }), "Incorrect key length");
    EXPECT_EQ(GetError([&] { aes.MakeKey(shortKey, {}, 16, 5); }), "Incorrect block length");
    // The failed calls above must leave the object uninitialized.
    EXPECT_EQ(GetError([&] { aes.EncryptBlock(bytes, bytes); }), "Object not Initialized");
    // A key of one byte is accepted for a key length of 16; only an empty one is refused.
    aes.MakeKey(shortKey, shortKey, 16, 16);
    // 40 bytes are two blocks and a half. A length of 0 is refused as well, although it is a
    // multiple of 16.
    EXPECT_EQ(GetError([&] { aes.Encrypt(bytes, bytes, 40, CAES::kCodebook); }),
              "Data not multiple of Block Size");
    EXPECT_EQ(GetError([&] { aes.Decrypt(bytes, bytes, 0, CAES::kFeedback); }),
              "Data not multiple of Block Size");
    EXPECT_EQ(GetError([&] { aes.Encrypt(bytes, bytes, 48, CAES::kBlockChaining); }), "");
}

}  // namespace
