/*
 * Gives a figure without skins its default outfit once the clothes are loaded, and a random outfit
 * at each accepted click.
 */
#include "game/devtools/avatars/RandomOutfit.h"

#include "engine/reflection/Fields.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/scenes/AssetsBundleWrapper.h"

namespace VidorudIvode {

void RandomOutfit::Fields(engine::FieldVisitor& f)
{
    SpriteButton::Fields(f);
    f("attachmentsHandler", attachmentsHandler);
}

void RandomOutfit::Started() { StartRoutine(DressWhenLoaded()); }

engine::Routine RandomOutfit::DressWhenLoaded()
{
    const auto* clothes = AssetBundles::AssetsBundleWrapper::Controller(AssetBundleNames::Clothes);
    // The skins are looked at only after the wait, so an outfit put on in the meantime is kept. If
    // the wait reports failure, the figure is left alone.
    if (clothes && co_await clothes->WaitUntilLoaded() && attachmentsHandler->GetSkinsData().empty())
        attachmentsHandler->ResetAvatar(true);
}

void RandomOutfit::PointerClick(const engine::PointerEvent& event)
{
    constexpr float kAnyClothesVersion = -1;
    if (CanClick(event))
        attachmentsHandler->RandomizeAvatar(true, kAnyClothesVersion);
}

} // namespace VidorudIvode
