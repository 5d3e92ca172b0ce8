#pragma once

#include <string>

namespace VidorudIvode {

/// Generates random alphanumeric strings.
class RandomKeyGenerator {
public:
    static std::string GetRandomKey(int keyLength);
};

} // namespace VidorudIvode
