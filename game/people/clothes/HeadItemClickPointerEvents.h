#pragma once

#include "game/items/clicks/ClickPointerEvents.h"
#include "game/people/animation/Forward.h"
#include "game/people/outfits/catalogue/Category.h"
#include "game/placement/Forward.h"

namespace engine {
class Collider;
}

namespace VidorudIvode {

/// The touch relay of an avatar's head or hand. A finger that comes down near a worn piece pulls it off.
class HeadItemClickPointerEvents final : public ClickPointerEvents {
public:
    void PointerDown(const PointerEvent& event) override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void SwitchedOn() override { UpdateCollider(); }

private:
    struct CategoriesPosition {
        Category category = Category::Ignore; // Ignore: nothing is pulled off near this point
        engine::Ref<engine::Object> transform;

        void Fields(engine::FieldVisitor& f);
    };

    bool TryPullOff(const PointerEvent& event);
    void UpdateCollider();

    engine::Ref<SavableAvatar> savableAvatar;
    std::vector<CategoriesPosition> categoriesPositions;
    bool checkContainerForItems = false; // a hand: it can be touched only while it is gloved and empty
    engine::Ref<ItemsContainer> itemsContainer;
    engine::Ref<engine::Collider> toggleCollider;
};

} // namespace VidorudIvode
