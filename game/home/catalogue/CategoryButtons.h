#pragma once

#include "engine/reflection/Dictionary.h"
#include "engine/scene/Component.h"
#include "game/home/catalogue/DecorEnums.h"

namespace engine {
class Sprite;
class UiImage;
} // namespace engine

namespace VidorudIvode::HomeCustomization {

/// A room tab of the catalogue.
class DecorCategorySelection final : public engine::Component {
public:
    using Subcategories = engine::Dictionary<DecorCategory, engine::Ref<engine::Sprite>>;

    RoomType GetRoomType() const { return roomType; }
    const Subcategories& GetSubcategories() const { return subcategories; } // in the order of the row
    bool ShowsSubcategories() const { return showSubcategories; }
    DecorCategory GetFirstDecorCategory() const;
    void SetSelected(bool selected);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnButtonClick();

    Subcategories subcategories;
    RoomType roomType = RoomType::WallsFloors;
    engine::Ref<engine::UiImage> frame;
    bool showSubcategories = true;
    engine::Ref<engine::Object> selectedFrame;
};

/// A button in the category row.
class SubcategoryButton final : public engine::Component {
public:
    DecorCategory Category() const { return category; }
    /// Shows the button; with a delay it pops in.
    void SetCategory(DecorCategory newCategory, engine::Sprite* icon, RoomType room, float delay);
    void SetMarked(bool marked);
    float Width() const;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnButtonClick();

    RoomType roomType = RoomType::WallsFloors;
    DecorCategory category = DecorCategory::None;
    engine::Ref<engine::Object> frame; // shown while its category is open
    engine::Ref<engine::UiImage> image;
};

} // namespace VidorudIvode::HomeCustomization
