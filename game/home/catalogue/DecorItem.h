#pragma once

#include "engine/input/Pointer.h"
#include "game/home/Forward.h"
#include "game/widgets/grid/InfiniteCell.h"

namespace engine {
class UiText;
}

namespace VidorudIvode::HomeCustomization {

/// A cell of the catalogue. A tap spawns its entry, a sideways drag pulls it out, a vertical drag scrolls the list.
class DecorItem final : public InfiniteCell, public engine::PointerTarget {
public:
    DecorItemSO* ItemBaseSO() const;
    std::string_view PrefabName() const;
    DecorIcon& Icon() const { return *decorIcon; }

    /// Also the palette that the next spawn from this cell takes.
    void UpdateIconColorPalette(ColorPalette& palette);
    void UpdateSelectedIndicator();
    void UpdateItemLimitText();

    void PlayScaleInAnimation() override;
    void PointerDown(const engine::PointerEvent& event) override;

    void Fields(engine::FieldVisitor& f) override;

protected:
    void OnUpdate() override;
    void OnSelected() override;

private:
    static constexpr float DEFAULT_ICON_HEIGHT = 360; // the cell width at which an icon has scale 1
    static constexpr float ICON_SCALE_IN_DURATION = 0.3f;
    static constexpr float HORIZONTAL_DRAG_TOLERANCE_IN_DEGREES = 30; // a drag this close to vertical scrolls
    static constexpr float MINIMUM_DISTANCE_FOR_DRAG = 20;            // pixels, by SlipOf

    static bool IsDragValid(float angle);
    engine::Vec3 IconScale() const;
    engine::Routine WatchForDrag(engine::PointerEvent press);
    void OnDragStarted(const engine::PointerEvent& event);

    engine::Ref<DecorIcon> decorIcon;
    engine::Ref<engine::Object> selectedIndicator;
    engine::Ref<ColorButton> colorIndicator;
    engine::Ref<engine::Object> draggableIndicator;
    engine::Ref<engine::Object> countIndicatorBackground; // holds the text
    engine::Ref<engine::UiText> itemLimitText;

    bool isTryingToStartDrag = false;
    engine::RoutineId dragWatch = 0;
    engine::Ref<ColorPalette> selectedColorPalette;
};

} // namespace VidorudIvode::HomeCustomization
