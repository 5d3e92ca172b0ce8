#pragma once

#include "game/home/Forward.h"
#include "game/widgets/panels/SimplePanels.h"

namespace engine {
class UiRect;
}

namespace VidorudIvode::HomeCustomization {

/// Shows the item of which the home has all it may, beside an exclamation mark.
class FurnitureLimitReachedPopUp final : public PopUpPanel {
public:
    void LoadItemIcon(const DecorItemSO& entry);
    /// Fits the icon into its rectangle, and puts the mark to its left.
    void AdjustItemIcon();

    void Fields(engine::FieldVisitor& f) override;

private:
    static constexpr float PADDING = 50;

    engine::Ref<DecorIcon> decorIcon;
    engine::Ref<engine::UiRect> exclamationMarkSprite;
};

} // namespace VidorudIvode::HomeCustomization
