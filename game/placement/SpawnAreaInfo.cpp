/*
 * Turns a spawner's settings into a position for a new item, and looks after the closable
 * container that goes with them. GetPos chooses by area type and falls back to the spawner's own
 * XY when the reference or list that the type needs is empty. The random helpers supply the points
 * for the radius and custom area types.
 */
#include "game/placement/SpawnAreaInfo.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/items/clicks/ClickClosableContainerBase.h"
#include "game/placement/PlacementBase.h"

#include <cmath>

using engine::Random;
using engine::Vec2;
using engine::Vec3;

namespace VidorudIvode {

void CustomArea::Fields(engine::FieldVisitor& f)
{
    f("from", from);
    f("to", to);
}

void SpawnAreaInfo::Fields(engine::FieldVisitor& f)
{
    f("spawnAreaType", spawnAreaType);
    f("spawnRadius", spawnRadius);
    f("spawnSpecificPos", spawnSpecificPos);
    f("customAreas", customAreas);
    f("customPlacement", customPlacement);
    f("clickClosableContainerBase", clickClosableContainerBase);
}

ClickClosableContainerBase* SpawnAreaInfo::GetClosableContainerBase() const { return clickClosableContainerBase.Get(); }

void SpawnAreaInfo::ReapplyClosedState() const
{
    if (ClickClosableContainerBase* box = GetClosableContainerBase(); box && !box->IsOpen())
        box->OnClose();
}

Vec3 SpawnAreaInfo::GetPos(Vec3 itemPosition) const
{
    // The spawner's Z is dropped here. Only SpecificPos and CustomPlacement return a full
    // position, that of their object.
    const Vec2 here = itemPosition.XY();
    switch (spawnAreaType) {
    case SpawnAreaType::SpawnRadius:
        // The helper does not use customPlacement, whatever its name suggests. It returns an
        // offset, so the spawner's position has to be added.
        return here + GetRandomCustomPlacementPos();
    case SpawnAreaType::SpecificPos:
        return spawnSpecificPos ? spawnSpecificPos->GetTransform().Position() : here;
    case SpawnAreaType::CustomAreas:
        return customAreas.empty() ? here : GetRandomCustomAreaPos();
    case SpawnAreaType::CustomPlacement:
        return customPlacement ? customPlacement->GetTransform().Position() : here;
    case SpawnAreaType::Default:
        break;
    }
    return here;
}

Vec2 SpawnAreaInfo::GetRandomCustomAreaPos(const std::vector<CustomArea>& areas)
{
    // Both corners of the picked area are dereferenced, so both must be set. GetPos rules out an
    // empty list before it calls this.
    const CustomArea& area = Random::Pick(areas);
    const Vec3 from = area.from->GetTransform().Position(), to = area.to->GetTransform().Position();
    const float x = Random::Number(from.x, to.x);
    return {x, Random::Number(from.y, to.y)};
}

Vec2 SpawnAreaInfo::GetRandomCustomPlacementPos() const
{
    const float angle = Random::Number(0, 2 * engine::kPi);
    // With spawnRadius 2, a draw of 0.25 gives distance 1: the disc of half the radius has a
    // quarter of the area and gets a quarter of the draws. Without the root, points would crowd at
    // the centre.
    const float distance = spawnRadius * std::sqrt(Random::Number(0, 1)); // uniform over the disc
    return Vec2{std::cos(angle), std::sin(angle)} * distance;
}

void SpawnAreaInfo::CheckIfSetupCorrectly(const engine::Object& maker) const
{
    const bool hasUnusedPos = spawnSpecificPos && spawnAreaType != SpawnAreaType::SpecificPos;
    const bool hasUnusedAreas = !customAreas.empty() && spawnAreaType != SpawnAreaType::CustomAreas;
    // If both settings are unused, the message names only spawnSpecificPos.
    if (hasUnusedPos || hasUnusedAreas)
        engine::LogError("{} -> {} _spawnAreaType is set to {}, but it has {} reference set! Remove the reference or "
                         "check if _spawnAreaType is set correctly.",
                         maker.Parent() ? maker.Parent()->Name() : "", maker.Name(), engine::NameOf(spawnAreaType),
                         hasUnusedPos ? "spawnSpecificPos" : "customAreas");
}

} // namespace VidorudIvode
