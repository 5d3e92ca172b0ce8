/*
 * Brings the look of a paint item to a surface, as a preview while dragging and as paint on the
 * drop. Both actions share the base's test of whether a surface takes the look, and both leave the
 * painting to the surface's ActionPaintReceive. Their StartAction uses that receiver and the look
 * untested, so CanInteractWith has to hold beforehand.
 */
#include "game/home/paint/PaintActions.h"

#include "engine/render/Material.h"
#include "engine/render/SpriteRenderer.h"
#include "game/home/editor/ItemActionUndoController.h"
#include "game/home/paint/ActionPaintReceive.h"
#include "game/items/ItemBase.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/scenes/AssetsBundleWrapper.h"

namespace VidorudIvode::HomeCustomization {

void PaintActionBase::SetupPaint(RoomSurfaceProperties* look) { surfaceProperties = look; }

bool PaintActionBase::CanInteractWith(ItemBase& other) const
{
    const auto* receiver = other.GetActionOfType<ActionPaintReceive>();
    // An item without a state controller, or one being destroyed, is refused even over a surface
    // that accepts its look.
    const bool isCarried = selfItem->CurrentStateController && !selfItem->IsBeingDestroyed();
    return isCarried && receiver && surfaceProperties && receiver->Accepts(*surfaceProperties);
}

// The drop

void ActionPaintProvide::Started()
{
    if (SavableItem* savable = selfItem->GetSavableItem()) // paint is never saved
        SavableItemLoader::RemoveItemFromList(*savable);
}

void ActionPaintProvide::StartAction(ItemBase& surface)
{
    ActionPaintReceive& receiver = *surface.GetActionOfType<ActionPaintReceive>();
    // The undo record needs the look from before the drop, so it is made before TryToApplyPaint
    // can replace it.
    ItemActionUndoController::Instance()->RecordPaintApplyAction(surface, receiver.GetCurrentSurfaceProperties());
    receiver.TryToApplyPaint(*GetRoomSurfaceProperties(), GetTransform().Position());
}

// The preview

void ActionProvidePaintPreview::Fields(engine::FieldVisitor& f)
{
    PaintActionBase::Fields(f);
    f("thumbnailRenderer", thumbnailRenderer);
}

void ActionProvidePaintPreview::SetupPaintPreview(const std::string& thumbnailPath, RoomSurfaceProperties* look)
{
    SetupPaint(look);
    // Without a look the thumbnail keeps its material, but its sprite is loaded all the same.
    if (look)
        thumbnailRenderer->SetMaterial(look->Palette->GetColorByType(PaintablePartType::Base));
    StartRoutine(LoadThumbnail(thumbnailPath));
}

// The path is taken by value because the routine can resume after the caller's string is gone.
engine::Routine ActionProvidePaintPreview::LoadThumbnail(std::string path)
{
    const auto sprite =
        co_await AssetBundles::AssetsBundleWrapper::LoadAsset<engine::Sprite>(path, AssetBundleNames::Decor);
    thumbnailRenderer->SetSprite(sprite.Get());
}

void ActionProvidePaintPreview::StartAction(ItemBase& surface)
{
    surface.GetActionOfType<ActionPaintReceive>()->PrepareForPreview(*GetRoomSurfaceProperties(), GetObject());
}

void ActionProvidePaintPreview::StopAction(ItemBase& surface)
{
    // Unlike StartAction, this tolerates a surface without a receiver.
    if (auto* receiver = surface.GetActionOfType<ActionPaintReceive>())
        receiver->TryToStopPreview();
}

} // namespace VidorudIvode::HomeCustomization
