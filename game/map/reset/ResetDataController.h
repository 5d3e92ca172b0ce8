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

/// The reset mode of the town: as long as it is on, each house has a button that puts its place back
/// as it was at first, and one more does so for all of them.
class ResetDataController final : public MonoSingleton<ResetDataController> {
public:
    static constexpr float CUSTOM_FADE_IN_DURATION = 0.25f;
    static constexpr float CUSTOM_FADE_OUT_DURATION = 0.4f;

    void ToggleResetDataUI();
    static engine::Event<bool>& OnToggleResetDataUI();

    /// Asks the player whether he means it, and shows the place. False while he is being asked something already.
    bool OpenConfirmationPopup(engine::Delegate<> action, engine::Sprite* place = nullptr);
    bool IsPopupActive() const;

    // For places that put a part of themselves back.

    /// One container of the scene that is on: its record, not what lies in it now.
    static void ResetStaticContainerData(const std::string& sceneName, SavableStaticContainer& container);
    /// False when the person is there already, or nobody knows of one.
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
