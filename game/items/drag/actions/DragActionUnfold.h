#pragma once

#include "engine/core/Vec.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/drag/actions/DragActionBase.h"

#include <optional>
#include <string>
#include <vector>

namespace engine {
class BoxCollider;
}

namespace VidorudIvode {

class PlacementStackable;

/// The saved look of something that folds.
struct FoldedData {
    bool isFolded = false;

    void Fields(engine::FieldVisitor& f);
};

/// A towel or cloth: lies folded, and hangs open while it is carried, held or on a hook.
class DragActionUnfold : public DragActionBase, public SavableComponent<FoldedData> {
public:
    /// A hook, a hanger or a hand has taken it.
    virtual void OnGetHooked() { SetHanging(); }

    FoldedData State() const override;
    void Restore(const FoldedData& record) override;
    ComponentState IsModified() const override;

    void Fields(engine::FieldVisitor& f) override;
    /// Measures the looks that content gives no bounds.
    void Validate() override;

protected:
    /// The size and offset of the colliders in the look whose object has this name.
    struct BoundsData {
        std::string name;
        engine::Vec2 size;
        engine::Vec2 offset;

        void Fields(engine::FieldVisitor& f);
    };

    void OnDraggingStarted() override;
    void OnDraggingStopped() override { SetFolded(); }
    virtual void SetFolded();
    virtual void SetHanging();

    void ShowLook(bool folded) const;
    void ResizeColliders(const engine::Object& look) const;
    const BoundsData* FindBounds(const engine::Object& look) const;
    BoundsData* FindBounds(const engine::Object& look);

    engine::Ref<engine::Object> hangingVisual;
    engine::Ref<engine::Object> foldedVisual;
    std::optional<FoldedData> data;

private:
    void SetLook(bool folded) const;
    void SetUpBounds(const engine::Object& look);
    engine::Vec2 SetOrDefault(engine::Vec2 value, std::string_view what) const;

    std::vector<BoundsData> boundsData;
    std::vector<engine::Ref<engine::BoxCollider>> colliders;
    engine::Ref<PlacementStackable> placementStackable; // open only while it is folded; optional
};

} // namespace VidorudIvode
