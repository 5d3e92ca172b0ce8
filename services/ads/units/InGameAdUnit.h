#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"

namespace Kivorra {

class AdService;

namespace InGameAds {

ENGINE_ENUM(RenderType, Video = 0, Banner = 1)

class InGameAdUnitConfig final : public engine::Asset {
public:
    RenderType renderType = RenderType::Video;
    engine::Vec2 aspectRatio{16, 9};

    void Fields(engine::FieldVisitor& f) override;
};

} // namespace InGameAds

/// A surface in a scene that asks for an ad at "in_game" whenever it is switched on.
class InGameAdUnit final : public engine::Component {
public:
    enum class State { Disabled = 0, Enabled = 1, ShowingAd = 2 };

    bool Show();
    State CurrentState() const { return state; }

    // For the adapter that draws on it
    engine::Object* Placeholder() const { return placeholder.Get(); }
    InGameAds::RenderType AdRenderType() const { return config->renderType; }
    float AspectRatio() const { return config->aspectRatio.x / config->aspectRatio.y; }
    void SetShowing(AdService& service);
    void InvokeAdDisplayed() { OnAdDisplayed(*this); }
    void DeactivatePlaceholderRenderer();

    void Interact();
    bool HandleClick() const { return handleClick; }
    void SetHandleClick(bool on);

    engine::Event<InGameAdUnit&> InteractEvent;
    engine::Event<InGameAdUnit&, bool> HandleClickStateChangedEvent;
    engine::Event<InGameAdUnit&> OnAdDisplayed;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    engine::Ref<InGameAds::InGameAdUnitConfig> config;
    engine::Ref<engine::Object> placeholder; // marks where the ad goes
    bool interactableUnit = true;
    bool deactivatePlaceholderRendererOnAwake = true;
    bool handleClick = true;

    engine::Ref<AdService> activeService;
    State state = State::Disabled;
};

/// Turns taps on its collider into the interact event of the unit at or above it.
class InGameAdUnitClickHandler final : public engine::Component, public engine::PointerTarget {
public:
    void Created() override;
    void PointerClick(const engine::PointerEvent&) override;

private:
    void Follow(InGameAdUnit&, bool handleClick);

    engine::Ref<InGameAdUnit> adUnit;
};

/// Designer data for an adapter that sizes the placeholder itself.
class ForceInGameAdUnitSize final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<engine::Object> placeholderTransform;
    engine::Ref<InGameAdUnit> adUnit;
};

} // namespace Kivorra
