/*
 * Turns text into Base64 ciphertext and back with OpenSSL. The constructor derives the key once,
 * and Encrypt and Decrypt share Transform, differing in direction and in where the Base64 step
 * goes. Failures at each stage end as an empty optional instead of an exception.
 */
#include "services/base/tools/AES.h"

#include <openssl/evp.h>

#include <algorithm>
#include <memory>

namespace Kivorra::Cryptography {

namespace {

constexpr int kIterations = 1000;
constexpr size_t kBlockSize = 16;

const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* Buffer(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

std::string ToBase64(std::string_view bytes)
{
    // The extra byte is for the terminating zero that EVP_EncodeBlock writes. For 16 bytes the
    // buffer has 25 characters, and the resize cuts it to the 24 of text.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(size_t(EVP_EncodeBlock(Buffer(text), Bytes(bytes), int(bytes.size()))));
    return text;
}

std::optional<std::string> FromBase64(std::string_view text)
{
    std::string bytes(text.size(), '\0');
    const int size = EVP_DecodeBlock(Buffer(bytes), Bytes(text), int(text.size()));
    // 24 characters ending in "==" decode to 18 bytes, of which 16 are real. On malformed input
    // the size is -1, which is below any padding and so is caught by the next test.
    const int padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0; // decoded as zeros
    if (size < padding)
        return {};
    bytes.resize(size_t(size - padding));
    return bytes;
}

} // namespace

AES::AES(std::string_view password, std::string_view salt, std::string_view initVector)
{
    if (password.empty() || initVector.size() != vector.size())
        return;
    std::ranges::copy(initVector, vector.begin());
    // Set only if the derivation succeeds; until then Transform refuses to work.
    isUsable = PKCS5_PBKDF2_HMAC_SHA1(password.data(), int(password.size()), Bytes(salt), int(salt.size()), kIterations,
                                      int(key.size()), key.data());
}

std::optional<std::string> AES::Encrypt(std::string_view text) const
{
    const auto cipher = Transform(text, Direction::Encrypt);
    return cipher ? std::optional(ToBase64(*cipher)) : std::nullopt;
}

std::optional<std::string> AES::Decrypt(std::string_view base64) const
{
    std::string repaired(base64);
    std::ranges::replace(repaired, ' ', '+');
    const auto cipher = FromBase64(repaired);
    auto text = cipher ? Transform(*cipher, Direction::Decrypt) : std::nullopt;
    // Drops zero bytes at the end. If nothing else is left, npos + 1 wraps to 0 and the text
    // becomes empty.
    if (text)
        text->erase(text->find_last_not_of('\0') + 1);
    return text;
}

std::optional<std::string> AES::Transform(std::string_view bytes, Direction direction) const
{
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                  &EVP_CIPHER_CTX_free);
    // Padding can add up to a whole block: 16 bytes of text become 32 of ciphertext.
    std::string result(bytes.size() + kBlockSize, '\0');
    int size = 0;
    int lastSize = 0;
    // The order matters: the key and context are tested before use, and the final step, which
    // checks the padding when decrypting, writes behind the bytes already produced.
    if (!isUsable || !context ||
        !EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, key.data(), vector.data(), int(direction)) ||
        !EVP_CipherUpdate(context.get(), Buffer(result), &size, Bytes(bytes), int(bytes.size())) ||
        !EVP_CipherFinal_ex(context.get(), Buffer(result) + size, &lastSize))
        return {};
    result.resize(size_t(size + lastSize));
    return result;
}

} // namespace Kivorra::Cryptography
