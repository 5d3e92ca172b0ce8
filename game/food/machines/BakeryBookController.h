#pragma once

#include "engine/scene/Component.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/Forward.h"

#include <string>

namespace VidorudIvode {

class AnimationsController;

struct PageData {
    int page = 0;
    void Fields(engine::FieldVisitor& f) { f("page", page); }
};

/// An open recipe book: a tap on its right half turns a page forward, one on its left half turns back.
class BakeryBookController final : public engine::Component, public SavableComponent<PageData> {
public:
    /// A page that the book does not have opens as the first.
    PageData State() const override;
    void Restore(const PageData& record) override;

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    static constexpr int MIN_PAGE_NUMBER = 1;
    static constexpr int MAX_PAGE_NUMBER = 3;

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
