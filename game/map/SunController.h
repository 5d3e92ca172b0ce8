#pragma once

#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "engine/ui/UiRect.h"

namespace MainMap {

/// The sun on the map, aligned with a UI marker. Tapping it toggles day and night.
class SunController final : public engine::Component, public engine::PointerTarget {
public:
    void PointerClick(const engine::PointerEvent& event) override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void StandUnderMark(engine::Vec2 screen);

    engine::Ref<engine::UiRect> sunPosition;
};

} // namespace MainMap
