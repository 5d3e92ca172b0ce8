/*
 * Finds a rim for an avatar to shoot at, and lets balls drop through it. Each rim enters itself in
 * the manager's list when it starts, and GetRim searches that list. While a ball passes, the rim's
 * front part is raised above the ball's order, and the landing callback restores it.
 * BringLayerToTop and ResetLayerOrder share the remembered order and belong together as a pair.
 */
#include "game/people/throws/BasketballRims.h"

#include "engine/core/Lists.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/render/SortingGroup.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemIDMapper.h"
#include "game/people/throws/Flight.h"
#include "game/sound/Sounds.h"

#include <utility>

using engine::Random;
using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr float MAX_DISTANCE = 25;
constexpr float WRONG_DIRECTION_ADDITIONAL_DISTANCE = 8;

} // namespace

void BasketballRimController::Fields(engine::FieldVisitor& f)
{
    f("placementPositionTransform", placementPositionTransform);
    f("frontVisual", frontVisual);
    f("randomRimOffsetY", randomRimOffsetY);
    f("randomPlacementOffset", randomPlacementOffset);
    f("AllowToShootFromBehind", AllowToShootFromBehind);
}

// Needs the manager to exist by now; otherwise InsertRim logs an error and the rim is not listed.
void BasketballRimController::Started() { BasketballRimsManager::InsertRim(*this); }

Vec2 BasketballRimController::PlacementPosition() const
{
    // The offset's x and y are the limits of one range, not a point: {-0.5, 0.5} moves each axis
    // by up to half a unit, drawn separately.
    const auto draw = [this] { return Random::Number(randomPlacementOffset.x, randomPlacementOffset.y); };
    return placementPositionTransform->GetTransform().Position().XY() + Vec2{draw(), draw()};
}

Vec2 BasketballRimController::RimPosition() const
{
    return GetTransform().Position().XY() + Vec2(0, Random::Number(0, randomRimOffsetY));
}

void BasketballRimController::BringLayerToTop(int order)
{
    if (!frontVisual)
        return;
    if (!originalSortingOrder) // a second ball must not make the raised order the original one
        originalSortingOrder = frontVisual->Order();
    frontVisual->SetOrder(order + 1);
}

void BasketballRimController::ResetLayerOrder()
{
    // Emptying the stored order lets the next raise read it afresh, and makes a second reset do
    // nothing.
    if (frontVisual && originalSortingOrder)
        frontVisual->SetOrder(*std::exchange(originalSortingOrder, std::nullopt));
}

void ActionDunk::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("rim", rim);
    f("balls", balls);
}

bool ActionDunk::CanInteractWith(ItemBase& other) const
{
    return other.As<ItemDraggable>() && balls->IsMatchingID(other);
}

void ActionDunk::StartAction(ItemBase& ball)
{
    SoundSystem::PlayAt(SoundSystem::AudioClipName::SFX_BasketballNet, ball);
    rim->BringLayerToTop(Flight::kSortingOrder);
    // The callback holds a reference of its own and tests it, since the rim may go while the ball
    // falls.
    Flight::FallToGround(*ball.As<ItemDraggable>(), rim->PlacementPosition(), [rim = rim] {
        if (rim)
            rim->ResetLayerOrder();
    });
}

void BasketballRimsManager::InsertRim(BasketballRimController& rim)
{
    if (!Instance())
        return engine::LogError("BasketballRimsManager is not initialized");
    engine::AddOnce(Instance()->basketballRims, rim);
}

BasketballRimController* BasketballRimsManager::GetRim(Vec2 avatar, bool isFlipped)
{
    if (!Instance())
        return nullptr;
    BasketballRimController* nearest = nullptr;
    float least = MAX_DISTANCE;
    for (const auto& rim : Instance()->basketballRims) {
        // Rims that have been destroyed stay in the list as empty references.
        if (!rim)
            continue;
        const Vec2 place = rim->GetTransform().Position().XY();
        // An unflipped avatar faces right, so a rim at a larger x is faced; for a flipped one it
        // is the reverse.
        const bool isFaced = (avatar.x < place.x) != isFlipped;
        // A rim behind at 10 counts as 18 and loses to a faced one at 15. The surcharge also
        // counts towards the limit, so a rim behind is found up to 17 away.
        const float distance = (place - avatar).Length() + (isFaced ? 0 : WRONG_DIRECTION_ADDITIONAL_DISTANCE);
        // The first candidate may lie exactly at the limit; later ones must be strictly nearer, so
        // a tie keeps the earlier rim.
        if ((isFaced || rim->AllowToShootFromBehind) && (nearest ? distance < least : distance <= least)) {
            nearest = rim.Get();
            least = distance;
        }
    }
    return nearest;
}

} // namespace VidorudIvode
