#pragma once

#include "engine/core/Ref.h"
#include "engine/reflection/Document.h"
#include "engine/reflection/Records.h"

#include <string>
#include <string_view>

namespace engine {

class FieldVisitor;
struct ReferenceType;

/// A piece of content that many share: a picture, a sound, a template, designers' data. Data
/// assets derive from this, list their fields, and are registered like components.
class Asset : public Referable {
public:
    /// The path by which content and code ask for it.
    const std::string& Path() const { return path; }
    /// The last part of the path, without its ending.
    std::string_view Name() const;

    virtual void Fields(FieldVisitor&) {}

private:
    friend class Assets;
    template <class T>
    friend std::unique_ptr<T> CopyAsset(const T& original);
    std::string path;
};

/// A copy for its maker alone, under the same path.
template <class T>
std::unique_ptr<T> CopyAsset(const T& original)
{
    auto copy = std::make_unique<T>();
    CopyValue(ValueOf(*copy), ValueOf(original));
    copy->path = original.Path();
    return copy;
}

/// A tree of values as it stands in content; scenes are read from these.
class TreeAsset final : public Asset {
public:
    explicit TreeAsset(std::unique_ptr<Document> document) : document(std::move(document)) {}
    Node Root() const { return document->Root(); }

private:
    std::unique_ptr<Document> document;
};

/// For readers of fields: the asset of that path, if it suits the type.
Referable* FindAssetFor(const ReferenceType& type, std::string_view path);

/// An asset's path, an object's place in its scene.
std::string DisplayName(const Referable& thing);

} // namespace engine
