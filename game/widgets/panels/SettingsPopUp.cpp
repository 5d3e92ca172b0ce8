/*
 * Places one UI rectangle against another and runs a panel that can close itself. When the panel
 * is switched on, it waits for the end of the frame and then has its positioning component, if it
 * has one, place the rectangle.
 */
#include "game/widgets/panels/SettingsPopUp.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "engine/ui/UiLayout.h"

using engine::Vec2;
using engine::Vec3;

namespace VidorudIvode {

void PositionInRelationToUIElement::Fields(engine::FieldVisitor& f)
{
    f("rectTransform", rectTransform);
    f("targetUI", targetUI);
    f("offset", offset);
}

void PositionInRelationToUIElement::UpdatePosition()
{
    if (!targetUI || !rectTransform)
        return;
    const Vec3 target = targetUI->GetTransform().LocalPosition();
    // The distance from the pivot to the top right corner: a 200 x 100 rectangle with its pivot at
    // (0.5, 0.5) gives (100, 50). With the target at (300, 400) and no offset, the pivot goes to
    // (200, 350).
    const Vec2 toCorner = rectTransform->Size() * (Vec2{1, 1} - rectTransform->Pivot());
    rectTransform->GetTransform().SetLocalPosition({target.XY() - toCorner + offset, target.z});
}

void SettingsPopUp::Fields(engine::FieldVisitor& f)
{
    f("positionInRelationToUIElement", positionInRelationToUIElement);
    f("disablingButtons", disablingButtons);
    f.Method("DisableSelf", this, &SettingsPopUp::DisableSelf);
}

void SettingsPopUp::Created()
{
    engine::UiLayout::Force(GetObject());
    engine::Tween::Call(*this, 0, [this] { DisableSelf(); }); // before it is first drawn
    for (const engine::Ref<engine::Button>& button : disablingButtons)
        if (button)
            button->OnClick.Add(this, &SettingsPopUp::DisableSelf);
}

engine::Routine SettingsPopUp::HideAfterFrame()
{
    co_await engine::EndOfFrame();
    DisableSelf();
}

engine::Routine SettingsPopUp::UpdatePositionAfterFrame()
{
    co_await engine::EndOfFrame();
    if (positionInRelationToUIElement)
        positionInRelationToUIElement->UpdatePosition();
}

} // namespace VidorudIvode
