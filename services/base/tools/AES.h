#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>

namespace Kivorra::Cryptography {

/// AES-256-CBC between texts and Base64. The vector is fixed on purpose: the native store looks values up by their
/// encrypted keys, so equal texts must give equal ciphers. Immutable, and so safe to use from any thread.
class AES {
public:
    /// Without a password, or with a vector that is not 16 bytes long, every call fails.
    AES(std::string_view password, std::string_view salt, std::string_view initVector);

    std::optional<std::string> Encrypt(std::string_view text) const;
    /// Blanks are read as "+", which form encodings turn into them. None when the text is no cipher of this key.
    std::optional<std::string> Decrypt(std::string_view base64) const;

private:
    enum class Direction { Decrypt = 0, Encrypt = 1 };
    std::optional<std::string> Transform(std::string_view bytes, Direction direction) const;

    std::array<unsigned char, 32> key{};
    std::array<unsigned char, 16> vector{};
    bool isUsable = false;
};

} // namespace Kivorra::Cryptography
