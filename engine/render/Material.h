#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Color.h"
#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "engine/reflection/Dictionary.h"

#include <optional>

namespace engine {

/// How pictures are changed on their way to the screen, by values with names. What is not set has
/// no effect.
///
/// - `_Color`: a tint.
/// - `_TopColor`, `_BottomColor`, `_MiddleColor`: a gradient up the picture; the first alone is a tint.
/// - `_TextureHeight`, `_CustomStartOffset`, `_CustomEndOffset`: the picture's height in pixels, and
///   between which of them the gradient runs.
/// - `_Offset`: the texture moved on by that share of itself; what leaves comes in again.
/// - `_Center`, `_Radius`, `_Feather`: seen only inside a circle of the world, with a soft edge.
/// - `_SwayAmount`, `_SwayDirection`, `_SwayPhase`, `_SwayStartY`, `_SpriteHeight`, `_MaxSwayAmount`:
///   bent to its own side, the more the higher above its start.
/// - `_Unlit`: on a skeleton, not darkened by the light.
///
/// All of it is worked into the triangles, so it costs no call to the graphics device.
class Material final : public Asset {
public:
    static constexpr std::string_view kUnlit = "_Unlit";

    void Fields(FieldVisitor& f) override;

    /// The tint of a material that does nothing but tint: such pictures need no LookPainter.
    std::optional<Color> PlainTint() const;

    bool Has(std::string_view name) const { return Find(name) != nullptr; }
    Color GetColor(std::string_view name, Color fallback = kWhite) const;
    void SetColor(std::string_view name, Color value);
    // Kept in the parts of a colour, from the first on.
    Vec2 GetVector(std::string_view name, Vec2 fallback = {}) const;
    void SetVector(std::string_view name, Vec2 value) { SetColor(name, {value.x, value.y, 0, 0}); }
    float GetNumber(std::string_view name, float fallback = 0) const;
    void SetNumber(std::string_view name, float value) { SetColor(name, {value, 0, 0, 0}); }

    /// Renderers that have it redraw by themselves.
    Event<> OnChanged;

private:
    friend class Renderer;
    const Color* Find(std::string_view name) const;

    Dictionary<std::string, Color> values;
    bool isOwn = false; // one renderer's, which a copy of that must not share
};

} // namespace engine
