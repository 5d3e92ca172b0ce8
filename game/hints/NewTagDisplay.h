#pragma once

#include "game/hints/BouncingHint.h"
#include "game/map/IntroManager.h"

namespace VidorudIvode {

/// Bounces over a place that an update has brought, until the player has been there. Whoever meets
/// it before he has been anywhere never sees it: to him all places are new.
class NewTagDisplay final : public BouncingHint {
public:
    NewTagDisplay() : BouncingHint(kMapTagMotion) {}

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
    void Unregister();

    SceneNames associatedScene = SceneNames::AvatarSelection;
    bool debug = false; // shows it to new players too
};

} // namespace VidorudIvode
