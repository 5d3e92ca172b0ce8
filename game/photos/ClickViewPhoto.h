#pragma once

#include "engine/render/SpriteRenderer.h"
#include "engine/ui/UiImage.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/Forward.h"
#include "game/items/clicks/feedback/ClickViewPicture.h"
#include "game/photos/IPhotoHolder.h"
#include "game/photos/PhotoFileInfoSO.h"

namespace VidorudIvode {

struct PictureFileNameData {
    std::string pictureFileName; // without folder and extension
    void Fields(engine::FieldVisitor& f);
};

/// A printed photo: shows it on the item and in the large view, and saves its name.
class ClickViewPhoto final : public ClickViewPicture,
                             public SavableComponent<PictureFileNameData>,
                             public IPhotoHolder {
public:
    /// Spawns an item that flies to the target. It shows the photo if it has this click action.
    static void Print(const ItemDraggable& prefab, engine::Vec3 origin, engine::Vec3 target,
                      const std::string& photoName);

    void SetPicture(const std::string& pictureFileName);

    PictureFileNameData State() const override;
    void Restore(const PictureFileNameData& record) override;
    std::string GetComponentDataJSON() const override;

    std::string GetPhotoName() const override;
    void ChangeSprite(std::shared_ptr<engine::Sprite> sprite) override;
    void DestroyObject() override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Destroyed() override;

protected:
    void ExecuteClickAction() override;

private:
    engine::Routine ShowLargePhoto();
    void ReleasePhoto();

    engine::Ref<ItemDraggable> selfItem;
    engine::Ref<engine::SpriteRenderer> pictureRenderer;
    engine::Ref<engine::UiImage> canvasPictureRenderer;
    float referenceHeight = 452;               // in pixels; every photo is scaled to this height
    engine::Ref<PhotoFileInfoSO> defaultImage; // a blank item takes this kind's next name when it is first saved

    mutable std::optional<PictureFileNameData> pictureFileNameData;
    std::shared_ptr<engine::Sprite> photo;
};

} // namespace VidorudIvode
