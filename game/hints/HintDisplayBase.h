#pragma once

#include "engine/core/Vec.h"
#include "engine/physics/Collider.h"
#include "game/core/names/SceneNames.h"
#include "game/hints/HintCondition.h"
#include "game/map/IMapClickable.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// Draws the player's eye to something new. Of each kind of hint one shows at a time, that of the
/// highest priority; hints of different kinds heed each other by the conditions that they share.
/// On the town map a tap on one may open a place.
class HintDisplayBase : public engine::Component, public IMapClickable {
public:
    static constexpr float APPEAR_DURATION = 0.5f;

    int Priority() const { return priority; }
    bool IsVisible() const { return isVisible; }
    bool ShouldLoadSceneOnClick() const { return shouldLoadSceneOnClick; }
    SceneNames SceneToLoad() const { return sceneToLoad; }

    int ClickPriority() const override { return 100; }
    engine::Collider* GetCollider() const override { return hintCollider.Get(); }
    bool CanBeClicked() const override { return isVisible && IsOn(); }
    void OnClicked() override;
    void OnPressDown() override {}
    void OnPressUp() override {}

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Destroyed() override;

protected:
    virtual void Show() = 0;
    virtual void Hide() = 0;
    /// Shows or hides it as things stand now.
    virtual void UpdateVisibility() = 0;
    virtual void ForceHide() { Hide(); }
    virtual void OnHintClicked() {}

    /// False while a hint of its kind shows that is at least as important. A lesser one is hidden.
    bool CanShow();
    void RegisterHint();
    void UnregisterHint();
    void SetVisible(bool on) { isVisible = on; }

    bool ShouldForceShow() const { return IsAnySet(forceStartConditions); }
    bool IsBlocked() const { return IsAnySet(blockerConditions); }
    void SetShowConditions();
    void ClearOwnedConditions();

    engine::Object& HintTransform() const { return *hintTransform; }
    engine::Vec3 OriginalPosition() const { return originalPosition; }

private:
    using Conditions = std::vector<engine::Ref<HintCondition>>;

    std::string HintOwnerID() const;
    static bool IsAnySet(const Conditions& conditions);
    bool LoadScene();

    engine::Ref<engine::Object> hintTransform;
    engine::Ref<engine::Collider> hintCollider;
    Conditions blockerConditions;
    Conditions forceStartConditions;
    Conditions setOnShowConditions;
    int priority = 0;
    bool shouldLoadSceneOnClick = false;
    SceneNames sceneToLoad = SceneNames::AvatarSelection;

    engine::Vec3 originalPosition; // at rest
    bool isVisible = false;
};

} // namespace VidorudIvode
