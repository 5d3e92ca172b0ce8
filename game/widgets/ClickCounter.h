#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace VidorudIvode {

/// Keeps count of the clicks of the button on its object, over all the player's visits.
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
