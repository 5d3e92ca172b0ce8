#pragma once

#include "engine/core/Event.h"
#include "engine/core/Rect.h"
#include "engine/render/Screen.h"
#include "engine/scene/Component.h"

#include <optional>

namespace engine {
class UiRect;
}

namespace VidorudIvode {

/// Keeps a panel clear of a notch at the sides of the screen. It switches itself off when it is
/// created, and works only after someone switches it on.
class CustomDressUpSafeArea final : public engine::Component {
public:
    /// Raised after every fit; grids lay themselves out again.
    static engine::Event<>& OnSafeAreaApplied();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Update() override;

private:
    void Fit();

    engine::Ref<engine::UiRect> rectTransform;
    engine::Rect lastSafeArea;
    engine::Vec2 lastScreenSize;
    std::optional<engine::ScreenOrientation> lastOrientation; // empty before the first fit
};

} // namespace VidorudIvode
