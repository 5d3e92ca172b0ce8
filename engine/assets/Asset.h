#pragma once

#include "engine/core/Ref.h"
#include "engine/reflection/Document.h"
#include "engine/reflection/Records.h"

#include <string>
#include <string_view>

namespace engine {

class FieldVisitor;
struct ReferenceType;

/// Shared content: a sprite, a sound, a template or design data. Data assets derive from this, list their fields, and
/// are registered like components.
class Asset : public Referable {
public:
    /// The path that content and code load it by.
    const std::string& Path() const { return path; }
    /// The file name without folder and extension.
    std::string_view Name() const;

    virtual void Fields(FieldVisitor&) {}

private:
    friend class Assets;
    template <class T>
    friend std::unique_ptr<T> CopyAsset(const T& original);
    std::string path;
};

/// Returns a copy owned by the caller, with the same path.
template <class T>
std::unique_ptr<T> CopyAsset(const T& original)
{
    auto copy = std::make_unique<T>();
    CopyValue(ValueOf(*copy), ValueOf(original));
    copy->path = original.Path();
    return copy;
}

/// An asset that holds a raw document; scenes are loaded from these.
class TreeAsset final : public Asset {
public:
    explicit TreeAsset(std::unique_ptr<Document> document) : document(std::move(document)) {}
    Node Root() const { return document->Root(); }

private:
    std::unique_ptr<Document> document;
};

/// Resolves a reference field: loads the asset at `path` and checks it against the field's type.
Referable* FindAssetFor(const ReferenceType& type, std::string_view path);

/// The path of an asset, or of an object in its scene.
std::string DisplayName(const Referable& thing);

} // namespace engine
