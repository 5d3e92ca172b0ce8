#pragma once

#include "engine/skeleton/Skeleton.h"
#include "services/devtools/console/DevOverlay.h"

#include <string>
#include <vector>

namespace TestAnimationsPlayer {

/// Stands for a category, a group of animations or one animation, named "category/group/animation".
struct TestAnimationButton {
    std::string text;
    std::string animationName; // in full; of a group, its first animation's
};

/// Browses the animations of a skeleton by category and group, and plays the chosen one in a loop.
class TestAnimationsPlayer final : public Kivorra::DevOverlay {
public:
    enum class Level { Categories = 0, Groups = 1, Animations = 2 };

    const std::vector<TestAnimationButton>& Buttons() const { return buttons; }
    void FilterOrPlayAnimation(TestAnimationButton button);
    /// Back to the categories.
    void OnBack();
    const std::string& EventText() const { return eventText; }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override { OnBack(); }

private:
    void FilterAnimations(const std::string& name);
    void OnEventCalled(engine::TrackEntry& entry, const std::string& event);
    void Draw() override;

    engine::Ref<engine::Skeleton> skeletonAnimation;

    Level level = Level::Categories;
    std::vector<TestAnimationButton> buttons;
    std::string eventText; // the last event of the animation that plays
};

} // namespace TestAnimationsPlayer
