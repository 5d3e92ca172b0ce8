/*
 * Decides whether the next spawn takes the special template, by a running count or by a random
 * draw against a percentage. The other modes give false.
 */
#include "game/items/spawning/CustomSpawnRule.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"

namespace VidorudIvode {

void CustomSpawnRule::Fields(engine::FieldVisitor& f)
{
    f("customItemSpawn", customItemSpawn);
    f("customItemPrefab", customItemPrefab);
    f("percentageChanceToSpawn", percentageChanceToSpawn);
    f("customItemInterval", customItemInterval);
}

bool CustomSpawnRule::IsNextSpecial()
{
    // With an interval of 3 the counts 3, 6 and 9 are special. Zero is ruled out first, because a
    // remainder by zero is undefined.
    if (customItemSpawn == CustomItemSpawn::CustomSpawnInterval)
        return customItemInterval != 0 && ++currentCustomItemInterval % customItemInterval == 0;
    return customItemSpawn == CustomItemSpawn::ChanceToSpawn && engine::Random::Whole(0, 100) < percentageChanceToSpawn;
}

} // namespace VidorudIvode
