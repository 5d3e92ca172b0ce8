// Which clip event reaches which handler.
#include "game/people/animation/events/AnimationEventsController.h"

#include "game/care/CareEvents.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/events/AnimationEvents.h"
#include "game/people/animation/events/EventDestroyItem.h"
#include "game/people/animation/events/EventHandleLayerChange.h"
#include "game/people/animation/events/EventPlaySound.h"
#include "game/people/animation/events/EventSpawnLinkedItems.h"
#include "game/people/animation/events/HandItemEvents.h"
#include "game/people/animation/events/ItemEffectEvents.h"
#include "game/people/animation/events/ItemParts.h"
#include "game/people/body/AvatarParticlesController.h"
#include "game/people/clothes/ActionStylingItemReceiverExtentions.h"
#include "game/people/clothes/Undressing.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/HandPlacementSortingOrderController.h"
#include "game/people/reactions/ActionSeekPet.h"
#include "game/people/throws/ThrowEvents.h"
#include "game/shops/checkout/EventCashierScanning.h"

#include <string_view>

namespace VidorudIvode {

namespace {

using namespace AnimationEvents;
using Events = AnimationEventsController;
using Handler = void (*)(Events& events, AnimationData& data);

// Runs the listed actions from left to right on the same animation data. The order counts: for
// BALLOON_SETUP, EventReplaceItem has finished before EventBalloonInflate executes. An avatar's
// instance of an action is created the first time a handler asks for it.
template <class... Actions>
void Execute(Events& events, AnimationData& data)
{
    (events.ExecuteEventAction<Actions>(data), ...);
}

/// A method of an event action, with its further arguments.
template <class Action, auto method, auto... arguments>
void Call(Events& events, AnimationData& data)
{
    (events.GetAction<Action>().*method)(data, arguments...);
}

// The pivot is a template argument so that each choice becomes a plain function that fits Handler,
// which has no room for a third parameter.
template <HandPlacementPivot pivot>
void HoldBy(Events& events, AnimationData& data)
{
    AvatarItemsController::FixItemPositionInHand(events.GetItemBase(data), pivot);
}

// Part i rests at i * 5, so an order places the held item among the body parts.
// BETWEEN_ARM_AND_BODY_LAYER, 40, equals the resting order of part 8, and RIGHT_HAND_LAYER, 11,
// falls between parts 2 and 3, which rest at 10 and 15.
void SetRightHandOrder(Events& events, int order)
{
    events.Hands().RightHandSortingGroup()->SetSortingOrder(order, false);
}

void DropLeft(Events& events, AnimationData&)
{
    // The cashier action is asked first, and a true result means the event is dealt with. Only on
    // false is the left hand emptied here.
    if (!events.GetAction<EventCashierScanning>().DropLeftEvent())
        events.Hands().RemoveItemsFromHand(AnimatedBodyPart::LeftArm);
}

void ResetLayers(Events& events, AnimationData& data)
{
    // Forced, so it also works while a pet is held or when the animation has no part order data.
    // It must come before RestoreOrder, because it rewrites the orders of the parts and hands and
    // would undo what was restored.
    events.ResetLayers(&data, true);
    events.GetAction<EventDunk>().RestoreOrder(data);
}

void AddDressUpItem(Events& events, AnimationData& data)
{
    // The tracking call belongs to this event's handler; ApplyDressUpItem runs the same add action
    // without it.
    ActionStylingItemReceiverExtentions::TrackPutOnClothesWithAnimationEvent();
    events.ExecuteEventAction<EventAddDressUpItem>(data);
}

/// Uses up the spawned item, if there is one, else the animated one.
void ApplyDressUpItem(Events& events, AnimationData& data)
{
    // Looked up before the add action runs, because that action may change what the hands hold,
    // and a later lookup could then name another item.
    const engine::Ref<ItemBase> animated = events.GetItemBase(data);
    events.ExecuteEventAction<EventAddDressUpItem>(data);
    // Read after the add action, so an item that the action spawns would be found too.
    ItemBase* spawned = events.SpawnedDestroyableItem();
    events.GetAction<EventDestroyItem>().DestroyItem(spawned ? spawned : animated.Get());
    // Cleared once used, or the next apply event would pick this item again instead of the
    // animated one.
    events.SetSpawnedDestroyableItem(nullptr);
}

// The keys are views, so the event name constants must outlive the table. Names are matched
// exactly, and a name entered twice would keep just one of its handlers without any error. Lambdas
// here must capture nothing, since Handler is a plain function pointer.
const std::map<std::string_view, Handler> kHandlers = {
    // Held items
    {CLICK_ACTION_SPAWN, Execute<EventClickActionSpawn>},
    {CLOSE_BOX, Execute<EventCloseBox>},
    {DESTROY, Execute<EventDestroyItem>},
    {DESTROY_SPAWNED_ITEM, Execute<EventDestroySpawnedItem>},
    {DOUGH, Execute<EventDough>},
    {DROP_LEFT, DropLeft},
    {OPEN_BOX, Execute<EventOpenBox>},
    {PLACE_DOWN_BABY, Execute<EventPlaceDownBaby>},
    {POUR_LIQUID, Execute<EventPourLiquid>},
    {REPLACE_ITEM, Execute<EventReplaceItem>},
    {SET_BOTTOM_PIVOT, HoldBy<HandPlacementPivot::Bottom>},
    {SET_CENTER_PIVOT, HoldBy<HandPlacementPivot::Center>},
    {SET_TOP_PIVOT, HoldBy<HandPlacementPivot::Top>},
    {SPAWN_ITEM_LEFT, Execute<EventSpawnItemLeft>},
    {SPAWN_ITEM_WORLDSPACE, Execute<EventSpawnItemWorldSpace>},
    {SWITCH_HAND, [](Events& events, AnimationData& data) { events.Hands().SwitchItemsHands(data); }},
    {TAKE_ITEM_FROM_CONTAINER, Execute<EventTakeOutItemFromContainer>},

    // Item effects
    {BALLOON_INFLATE,
     [](Events& events, AnimationData& data) {
         events.GetAction<EventBalloonInflate>().InflateBalloon(data, EventBalloonInflate::BALLOON_INFLATE_TIME);
     }},
    {BALLOON_SETUP, Execute<EventReplaceItem, EventBalloonInflate>},
    {PAN_ITEMS_FLIP, Execute<EventInitiatePanItemsFlip>},
    {PARTICLES_OFF, Execute<EventStopParticles>},
    {PARTICLES_ON, Execute<EventPlayParticles>},
    {PET_ANIMATION, [](Events& events, AnimationData&) { events.PetHeldPet(); }},
    {PLAY_ITEM_ANIMATION, Call<EventPlayItemAnimation, &EventPlayItemAnimation::PlayAnimation>},
    {ROTATE_ITEM, Execute<EventRotateItem>},
    {STOP_SPAWNED_ITEM, Call<EventPlayItemAnimation, &EventPlayItemAnimation::StopAnimation>},
    {SWITCH_CLICK_STATE, Execute<EventSwitchClickState>},

    // Behind a shop counter
    {SCAN_ITEM, Call<EventCashierScanning, &EventCashierScanning::ScanItemEvent>},
    {TAKE_LEFT, Call<EventCashierScanning, &EventCashierScanning::TakeItemLeftEvent>},
    {TAKE_RIGHT, Call<EventCashierScanning, &EventCashierScanning::TakeItemRightEvent>},

    // Clothes and makeup
    {ADD_DRESSUP_ITEM, AddDressUpItem},
    {APPLY_COLOR, Execute<EventApplyColor>},
    {APPLY_DRESSUP_ITEM, ApplyDressUpItem},
    {CROWN_SECRET, Execute<EventCrownSecret>},
    {REMOVE_DRESSUP_ITEM, Execute<EventRemoveDressUpItem>},
    {SET_BRUSH_COLOR, Execute<EventSetBrushColor>},
    {TAKE_OFF_DRESSUP_ITEM, Execute<EventTakeOffDressUpItem>},

    // Flights
    {ITEM_THROW, Execute<EventThrowItem>},
    {JUMP_START, Execute<EventJump>},
    {KICK_SOCCER_BALL, Execute<EventKickSoccerBall>},
    {SHOOT_BASKETBALL, Execute<EventShootBasketball>},

    // Substitutes for held items
    {RESET_LINKED_ITEMS, Call<EventSpawnLinkedItems, &EventSpawnLinkedItems::ResetLinkedItemsAction>},
    {SPAWN_LINKED_ITEMS, Execute<EventSpawnLinkedItems>},

    // Sounds
    {PLAY_MUSIC_INSTRUMENT, Execute<EventStartPlayingMusicInstrument>},
    {START_SOUND_0, Call<EventPlaySound, &EventPlaySound::PlaySound, 0u>},
    {START_SOUND_1, Call<EventPlaySound, &EventPlaySound::PlaySound, 1u>},
    {STOP_MUSIC_INSTRUMENT, Execute<EventStopPlayingMusicInstrument>},
    {STOP_SOUND_0, Call<EventPlaySound, &EventPlaySound::StopSound, 0u>},
    {STOP_SOUND_1, Call<EventPlaySound, &EventPlaySound::StopSound, 1u>},

    // Draw layers
    {DUNK, Execute<EventDunk>},
    {ITEM_BETWEEN_ARM_AND_BODY,
     [](Events& events, AnimationData&) { SetRightHandOrder(events, Events::BETWEEN_ARM_AND_BODY_LAYER); }},
    {ITEM_IN_BACK, [](Events& events, AnimationData&) { SetRightHandOrder(events, Events::RIGHT_HAND_LAYER); }},
    {ITEM_IN_FRONT_EVENT,
     [](Events& events, AnimationData&) {
         // Worked out when the event arrives, unlike the two fixed orders above, as it depends on
         // the controller passed in.
         SetRightHandOrder(events, EventHandleLayerChange::GetFrontLayerOrder(events));
     }},
    {LAYER_CHANGE_0, Call<EventHandleLayerChange, &EventHandleLayerChange::HandleLayerChangeEvent, 0u>},
    {LAYER_CHANGE_1, Call<EventHandleLayerChange, &EventHandleLayerChange::HandleLayerChangeEvent, 1u>},
    {RESET_LAYERS, ResetLayers},

    // The avatar
    {BLINK_DISABLE, [](Events& events, AnimationData&) { events.Controller().StopAnimation(TrackName::Blink, false); }},
    {CHARACTER_PARTICLES_OFF,
     [](Events& events, AnimationData& data) {
         // Particles are stopped by animation name, the same key that the controller uses when the
         // animation stops or is replaced, so a clip without this event still gets its particles
         // stopped then.
         events.Avatar().ParticlesController()->StopParticle(data.GetAnimationName());
     }},
    {CHARACTER_PARTICLES_ON, Execute<EventPlayCharacterParticles>},
    {ENABLE_EMOTION, Execute<EventEnableEmotion>},
    {RESET_TIME_SCALE, Execute<EventResetTimeScale>},
    {SET_TIME_ANIMATION_SCALE_BY_ALPHA_VALUE, Execute<EventSetAnimationTimeScaleByAlpha>},
};

} // namespace

void AnimationEventsController::OnEventCalled(const std::string& eventName, AnimationData& data)
{
    // For events raised by a clip, the data is the animation that was being followed when the clip
    // was subscribed, so a handler acts for that animation even if another has started meanwhile.
    if (const auto handler = kHandlers.find(eventName); handler != kHandlers.end())
        handler->second(*this, data);
}

void AnimationEventsController::PetHeldPet() const
{
    // Reached from the PET_ANIMATION event and from OnStart when the petting animation begins.
    // Nothing happens when the held pet yields no ActionSeekPet.
    if (const auto* pet = ActionOf<ActionSeekPet>(Hands().Pet()))
        pet->GettingPetted();
}

void AnimationEventsController::ShowDestroyParticle() const
{
    if (!destroyParticle)
        return;
    destroyParticle->SetActive(false); // from the start, if it still plays
    destroyParticle->SetActive(true);
}

} // namespace VidorudIvode
