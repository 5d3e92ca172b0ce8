#pragma once

#include "game/items/Forward.h"
#include "game/items/clicks/ClickActionBase.h"
#include "game/placement/Forward.h"
#include "game/trackers/AnalyticsTracker.h"

#include <string>

namespace VidorudIvode {

class ClickActionSpawn;
class ItemIngredients;
class SmartboardDrawingController;
class TrashBinController;

/// The player poured coffee into a cup whose last ingredient was not coffee.
class AnalyticsCoffee final : public AnalyticsTracker {
public:
    AnalyticsCoffee() : AnalyticsTracker(Hook::WhileEnabled) {}
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    void Subscribe() override;

    engine::Ref<ItemIngredients> ingredients;
    bool hasCoffee = false;
};

/// The first stroke on the smartboard. The board reports every step of every stroke.
class AnalyticsGlimmosSmartboard final : public AnalyticsTracker {
public:
    AnalyticsGlimmosSmartboard() : AnalyticsTracker(Hook::FromStart) {}
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    void Subscribe() override;

    engine::Ref<SmartboardDrawingController> smartboardController;
    bool triedSendingEvent = false;
};

/// The staff room's printer printed the one photo that `analyticItem` matches.
class AnalyticsFoundRaccoonPhoto final : public AnalyticsTracker {
public:
    AnalyticsFoundRaccoonPhoto() : AnalyticsTracker(Hook::WhileEnabled) {}
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    void Subscribe() override;

    engine::Ref<ClickActionSpawn> clickActionSpawn;
    engine::Ref<ItemIDMapperContainer> analyticItem;
};

/// Things dropped into a toilet, and whether they came back by a tap or by a flush.
class AnalyticsToilet final : public AnalyticsTracker {
public:
    AnalyticsToilet() : AnalyticsTracker(Hook::WhileEnabled) {}
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    void Subscribe() override;

    engine::Ref<TrashBinController> trashBinController;
    engine::Ref<ItemsContainer> container;
};

/// A click action that reports its tap as a secret: once, or up to `limit` times if that is above 1.
class AnalyticsSecretSpawnOnClick final : public ClickActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;

private:
    void ExecuteClickAction() override;
    void CancelClickAction() override {}

    std::string label;
    int limit = 0;
};

/// Reports the first item taken out of a container, in words that content gives. Once disabled it stays silent.
class AnalyticsItemRemovedHelper final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void SwitchedOff() override;

private:
    void OnItemRemoved(ItemBase& item);
    void Unsubscribe();

    engine::Ref<ItemsContainer> container;
    std::string eventName = "Player Behavior";
    std::string category;
    std::string subcategory = "Interactions";
    std::string label;
};

} // namespace VidorudIvode
