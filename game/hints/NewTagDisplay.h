#pragma once

#include "game/core/names/Forward.h"
#include "game/hints/BouncingHint.h"
#include "game/map/IntroManager.h"

namespace VidorudIvode {

/// A bouncing tag over a location added by an update, shown until the player visits it. New players never see it,
/// because all locations are new to them.
class NewTagDisplay final : public BouncingHint {
public:
    NewTagDisplay() : BouncingHint(kMapTagMotion) {}

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void SwitchedOn() override {} // no priority check: each location has its own tag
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

    SceneNames associatedScene{};
    bool debug = false; // shows it to new players too
};

} // namespace VidorudIvode
