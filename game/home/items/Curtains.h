#pragma once

#include "engine/assets/Checked.h"
#include "engine/reflection/Dictionary.h"
#include "game/core/MonoSingleton.h"
#include "game/home/Forward.h"
#include "game/home/items/ItemFlipController.h"

namespace VidorudIvode::HomeCustomization {

ENGINE_ENUM(CurtainsType, Front = 0, Side = 1, SingleFront = 2)

/// The spot at a window where one curtain hangs. It needs a collider on the layer "Unique".
class CurtainsHolder final : public engine::Component {
public:
    const std::string& ID() const { return id; }
    CurtainsType GetCurtainsType() const { return curtainsType; }
    Orientation FlipOrientation() const { return flipOrientation; }
    engine::Vec2 PlacePos() const;

    void Fields(engine::FieldVisitor& f) override;

private:
    CurtainsType curtainsType = CurtainsType::Front;
    Orientation flipOrientation = Orientation::Default;
    engine::Ref<engine::Object> placeSpot; // null: the holder itself
    std::string id;                        // saved with the curtain; unique in the scene
};

/// Keeps one curtain on each holder.
class CurtainsManager final : public MonoSingleton<CurtainsManager>, public engine::Checked {
public:
    /// A curtain that hangs there already is removed from the home for good.
    void AssignCurtains(ItemHomeArea& curtains, const std::string& holderID);
    ItemHomeArea* CurtainsOn(const std::string& holderID) const; // null if it is free
    void RemoveCurtains(const std::string& holderID) { assignedCurtains.Remove(holderID); }

    std::vector<std::string> FindFaults() const override;

private:
    engine::Dictionary<std::string, engine::Ref<ItemHomeArea>> assignedCurtains;
};

struct CurtainsData {
    std::string holderID;
    CurtainsType activeType = CurtainsType::Front;

    void Fields(engine::FieldVisitor& f)
    {
        f({"HolderID", "<HolderID>k__BackingField"}, holderID);
        f({"ActiveType", "<ActiveType>k__BackingField"}, activeType);
    }
};

/// Shows the variant of a curtain that fits its holder, and saves both.
class CurtainsController final : public engine::Component, public SavableComponent<CurtainsData> {
public:
    bool HasCurtainsType(CurtainsType type) const;
    void AddToHolder(const CurtainsHolder& holder);
    /// It hangs on no holder any more.
    void RemoveCurtainsFromManager();

    const std::string& HolderID() const { return holderID; }
    CurtainsType ActiveCurtainsType() const { return activeCurtainsType; }

    CurtainsData State() const override;
    void Restore(const CurtainsData& record) override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Started() override;

private:
    struct CurtainsObjects {
        CurtainsType curtainsType = CurtainsType::Front;
        std::vector<engine::Ref<engine::Object>> objects;

        void Fields(engine::FieldVisitor& f);
    };

    void OnDraggingStarted();
    void UpdateStatus(const std::string& id, CurtainsType type);
    void UpdateActiveCurtainsType(CurtainsType type);

    engine::Ref<ItemHomeArea> selfItem;
    engine::Ref<ItemFlipController> flipController;
    std::vector<CurtainsObjects> curtainsObjects; // the first is shown away from windows
    std::string holderID;
    CurtainsType activeCurtainsType = CurtainsType::Front;
    bool initialized = false;
};

} // namespace VidorudIvode::HomeCustomization
