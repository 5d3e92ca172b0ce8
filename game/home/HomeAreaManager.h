#pragma once

#include "engine/core/Event.h"
#include "game/core/MonoSingleton.h"
#include "game/home/Forward.h"
#include "game/placement/LandingView.h"

#include <vector>

namespace VidorudIvode::HomeCustomization {

class FurnitureLimitReachedPopUp;

/// Switches a home between play mode and decoration mode, and lists its furniture.
class HomeAreaManager final : public MonoSingleton<HomeAreaManager> {
public:
    static constexpr const char* PLACED_ANY_ITEM_ONCE_DATA = "placed_any_home_item_once";

    /// Raised whenever a mode is applied, also at scene start. True: decoration mode.
    static engine::Event<bool>& OnEditorModeToggle();
    /// False outside the homes.
    static bool IsDecorating() { return Instance() && Instance()->IsInCustomizationMode(); }
    static bool HasPlacedAnyItems();

    void EnterCustomizationMode();
    void ConfirmAndExitCustomization();
    bool IsInCustomizationMode() const { return isInCustomizationMode; }

    /// Includes items in the trash.
    const std::vector<engine::Ref<ItemHomeArea>>& HomeAreaItems() const { return homeAreaItems; }
    void AddHomeAreaItemToItemsList(ItemHomeArea& item);
    void RemoveItemFromItemsList(ItemHomeArea& item);
    int GetStaticItemsCount() const { return static_cast<int>(homeAreaItems.size()); }

    /// What is let go over furniture that others hide must not vanish behind them. To be called when pieces have moved.
    void UpdateHiddenFurniture();

    void ShowMaximumItemsReachedPanel(const DecorItemSO& entry);
    bool IsMaximumItemsPopUpActive() const;

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void SetItemsMode(bool decorating);
    void ApplyMode(bool decorating);
    void OnItemsLoaded();
    void GetHiddenSittersUp(LandingView::Hiding hiding);
    engine::Routine OpenPopUpAtEndOfFrame();

    engine::Ref<engine::Object> customizationCanvas;
    std::vector<engine::Ref<engine::Object>> playModeObjects;
    std::vector<engine::Ref<engine::Object>> customizationModeObjects;
    engine::Ref<FurnitureLimitReachedPopUp> maximumItemsPopUp;

    bool isInCustomizationMode = false;
    std::vector<engine::Ref<ItemHomeArea>> homeAreaItems;
};

} // namespace VidorudIvode::HomeCustomization
