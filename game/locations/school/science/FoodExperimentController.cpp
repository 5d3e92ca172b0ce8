/*
 * Lights a lamp and plays a hum while an item of type Food lies in a container. Placing and
 * removing both end in SetLit, which keeps sprite and hum in step. The first success is noted in
 * SavedData, so its chime is not played again later.
 */
#include "game/locations/school/science/FoodExperimentController.h"

#include "engine/reflection/Fields.h"
#include "game/core/Switches.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemBase.h"
#include "game/placement/containers/Contents.h"
#include "game/placement/containers/ItemsContainer.h"
#include "services/base/SavedData.h"

using Kivorra::SavedData;

namespace VidorudIvode {

namespace {

constexpr auto LIGHT_LOOP_AUDIO_CLIP = SoundSystem::AudioClipName::SFX_NeonLampLoop;
constexpr auto FIRST_TIME_SUCCESS_AUDIO_CLIP = SoundSystem::AudioClipName::SFX_BeautyMirrorLightVar4;
constexpr const char* FIRST_TIME_SUCCESS_DATA = "first_time_correct_food_experiment";

} // namespace

void FoodExperimentController::Fields(engine::FieldVisitor& f)
{
    f("container", container);
    f("lightSprite", lightSprite);
}

// Dark until Started has looked into the container.
void FoodExperimentController::Created() { SetShown(lightSprite, false); }

void FoodExperimentController::Started()
{
    container->OnItemPlaced.Add(this, &FoodExperimentController::OnItemPlaced);
    container->OnItemRemoved.Add(this, &FoodExperimentController::OnItemRemoved);
    // An item that is in the container already gets the same treatment as one placed later, which
    // can include the first chime.
    if (ItemBase* restored = FirstItemIn(*container))
        OnItemPlaced(*restored);
}

// An item of another type switches the lamp off instead of leaving it as it was.
void FoodExperimentController::OnItemPlaced(ItemBase& item) { SetLit(item.GetItemType() == ItemType::Food); }

void FoodExperimentController::SetLit(bool lit)
{
    SetShown(lightSprite, lit);
    if (!lit)
        return hum.Stop();
    hum.Start(LIGHT_LOOP_AUDIO_CLIP, *container);
    // A missing entry reads as 0, which means not yet achieved; the 1 written below closes this
    // branch for good.
    if (SavedData::GetInt(FIRST_TIME_SUCCESS_DATA, 0) == 0) {
        SoundSystem::PlayAt(FIRST_TIME_SUCCESS_AUDIO_CLIP, *container);
        SavedData::SetInt(FIRST_TIME_SUCCESS_DATA, 1);
    }
}

} // namespace VidorudIvode
