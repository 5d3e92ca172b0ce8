#pragma once

#include "engine/time/Routine.h"
#include "game/core/MonoSingleton.h"
#include "game/rotations/clothes/CollectionPreset.h"

#include <string>
#include <vector>

namespace engine {
class ParticleSystem;
class Text;
} // namespace engine

namespace VidorudIvode {

class ClothesCollectionSettings;

/// Shows the boutique's current collection and counts down to the next. See docs/rotations.md.
class ClothesCollectionController final : public MonoSingleton<ClothesCollectionController> {
public:
    static constexpr const char* CURRENT_COLLECTION_KEY = "currentZinnabelClothesCollection";
    static constexpr const char* CURR_COLLECTION_CHECKED_KEY = "currentCollectionChecked";
    static constexpr const char* TOTAL_COLLECTIONS_CHEKCED_KEY = "totalCollectionsChecked";

    /// Changes to the calendar's collection if another is on display, and restarts the countdown.
    void UpdateCollection(bool animate);
    /// Reports the first shipped item that the player takes in each period.
    void TrySendAnalytic();

    int GetCurrentCollectionIndex() const;
    std::string GetCurrentFormattedTime() const;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Started() override;

private:
    bool CheckSetup() const;
    void OnItemsLoaded();
    void OnServerTimeReady() { UpdateCollection(false); }

    const CollectionPreset& GetCurrentCollection() const;
    /// The one that was stored last, however many periods ago; null before the first.
    const CollectionPreset* GetPrevCollection() const;
    void InitializeCollection(bool animate);
    void RemoveClothes(const CollectionPreset& outgoing, bool animate) const;
    void SetupCollection(const CollectionPreset& incoming) const;
    void EnableCollection() const;

    void InitializeLeftTimer();
    engine::Routine CountDown();
    void ShowTimeLeft() const;

    engine::Ref<ClothesCollectionSettings> collectionSettings;
    std::vector<CollectionPreset> collections; // in rotation order
    engine::Ref<engine::Text> timeText;
    engine::Ref<engine::ParticleSystem> changeCollectionParticles; // optional
    engine::Ref<engine::Object> dropAreaFrom;
    engine::Ref<engine::Object> dropAreaTo;

    float timeLeft = 0; // seconds
    engine::RoutineId countdown = 0;
    bool isInitialized = false; // false during a change, whose removals are not the player's
};

} // namespace VidorudIvode
