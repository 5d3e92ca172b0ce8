#pragma once

#include "game/home/Forward.h"
#include "game/items/actions/ActionBase.h"

namespace engine {
class SpriteRenderer;
}

namespace VidorudIvode::HomeCustomization {

/// An action of the paint item, which carries one look out of the catalogue to a wall or floor.
class PaintActionBase : public ActionBase {
public:
    RoomSurfaceProperties* GetRoomSurfaceProperties() const { return surfaceProperties.Get(); }
    void SetupPaint(RoomSurfaceProperties* look);

    bool CanInteractWith(ItemBase& other) const override;

private:
    engine::Ref<RoomSurfaceProperties> surfaceProperties;
};

/// Paints the surface that it is dropped on.
class ActionPaintProvide final : public PaintActionBase {
public:
    void StartAction(ItemBase& surface) override;
    void StopAction(ItemBase&) override {}

    void Started() override;
};

/// Previews the look on the surface that it is dragged over.
class ActionProvidePaintPreview final : public PaintActionBase {
public:
    void SetupPaintPreview(const std::string& thumbnailPath, RoomSurfaceProperties* look);

    void StartAction(ItemBase& surface) override;
    void StopAction(ItemBase& surface) override;

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Routine LoadThumbnail(std::string path);

    engine::Ref<engine::SpriteRenderer> thumbnailRenderer;
};

} // namespace VidorudIvode::HomeCustomization
