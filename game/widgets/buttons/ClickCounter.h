#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace VidorudIvode {

/// Counts the clicks of the SpriteButton on its object in a saved stat.
class ClickCounter final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    int Count() const;

private:
    void OnClick();

    std::string statName;
};

} // namespace VidorudIvode
