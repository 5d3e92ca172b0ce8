#pragma once

namespace Kivorra {

/// Tests in which some players see a variant. Nobody takes part in any.
class ABTesting {
public:
    static void Init() {}
};

} // namespace Kivorra
