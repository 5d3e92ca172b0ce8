/*
 * Mixes items dropped into a hopper into a cocktail. Feed() records resource and flavour of each
 * item, shows it in the jar and shrinks it away. A click starts juicing if something was fed and
 * the machine is not busy; after juicingDuration, ServeCocktail() puts a cup with the chosen
 * flavour on its spot and clears both lists. A cup on the spot or a running delay counts as busy,
 * which holds back both the next click and the idle animation until the cup is taken.
 */
#include "game/food/machines/JuiceMachineController.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"
#include "engine/skeleton/Attachment.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/SkeletonData.h"
#include "engine/time/Tween.h"
#include "game/analytics/Discoveries.h"
#include "game/analytics/Stats.h"
#include "game/animation/AnimationsController.h"
#include "game/core/names/AudioClipName.h"
#include "game/food/ItemResourceSO.h"
#include "game/food/toppings/ActionCocktailToppingReceive.h"
#include "game/food/toppings/ToppingSO.h"
#include "game/food/toppings/ToppingsManager.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/people/animation/AnimationControllerExtensions.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/ReceiverBlock.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementSpecificSpot.h"

#include <algorithm>
#include <array>
#include <memory>
#include <utility>

using engine::Ref;
using engine::Tween;
using engine::Vec2;
namespace Stats = RuvuDiverAnalytics::Stats;

