/*
 * Shows a map tag with the icon of the current food truck when the intro state changes to the map
 * and the rotation data reports a new truck. While on the map it also listens for server time, in
 * case that arrives later. Returning to the title fades the tag out.
 */
#include "game/hints/HintNewFoodTruck.h"

#include "engine/reflection/Fields.h"
#include "game/core/ServerTimeWrapper.h"

#include <algorithm>

namespace VidorudIvode {

void HintNewFoodTruck::TruckIcon::Fields(engine::FieldVisitor& f) { f("parts", parts); }

void HintNewFoodTruck::Fields(engine::FieldVisitor& f)
{
    BouncingHint::Fields(f);
    f("tagRenderer", graphic);
    f("truckIcons", truckIcons);
}

void HintNewFoodTruck::Started()
{
    // Needs the number of icons, and must come before the rotation is asked about a truck.
    rotationData.InitializeTruckIndexByDayArray(FoodTrucksRotationData::DAYS_BETWEEN_ROTATIONS,
                                                static_cast<int>(truckIcons.size()));
    BouncingHint::Started();
    Hide();
    if (IntroManager* intro = IntroManager::Instance())
        intro->OnIntroStateChanged.Add(this, &HintNewFoodTruck::OnIntroStateChanged);
}

void HintNewFoodTruck::OnIntroStateChanged(IntroState state)
{
    StickyEvent& timeReady = ServerTimeWrapper::OnServerTimeReady();
    // Removed on every change, so that entering the map again does not subscribe twice and a late
    // server time cannot show the tag under the title.
    timeReady.Unsubscribe(this, &HintNewFoodTruck::OnServerTimeReady);
    if (state == IntroState::Map) {
        UpdateVisibility();
        timeReady.Subscribe(this, &HintNewFoodTruck::OnServerTimeReady);
    } else if (state == IntroState::Intro && IsVisible()) {
        HideWithAnimation();
    }
}

void HintNewFoodTruck::OnServerTimeReady()
{
    // A tag that is already up would otherwise be hidden and shown again.
    if (!IsVisible())
        UpdateVisibility();
}

void HintNewFoodTruck::UpdateVisibility()
{
    Hide();
    if (!rotationData.IsNewTruckReady())
        return;
    // Comes before the index is read, so the icon follows the updated time.
    rotationData.UpdateTimeFromServer();
    ShowIcon(rotationData.CurrentTruckIndex);
    Show();
}

void HintNewFoodTruck::ShowIcon(int index) const
{
    // Keeps the index within the list: with 4 icons, 6 becomes 3 and -1 becomes 0. An empty list
    // gives -1, and the loop does nothing.
    const int shown = std::min(std::max(index, 0), static_cast<int>(truckIcons.size()) - 1);
    for (int position = 0; const TruckIcon& icon : truckIcons) {
        for (const engine::Ref<engine::Renderer>& part : icon.parts)
            part->GetObject().SetActive(position == shown);
        ++position;
    }
}

void HintNewFoodTruck::SetAlpha(float alpha)
{
    // The base fades its own graphic; the truck parts get the same alpha so that all fade
    // together.
    BouncingHint::SetAlpha(alpha);
    for (const TruckIcon& icon : truckIcons)
        for (const engine::Ref<engine::Renderer>& part : icon.parts)
            part->SetColor(part->GetColor().WithAlpha(alpha));
}

} // namespace VidorudIvode
