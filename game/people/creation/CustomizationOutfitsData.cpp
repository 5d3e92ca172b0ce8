/*
 * Keeps a stack of outfits with their avatar heights, so that the dress-up screen can step back
 * through changes. The outfit engine pushes the worn records before a change, and Undo pops the
 * newest entry and puts back the height, then the colours, then the items. The stack and two flags
 * live in one per-run state that the static methods share.
 */
#include "game/people/creation/CustomizationOutfitsData.h"

#include "engine/core/PerRun.h"
#include "game/people/creation/AvatarHeightController.h"
#include "game/people/creation/CustomizationController.h"
#include "game/people/creation/cells/DressUpItem.h"
#include "game/people/creation/colors/ColorTabsController.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/SkinData.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"

#include <memory>
#include <optional>
#include <utility>
#include <vector>

namespace VidorudIvode {

namespace {

struct State {
    std::vector<OutfitData> lastOutfits;
    bool isModified = false;
    bool isNewAvatar = false;
};
engine::PerRun<State> state;

} // namespace

void CustomizationOutfitsData::SaveOutfits(const std::vector<std::shared_ptr<SkinData>>& skinsData, bool setModified)
{
    CustomizationController* screen = CustomizationController::Instance();
    if (!screen)
        return;
    screen->EnableUndoButton(true);
    // Copies the shared pointers, not the records behind them, so a record altered in place
    // changes in the stack too.
    state->lastOutfits.push_back({skinsData, screen->GetAvatarHeightController().HeightValue()});
    state->isModified = setModified;
}

std::optional<OutfitData> CustomizationOutfitsData::GetOutfits()
{
    if (OutfitsEmpty())
        return {};
    // Moved out before the pop, because pop_back destroys the element that back() refers to.
    OutfitData last = std::move(state->lastOutfits.back());
    state->lastOutfits.pop_back();
    return last;
}

// Empties the whole stack, not just its newest entry. The new-avatar flag stays as it was.
void CustomizationOutfitsData::ClearLastOutfit()
{
    state->lastOutfits.clear();
    state->isModified = false;
}

bool CustomizationOutfitsData::OutfitsEmpty() { return state->lastOutfits.empty(); }
bool CustomizationOutfitsData::IsModified() { return state->isModified; }
void CustomizationOutfitsData::SetModified(bool isModified) { state->isModified = isModified; }
bool CustomizationOutfitsData::IsNewAvatar() { return state->isNewAvatar; }
void CustomizationOutfitsData::SetNewAvatar(bool isNew) { state->isNewAvatar = isNew; }

// The outfit engine's side of the stack

void AttachmentHandlerExtensions::SaveCurrentItems(const AttachmentsHandler& handler)
{
    CustomizationOutfitsData::SaveOutfits(handler.GetSkinsData(), true);
}

void AttachmentHandlerExtensions::Undo()
{
    CustomizationController* screen = CustomizationController::Instance();
    const std::optional<OutfitData> outfit = CustomizationOutfitsData::GetOutfits();
    if (!screen || !outfit)
        return;
    screen->GetAvatarHeightController().SetHeightValue(outfit->HeightValue); // may switch the handler

    for (const std::shared_ptr<SkinData>& worn : outfit->SkinsData) // the items may have been recoloured since
        for (const auto& [colorIndex, palette] : worn->ColorPalettes())
            worn->DressUpItem().SetCustomColorPalette(*palette, colorIndex);
    // Fetched only after the height is set: a reference taken earlier could name the handler that
    // was in use before the switch.
    AttachmentsHandler& handler = screen->GetAttachmentsHandler();
    handler.SetSkinData(outfit->SkinsData);
    handler.RefreshSkeleton();
    // The undo may have changed what is worn in the open category, so the colour tabs are pointed
    // at that item again.
    ColorTabsController::Instance()->ShowColors(handler.GetDressUpItem(screen->CurrentCategory()));
}

} // namespace VidorudIvode
