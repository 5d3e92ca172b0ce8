#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>

namespace Kivorra::Cryptography {

/// AES-256-CBC between plain text and Base64. The IV is fixed on purpose: the native store looks values up by their
/// encrypted keys, so equal texts must give equal ciphertexts. Immutable and thread-safe.
class AES {
public:
    /// Without a password, or with an IV that is not 16 bytes long, every call fails.
    AES(std::string_view password, std::string_view salt, std::string_view initVector);

    std::optional<std::string> Encrypt(std::string_view text) const;
    /// Blanks are read as "+", undoing form encoding. Empty if the text cannot be decrypted with this key.
    std::optional<std::string> Decrypt(std::string_view base64) const;

private:
    enum class Direction { Decrypt = 0, Encrypt = 1 };
    std::optional<std::string> Transform(std::string_view bytes, Direction direction) const;

    std::array<unsigned char, 32> key{};
    std::array<unsigned char, 16> vector{};
    bool isUsable = false;
};

} // namespace Kivorra::Cryptography
