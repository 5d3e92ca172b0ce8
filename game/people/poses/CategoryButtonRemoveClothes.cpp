/*
 * Offers a take-off animation for each worn piece that has a matching entry and suits the avatar's
 * age. The entries' assets serve several pieces, so AnimationFor hands out a copy for each avatar
 * and item, and the copy carries that piece and its icon. The list is built without pictures;
 * OnOpening adds them just before the panel shows it.
 */
#include "game/people/poses/CategoryButtonRemoveClothes.h"

#include "engine/reflection/Fields.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/StylingDraggableDataSO.h"

#include <algorithm>

using namespace VidorudIvode;

namespace InfluencerMode {

void CategoryButtonRemoveClothes::TakingOfAnimation::Fields(engine::FieldVisitor& f)
{
    f("animationData", animationData);
    f("availableCategories", availableCategories);
}

void CategoryButtonRemoveClothes::Fields(engine::FieldVisitor& f)
{
    CategoryButtonBase::Fields(f);
    f("takingOffAnimations", takingOffAnimations);
}

CategoryButtonBase::Animations CategoryButtonRemoveClothes::GetAvailableAnimations()
{
    Animations offered;
    for (const auto& worn : Controller().Outfit().GetSkinsData())
        if (AnimationData* animation = AnimationFor(worn->DressUpItem()); animation && SuitsAge(*animation)) {
            // Set on the copy, so two pieces that match the same entry do not overwrite each
            // other's item.
            animation->SetStylingItem(&worn->DressUpItem());
            offered.emplace_back(animation);
        }
    return offered;
}

AnimationData* CategoryButtonRemoveClothes::AnimationFor(const ItemBaseSO& worn)
{
    // The first entry that covers the piece's category wins, so the order of the entries matters.
    const auto entry = std::ranges::find_if(takingOffAnimations, [&](const TakingOfAnimation& other) {
        return worn.IsCategory(other.availableCategories);
    });
    if (entry == takingOffAnimations.end() || !entry->animationData || !worn.Data().stylingDraggableData)
        return nullptr; // contact lenses can be taken off, the colour of the eyes cannot
    // The subscript creates an empty slot for a new pair, which is filled once and then reused.
    // The map keeps the copy alive, while callers get only a plain pointer.
    std::shared_ptr<AnimationData>& copy = usedAnimations[{Avatar().InstanceID(), worn.GetItemID()}];
    if (!copy)
        copy = engine::CopyAsset(*entry->animationData);
    return copy.get();
}

/// Icons are drawn only now that they show: each takes a loose garment and a capture.
void CategoryButtonRemoveClothes::OnOpening()
{
    // A held item that is still selected would otherwise be used by the animation chosen next.
    Controller().Hands().SetSelectedDraggableItem(nullptr);
    for (const auto& animation : AvailableAnimations())
        if (const ItemBaseSO* worn = animation->StylingItemSO())
            if (auto picture = worn->GetStylingItemIcon(Avatar().InstanceID(), animation.Get()))
                animation->SetCustomIcon(std::move(picture), worn->GetItemID());
}

} // namespace InfluencerMode
