#pragma once

#include "engine/core/Event.h"
#include "engine/render/Renderer.h"
#include "engine/text/TextLayout.h"

namespace engine {

/// Anything that shows text: TextRenderer in the world, UiText in the interface.
class Text : public Renderer {
public:
    void Fields(FieldVisitor& f) override;

    const std::string& GetText() const { return text; }
    void SetText(std::string newText);
    const TextStyle& Style() const { return style; }
    void SetStyle(const TextStyle& newStyle);

    /// The room that it takes in its own space, when its lines may be that long; 0: as they come.
    Vec2 SizeWithin(float width) const;

    /// Where its letters stand in its own space, laid out now if need be. Who moves them asks for
    /// Redraw afterwards.
    std::vector<Letter>& Letters() const;
    /// Its letters will be laid out anew, for something has changed.
    bool IsLayoutStale() const { return isStale || laidOutText != text || laidOutIn != Box(); }
    virtual void LayOutAnew();
    /// Right after each layout, in time to move the letters.
    mutable Event<> OnLaidOut;

    void Draw(Painter& painter) const override;

protected:
    /// What the text fills, in its own space, and how many units of that a pixel of the style takes.
    virtual Rect Box() const = 0;
    virtual float Unit() const = 0;

private:
    std::string text;
    TextStyle style;
    mutable std::vector<Letter> letters;
    mutable bool isStale = true;
    mutable std::string laidOutText; // the fields may be set by name, too
    mutable Rect laidOutIn;
};

} // namespace engine
