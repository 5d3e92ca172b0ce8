/*
 * Builds a string by drawing keyLength characters, with repeats possible, from 62 letters and
 * digits; a length of zero or less gives an empty string.
 */
#include "game/core/RandomKeyGenerator.h"

#include "engine/core/Random.h"

#include <string_view>

namespace VidorudIvode {

std::string RandomKeyGenerator::GetRandomKey(int keyLength)
{
    static constexpr std::string_view alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
    std::string key;
    for (int i = 0; i < keyLength; ++i)
        key += engine::Random::Pick(alphabet);
    return key;
}

} // namespace VidorudIvode
