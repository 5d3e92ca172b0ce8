#pragma once

#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Deactivates its object on creation: for authoring aids that players must not see.
class DisableOnAwake final : public engine::Component {
public:
    void Created() override { GetObject().SetActive(false); }
};

} // namespace VidorudIvode
