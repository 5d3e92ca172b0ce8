#pragma once

#include "engine/scene/Component.h"
#include "game/people/bar/Forward.h"

#include <vector>

namespace VidorudIvode {

/// The dots under the row: one for each page, those of the player's avatars in a look of their own.
class PagesIndicatorController final : public engine::Component {
public:
    void UpdatePageIndicators(int realPageIndex);
    static float Spacing();

    void Fields(engine::FieldVisitor& f) override;

private:
    struct PageButtonData {
        engine::Ref<engine::Sprite> selectedSprite;
        engine::Ref<engine::Sprite> unselectedSprite;

        void Fields(engine::FieldVisitor& f);
    };

    void AddDot();

    engine::Ref<PagesController> pagesController;
    engine::Ref<engine::SpriteRenderer> pagesPanel;
    engine::Ref<SpriteButton> pageButton; // the template of a dot
    PageButtonData pageButtonData;
    PageButtonData favPageButtonData;
    std::vector<engine::Ref<SpriteButton>> pageIndicators;
};

} // namespace VidorudIvode
