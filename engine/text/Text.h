#pragma once

#include "engine/core/Event.h"
#include "engine/render/Renderer.h"
#include "engine/text/TextLayout.h"

namespace engine {

/// Base of text renderers: TextRenderer in the world, UiText in the UI.
class Text : public Renderer {
public:
    void Fields(FieldVisitor& f) override;

    const std::string& GetText() const { return text; }
    void SetText(std::string newText);
    const TextStyle& Style() const { return style; }
    void SetStyle(const TextStyle& newStyle);

    /// The text's local size when wrapped at `width`; 0 means no wrapping.
    Vec2 SizeWithin(float width) const;

    /// The glyph quads in local space, laid out first if needed.
    /// Call Redraw after modifying them.
    std::vector<Letter>& Letters() const;
    /// True if the text, style or box has changed since the last layout.
    bool IsLayoutStale() const { return isStale || laidOutText != text || laidOutIn != Box(); }
    virtual void LayOutAnew();
    /// Raised after each layout; listeners may move the letters.
    mutable Event<> OnLaidOut;

    void Draw(Painter& painter) const override;

protected:
    /// The local-space box to fill, and the local units per pixel of the style.
    virtual Rect Box() const = 0;
    virtual float Unit() const = 0;

private:
    std::string text;
    TextStyle style;
    mutable std::vector<Letter> letters;
    mutable bool isStale = true;
    mutable std::string laidOutText; // detects changes made through reflection
    mutable Rect laidOutIn;
};

} // namespace engine
