#pragma once

#include "engine/assets/Asset.h"
#include "engine/reflection/Document.h"
#include "engine/reflection/Records.h"
#include "engine/scene/Object.h"

#include <memory>

namespace engine {

class Scene;
class TreeReader;

/// An object tree that is instantiated by copying: the content kind "template".
class Template final : public Asset {
public:
    Template();
    ~Template() override;

    Object& Root() const { return *root; }
    template <class T>
    T* Get() const
    {
        return root->Get<T>();
    }

    void Read(Node from, const ReadOptions& options);

    // Read in two steps, for templates that refer to each other: first the objects of all templates
    // being loaded, then their fields.
    static std::unique_ptr<Asset> Begin(std::shared_ptr<const Document> from);
    void Finish();
    /// Null after Finish.
    const std::shared_ptr<const Document>& Unread() const { return unread; }

private:
    Ref<Object> root;
    std::shared_ptr<const Document> unread;
    std::unique_ptr<TreeReader> reader;
    std::vector<Problem> problems;
};

/// Builds objects from content:
///
///     {"name": "Lamp", "extends": "I_30_0_Lamp", "position": [1, 2], "rotation": 15, "scale": 1.5,
///      "active": false, "layer": "Draggable", "tag": "Lamp", "disabled": ["SoftGlow"],
///      "components": {"SpriteRenderer": {"sprite": "Places/Cafe/Lamp"}},
///      "children": [{"name": "Bulb"}],
///      "set": {"Bulb/SpriteRenderer.color": "#FFEEAA", "Bulb/position": [0, 0.2]}}
///
/// Only what differs from the defaults, or from the extended template, has to be written. Several
/// components of one type are told apart as "SpriteRenderer", "SpriteRenderer#2". A reference to
/// an object or its component is a path: from the object that holds the reference ("Bulb",
/// "../Door", "."), or from the top ("/Room/Door"). "@name" refers to a template.
/// "polar": [30, 5] places the object on a wheel, 30 degrees clockwise from the top, at radius 5.
/// "id": "Shelf" sets the field `id` of whichever component of the object has one.
/// An event names what it calls: {"OnClick": "../Door/PositionRecorder.AnimateToTarget"}.
class TreeReader final : References {
public:
    TreeReader(Scene* scene, const ReadOptions& options) : scene(scene), options(options) {}

    Object& Build(Node from, Object* parent);
    /// Reads the fields. Call it after all objects that they may refer to are built.
    void Finish();

private:
    struct Pending {
        Object* object;
        Component* component; // null for a "set" or an "id"
        Node from;
        std::vector<Problem>* problems;
    };

    Object& BuildOriginal(const Template& original, Object* parent);
    void Apply(Object& object, Node from, bool isInherited);
    void ApplyAttribute(Object& object, std::string_view key, Node value);
    bool AddComponents(Object& object, Node components);
    void SetAttributes(Object& object, Node set);
    void SetField(Object& object, Node value);
    void SetId(Object& object, Node value);
    Referable* Find(std::string_view name, const ReferenceType& type) override;
    NamedMethod FindMethod(std::string_view name) override;
    void Report(Node at, std::string text);
    std::vector<Component*> Changed() const;
    void Validate(Component& component, std::vector<Problem>* problems) const;
    int LineOf(const Component& component, const std::vector<Problem>* problems) const;

    Scene* scene;
    ReadOptions options;
    std::vector<Pending> pending;
    std::vector<Pending> ids;                               // applied after all fields
    std::vector<std::shared_ptr<const Document>> inherited; // keeps the pending nodes alive
    Object* top = nullptr;                                  // the first that was built
    Object* current = nullptr;
};

/// The object itself or its first component that suits the reference; null if none does.
Referable* FindOnObject(Object& object, const ReferenceType& type);

/// Builds the scene's objects from the content of the same name. Logs and returns false when
/// that is missing or broken.
bool ReadScene(Scene& scene);

} // namespace engine
