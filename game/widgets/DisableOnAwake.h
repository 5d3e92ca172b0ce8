#pragma once

#include "engine/scene/Component.h"

namespace VidorudIvode {

/// For what designers want to see, and players not.
class DisableOnAwake final : public engine::Component {
public:
    void Created() override { GetObject().SetActive(false); }
};

} // namespace VidorudIvode
