#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <string>

namespace engine {
class Skeleton;
}

namespace VidorudIvode {

class ClickActionStateChanger;

/// The booth's speaker with a door. It stays shut and still until its cable is plugged in.
class DJBoothSpecialSpeaker final : public engine::Component {
public:
    void Open(); // only with the cable
    void Close();
    void PlayActiveAnimation();
    void StopActiveAnimation();
    void ToggleSpeakerActivated(bool enabled);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnClickStateChanged(int state, bool playerClicked);
    void SetOpen(bool isOpen);

    engine::Ref<engine::Skeleton> skeletonAnimation;
    std::string openAnimation;
    std::string activeAnimation;
    engine::Ref<OverlapInteraction> overlapInteraction; // of the inside
    engine::Ref<BoundsCollider> closedDoorCollider;
    engine::Ref<BoundsCollider> openDoorCollider;
    engine::Ref<ClickActionStateChanger> clickActionStateChanger; // 0 shut, 1 open
    engine::Ref<ItemsContainer> insideContainer;

    bool activated = false; // the cable is in
    bool active = false;    // the booth plays
    bool open = false;
};

/// The socket of the special speaker. A cable that is plugged in stays there.
class DJBoothSecret final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    void OnCablePlaced(ItemBase& cable);

    engine::Ref<PlacementBase> cablePlacementSpot;
    engine::Ref<DJBoothSpecialSpeaker> specialSpeaker;
};

} // namespace VidorudIvode
