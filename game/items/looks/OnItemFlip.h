#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"

namespace VidorudIvode {

/// Reports when its item, or the item's parent, becomes mirrored or unmirrored.
class OnItemFlip final : public engine::Component {
public:
    engine::Event<bool> OnFlip; // true: mirrored now

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Update() override;
    // The scale is only checked in frames after the item has moved.
    void Moved() override { SetFrames(true); }
    void SwitchedOn() override { SetFrames(true); }

private:
    bool IsMirrored() const;

    engine::Ref<ItemBase> selfItem;
    bool checkParentScale = false;

    bool isFlipped = false;
};

/// Turns a part of the item to match its mirroring.
class ChangeRotationOnFlip final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnFlip(bool isFlipped);

    engine::Ref<OnItemFlip> onItemBaseFlip;
    engine::Ref<engine::Object> itemToRotate;
    engine::Vec3 flippedRotation;
    engine::Vec3 originalRotation;
};

} // namespace VidorudIvode
