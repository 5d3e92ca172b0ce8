/*
 * Binds a printed photo to its picture by name. SetPicture, also reached through Print and
 * Restore, lets go of the old name, stores the new one and registers with the PhotoManager, which
 * answers through ChangeSprite, at once or in a later frame. A click additionally loads the
 * full-size picture for the open view. The stored name is what gets saved and what the manager
 * looks up, so it must match the registration until ReleasePhoto has run.
 */
#include "game/photos/ClickViewPhoto.h"

#include "game/core/TransformExtensions.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemDraggable.h"
#include "game/photos/PhotoManager.h"

namespace VidorudIvode {

void PictureFileNameData::Fields(engine::FieldVisitor& f) { f("pictureFileName", pictureFileName); }

void ClickViewPhoto::Fields(engine::FieldVisitor& f)
{
    ClickViewPicture::Fields(f);
    f("selfItem", selfItem);
    f("pictureRenderer", pictureRenderer);
    f("canvasPictureRenderer", canvasPictureRenderer);
    f("referenceHeight", referenceHeight);
    f("defaultImage", defaultImage);
    f.Getter("GetPhotoName", this, &ClickViewPhoto::GetPhotoName);
}

void ClickViewPhoto::Validate()
{
    ClickViewPicture::Validate();
    // DestroyObject uses selfItem without a null check, so the reference has to be set.
    AutoSerializerItems::Require(selfItem, *this, "selfItem");
}

void ClickViewPhoto::Destroyed() { ReleasePhoto(); }

void ClickViewPhoto::Print(const ItemDraggable& prefab, engine::Vec3 origin, engine::Vec3 target,
                           const std::string& photoName)
{
    const ItemDraggable& item = ItemDraggable::InstantiateItemAtTargetPos(prefab, origin.XY(), target.XY());
    if (auto* view = item.GetClickActionOfType<ClickViewPhoto>())
        view->SetPicture(photoName);
}

void ClickViewPhoto::SetPicture(const std::string& pictureFileName)
{
    // This comes before the new name is stored, because ReleasePhoto unregisters under the name
    // that GetPhotoName still returns.
    ReleasePhoto();
    pictureFileNameData = PictureFileNameData{pictureFileName};
    if (PhotoManager* photos = PhotoManager::Instance(); photos && !pictureFileName.empty())
        photos->AddPhotoAndInitializeHolder(*this);
    canvasPictureRenderer->GetObject().SetActive(!pictureFileName.empty());
}

void ClickViewPhoto::ReleasePhoto()
{
    // Without a stored name this item was never registered, so there is nothing to undo.
    if (!pictureFileNameData)
        return;
    if (PhotoManager* photos = PhotoManager::Instance())
        photos->RemovePhotoHolder(GetPhotoName(), this);
    ChangeSprite(nullptr);
    canvasPictureRenderer->GetObject().SetActive(false);
}

void ClickViewPhoto::Restore(const PictureFileNameData& record) { SetPicture(record.pictureFileName); }

PictureFileNameData ClickViewPhoto::State() const { return {GetPhotoName()}; }

std::string ClickViewPhoto::GetComponentDataJSON() const
{
    // The name is taken before the index advances, so the next blank item gets a different one.
    // With neither a name nor a default image the result is an empty string.
    if (!pictureFileNameData && defaultImage) {
        pictureFileNameData = PictureFileNameData{defaultImage->CurrentPhotoName()};
        defaultImage->UpdateIndex();
    }
    return pictureFileNameData ? SavableComponent::GetComponentDataJSON() : "";
}

std::string ClickViewPhoto::GetPhotoName() const
{
    return pictureFileNameData ? pictureFileNameData->pictureFileName : "";
}

void ClickViewPhoto::ChangeSprite(std::shared_ptr<engine::Sprite> sprite)
{
    // Both renderers get the new pointer before the old share is given up, so neither is left
    // pointing at a released sprite.
    pictureRenderer->SetSprite(sprite.get());
    canvasPictureRenderer->SetSprite(sprite.get());
    photo = std::move(sprite);
    if (!photo)
        return;
    // Size times pixels per unit is the height in pixels: with a reference height of 452, a sprite
    // 226 pixels high gets the scale 2.
    const float scale = referenceHeight / (photo->Size().y * engine::Sprite::kPixelsPerUnit);
    TransformExtensions::SetScale(pictureRenderer->GetTransform(), {scale, scale, 1});
}

void ClickViewPhoto::ExecuteClickAction()
{
    ClickViewPicture::ExecuteClickAction();
    StartRoutine(ShowLargePhoto());
}

/// The print's own picture stands in until the large one is read. That is kept only while the view is open.
engine::Routine ClickViewPhoto::ShowLargePhoto()
{
    const PhotoManager* photos = PhotoManager::Instance();
    if (!photos)
        co_return;
    const std::shared_ptr<engine::Sprite> large = co_await photos->LoadLarge(GetPhotoName());
    canvasPictureRenderer->SetOverrideSprite(large.get());
    co_await engine::Until([this] { return !canvasPictureRenderer->GetObject().IsActive(); });
}

void ClickViewPhoto::DestroyObject()
{
    if (!selfItem->DestroyCallbackAdded())
        selfItem->DestroyItem(true, true);
}

} // namespace VidorudIvode
