/*
 * Labels items with their ids while the switch is on. Enabling lets Update run, which adds an
 * overlay to each found item that lacks one, so items that appear later are labelled too.
 * Disabling stops the frames and destroys the overlays.
 */
#include "game/devtools/items/ItemIDOverlayManager.h"

#include "engine/scene/FindAll.h"
#include "game/devtools/items/ItemIDOverlay.h"
#include "game/items/ItemBase.h"

namespace VidorudIvode {

void ItemIDOverlayManager::Created()
{
    GetObject().SetParent(nullptr);
    MonoSingleton::Created();
    engine::Scenes::Keep(GetObject());
    SetFrames(false);
}

void ItemIDOverlayManager::ToggleOverlays(bool enable)
{
    if (auto* manager = Instance())
        manager->SetOverlaysEnabled(enable);
}

void ItemIDOverlayManager::SetOverlaysEnabled(bool enable)
{
    isEnabled = enable;
    SetFrames(enable);
    // Runs one pass at once, so the labels do not wait for the next frame.
    if (enable)
        return Update();
    for (ItemIDOverlay* overlay : engine::FindAll<ItemIDOverlay>(true))
        engine::Destroy(*overlay);
}

void ItemIDOverlayManager::Update()
{
    for (const ItemBase* item : engine::FindAll<ItemBase>())
        if (!item->Get<ItemIDOverlay>())
            item->GetObject().Add<ItemIDOverlay>();
}

bool CheatEnableIDOverlay::IsIDOverlayEnabled()
{
    const auto* manager = ItemIDOverlayManager::Instance();
    return manager && manager->AreOverlaysEnabled();
}

} // namespace VidorudIvode
