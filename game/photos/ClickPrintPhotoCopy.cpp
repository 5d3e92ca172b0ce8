/*
 * Prints a copy of a photo as a new item on a click. It chooses a file name, clears away items
 * that use that name and copies the file; only a successful copy goes on to the index, the sound,
 * the printer's effects and the print itself.
 */
#include "game/photos/ClickPrintPhotoCopy.h"

#include "engine/reflection/Fields.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemDraggable.h"
#include "game/photos/ClickViewPhoto.h"
#include "game/photos/PhotoManager.h"
#include "game/photos/security/PrinterController.h"
#include "game/sound/SoundManager.h"

namespace VidorudIvode {

void ClickPrintPhotoCopy::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("printPhotoFileInfo", printPhotoFileInfo);
    f("printerEffects", printerEffects);
    f("itemPrefab", itemPrefab);
    f("spawnOriginInfo", spawnOriginInfo);
    f("spawnTargetInfo", spawnTargetInfo);
    f("OnPhotoPrintFinish", OnPhotoPrintFinish);
}

void ClickPrintPhotoCopy::ExecuteClickAction()
{
    PhotoManager* photos = PhotoManager::Instance();
    if (!photos)
        return;
    const std::string photoName = PhotoManager::FindNextName(*printPhotoFileInfo);
    // Comes before the copy, so that no older item is left with this name when the file gets its
    // new content.
    photos->DestroyItemsWithPhoto(photoName);
    if (!photos->CopyPhotoFile(*printPhotoFileInfo, photoName, true))
        return;
    // Moved on only after the copy has worked; a failed one leaves the index as it was.
    printPhotoFileInfo->UpdateIndex();

    const engine::Vec3 here = GetTransform().Position();
    if (auto* sounds = SoundSystem::SoundManager::Instance())
        sounds->PlaySoundSpatial(SoundSystem::AudioClipName::SFX_PrinterPrint, spawnOriginInfo.GetPos(here).XY());
    printerEffects->AnimatePrinter();
    const engine::Vec3 origin = spawnOriginInfo.GetPos(here);
    ClickViewPhoto::Print(*itemPrefab, origin, spawnTargetInfo.GetPos(here), photoName);
    // Called last, when the print has been made.
    OnPhotoPrintFinish();
}

} // namespace VidorudIvode
