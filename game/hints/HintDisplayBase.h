#pragma once

#include "engine/core/Vec.h"
#include "engine/physics/Collider.h"
#include "game/core/names/Forward.h"
#include "game/hints/HintCondition.h"
#include "game/map/IMapClickable.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// Base of hints that point the player to something new. Only one hint of each type is shown at a time: the one with
/// the highest priority. Hints of different types coordinate through shared HintConditions. On the town map, tapping a
/// hint may load a scene.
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
    /// Shows or hides the hint according to the current state.
    virtual void UpdateVisibility() = 0;
    virtual void ForceHide() { Hide(); }
    virtual void OnHintClicked() {}

    /// False if a hint of this type with at least this priority is showing. Hides one with a lower priority.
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
    SceneNames sceneToLoad{};

    engine::Vec3 originalPosition; // rest position
    bool isVisible = false;
};

} // namespace VidorudIvode
