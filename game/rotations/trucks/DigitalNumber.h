#pragma once

#include "engine/scene/Component.h"

#include <vector>

namespace VidorudIvode {

/// Shows one of several objects, each of which depicts a value.
class DigitalNumber final : public engine::Component {
public:
    /// An index out of range shows none.
    void SetActiveDigit(int index) const;

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<engine::Ref<engine::Object>> digits;
};

} // namespace VidorudIvode
