#pragma once

#include "engine/reflection/Records.h"
#include "engine/render/SpriteRenderer.h"
#include "game/food/IngredientsManager.h"
#include "game/food/ItemIngredients.h"
#include "tests/support/Playroom.h"

/// An empty floor for using real tools on real items.
class Worktop : public Playroom {
protected:
    static constexpr Vec2 kLeft{-16, -8}, kMiddle{-9, -8}, kRight{-2, -8};
    static constexpr Vec2 kAway{-12, 4}; // touches nothing

    Worktop() { StartAt(kEmptyRoom, -8); }
    /// Quits and restarts.
    void Reload() { StartAt(kEmptyRoom, -8); }

    /// Moves the carried item to the target for that long, then away again.
    void HoldAgainst(const ItemDraggable& target, double seconds)
    {
        CarryTo(Middle(target) + Vec2{0, 4}, 0.5);
        CarryTo(Middle(target), seconds);
        CarryTo(kAway, 0.5);
    }
    /// One use of a tool, which is put back afterwards.
    void Use(const ItemDraggable& tool, const ItemDraggable& target, double seconds)
    {
        const Vec2 home = Middle(tool);
        PickUp(tool);
        HoldAgainst(target, seconds);
        CarryTo(home, 0.5);
        Release(home);
        Wait(1);
    }
    void DropOn(const ItemDraggable& item, const ItemDraggable& target) { Carry(item, Middle(target)); }

    static size_t Count(std::string_view text) { return Items(text).size(); }
    static ItemDraggable& Only(std::string_view text) { return *Items(text).at(0); }
    template <class T>
    static T& Action(const VidorudIvode::ItemBase& item)
    {
        return *item.GetActionOfType<T>();
    }
    static engine::SpriteRenderer& Picture(const ItemDraggable& item, std::string_view path = "Picture")
    {
        return *item.GetObject().FindChild(path)->Get<engine::SpriteRenderer>();
    }

    static ItemDraggable& Fill(ItemDraggable& cup, const std::string& ingredientId)
    {
        cup.Get<VidorudIvode::ItemIngredients>()->AddIngredient(
            VidorudIvode::IngredientsManager::Instance()->TryGetIngredientSO(ingredientId), false);
        return cup;
    }
    /// The id of the held ingredient; empty for none.
    static std::string Contents(const ItemDraggable& cup)
    {
        const auto* ingredient = cup.Get<VidorudIvode::ItemIngredients>()->Ingredient();
        return ingredient ? ingredient->Id() : "";
    }
};
