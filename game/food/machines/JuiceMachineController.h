#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"
#include "game/sound/Sounds.h"

#include <vector>

namespace VidorudIvode {

class AnimationsController;
class ItemResourceSO;
class PlacementSpecificSpot;
class ToppingCocktailSO;

/// Swallows what is dropped into its hopper. A press then serves a cocktail of the most frequent flavour.
/// What has been fed but not juiced is not saved.
class JuiceMachineController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;
    void Started() override;
    void SwitchedOff() override;

private:
    void Feed(ItemBase& item);
    void LetFoodSlideIn(ItemBase& plate);
    void ThrowOutAvatars(ItemBase& item);
    void Swallow(ItemBase& item);
    void ShowInJar(const ItemBase& item);
    void EmptyJar();
    void OnPress();
    void ServeCocktail();
    void OnCupTaken(ItemBase& cup);
    void ApplyIdleRule();

    ToppingCocktailSO* FlavorOf(ItemBase& item) const;
    ToppingCocktailSO* ChooseFlavor() const;
    bool IsMagicMixture() const;
    ItemsContainer& CupContainer() const;
    bool IsBusy() const; // juicing, or a cup waits

    float juicingDuration = 3;
    float scaleDuration = 0.5f;
    engine::Ref<engine::Object> cupSpawnPos;
    engine::Ref<PlacementSpecificSpot> cupPlacementSpot;
    engine::Ref<ItemDraggable> cocktailCupPrefab;
    engine::Ref<ToppingCocktailSO> wrongItemsTopping;
    engine::Ref<ToppingCocktailSO> magicFlavorTopping;
    std::vector<engine::Ref<ItemResourceSO>> magicFlavorValidResources;
    engine::Ref<AnimationsController> animControl;
    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<ItemsContainer> itemsInputContainer;

    // One entry in each for every item fed since the last cocktail. The items themselves are gone by then.
    std::vector<engine::Ref<ItemResourceSO>> fedResources;
    std::vector<engine::Ref<ToppingCocktailSO>> cocktailToppings;
    std::vector<engine::Ref<ItemBase>> itemDestroyQueue;
    int delayTweenId = -1;
    SoundSystem::LoopingSound workingSound;
};

} // namespace VidorudIvode
