#pragma once

#include "game/items/Forward.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/people/outfits/Forward.h"
#include "game/people/outfits/catalogue/Category.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// A touch relay on a dressed figure. A finger that comes down near a worn piece pulls it off and carries it away;
/// the figure hears nothing of that touch. A derived relay may wait for a drag.
class WornItemPointerEvents : public ClickPointerEvents {
public:
    void PointerDown(const PointerEvent& event) override;

    void Fields(engine::FieldVisitor& f) override;

protected:
    /// Whether a finger that comes down there finds a piece.
    bool IsNearWornPiece(engine::Vec2 point) { return !FindWornNear(point).empty(); }
    /// `pressed` is where the finger came down, which decides on the piece.
    bool TryPullOff(const PointerEvent& event, engine::Vec2 pressed);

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

    std::vector<CategoriesPosition> categoriesPositions; // on one point, the first listed comes off first
};

} // namespace VidorudIvode
