/*
 * Shows and turns the wheels of a lock panel. The base class keeps the value and wraps it, while
 * the derived wheels supply the highest value and draw it as a number or a symbol. The value is
 * not among the visited fields.
 */
#include "game/puzzles/locks/DigitRef.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Sprite.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiText.h"
#include "game/widgets/buttons/PressRelay.h"

using engine::Ref;

namespace VidorudIvode {

void LockSymbolSetSO::Fields(engine::FieldVisitor& f) { f("symbols", symbols); }

void DigitRef::Fields(engine::FieldVisitor& f)
{
    f("pressedImage", pressedImage);
    f("increaseArrow", increaseArrow);
    f("decreaseArrow", decreaseArrow);
    f("increaseArrowEvent", increaseArrowEvent);
    f("decreaseArrowEvent", decreaseArrowEvent);
}

void DigitRef::SetSpecificDigit(int value)
{
    // Stored without a range check, and a symbol wheel uses it as an index, so callers must keep
    // to the range.
    digit = value;
    ShowDigit();
}

void DigitRef::UpdateDigit(int change)
{
    if (const Ref<engine::UiImage>& arrow = change > 0 ? increaseArrow : decreaseArrow)
        arrow->SetOverrideSprite(pressedImage.Get());
    const int turned = digit + change;
    // Wraps to the end, not by remainder: on a numeric wheel 9 + 1 gives 0 and 0 - 1 gives 9, but
    // 8 + 3 also gives 0.
    SetSpecificDigit(turned < 0 ? HighestDigit() : turned > HighestDigit() ? 0 : turned);
}

void NumericDigitRef::Fields(engine::FieldVisitor& f)
{
    DigitRef::Fields(f);
    f("digitText", digitText);
}

void NumericDigitRef::ShowDigit() const { digitText->SetText(std::to_string(GetDigit())); }

void SymbolDigitRef::Fields(engine::FieldVisitor& f)
{
    DigitRef::Fields(f);
    f("symbolRenderer", symbolRenderer);
    f("symbolSet", symbolSet);
}

void SymbolDigitRef::ShowDigit() const { symbolRenderer->SetSprite(symbolSet->GetSymbolAtDigit(GetDigit())); }

} // namespace VidorudIvode
