#pragma once

#include "engine/scene/Component.h"
#include "game/core/records/ISavableComponent.h"
#include "game/items/Forward.h"

#include <string>

namespace VidorudIvode {

class AnimationsController;

/// An open recipe book: a tap on its right half turns a page forward, one on its left half turns back.
class BakeryBookController final : public engine::Component, public ISavableComponent {
public:
    /// A page that the book does not have opens as the first.
    void LoadComponentDataFromJSON(const std::string& json) override;
    std::string GetComponentDataJSON() const override;
    ComponentState IsModified() const override { return ComponentState::Unknown; }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    static constexpr int MIN_PAGE_NUMBER = 1;
    static constexpr int MAX_PAGE_NUMBER = 5;

    static bool HasPage(int page) { return page >= MIN_PAGE_NUMBER && page <= MAX_PAGE_NUMBER; }
    void Turn(int step);
    void ShowPage();

    engine::Ref<ClickHandler> leftSideClickHandler;
    engine::Ref<ClickHandler> rightSideClickHandler;
    engine::Ref<AnimationsController> bookAnimController;

    int currentPage = MIN_PAGE_NUMBER;
    bool isFlipping = false;
};

} // namespace VidorudIvode
