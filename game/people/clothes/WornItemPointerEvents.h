#pragma once

#include "game/items/Forward.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/people/outfits/Forward.h"
#include "game/people/outfits/catalogue/Category.h"

#include <optional>
#include <string>
#include <vector>

namespace VidorudIvode {

/// A touch relay on a dressed figure. A tap is for the figure. A drag or a long press near a worn piece pulls it off
/// and carries it away, and the figure hears nothing of that touch.
class WornItemPointerEvents : public ClickPointerEvents {
public:
    void PointerDown(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;
    void Drag(const PointerEvent& event) override;

    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOff() override;

protected:
    /// Null while nothing may be pulled off.
    virtual const AttachmentsHandler* OutfitToPullFrom() const = 0;
    /// `garment` is the loose copy of the worn piece.
    virtual void TakeOff(const ItemBaseSO& worn, ItemDraggable& garment) = 0;

private:
    struct CategoriesPosition {
        Category category = Category::Ignore; // Ignore: nothing is pulled off near this point
        engine::Ref<engine::Object> transform;
        std::string garment; // part of its ID; empty: any of the category

        void Fields(engine::FieldVisitor& f);
    };

    std::vector<const ItemBaseSO*> FindWornNear(engine::Vec2 point); // the nearest first
    engine::Routine PullOffAfterLongPress();
    void PullOff(const PointerEvent& event);
    /// `pressed` is where the finger came down, which decides on the piece.
    bool TryPullOff(const PointerEvent& event, engine::Vec2 pressed);
    /// Ends the wait for a tap or a drag, if this finger began it.
    std::optional<PointerEvent> EndPress(int finger);

    std::vector<CategoriesPosition> categoriesPositions; // on one point, the first listed comes off first
    std::optional<PointerEvent> press;                   // near a worn piece; the figure has not heard of it yet
    engine::RoutineId longPress = 0;
};

} // namespace VidorudIvode
