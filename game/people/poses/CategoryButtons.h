#pragma once

#include "game/items/Forward.h"
#include "game/people/poses/CategoryButtonBase.h"

#include <memory>

namespace InfluencerMode {

/// What can be done with the item in one hand or in both arms; it shows the item.
class CategoryButtonItem final : public CategoryButtonBase {
public:
    static constexpr int ICON_RESOLUTION = 128;

protected:
    void InitIcon() override;
    void OnOpening() override;
    Animations GetAvailableAnimations() override;

private:
    VidorudIvode::ItemDraggable* HeldItem() const;

    std::shared_ptr<engine::Sprite> picture;
};

/// Other ways to sit or lie on what the avatar is on.
class CategoryButtonPlacement final : public CategoryButtonBase {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    Animations GetAvailableAnimations() override;

private:
    engine::Ref<engine::Sprite> defaultIcon; // for furniture that cannot be carried
    engine::Ref<VidorudIvode::ItemBase> pictured;
    std::shared_ptr<engine::Sprite> picture;
};

/// What one of the worn items lets the avatar do.
class CategoryButtonStylingItems final : public CategoryButtonBase {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    Animations GetAvailableAnimations() override;

private:
    engine::Ref<engine::Sprite> defaultIcon;
    int stylingItemIndex = 0; // among the worn items with animations, in the order of putting on
    std::shared_ptr<engine::Sprite> picture;
};

/// Stops all animations chosen in the panel.
class CategoryButtonReset final : public CategoryButtonBase {
protected:
    void InitCategory() override {}
    void OnClick() override;
};

/// Starts and stops chatting.
class CategoryButtonSocial final : public CategoryButtonBase {
protected:
    void InitCategory() override { UpdateCategoryButtonState(false); }
    void OnClick() override;
};

} // namespace InfluencerMode
