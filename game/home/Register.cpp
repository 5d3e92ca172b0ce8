/*
 * Adds the home editor's types to the engine's type registry. RegisterHome is the single way in:
 * it adds the manager itself and then calls one helper per group, all working on the same registry
 * passed by reference. The groups roughly follow the folders, and no type appears in two of them.
 * To add a type, include its header and put it in the matching group.
 */
#include "game/home/Register.h"

#include "engine/scene/Types.h"
#include "game/home/HomeAreaManager.h"
#include "game/home/catalogue/CategoriesController.h"
#include "game/home/catalogue/ColorsController.h"
#include "game/home/catalogue/DecorCategoriesSO.h"
#include "game/home/catalogue/DecorIcon.h"
#include "game/home/catalogue/DecorItem.h"
#include "game/home/catalogue/HomeCustomizationUIController.h"
#include "game/home/editor/DiscardAreaUIController.h"
#include "game/home/editor/DraggableDecorIcon.h"
#include "game/home/editor/FurnitureLimitReachedPopUp.h"
#include "game/home/editor/HomeAreaItemDiscardController.h"
#include "game/home/editor/HomeAreaItemSpawnController.h"
#include "game/home/editor/ItemActionUndoController.h"
#include "game/home/editor/ItemCustomizationCanvasController.h"
#include "game/home/editor/ItemsSelectionController.h"
#include "game/home/editor/ItemsSpawnLimitController.h"
#include "game/home/editor/SelectionActions.h"
#include "game/home/items/ActionDragPlacementCheck.h"
#include "game/home/items/ActionObstacleController.h"
#include "game/home/items/Curtains.h"
#include "game/home/items/HomeAreaSavableComponent.h"
#include "game/home/items/HomeItemShape.h"
#include "game/home/items/ItemHomeArea.h"
#include "game/home/items/ItemSnapPlacementController.h"
#include "game/home/layers/HomeAreaItemPlacementCurtains.h"
#include "game/home/paint/ActionColorChange.h"
#include "game/home/paint/ActionPaintReceive.h"
#include "game/home/paint/CustomizableSurfaceBase.h"
#include "game/home/paint/PaintActions.h"

namespace VidorudIvode::HomeCustomization {

namespace {

// The catalogue's panels, buttons and data. DecorCategorySelection and SubcategoryButton have no
// include of their own here; they come in through CategoriesController.h, which includes
// CategoryButtons.h. The colour row's ColorButton and ColorsController belong to this group, while
// ColorPalette is added with the paint types.
void RegisterCatalogue(engine::Types& types)
{
    types.Add<CategoriesController>();
    types.Add<ColorButton>();
    types.Add<ColorsController>();
    types.Add<DecorCategoriesSO>();
    types.Add<DecorCategorySelection>();
    types.Add<DecorCategorySO>();
    types.Add<DecorDrawing>();
    types.Add<DecorIcon>();
    types.Add<DecorItem>();
    types.Add<DecorItemSO>();
    types.Add<HomeCustomizationUIController>();
    types.Add<ItemSpawnLimitSO>();
    types.Add<SubcategoryButton>();
}

// Selecting, dragging in, discarding and undoing. ItemsSpawnLimitController is added here, but
// ItemSpawnLimitSO is among the catalogue types. Entries are kept in alphabetical order, as in the
// other groups, which makes a duplicate easy to spot.
void RegisterEditor(engine::Types& types)
{
    types.Add<ClickActionSelect>();
    types.Add<DiscardAreaUIController>();
    types.Add<DraggableDecorIcon>();
    types.Add<FurnitureLimitReachedPopUp>();
    types.Add<HomeAreaDeselectionController>();
    types.Add<HomeAreaItemDiscardController>();
    types.Add<HomeAreaItemSpawnController>();
    types.Add<ItemActionUndoController>();
    types.Add<ItemCustomizationCanvasController>();
    types.Add<ItemsSelectionController>();
    types.Add<ItemsSpawnLimitController>();
}

// What sits on the furniture pieces themselves. Snapping is registered as separate floor and wall
// controllers; there is no entry for a common ItemSnapPlacementController.
void RegisterItems(engine::Types& types)
{
    types.Add<ActionDragPlacementCheck>();
    types.Add<ActionObstacleController>();
    types.Add<CurtainsController>();
    types.Add<CurtainsHolder>();
    types.Add<CurtainsManager>();
    types.Add<HomeAreaSavableComponent>();
    types.Add<HomeItemShape>();
    types.Add<ItemFlipController>();
    types.Add<ItemFloorSnapPlacementController>();
    types.Add<ItemHomeArea>();
    types.Add<ItemWallSnapPlacementController>();
    types.Add<SnapOverlapBounds>();
}

// One entry for each kind of placement layer. HomeAreaItemPlacementBase is not registered, so a
// new layer needs an entry of its own here.
void RegisterLayers(engine::Types& types)
{
    types.Add<HomeAreaItemPlacementCarpet>();
    types.Add<HomeAreaItemPlacementCeiling>();
    types.Add<HomeAreaItemPlacementCurtains>();
    types.Add<HomeAreaItemPlacementFloor>();
    types.Add<HomeAreaItemPlacementFloorEdge>();
    types.Add<HomeAreaItemPlacementWall>();
}

// Paint actions, palettes and paintable surfaces. Despite its name, CustomizableSurfaceBase is
// registered as a type in its own right, unlike the placement base class.
void RegisterPaint(engine::Types& types)
{
    types.Add<ActionColorChange>();
    types.Add<ActionPaintProvide>();
    types.Add<ActionPaintReceive>();
    types.Add<ActionProvidePaintPreview>();
    types.Add<ColorPalette>();
    types.Add<CustomizableSurfaceBase>();
    types.Add<HomeCustomizationPrefabReferences>();
    types.Add<PaletteSO>();
    types.Add<RoomSurfaceProperties>();
}

} // namespace

// A new group helper takes effect only once it is called from here, since the helpers are local to
// this file.
void RegisterHome(engine::Types& types)
{
    types.Add<HomeAreaManager>();
    RegisterCatalogue(types);
    RegisterEditor(types);
    RegisterItems(types);
    RegisterLayers(types);
    RegisterPaint(types);
}

} // namespace VidorudIvode::HomeCustomization
