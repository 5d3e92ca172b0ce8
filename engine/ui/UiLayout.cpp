#include "engine/ui/UiLayout.h"

#include "engine/core/PerRun.h"
#include "engine/scene/Object.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"

#include <algorithm>

namespace engine {

namespace {

PerRun<bool> hasChanged;

void Arrange(Object& object)
{
    if (!object.IsActive())
        return;
    object.GetTransform().World(); // an object tells of its next move once somebody has looked at the last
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

} // namespace

void UiLayout::Note() { *hasChanged = true; }

void UiLayout::Step()
{
    if (!*hasChanged)
        return;
    *hasChanged = false;
    for (const Ref<Canvas>& canvas : Canvas::All())
        if (canvas)
            Arrange(canvas->GetObject());
}

void UiLayout::Force(Object& root) { Arrange(root); }

Vec2 UiLayout::PreferredSize(const UiRect& rect)
{
    bool isAsked = false;
    Vec2 size;
    for (Component* component : rect.GetObject().Components())
        if (auto* sized = component->As<UiSized>()) {
            const Vec2 wanted = sized->PreferredSize();
            size = {std::max(size.x, wanted.x), std::max(size.y, wanted.y)};
            isAsked = true;
        }
    return isAsked ? size : rect.Size();
}

} // namespace engine
