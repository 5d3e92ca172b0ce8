#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/people/poses/Forward.h"

#include <vector>

namespace InfluencerMode {

/// One page's dot.
class PageIndicator final : public engine::Component {
public:
    void Show(int index, bool isCurrent);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    engine::Ref<engine::Button> button;
    engine::Ref<engine::UiImage> icon;
    engine::Ref<engine::Sprite> iconOn;
    engine::Ref<engine::Sprite> iconOff;
    int pageIndex = 0;
};

/// The strip of dots under the animations. Hidden while there is exactly one page.
class PagesController final : public engine::Component {
public:
    void UpdatePageIndicators(int currentPage, int pageCount);
    void TryActivate() { GetObject().SetActive(hasMultiplePages); }
    engine::Event<int> OnPageClicked;

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<PageIndicator> pageIndicator; // the first, of which the others are copies
    std::vector<engine::Ref<PageIndicator>> pageIndicators;
    bool hasMultiplePages = false;
};

} // namespace InfluencerMode
