#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class UiRect;
} // namespace engine

namespace VidorudIvode {

/// One entry of a recycling list.
struct InfiniteCellData {
    InfiniteCellData() = default;
    explicit InfiniteCellData(engine::Vec2 cellSize, engine::Asset* item = nullptr) : cellSize(cellSize), itemData(item)
    {
    }

    /// The catalogue entry shown; null if it is not a T.
    template <class T>
    T* ItemData() const
    {
        return dynamic_cast<T*>(itemData.Get());
    }

    int index = 0; // position in the list
    engine::Vec2 cellSize;
    engine::Ref<engine::Asset> itemData;
};

/// Base of the pooled cells of an InfiniteScrollView. The template must be anchored and pivoted at its top left.
class InfiniteCell : public engine::Component {
public:
    engine::UiRect& RectTransform() const { return *rectTransform; }

    const InfiniteCellData& CellData() const { return cellData; }
    /// Resizes the cell to the entry's size and redraws it.
    void SetCellData(InfiniteCellData data);
    void SetCellSize(engine::Vec2 size);

    void InvokeSelected();
    virtual void PlayScaleInAnimation() {}

    engine::Event<InfiniteCell&> OnSelectedAction;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

protected:
    /// Redraws the cell from CellData().
    virtual void OnUpdate() {}
    virtual void OnSelected() {}

private:
    engine::Ref<engine::Button> button;
    engine::Ref<engine::UiRect> rectTransform;
    InfiniteCellData cellData;
};

} // namespace VidorudIvode
