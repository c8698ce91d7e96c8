// The Rijndael block cipher: AES, and its relatives with blocks of 24 and 32 bytes.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string_view>

// The key and the chaining value with which the client encrypts the player's password. The configuration may
// replace both. A cipher uses as many of their bytes as it needs.
struct AESSettings {
    using Value = std::array<std::uint8_t, 32>;
    Value key{0x5a, 0x17, 0xc3, 0xe2, 0x90, 0x8b, 0x4d, 0xf6, 0xa1, 0x72, 0x3c, 0x5e,
              0x9d, 0x04, 0xb8, 0xf1, 0x6e, 0x2a, 0x93, 0xc7, 0xd5, 0x08, 0x1f, 0xb4};
    Value chain{0xc4, 0xe8, 0x1b, 0x7a, 0x2f, 0x90, 0x5d, 0x36,
                0xe7, 0xa4, 0xc1, 0x0b, 0x95, 0x8f, 0x2d, 0x63};
};
extern AESSettings g_aesSettings;

// Sets a value from hexadecimal digits, as in the configuration; missing bytes become 0. Returns false and
// changes nothing if the text is invalid.
bool SetAESValue(AESSettings::Value& value, std::string_view hex);

// Wrong use throws a std::logic_error that names the mistake, and leaves the object unchanged.
class CAES {
public:
    enum Mode { kCodebook, kBlockChaining, kFeedback };

    CAES() = default;                      // Call `MakeKey` before use.
    CAES(int keyLength, int blockLength);  // Uses the key in `g_aesSettings`.

    // Lengths are 16, 24 or 32 bytes. If the key or the chaining value is shorter, the missing bytes count as
    // 0.
    void MakeKey(std::span<const std::uint8_t> key, std::span<const std::uint8_t> chain, int keyLength,
                 int blockLength);

    // Encrypt or decrypt one block. `in` and `out` may be the same.
    void EncryptBlock(const std::uint8_t* in, std::uint8_t* out) const;
    void DecryptBlock(const std::uint8_t* in, std::uint8_t* out) const;

    // Encrypt or decrypt whole blocks. Each call continues with the chaining value at which the last call
    // ended.
    void Encrypt(const std::uint8_t* in, std::uint8_t* out, int length, Mode mode);
    void Decrypt(const std::uint8_t* in, std::uint8_t* out, int length, Mode mode);

    void Xor(std::uint8_t* block, const std::uint8_t* data) const;

private:
    using Block = std::array<std::uint8_t, 32>;
    static constexpr int kMaxRounds = 14;
    using RoundKeys = std::array<std::uint32_t, (kMaxRounds + 1) * 8>;

    void CheckHasKey() const;
    void CheckLength(int length) const;

    bool m_isKeyed = false;
    int m_blockLength = 0;
    int m_rounds = 0;
    RoundKeys m_encryptKeys{};
    RoundKeys m_decryptKeys{};
    Block m_chain{};
};

// Encrypt or decrypt 16, 24 or 32 bytes as one block. The key has the same length, and comes from
// `g_aesSettings`.
void AESEncryptBuffer(const std::uint8_t* in, std::uint8_t* out, int length);
void AESDecryptBuffer(const std::uint8_t* in, std::uint8_t* out, int length);
