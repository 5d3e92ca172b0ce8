#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Color.h"
#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "engine/reflection/Dictionary.h"

#include <optional>

namespace engine {

/// Visual effects for a renderer, controlled by named properties. A property that is not set has
/// no effect.
///
/// - `_Color`: a tint.
/// - `_TopColor`, `_BottomColor`, `_MiddleColor`: a vertical gradient; `_TopColor` alone is a tint.
/// - `_TextureHeight`, `_CustomStartOffset`, `_CustomEndOffset`: the sprite's height in pixels, and
///   the pixel rows at which the gradient starts and ends.
/// - `_Offset`: UV scroll as a fraction of the sprite; wraps around.
/// - `_Center`, `_Radius`, `_Feather`: clips to a world-space circle with a soft edge.
/// - `_SwayAmount`, `_SwayDirection`, `_SwayPhase`, `_SwayStartY`, `_SpriteHeight`, `_MaxSwayAmount`:
///   bends the sprite sideways, increasingly with the height above `_SwayStartY`.
/// - `_Unlit`: on a skeleton, not darkened by the light.
///
/// All effects are baked into the triangles, so a material adds no draw call.
class Material final : public Asset {
public:
    static constexpr std::string_view kUnlit = "_Unlit";

    void Fields(FieldVisitor& f) override;

    /// The tint of a material that does nothing but tint: such pictures need no LookPainter.
    std::optional<Color> PlainTint() const;

    bool Has(std::string_view name) const { return Find(name) != nullptr; }
    Color GetColor(std::string_view name, Color fallback = kWhite) const;
    void SetColor(std::string_view name, Color value);
    // Vectors are stored in a colour's r and g, numbers in r.
    Vec2 GetVector(std::string_view name, Vec2 fallback = {}) const;
    void SetVector(std::string_view name, Vec2 value) { SetColor(name, {value.x, value.y, 0, 0}); }
    float GetNumber(std::string_view name, float fallback = 0) const;
    void SetNumber(std::string_view name, float value) { SetColor(name, {value, 0, 0, 0}); }

    /// Renderers that use the material subscribe to this and redraw.
    Event<> OnChanged;

private:
    friend class Renderer;
    const Color* Find(std::string_view name) const;

    Dictionary<std::string, Color> values;
    bool isOwn = false; // belongs to one renderer; a clone of that renderer must copy it
};

} // namespace engine
