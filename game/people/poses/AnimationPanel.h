#pragma once

#include "engine/input/Pointer.h"
#include "game/people/animation/Forward.h"
#include "game/people/poses/Forward.h"
#include "game/people/poses/UIPanelBase.h"

#include <functional>
#include <set>
#include <string>

namespace InfluencerMode {

/// The animations of the open category, in pages that a swipe or a dot turns.
class AnimationPanel final : public UIPanelBase, public engine::DragTarget {
public:
    using Animations = std::vector<engine::Ref<VidorudIvode::AnimationData>>;
    static constexpr int ANIMATIONS_PER_PAGE = 10;

    /// Keeps the page when the same category offers the same to the same avatar.
    void ShowAnimations(const Animations& list, VidorudIvode::SavableAvatar& avatar, bool onHandsSwitch,
                        bool isSameCategory);
    void UpdateSelectedAnimations();
    int CurrentPage() const { return currentPage; }
    int PageCount() const;
    bool IsTweeningActive() const;

    void DragEnd(const engine::PointerEvent& event) override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

protected:
    void EnablePanel(bool animated) override;
    void HidePanel(bool animated) override;

private:
    /// Signature of a list. Stored, because an icon's name may change while its list is shown.
    struct Look {
        size_t count = 0;
        std::set<int> animationIDs;
        std::set<std::string> iconNames;

        static Look Of(const Animations& list);
        bool operator==(const Look&) const = default;
    };

    void OpenPageByIndex(int index);
    void ShowPage(bool animated);
    int CountOnPage() const;
    void UpdateContentSize(int count, float duration, std::function<void()> onEnd = {});

    engine::Ref<engine::UiRect> contentRectTransform;
    float animationWidth = 0;
    float offset = 0;
    std::vector<engine::Ref<AnimationSelectionButton>> animationButtons;
    engine::Ref<PagesController> pagesController;

    Animations animations;
    Look shown;
    int currentPage = 0;
    engine::Ref<VidorudIvode::SavableAvatar> savableAvatar;
    int widthTweenId = -1;
};

} // namespace InfluencerMode
