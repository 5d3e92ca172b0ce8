/*
 * Keeps a laid-out copy of a text and draws it as one textured quad per visible letter. The
 * setters mark the layout stale and ask for a redraw. The next call of Letters, from Draw or
 * elsewhere, runs TextLayout in style pixels, scales the result to local units and raises
 * OnLaidOut.
 */
#include "engine/text/Text.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Painter.h"

namespace engine {

void Text::Fields(FieldVisitor& f)
{
    Renderer::Fields(f);
    f("text", text);
    style.Fields(f);
}

void Text::SetText(std::string newText)
{
    if (text == newText)
        return;
    text = std::move(newText);
    LayOutAnew();
}

void Text::SetStyle(const TextStyle& newStyle)
{
    style = newStyle;
    LayOutAnew();
}

void Text::LayOutAnew()
{
    isStale = true;
    Redraw();
}

Vec2 Text::SizeWithin(float width) const
{
    const float any = std::numeric_limits<float>::infinity();
    return TextLayout(text, style, width > 0 ? width / Unit() : any).Size() * Unit();
}

std::vector<Letter>& Text::Letters() const
{
    if (IsLayoutStale()) {
        // The flag, text and box are recorded before OnLaidOut is raised, so a listener that calls
        // Letters gets the new quads instead of starting another layout.
        isStale = false;
        laidOutText = text;
        laidOutIn = Box();
        const float unit = Unit();
        const Rect box{laidOutIn.min / unit, laidOutIn.max / unit};
        letters = TextLayout(text, style, box.Width()).Place(box);
        for (Letter& letter : letters) {
            letter.baseline *= unit;
            for (Vec2& corner : letter.corners)
                corner *= unit;
        }
        OnLaidOut();
    }
    return letters;
}

void Text::Draw(Painter& painter) const
{
    const Affine& world = GetTransform().World();
    const float alpha = GetColor().a;
    const uint32_t plain = LitColor().Packed();
    for (const Letter& letter : Letters()) {
        if (!letter.texture)
            continue;
        // A letter's own colour still fades with the text: alpha 0.5 under a text alpha of 0.5
        // gives 0.25.
        const uint32_t color = letter.color ? Lit(letter.color->WithAlpha(letter.color->a * alpha)).Packed() : plain;
        painter.Quad(*letter.texture, {{world.Point(letter.corners[0]), letter.uv.min, color},
                                       {world.Point(letter.corners[1]), {letter.uv.max.x, letter.uv.min.y}, color},
                                       {world.Point(letter.corners[2]), letter.uv.max, color},
                                       {world.Point(letter.corners[3]), {letter.uv.min.x, letter.uv.max.y}, color}});
    }
}

} // namespace engine
