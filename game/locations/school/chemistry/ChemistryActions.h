#pragma once

#include "engine/core/Vec.h"
#include "game/food/ActionIngredientProvide.h"
#include "game/food/liquids/ActionLiquidTransfer.h"

#include <vector>

namespace VidorudIvode {

class ItemResourceSO;

/// A chemistry vessel. While a pourer is near, it registers itself there as a target.
class ActionChemistryHolder final : public ActionBase, public IContactWork {
public:
    bool IsWorkingOn(const ItemBase& pourer) const override;
    engine::Vec3 FillCenterPosition() const;
    ItemIngredients* GetItemIngredients() const { return ingredients.Get(); }
    bool HasLiquid() const;
    bool HasChemicalLiquid() const;

    bool CanInteractWith(ItemBase& pourer) const override;
    void StartAction(ItemBase& pourer) override;
    void StopAction(ItemBase& pourer) override;

    engine::Vec2 RotationMaxMinDistance; // a pourer starts to tilt at x, and is fully tilted at y
    float FillThreshold = 0;             // the distance within which it pours

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<engine::Object> fillCenterPosition;
    bool canBeFilled = true;
    engine::Ref<ItemIngredients> ingredients;
};

/// What a pourer holds. Only its ActionChemistryRotate starts it, in every frame: a vessel gets one portion a contact.
class ActionChemistryProvide final : public ActionIngredientProvideAfterTime {
public:
    bool CanInteractWith(ItemBase&) const override { return false; }
    void StartAction(ItemBase& vessel) override;
    void StopAction(ItemBase& vessel) override;

protected:
    void Perform(ItemBase& vessel) override;

private:
    std::vector<engine::Ref<ItemBase>> served;
};

/// A resting dispenser that fills the vessels held against it.
class ActionChemistryStationaryProvide final : public ActionIngredientProvideAfterTime {
public:
    bool CanInteractWith(ItemBase& vessel) const override;
};

/// Pours a chemical only into chemistry vessels, and any other liquid only into plain cups.
class ActionChemistryLiquidTransfer final : public ActionLiquidTransfer {
public:
    /// Unlike a jug it also pours while at rest, into what is held against it.
    bool CanInteractWith(ItemBase& target) const override { return HasLiquidFor(target); }

    void Fields(engine::FieldVisitor& f) override;

protected:
    /// A vessel that tilts pours only where its spout is above the other.
    bool CanPourInto(const ItemBase& target, const ItemIngredientSO& liquid) const override;

private:
    engine::Ref<ItemResourceSO> chemistryResourceMatch;
};

} // namespace VidorudIvode
