#include "engine/ui/UiLayout.h"

#include "engine/core/PerRun.h"
#include "engine/scene/Object.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"

#include <algorithm>
#include <utility>

namespace engine {

namespace {

PerRun<bool> hasChanged;

void Arrange(Object& object)
{
    if (!object.IsActive())
        return;
    if (auto* rect = object.Get<UiRect>())
        rect->Refresh();
    object.GetTransform().World(); // clears the stale flag, so that the next move calls Moved again
    const auto call = [&](void (UiArranger::*step)()) {
        for (Component* component : object.Components())
            if (auto* arranger = component->As<UiArranger>(); arranger && component->IsOn())
                (arranger->*step)();
    };
    call(&UiArranger::FitSelf);
    call(&UiArranger::ArrangeChildren);
    const auto& children = object.Children();
    for (size_t i = 0; i < children.size(); ++i)
        Arrange(*children[i]);
}

/// Repeats until nothing changes: a group may depend on the size of a nested one.
template <class F>
void Settle(F&& arrange)
{
    constexpr int kMostPasses = 8;
    for (int pass = 0; pass < kMostPasses && std::exchange(*hasChanged, false); ++pass)
        arrange();
}

} // namespace

void UiLayout::Note() { *hasChanged = true; }

void UiLayout::Step()
{
    Settle([] {
        for (const Ref<Canvas>& canvas : Canvas::All())
            if (canvas)
                Arrange(canvas->GetObject());
    });
}

void UiLayout::Force(Object& root)
{
    Note();
    Settle([&] { Arrange(root); });
    Note(); // the rest of the UI may still be dirty
}

Vec2 UiLayout::PreferredSize(const UiRect& rect)
{
    Vec2 size;
    for (Component* component : rect.GetObject().Components())
        if (const auto* sized = component->As<UiSized>()) {
            const Vec2 wanted = sized->PreferredSize();
            size = {std::max(size.x, wanted.x), std::max(size.y, wanted.y)};
        }
    return {size.x > 0 ? size.x : rect.Size().x, size.y > 0 ? size.y : rect.Size().y};
}

} // namespace engine
