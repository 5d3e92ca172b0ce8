/*
 * Connects a canvas item with the easel it stands on. Initialize remembers the easel and prepares
 * the drawing, and RemoveCanvas later uses that easel to let the canvas go. The calls in between
 * are passed on to the drawing controller, and do nothing when there is none.
 */
#include "game/puzzles/painting/ActionEaselPlacement.h"

#include "engine/reflection/Fields.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemDraggable.h"
#include "game/puzzles/painting/DrawingCanvasController.h"
#include "game/puzzles/painting/PlacementEasel.h"

namespace VidorudIvode {

void ActionEaselPlacement::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("CanvasController", canvasController);
}

void ActionEaselPlacement::Validate()
{
    FlagAction::Validate();
    // Searches only when no controller is assigned, so a reference set by hand is kept.
    if (!canvasController)
        canvasController = AutoSerializerItems::FindInItem<DrawingCanvasController>(*this);
}

bool ActionEaselPlacement::IsPainted() const { return canvasController && canvasController->IsPainted(); }

void ActionEaselPlacement::Initialize(PlacementEasel& easel)
{
    placementEasel = easel;
    // A painted canvas skips this step but still gets its collision enabled below.
    if (canvasController && !canvasController->IsPainted())
        canvasController->Initialize();
    TryEnableCollision();
}

void ActionEaselPlacement::TryEnableCollision()
{
    if (canvasController)
        canvasController->TryEnableCollision();
}

void ActionEaselPlacement::TryDisableCollision()
{
    if (canvasController)
        canvasController->TryDisableCollision();
}

void ActionEaselPlacement::RemoveCanvas()
{
    // Does nothing for a canvas that no easel has initialized yet.
    if (placementEasel)
        placementEasel->RemoveCanvas(selfItem->As<ItemDraggable>());
}

} // namespace VidorudIvode
