#pragma once

#include "engine/core/Event.h"
#include "engine/core/Rect.h"
#include "engine/scene/Component.h"
#include "engine/skeleton/Forward.h"
#include "game/people/bar/Forward.h"

#include <string>
#include <string_view>

namespace VidorudIvode {

/// The bar at the foot of a room, from which avatars come: its layout, its opening and closing, and the
/// suitcase's animations. It is a child of the camera, which moves down to show it. See docs/avatar-bar.md.
class SelectionBarController final : public engine::Component {
public:
    static constexpr float ITEMS_CONTAINER_WIDTH_PERCENTAGE = 0.27f; // of the view, for the suitcase

    /// From the start of the opening to the end of the closing.
    static bool IsAvatarSelectionActive();
    /// The suitcase's height at its current scale.
    static float ItemsContainerHeight();
    /// The button that opens the bar, in pixels from the bottom right of the screen. Empty in a room without one.
    static engine::Rect ButtonInCorner();
    /// Raised when the bar starts opening (true) or closing. Subscribe when the scene starts, or later.
    static engine::Event<bool>& OnSelectionBarStateChanged();

    /// Ignored while the camera moves.
    void ToggleSelectionBar();
    void ToggleSelectionOff();
    /// Ignored while the suitcase moves.
    void ToggleSuitcaseAnimation();
    /// Opens the bar once after the dress-up screen, unless the edited avatar stands in this room.
    void TryShowEditedAvatar();
    /// Fits bar and suitcase to the view.
    void ResizeTiledSprite();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;
    void Destroyed() override;

private:
    void Init();
    void ShowBar();
    void HideBar();
    void OnBarOpened();
    void OnBarClosed();
    void ShowButtonState(bool isBarOpen);
    void SetCameraY(float y);
    engine::Object& Bar() const;

    std::string_view SuitcaseClip() const;
    void PlaySuitcaseOpenAnimation();
    void PlaySuitcaseCloseAnimation();

    engine::Ref<engine::SpriteRenderer> barSpriteRenderer; // its object is what moves
    engine::Ref<engine::BoxCollider> barCollider2D;        // keeps touches from the room
    engine::Ref<engine::SpriteRenderer> groundExtentSpriteRenderer;
    engine::Ref<engine::Object> itemsContainer; // the suitcase area
    engine::Ref<engine::Skeleton> skeletonAnimation;
    engine::Ref<engine::Button> btnOpenBar;
    engine::Ref<engine::UiImage> openBarImage;
    engine::Ref<engine::UiImage> closeBarImage;
    engine::Ref<engine::Object> closeBarHint;
    engine::Ref<engine::Button> btnOpenAvatarCustomization;
    engine::Ref<engine::Camera> mainCamera;
    std::string closeIdle, openIdle, open, close; // clips of the suitcase

    engine::Vec3 barShownPosition; // both local
    engine::Vec3 barHiddenPosition;
    float cameraDefaultY = 0;
    float barShownCameraPositionY = 0;
    bool isInitialized = false;
    bool isOpen = false; // or opening
};

} // namespace VidorudIvode
