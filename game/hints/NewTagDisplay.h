#pragma once

#include "engine/render/SpriteRenderer.h"
#include "game/hints/HintDisplayBase.h"
#include "game/map/IntroManager.h"

namespace VidorudIvode {

/// Bounces over a place that an update has brought, until the player has been there. Whoever meets
/// it before he has been anywhere never sees it: to him all places are new.
class NewTagDisplay final : public HintDisplayBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void SwitchedOn() override {} // there is one over each place
    void Destroyed() override;

protected:
    void Show() override;
    void Hide() override;
    void UpdateVisibility() override;

private:
    std::string DisplayBlockKey() const;
    bool IsForNewPlayer() const;
    void OnIntroStateChanged(IntroState state);
    void HideWithAnimation();
    void Bounce();
    void Stop();
    void Unregister();
    void SetAlpha(float alpha);

    engine::Ref<engine::SpriteRenderer> tagRenderer;
    SceneNames associatedScene = SceneNames::AvatarSelection;
    bool debug = false; // shows it to new players too

    int bounceTweenId = -1;
    int appearTweenId = -1;
};

} // namespace VidorudIvode
