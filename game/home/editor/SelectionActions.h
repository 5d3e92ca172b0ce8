#pragma once

#include "game/items/Forward.h"
#include "game/items/clicks/ClickActionBase.h"

#include <cstdint>
#include <optional>

namespace VidorudIvode::HomeCustomization {

/// Tells the home editor when its item is tapped or picked up. Outside the homes it does nothing.
class ClickActionSelect final : public ClickActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override;

private:
    void OnDraggingStarted();
    void OnDraggingStopped();

    engine::Ref<ItemDraggableBase> selfItem;
    std::optional<uint64_t> dropFrame; // the release that ends a drag also arrives as a click
};

/// On the room's background: a tap clears the selection.
class HomeAreaDeselectionController final : public ClickActionBase {
protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override;
};

} // namespace VidorudIvode::HomeCustomization
