#pragma once

#include "engine/core/Delegate.h"
#include "engine/core/Event.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"
#include "game/core/MonoSingleton.h"
#include "game/map/IntroManager.h"

namespace VidorudIvode {

class ResetDataPopup;
class SavableStaticContainer;

/// The town map's reset mode: while it is on, each building has a button that resets its location, and one more button
/// resets all locations.
class ResetDataController final : public MonoSingleton<ResetDataController> {
public:
    static constexpr float CUSTOM_FADE_IN_DURATION = 0.25f;
    static constexpr float CUSTOM_FADE_OUT_DURATION = 0.4f;

    void ToggleResetDataUI();
    static engine::Event<bool>& OnToggleResetDataUI();

    /// Opens the confirmation popup with the location's picture. False if a popup is already open.
    bool OpenConfirmationPopup(engine::Delegate<> action, engine::Sprite* place = nullptr);
    bool IsPopupActive() const;

    // For locations that reset only a part of themselves.

    /// Resets the saved record of one container in the active scene. Its live contents are unchanged.
    static void ResetStaticContainerData(const std::string& sceneName, SavableStaticContainer& container);
    /// False if the avatar is already in that scene or is unknown.
    static bool SavaAvatarToScene(const std::string& avatarID, const std::string& sceneName);
    static bool SaveAvatarToAvatarSelection(const std::string& avatarID);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    void OnIntroStateChanged(IntroState state);
    void OpenConfirmationPopupForAll();
    void StartDeleteAllData();
    void DeleteAllData();

    engine::Ref<engine::Button> resetButton;
    engine::Ref<engine::Button> resetAll;
    engine::Ref<engine::UiImage> gridBackground;
    engine::Ref<engine::UiImage> resetButtonImage;
    engine::Ref<engine::Sprite> resetButtonSprite;
    engine::Ref<engine::Sprite> closeButtonSprite;
    engine::Ref<ResetDataPopup> popupResetAllData;
    engine::Ref<ResetDataPopup> popupResetAreaData;
    bool resetDataUIActive = false;
};

} // namespace VidorudIvode
