/*
 * Copies an object tree in two passes, then wakes the result. CopyTree builds the objects and
 * attaches their components, while Number records which copy belongs to which original. Only then
 * are field values copied, with the copier at hand to map references through Copied. The name and
 * position are set before Lifecycle::Wake, so the first hooks see them.
 */
#include "engine/reflection/Records.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/ObjectCopier.h"
#include "engine/scene/Scenes.h"

namespace engine {

Object& ObjectCopier::Run(const Object& original, Scene* scene, Object* parent)
{
    static uint32_t lastStamp = 0;
    // A new stamp outdates the numbers that earlier copies left on the originals, without a pass
    // to clear them.
    stamp = ++lastStamp;
    Object& copy = CopyTree(original, scene);
    if (parent)
        parent->Adopt(copy);
    else if (scene)
        scene->roots.push_back(&copy);
    // Waits until the whole tree is numbered, so a field that refers to a later child can already
    // be mapped to its copy.
    for (const auto& [from, to] : components)
        CopyValue(ValueOf(*to), ValueOf(*from), this);
    return copy;
}

Object& ObjectCopier::CopyTree(const Object& original, Scene* scene)
{
    auto& copy = *new Object(original.name, scene);
    Number(original, copy);
    copy.tag = original.tag;
    copy.layer = original.layer;
    // Only the object's own flag is copied; the effective one stays false until Wake.
    copy.activeItself = original.activeItself;
    copy.transform.position = original.transform.position;
    copy.transform.angles = original.transform.angles;
    copy.transform.scale = original.transform.scale;
    copy.components.reserve(original.components.size());
    for (Component* component : original.components) {
        Component& twin = copy.Attach(component->Type());
        twin.enabled = component->enabled;
        Number(*component, twin);
        components.emplace_back(component, &twin);
    }
    copy.children.reserve(original.children.size());
    for (const Object* child : original.children)
        copy.Adopt(CopyTree(*child, scene));
    return copy;
}

void ObjectCopier::Number(const Referable& original, Referable& copy)
{
    auto& numbered = const_cast<Referable&>(original);
    numbered.copyStamp = stamp;
    // The index is the place that push_back fills next: the root gets 0, its first component 1.
    numbered.copyIndex = static_cast<uint32_t>(copies.size());
    copies.push_back(&copy);
}

Referable* ObjectCopier::Copied(Referable* original)
{
    // What lies outside the copied tree has another stamp, so references to it keep pointing to
    // the original.
    return original->copyStamp == stamp ? copies[original->copyIndex] : original;
}

namespace {

Object& CopyInto(ObjectCopier& copier, const Object& original, Object* parent, const Vec3* position)
{
    Object& copy = copier.Run(original, parent ? &parent->GetScene() : &Scenes::Active(), parent);
    copy.SetName(original.Name() + std::string(kCopySuffix));
    if (position)
        copy.GetTransform().SetPosition(*position);
    Lifecycle::Wake({&copy});
    return copy;
}

} // namespace

Object& Copy(const Object& original, Object* parent)
{
    ObjectCopier copier;
    return CopyInto(copier, original, parent, nullptr);
}

Object& Copy(const Object& original, Vec3 position, Object* parent)
{
    ObjectCopier copier;
    return CopyInto(copier, original, parent, &position);
}

Component* detail::ComponentInCopy(const Component& original, Object* parent)
{
    ObjectCopier copier;
    CopyInto(copier, original.GetObject(), parent, nullptr);
    return static_cast<Component*>(copier.Copied(const_cast<Component*>(&original)));
}

} // namespace engine
