/*
 * Swaps whole sets of objects, placements and collider boxes as the inherited state changes, with
 * one ChangeInfo for each state. The inherited state index selects the entry, and the private
 * helpers apply it to the scene.
 */
#pragma once

#include "engine/core/Vec.h"
#include "game/items/Forward.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/placement/Forward.h"

#include <vector>

namespace engine {
class BoxCollider;
class SpriteRenderer;
} // namespace engine

namespace VidorudIvode {

/// Shows different objects for each state, e.g. a door closed and open. A state's placements accept items only while it
/// is current.
class ClickActionObjectChanger final : public ClickActionStateChanger {
public:
    engine::Object* GetFirstStateObject() const;
    // The sprites are not owned by the caller. States whose main object is unset are logged and
    // left out.
    std::vector<engine::SpriteRenderer*> GetAllImages(bool skipFirst) const;

    void Fields(engine::FieldVisitor& f) override;
    // Applies the current state again, which also raises OnClickStateChanged again, as a change
    // not caused by the player.
    void SwitchedOn() override { ExecuteStateChangeActions(false); }

protected:
    void ExecuteStateChangeActions(bool playerClicked) override;
    // Validate compares this with statesCount + 1, so a statesCount of 2 needs three entries.
    size_t ListedStates() const override { return objectStates.size(); }

private:
    struct ChangeInfo {
        // May be null; the entry's other objects and placements are still switched.
        engine::Ref<engine::Object> go;
        std::vector<engine::Ref<engine::Object>> optionalObjects;
        std::vector<engine::Ref<PlacementBase>> optionalPlacements;
        // If false, the offset and size below are ignored.
        bool changeCollider = false;
        engine::Vec2 colliderOffset;
        engine::Vec2 colliderSize;
        void Fields(engine::FieldVisitor& f);
    };

    void SwitchState(const ChangeInfo& state, bool on);
    void SwitchPlacement(const PlacementBase& placement, engine::Referable& disabler, bool on);
    void SetColliders(const ChangeInfo& state);

    std::vector<ChangeInfo> objectStates;
    engine::Ref<BoundsCollider> boundsCollider;
    std::vector<engine::Ref<BoundsCollider>> optionalBounds;
    std::vector<engine::Ref<engine::BoxCollider>> optionalColliders;
};

} // namespace VidorudIvode
