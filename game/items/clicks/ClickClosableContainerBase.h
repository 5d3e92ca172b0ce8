#pragma once

#include "engine/core/Vec.h"
#include "game/core/names/AudioClipName.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/ItemBase.h"
#include "game/items/clicks/ClickActionBase.h"
#include "game/placement/Forward.h"

#include <optional>
#include <string>
#include <vector>

namespace engine {
class SpriteRenderer;
}

namespace VidorudIvode {

struct OpenStateData {
    bool isOpen = false;
    void Fields(engine::FieldVisitor& f) { f("isOpen", isOpen); }
};

/// A box, drawer or cupboard that opens and closes on a tap. Each state has its own visual,
/// containers and placements.
class ClickClosableContainerBase : public ClickActionBase, public SavableComponent<OpenStateData> {
public:
    bool IsOpen() const { return isOpen.value_or(startOpened); }
    // Both do nothing while a blocking container of the other state holds an item. Calling them for the current state
    // reapplies it, which covers items added since.
    void OnOpen() { ChangeState(true); }
    void OnClose() { ChangeState(false); }
    /// After every visual update, also without a change. True: open.
    engine::Event<bool> OnStateChange;

    std::vector<engine::SpriteRenderer*> GetClosedImages(const std::string& itemID) const;

    OpenStateData State() const override;
    void Restore(const OpenStateData& record) override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override { ChangeState(!IsOpen()); }

private:
    struct ContainerInfo {
        engine::Ref<ItemsContainer> Container;
        engine::Ref<PlacementBase> Placement;                                  // accepts items only in this state
        ItemDisableType OnStateChangeItemsDisableType = ItemDisableType::None; // of its items, in the other state
        bool StateBlockedByContainerContent = false;                           // the state lasts while it holds an item

        void Fields(engine::FieldVisitor& f);
    };

    struct ChangeInfo {
        engine::Ref<engine::Object> VisualGO;
        std::vector<ContainerInfo> ContainersInfo;
        std::vector<engine::Ref<engine::Object>> DisableObjects; // hidden in this state
        bool ChangeCollider = false;
        engine::Vec2 ColliderOffset;
        engine::Vec2 ColliderSize;

        bool IsBlocked() const;
        void Fields(engine::FieldVisitor& f);
    };

    void ChangeState(bool open);
    void UpdateVisuals();
    void ApplyStates();
    void Apply(const ChangeInfo& state, bool shown);
    void Apply(const ContainerInfo& info, bool shown);

    ChangeInfo openInfo;
    ChangeInfo closedInfo;
    bool startOpened = true;
    SoundSystem::AudioClipName openAudioClip = SoundSystem::AudioClipName::SFX_ObjectPickUpGeneric;
    SoundSystem::AudioClipName closeAudioClip = SoundSystem::AudioClipName::SFX_ObjectPickUpGeneric;
    bool autoSerializeBoundsCollider = true;
    engine::Ref<BoundsCollider> boundsCollider;

    std::optional<bool> isOpen; // empty until it is changed or loaded
};

class ClickClosableContainerBox final : public ClickClosableContainerBase {};

} // namespace VidorudIvode
