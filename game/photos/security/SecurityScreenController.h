#pragma once

#include "engine/core/Event.h"
#include "engine/render/SpriteRenderer.h"
#include "game/photos/IPhotoHolder.h"

namespace VidorudIvode {

class ClickActionStateChanger;
class ClickHandler;
class PhotoFileInfoSO;
class PressEffect;

/// The push button that turns a security screen on.
class SecurityButtonController final : public engine::Component {
public:
    engine::Event<> OnSecurityButtonPressAction;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnClick();

    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<PressEffect> pressEffect;
};

/// A monitor that shows the latest picture of a security camera while it is on.
class SecurityScreenController final : public engine::Component, public IPhotoHolder {
public:
    std::string GetPhotoName() const override;
    bool ShowsLarge() const override { return true; }
    void ChangeSprite(std::shared_ptr<engine::Sprite> sprite) override;
    void DestroyObject() override {} // the screen outlives its pictures

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnButtonPressed();
    void OnStateChanged(int state, bool playerClicked);

    engine::Ref<engine::Object> visualGO; // the lit screen
    engine::Ref<engine::SpriteRenderer> screenRenderer;
    engine::Ref<PhotoFileInfoSO> pictureFileName;
    engine::Ref<ClickActionStateChanger> stateChanger; // 0 is off
    engine::Ref<SecurityButtonController> securityButtonController;

    bool showsPhoto = false; // or waits for it
    std::shared_ptr<engine::Sprite> photo;
};

} // namespace VidorudIvode
