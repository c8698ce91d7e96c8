// The Rijndael block cipher: AES, and its relatives with blocks of 24 and 32 bytes.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string_view>

// What one service enciphers the password with. The configuration may replace both; each is used for as many
// bytes as a cipher asks for, and is followed by zeros.
struct AESSettings {
    using Value = std::array<std::uint8_t, 32>;
    Value key{0x5a, 0x17, 0xc3, 0xe2, 0x90, 0x8b, 0x4d, 0xf6, 0xa1, 0x72, 0x3c, 0x5e,
              0x9d, 0x04, 0xb8, 0xf1, 0x6e, 0x2a, 0x93, 0xc7, 0xd5, 0x08, 0x1f, 0xb4};
    Value chain{0xc4, 0xe8, 0x1b, 0x7a, 0x2f, 0x90, 0x5d, 0x36,
                0xe7, 0xa4, 0xc1, 0x0b, 0x95, 0x8f, 0x2d, 0x63};
};
extern AESSettings g_aesSettings;

// Takes a value from hexadecimal digits, as a configuration has it; any other text changes nothing.
bool SetAESValue(AESSettings::Value& value, std::string_view hex);

// Misuse throws a std::logic_error that tells what is wrong; the object then stays as it was.
class CAES {
public:
    enum Mode { kCodebook, kBlockChaining, kFeedback };

    CAES() = default;                      // unusable until `MakeKey`
    CAES(int keyLength, int blockLength);  // with the key of the settings

    // Lengths are 16, 24 or 32 bytes. What a key or a chaining value lacks counts as zeros.
    void MakeKey(std::span<const std::uint8_t> key, std::span<const std::uint8_t> chain, int keyLength,
                 int blockLength);

    // One block. `in` and `out` may be the same.
    void EncryptBlock(const std::uint8_t* in, std::uint8_t* out) const;
    void DecryptBlock(const std::uint8_t* in, std::uint8_t* out) const;

    // Whole blocks. The chaining value goes on from call to call.
    void Encrypt(const std::uint8_t* in, std::uint8_t* out, int length, Mode mode);
    void Decrypt(const std::uint8_t* in, std::uint8_t* out, int length, Mode mode);

    void Xor(std::uint8_t* block, const std::uint8_t* data) const;

private:
    using Block = std::array<std::uint8_t, 32>;
    static constexpr int kMaxRounds = 14;
    using RoundKeys = std::array<std::uint32_t, (kMaxRounds + 1) * 8>;

    void CheckKeyed() const;
    void CheckLength(int length) const;

    bool m_isKeyed = false;
    int m_blockLength = 0;
    int m_rounds = 0;
    RoundKeys m_encryptKeys{};
    RoundKeys m_decryptKeys{};
    Block m_chain{};
};

// Enciphers or deciphers 16, 24 or 32 bytes as one block, with a key of that length from the settings.
void AESEncryptBuffer(const std::uint8_t* in, std::uint8_t* out, int length);
void AESDecryptBuffer(const std::uint8_t* in, std::uint8_t* out, int length);
