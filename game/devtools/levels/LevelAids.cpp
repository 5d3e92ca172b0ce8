/*
 * Small developer aids for levels: two on-screen controls, for building sway and frame rate, and
 * two components that report on items. The controls act when used, while the components work
 * through their reflected fields and methods. They share no state with each other.
 */
#include "game/devtools/levels/LevelAids.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/FindAll.h"
#include "engine/time/Time.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/actions/ActionBase.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/colliders/GroundCollider.h"
#include "game/map/BuildingSwayController.h"
#include "game/saving/SceneSavableItemsData.h"
#include "services/base/TextUtils.h"
#include "services/devtools/console/Widgets.h"

using namespace Kivorra;

namespace VidorudIvode {

void SwayDebug::OnButtonClick()
{
    // The base click comes first, since the loop passes on the value of isCheatEnabled that it
    // leaves. Only buildings found at this moment are switched.
    CheatButtonBase::OnButtonClick();
    for (BuildingSwayController* sway : engine::FindAll<BuildingSwayController>())
        sway->SetEnabled(isCheatEnabled);
}

void SwayDebug::Draw()
{
    const engine::Color color = isCheatEnabled ? Widgets::kGreen : Widgets::kRed;
    if (Widgets::Button(fmt::format("Sway: {}", TextUtils::TrueOrFalse(isCheatEnabled)), color.WithAlpha(0.5f)))
        OnButtonClick();
}

void TargetFramerateController::Fields(engine::FieldVisitor& f) { f("options", options); }

void TargetFramerateController::Select(size_t option)
{
    // Also covers an empty list, for which the Select(0) on creation does nothing.
    if (option >= options.size())
        return;
    selected = option;
    // Text that is not an integer is still shown as selected, but the frame rate stays as it was.
    if (const auto rate = TextUtils::ParseInt(options[option]))
        engine::Time::SetTargetFrameRate(*rate);
}

void TargetFramerateController::Draw()
{
    if (Widgets::DropDown(Name().c_str(), options, selected))
        Select(selected);
}

void SceneItemsDebug::Fields(engine::FieldVisitor& f)
{
    f("sceneName", sceneName);
    f.Method("PrintAllCurrentSceneDraggableItems", this, &SceneItemsDebug::PrintAllCurrentSceneDraggableItems);
}

void SceneItemsDebug::PrintAllCurrentSceneDraggableItems()
{
    // The scene is the one chosen in the field, whichever is being played.
    const auto records =
        SavableItemsHelper::GetCurrentSavableItemsDataFromScene(std::string(engine::NameOf(sceneName)));
    engine::LogInfo("Loaded items count: {}", records.size());
    for (const SavableItemData& record : records)
        engine::LogInfo("Loaded items: {}", record.id);
}

void TestAutoSerializeUtil::Fields(engine::FieldVisitor& f)
{
    f("boundsCol", boundsCol);
    f("groundCol", groundCol);
    f("actionsList", actionsList);
}

void TestAutoSerializeUtil::Validate()
{
    AutoSerializerItems::Fill(*this, boundsCol, groundCol);
    // The list is replaced as a whole, so entries set by hand do not survive.
    actionsList = AutoSerializerItems::GetAllComponents<ActionBase>(GetObject());
}

} // namespace VidorudIvode
