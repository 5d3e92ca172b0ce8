#include "game/rotations/DropArea.h"

#include "engine/core/Random.h"
#include "game/core/TransformExtensions.h"
#include "game/items/ItemBase.h"
#include "game/items/looks/OrderController.h"

namespace VidorudIvode {

DropArea DropArea::Between(const engine::Object& from, const engine::Object& to)
{
    return {from.GetTransform().Position().XY(), to.GetTransform().Position().XY()};
}

engine::Vec2 DropArea::RandomPoint() const
{
    return {engine::Random::Number(from.x, to.x), engine::Random::Number(from.y, to.y)};
}

void LayOnFloor(ItemBase& item, engine::Vec2 at)
{
    item.GetOrderController()->ResetOrder(item);
    TransformExtensions::SetPosition(item.GetTransform(), {at, 0});
    item.GetOrderController()->SetCorrectOrder(at);
}

} // namespace VidorudIvode
