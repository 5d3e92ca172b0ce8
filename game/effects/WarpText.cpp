/*
 * Bends text by moving the corners of its laid out letters. While switched on, the component
 * listens to `OnLaidOut`, and `Bend` then lifts and turns each visible letter to follow the curve.
 * A change of shape therefore goes through `CurveText`, which asks for a new layout instead of
 * calling `Bend` itself.
 */
#include "game/effects/WarpText.h"

#include "engine/core/Affine.h"
#include "engine/reflection/Fields.h"

#include <cmath>

using engine::Letter;
using engine::Vec2;
using engine::Vec3;

namespace VidorudIvode {

namespace {

constexpr float kRise = 5;       // text units per unit of curve height
constexpr float kStep = 0.0001f; // step for the numerical slope

// Letters without a texture don't count, so text with nothing to draw gives an empty rectangle.
engine::Rect BoundsOf(const std::vector<Letter>& letters)
{
    engine::Rect bounds = engine::Rect::Empty();
    for (const Letter& letter : letters)
        if (letter.texture)
            for (const Vec2 corner : letter.corners)
                bounds.Include(corner);
    return bounds;
}

} // namespace

void WarpText::Fields(engine::FieldVisitor& f)
{
    f("vertexCurve", vertexCurve);
    f("curveScale", curveScale);
}

void WarpText::Created() { textComponent = Get<engine::Text>(); }

void WarpText::SwitchedOn()
{
    if (!textComponent)
        return;
    // Subscribe before asking for the layout, so that this first one is bent too.
    textComponent->OnLaidOut.Add(this, &WarpText::Bend);
    CurveText();
}

void WarpText::SwitchedOff()
{
    if (textComponent)
        textComponent->OnLaidOut.Remove(this, &WarpText::Bend);
}

void WarpText::CurveText()
{
    if (textComponent)
        textComponent->LayOutAnew();
}

void WarpText::SetPropertiesChanged(bool value)
{
    if (value)
        CurveText();
}

engine::Routine WarpText::ChangeAfterFrame(bool value)
{
    // `value` is a copy held by the coroutine, so it outlives the caller's argument.
    co_await engine::EndOfFrame();
    SetPropertiesChanged(value);
}

// Expects flat letters fresh from the layout: a second run over the same ones would bend them
// twice.
void WarpText::Bend()
{
    std::vector<Letter>& letters = textComponent->Letters();
    const engine::Rect bounds = BoundsOf(letters);
    // The width is a divisor below.
    if (bounds.IsEmpty() || bounds.Width() == 0)
        return;
    const auto heightAt = [this](float x) { return vertexCurve.At(x) * curveScale * kRise; };
    for (Letter& letter : letters) {
        if (!letter.texture)
            continue;
        // Corners 0 and 2 lie diagonally, so their mean x is the letter's centre. With the
        // baseline as y, the letter turns about its foot.
        const Vec2 middle{(letter.corners[0].x + letter.corners[2].x) / 2, letter.baseline};
        const float x = (middle.x - bounds.min.x) / bounds.Width(), height = heightAt(x);
        // The step is scaled to text units to give a true angle: at width 200 it is 0.02 units,
        // and a rise of 0.02 over it means 45 degrees.
        const float slope = std::atan2(heightAt(x + kStep) - height, kStep * bounds.Width());
        const auto turn =
            engine::Affine::From(Vec3(middle) + Vec3(0, height), {0, 0, slope * engine::kDegrees}, {1, 1, 1});
        // Corners are first taken relative to the pivot, since `turn` rotates about the origin and
        // then adds the pivot and the height back.
        for (Vec2& corner : letter.corners)
            corner = turn.Point(corner - middle);
    }
}

} // namespace VidorudIvode