namespace VidorudIvode {

namespace {

constexpr size_t ITEMS_NEEDED_FOR_MAGIC_FLAVOR = 5;

constexpr int BODY_TRACK = 0;
constexpr const char* JUICING_START_ANIM = "00_juicing_start";
constexpr const char* JUICING_LOOP_ANIM = "00_juicing_loop";
constexpr const char* JUICING_END_ANIM = "00_juicing_end";
constexpr const char* IDLE_INACTIVE_ANIM = "01_idle_inactive";
constexpr const char* IDLE_ACTIVE_ANIM = "01_idle_active";

constexpr std::array FRUIT_SLOTS{"fruit0", "fruit1", "fruit2"};
constexpr const char* JUICE_SLOT = "juice";

constexpr int GLASS_TRACK = 2;
constexpr const char* GLASS_OPEN_ANIM = "02_glass_open";
constexpr const char* GLASS_CLOSE_ANIM = "02_glass_close";

// True for a plate with food on it, false for food itself, even if it carries more food.
bool CarriesFood(ItemBase& item)
{
    const auto isFood = [](const ItemBase* part) { return part->GetItemType() == ItemType::Food; };
    return !isFood(&item) && std::ranges::any_of(item.GetAllConnectedItemsHashSet(), isFood);
}

bool IsSameFlavor(const Ref<ToppingCocktailSO>& a, const Ref<ToppingCocktailSO>& b)
{
    return AreEqualAssets<IdHolderSO>(a.Get(), b.Get());
}

} // namespace

void JuiceMachineController::Fields(engine::FieldVisitor& f)
{
    f("juicingDuration", juicingDuration);
    f("scaleDuration", scaleDuration);
    f("cupSpawnPos", cupSpawnPos);
    f("cupPlacementSpot", cupPlacementSpot);
    f("cocktailCupPrefab", cocktailCupPrefab);
    f("wrongItemsTopping", wrongItemsTopping);
    f("magicFlavorTopping", magicFlavorTopping);
    f("magicFlavorValidResources", magicFlavorValidResources);
    f("animControl", animControl);
    f("clickHandler", clickHandler);
    f("itemsInputContainer", itemsInputContainer);
    f.Shown("cocktailToppings", cocktailToppings);
}

void JuiceMachineController::SwitchedOn()
{
    itemsInputContainer->OnItemPlaced.Add(this, &JuiceMachineController::Feed);
    CupContainer().OnItemRemoved.Add(this, &JuiceMachineController::OnCupTaken);
    clickHandler->OnClick.Add(this, &JuiceMachineController::OnPress);
}

void JuiceMachineController::Started()
{
    // With a cup already on the spot the machine is busy and this sets nothing; the lines below
    // then open the glass for that cup.
    ApplyIdleRule();
    if (CupContainer().HasItemsInside())
        animControl->SetAnimation(GLASS_OPEN_ANIM, GLASS_TRACK);
}

void JuiceMachineController::SwitchedOff()
{
    // A run that is cut short serves no cup, but the two lists keep what was fed, so a later click
    // can start again.
    Tween::Cancel(delayTweenId);
    workingSound.Stop();
    if (!GetScene().IsLoaded() || IsBeingDestroyed())
        return; // what the room has saved in the hopper is swallowed on the next visit

    // SwitchedOn() adds these listeners anew each time, so they must come off here or they would
    // be added twice.
    itemsInputContainer->OnItemPlaced.RemoveAll(this);
    CupContainer().OnItemRemoved.RemoveAll(this);
    clickHandler->OnClick.RemoveAll(this);
    // Items still shrinking are destroyed at once. The exchange empties the queue first, so the
    // loop walks a list that nothing else can change.
    for (const Ref<ItemBase>& item : std::exchange(itemDestroyQueue, {}))
        if (item && !item->DestroyCallbackAdded())
            item->DestroyItem(false, true);
}

// Feeding

void JuiceMachineController::Feed(ItemBase& item)
{
    if (CarriesFood(item))
        return LetFoodSlideIn(item);
    // Comes before the lists are filled, so that an avatar thrown out here is not counted as an
    // ingredient.
    ThrowOutAvatars(item);
    // Each connected item is an ingredient of its own. Both lists grow together, one entry for
    // each.
    for (ItemBase* fed : item.GetAllConnectedItemsHashSet()) {
        fedResources.emplace_back(fed->ResourceCategory());
        cocktailToppings.emplace_back(FlavorOf(*fed));
    }
    // Needs the entries just added, for the slot and the juice colour, and reads the item's
    // picture before Swallow() starts to shrink it.
    ShowInJar(item);
    Swallow(item);
    ApplyIdleRule();
}

/// The food is fed by itself, and its plate comes out again.
void JuiceMachineController::LetFoodSlideIn(ItemBase& plate)
{
    plate.DropStackedItems();
    // Held to the end of the function, so that the plate does not go straight back into the hopper
    // when it looks for a new place.
    const ReceiverBlock blocked({itemsInputContainer->GetInParents<OverlapInteraction>()});
    if (auto* draggable = plate.As<ItemDraggable>()) {
        draggable->StopActivePlacementInteraction();
        draggable->FindNewPlacement();
    }
}

/// The jar has room for the last few things, side by side above juice of their colour.
void JuiceMachineController::ShowInJar(const ItemBase& item)
{
    constexpr float kSpacing = 0.72f, kLargest = 0.95f; // units
    auto* figure = animControl->Get<engine::Skeleton>();
    const auto* picture = item.GetInChildren<engine::SpriteRenderer>();
    if (!figure || !figure->Data() || !picture || !picture->GetSprite())
        return;
    // The slots are used in turn: one entry gives slot 0, three give slot 2, and the fourth
    // replaces the picture in slot 0. An item made of several parts shows one picture, in the slot
    // of its last entry.
    const size_t place = (cocktailToppings.size() - 1) % FRUIT_SLOTS.size();
    const Vec2 size = picture->GetSprite()->Size();
    // Shrinks only, never enlarges: a sprite of 1.9 by 1 units gets 0.95 / 1.9 = 0.5, one of 0.5
    // by 0.5 keeps scale 1.
    const float scale = std::min(1.0f, kLargest / std::max(size.x, size.y));
    engine::Attachment fruit;
    fruit.sprite = picture->GetSprite();
    fruit.scale = {scale, scale};
    // Slots 0, 1 and 2 lie at -0.72, 0 and 0.72. The second term makes up for the pivot: one at
    // the bottom edge, (0.5, 0), moves the picture down by half its scaled height, so that its
    // middle sits on the slot's place.
    fruit.position = Vec2{(static_cast<float>(place) - 1) * kSpacing, 0} +
                     (picture->GetSprite()->Pivot() - Vec2{0.5f, 0.5f}) * size * scale;
    fruit.color = picture->GetColor();
    figure->SetAttachment(figure->Data()->FindSlot(FRUIT_SLOTS[place]), std::make_shared<engine::Attachment>(fruit));

    const int juice = figure->Data()->FindSlot(JUICE_SLOT);
    if (const auto shown = figure->ShownBy(juice).attachment) {
        // Tints a copy, because the shown attachment is held by a shared pointer and others may be
        // using it.
        engine::Attachment tinted = *shown;
        // Asks for the flavour of everything fed so far, so the juice has the colour of the
        // cocktail that would be served now.
        tinted.color = ChooseFlavor()->CocktailColor();
        figure->SetAttachment(juice, std::make_shared<engine::Attachment>(tinted));
    }
}

void JuiceMachineController::EmptyJar()
{
    // Clears only the fruit; the juice keeps its last tint until something else is fed.
    if (auto* figure = animControl->Get<engine::Skeleton>(); figure && figure->Data())
        for (const char* slot : FRUIT_SLOTS)
            figure->SetAttachment(figure->Data()->FindSlot(slot), nullptr);
}

/// The hopper refuses avatars, but one may ride in on a wagon or a chair.
void JuiceMachineController::ThrowOutAvatars(ItemBase& item)
{
    // The load is listed once, before anything moves, so parts that leave the item still have
    // their disable state removed at the end. Interactions stay off for the whole load while the
    // avatars look for new places.
    const std::vector<ItemBase*> load = item.GetAllConnectedItemsHashSet();
    for (ItemBase* part : load)
        part->AddDisableState(ItemDisableType::DisableInteractions, *this);
    // Whether an avatar is still in the hopper is asked at its own turn, since an earlier move may
    // have taken it along.
    for (ItemBase* part : load)
        if (auto* avatar = part->As<ItemDraggable>();
            avatar && avatar->IsAvatar() && itemsInputContainer->HoldsInChain(*avatar)) {
            AnimationControllerExtensions::StopPlacementPoses(*avatar);
            avatar->StopActivePlacementInteraction();
            avatar->FindNewPlacement();
        }
    for (ItemBase* part : load)
        part->RemoveDisableState(ItemDisableType::DisableInteractions, *this);
}

void JuiceMachineController::Swallow(ItemBase& item)
{
    // Entries whose item is gone are dropped here, which keeps the queue from growing with each
    // item fed.
    std::erase(itemDestroyQueue, nullptr);
    itemDestroyQueue.emplace_back(item);
    // Keeps the item and all that is on it out of play while it shrinks.
    item.AddDisableStateForAllItems(ItemDisableType::DisableBoth, *this);
    item.AnimateScale({}, scaleDuration, engine::Ease::InQuad, [&item] { item.DestroyItem(false, true); });
}

// Falls back to wrongItemsTopping when there is no manager or no flavour for the item, so such an
// item still has a vote in ChooseFlavor().
ToppingCocktailSO* JuiceMachineController::FlavorOf(ItemBase& item) const
{
    const ToppingsManager* toppings = ToppingsManager::Instance();
    ToppingCocktailSO* flavor =
        toppings ? toppings->GetCocktailTopping(RecipeSO::Ingredient::Describe(item.ResourceCategory(), &item))
                 : nullptr;
    return flavor ? flavor : wrongItemsTopping.Get();
}

// Juicing

void JuiceMachineController::OnPress()
{
    if (cocktailToppings.empty() || IsBusy())
        return;
    animControl->PlayThenLoop(JUICING_START_ANIM, JUICING_LOOP_ANIM, BODY_TRACK);
    // This id is what makes IsBusy() true during juicing. Feed() does not ask IsBusy(), so items
    // that arrive before the delay ends still go into this cocktail.
    delayTweenId = Tween::Call(*this, juicingDuration, [this] { ServeCocktail(); });
    workingSound.Stop();
    workingSound.Start(SoundSystem::AudioClipName::SFX_JuiceMachineWorking, *this);
}

void JuiceMachineController::ServeCocktail()
{
    animControl->SetAnimation(JUICING_END_ANIM, BODY_TRACK);
    animControl->SetAnimation(GLASS_OPEN_ANIM, GLASS_TRACK);

    // Must be read before the lists are cleared below, as the choice is made from them.
    const Ref<ToppingCocktailSO> flavor = ChooseFlavor();
    ItemDraggable& cup = ItemDraggable::InstantiateAndStartAction(
        *cocktailCupPrefab, cupSpawnPos->GetTransform().Position(), *cupPlacementSpot);
    cup.GetActionOfType<ActionCocktailToppingReceive>()->AddTopping(*flavor);
    RuvuDiverAnalytics::ReportFirstUse(IsSameFlavor(flavor, wrongItemsTopping)    ? Stats::CREATED_BAD_COCKTAIL
                                       : IsSameFlavor(flavor, magicFlavorTopping) ? Stats::CREATED_SPECIAL_COCKTAIL
                                                                                  : Stats::CREATED_NORMAL_COCKTAIL);
    // Both lists go together: the resources decide on the magic flavour, the toppings on the
    // others, and a leftover in either would spill into the next cocktail.
    fedResources.clear();
    cocktailToppings.clear();
    EmptyJar();
    workingSound.Stop();
}

/// The most frequent flavour; in a tie, the one that was first fed last.
ToppingCocktailSO* JuiceMachineController::ChooseFlavor() const
{
    // Takes precedence over the count, whatever flavours the items have.
    if (IsMagicMixture())
        return magicFlavorTopping.Get();

    // Stands only if nothing was fed, as any entry counts at least itself. For A, B, B, A the
    // counts are 2, 2, 1, 1: A leads first, B draws level and replaces it, and the later, smaller
    // counts change nothing.
    ToppingCocktailSO* choice = wrongItemsTopping.Get();
    ptrdiff_t best = 0;
    for (auto flavor = cocktailToppings.begin(); flavor != cocktailToppings.end(); ++flavor) {
        // Counted from here on, so only a flavour's first appearance gets its full count.
        const ptrdiff_t count = std::count_if(flavor, cocktailToppings.end(),
                                              [&](const auto& other) { return IsSameFlavor(other, *flavor); });
        if (count >= best) {
            best = count;
            choice = flavor->Get();
        }
    }
    return choice;
}

bool JuiceMachineController::IsMagicMixture() const
{
    const auto isMagic = [this](const Ref<ItemResourceSO>& resource) {
        return resource && std::ranges::any_of(magicFlavorValidResources, [&](const Ref<ItemResourceSO>& valid) {
                   return AreEqualAssets(valid.Get(), resource.Get());
               });
    };
    // Five valid items pass, even if they repeat one resource. Four are too few, and six with one
    // invalid or missing resource among them fail.
    return fedResources.size() >= ITEMS_NEEDED_FOR_MAGIC_FLAVOR && std::ranges::all_of(fedResources, isMagic);
}

// Waiting

void JuiceMachineController::OnCupTaken(ItemBase&)
{
    // Relies on the container being empty by the time the event arrives; otherwise IsBusy() would
    // still be true and no idle animation would start.
    ApplyIdleRule();
    animControl->SetAnimation(GLASS_CLOSE_ANIM, GLASS_TRACK);
}

void JuiceMachineController::ApplyIdleRule()
{
    // Feeding also leads here, so without this check an item dropped in during juicing would cut
    // off the juicing animation.
    if (!IsBusy())
        animControl->SetAnimation(cocktailToppings.empty() ? IDLE_INACTIVE_ANIM : IDLE_ACTIVE_ANIM, BODY_TRACK)
            .SetLoop(true);
}

ItemsContainer& JuiceMachineController::CupContainer() const { return *cupPlacementSpot->GetItemsContainer(); }

bool JuiceMachineController::IsBusy() const
{
    return CupContainer().HasItemsInside() || Tween::IsRunning(delayTweenId);
}

} // namespace VidorudIvode
