/*
 * Keeps the properties of a material as colours under their names and answers typed questions
 * about them. The getters go through Find and return the caller's fallback for a name that is not
 * set, while writes end in SetColor, which tells the subscribers.
 */
#include "engine/render/Material.h"

#include "engine/reflection/Fields.h"

#include <algorithm>

namespace engine {

void Material::Fields(FieldVisitor& f) { f("values", values); }

const Color* Material::Find(std::string_view name) const
{
    const auto found =
        std::ranges::find(values, name, [](const auto& entry) -> std::string_view { return entry.first; });
    return found == values.end() ? nullptr : &found->second;
}

std::optional<Color> Material::PlainTint() const
{
    // These do not affect the tint; the gradient heights only matter with `_BottomColor`.
    constexpr std::string_view inert[] = {kUnlit, "_TextureHeight", "_CustomStartOffset", "_CustomEndOffset"};
    Color tint;
    // Tints multiply, and the first property that is neither a tint nor inert ends the search with
    // an empty result, so a `_TopColor` next to a `_BottomColor` is no plain tint.
    for (const auto& [name, value] : values)
        if (name == std::string_view("_TopColor") || name == std::string_view("_Color"))
            tint = tint * value;
        else if (std::ranges::find(inert, name) == std::end(inert))
            return {};
    return tint;
}

Color Material::GetColor(std::string_view name, Color fallback) const
{
    const Color* value = Find(name);
    return value ? *value : fallback;
}

Vec2 Material::GetVector(std::string_view name, Vec2 fallback) const
{
    const Color* value = Find(name);
    return value ? Vec2{value->r, value->g} : fallback;
}

float Material::GetNumber(std::string_view name, float fallback) const
{
    const Color* value = Find(name);
    return value ? value->r : fallback;
}

void Material::SetColor(std::string_view name, Color value)
{
    values[std::string(name)] = value;
    // Raised even if the value is the same as before.
    OnChanged();
}

} // namespace engine
