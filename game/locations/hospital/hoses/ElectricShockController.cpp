/*
 * Ties two pads to their machine by a saved id and an index, and holds each on its own tether.
 * Started first claims the ownerless pads in the holders, then attaches the loaded pads that carry
 * this machine's id. LateUpdate keeps the tethers current, and a scene change pulls stray pads
 * back.
 */
#include "game/locations/hospital/hoses/ElectricShockController.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/core/names/SceneNames.h"
#include "game/items/ItemID.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/scenes/ScenesManagement.h"

namespace VidorudIvode {

void ShockPadData::Fields(engine::FieldVisitor& f)
{
    f("shockPadIndex", shockPadIndex);
    f("controllerInstanceID", controllerInstanceID);
}

// Only the index is exposed here; the owner's id comes from Restore or from the machine that
// claims the pad.
void ShockPadController::Fields(engine::FieldVisitor& f)
{
    HoseEnd::Fields(f);
    f("shockPadIndex", shockPadData.shockPadIndex);
}

void ShockPadController::Restore(const ShockPadData& record) { shockPadData = record; }

ShockPadData ShockPadController::State() const { return shockPadData; }

void ElectricShockController::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("fuelPumpVisualTransformFollowerL", sides[0].cableEnd);
    f("fuelPumpVisualTransformFollowerR", sides[1].cableEnd);
    f("distanceOrigin", distanceOrigin);
    f("placementLeft", sides[0].holder);
    f("placementRight", sides[1].holder);
}

std::string ElectricShockController::ControllerInstanceID() const
{
    SavableItem* savable = selfItem->GetSavableItem();
    // A machine without a savable item falls back on its main item id as text.
    return savable ? savable->InstanceID() : std::to_string(selfItem->GetItemID().MainID());
}

void ElectricShockController::Started()
{
    const std::string id = ControllerInstanceID();
    // This pass must come first, since the next one finds pads by id. A pad that already has an
    // owner keeps it.
    for (const Side& side : sides)
        for (const engine::Ref<ItemBase>& item : side.holder->GetItemsContainer()->GetItems())
            if (auto* pad = item->GetActionOfType<ShockPadController>(); pad && pad->ControllerInstanceID().empty())
                pad->SetControllerInstanceID(id);

    for (const ShockPadController* pad : LoadedHoseEnds<ShockPadController>())
        if (const auto index = static_cast<size_t>(pad->ShockPadIndex());
            pad->ControllerInstanceID() == id && index < sides.size())
            sides[index].pad.Attach(*pad, *distanceOrigin, *sides[index].holder, sides[index].cableEnd.Get());

    if (ScenesManagement* scenes = ScenesManagement::Instance())
        scenes->OnSceneChange.Add(this, &ElectricShockController::OnSceneChange);
    else
        engine::LogError("ScenesManagement.Instance is null");
}

void ElectricShockController::LateUpdate()
{
    for (Side& side : sides)
        side.pad.Update();
}

/// Pads and machine must not end up in different scenes.
void ElectricShockController::OnSceneChange(SceneNames, SceneNames)
{
    const bool isMovable = selfItem->GetSavableItem() != nullptr;
    // A machine with a savable item takes back pads from containers, a fixed one only those in
    // hands.
    for (Side& side : sides)
        if (const ItemDraggable* pad = side.pad.Item(); pad && (isMovable ? pad->IsInsideContainer() : IsInHands(*pad)))
            side.pad.ReturnToHolder();
}

} // namespace VidorudIvode
