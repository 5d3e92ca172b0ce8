/*
 * Lets a client look up objects in the loaded scenes, read and change their components, and create
 * new objects. Find and Spawn hand out ids through the shared numbers, and Get, Set and Listen
 * take such an id back, so a client starts with one of the first two. ComponentFor resolves the id
 * and the component's name for these three and writes the error itself. Events collected by the
 * listener are fetched with Heard.
 */
#include "app/remote/Remote.h"

#include "engine/assets/Assets.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/render/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/scene/Types.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"

#include <fmt/format.h>

using namespace engine;

namespace town {

namespace {

// One entry of the reply to "find". Describe fills it by position, so the order of the fields here
// must match its initialiser.
struct FoundObject {
    int id = 0;
    std::string path;
    std::string name;
    bool active = false;
    std::vector<float> world;
    std::vector<float> screen;
    std::vector<std::string> components;

    void Fields(FieldVisitor& f)
    {
        f("id", id);
        f("path", path);
        f("name", name);
        f("active", active);
        f("world", world);
        f("screen", screen);
        f("components", components);
    }
};

/// Where to touch the object: the centre of its rectangle or collider, else its position.
Vec3 TouchPoint(const Object& object)
{
    // A rectangle takes precedence over colliders. Corners 0 and 2 are taken as opposite ones, so
    // their average is the centre: (0,0) and (100,40) give (50,20).
    if (const auto* rect = object.Get<UiRect>()) {
        const auto corners = rect->WorldCorners();
        return (corners[0] + corners[2]) * 0.5f;
    }
    // An object with a body may keep its colliders on its children, so those are searched too.
    // Without a body, just the object's own collider counts.
    const auto* collider = object.Get<Body>() ? object.GetInChildren<Collider>() : object.Get<Collider>();
    // The middle of the bounds can lie outside a bent or slanted shape, so the nearest point of
    // the collider is used. Empty bounds have no useful middle and fall through to the position.
    if (collider && !collider->Bounds().IsEmpty())
        return collider->ClosestPoint(collider->Bounds().Center());
    return object.GetTransform().Position();
}

/// In pixels from the top left; empty for a world object if there is no camera.
std::vector<float> OnScreen(const Object& object)
{
    Vec2 pixel = TouchPoint(object).XY();
    const Canvas* canvas = nullptr; // the outermost
    // Starts at the object itself and keeps overwriting the result on the way up, so the last
    // canvas found is the one nearest the root.
    for (const Object* at = &object; at; at = at->Parent())
        if (const auto* above = at->Get<Canvas>())
            canvas = above;
    if (!canvas || !canvas->IsOnScreen()) { // a screen canvas is already in pixels
        const Camera* camera = Camera::Main();
        if (!camera)
            return {};
        pixel = camera->WorldToScreen(pixel);
    }
    // Flips y in the same way as PointAt does for input, so a client can send this pair back
    // unchanged as the "x" and "y" of a tap.
    return {pixel.x, Screen::Size().y - pixel.y};
}

FoundObject Describe(Object& object, int id)
{
    const Vec3 at = object.GetTransform().Position();
    FoundObject found{id, object.Path(), object.Name(), object.IsActive(), {at.x, at.y, at.z}, OnScreen(object), {}};
    for (const Component* component : object.Components())
        found.components.emplace_back(component->Type().ShortName());
    return found;
}

/// Copies also match the name of their original.
bool HasName(const Object& object, std::string_view name)
{
    // A matching prefix is not enough: "Apple" finds "Apple" and "Apple" followed by the copy
    // suffix, but not "ApplePie". Text after the suffix is ignored, so copies of copies match as
    // well.
    if (!object.Name().starts_with(name))
        return false;
    const std::string_view rest = std::string_view(object.Name()).substr(name.size());
    return rest.empty() || rest.starts_with(kCopySuffix);
}

bool HasType(const Object& object, const TypeEntry& type)
{
    return std::ranges::any_of(object.Components(), [&](const Component* c) { return type.Matches(*c); });
}

// Visits each object before its children, depth first, and so reaches inactive objects too if the
// lists hold them. The same callable is passed down by reference, so what it gathers carries over
// between levels.
template <class F>
void ForEachObject(const std::vector<Object*>& objects, F&& call)
{
    for (Object* object : objects) {
        call(*object);
        ForEachObject(object->Children(), call);
    }
}

/// Writes a component's fields as JSON, without events and getters.
class FieldLister final : public FieldVisitor {
public:
    std::string Json() const { return "{" + members + "}"; }

private:
    void Visit(const FieldName& name, Value value) override
    {
        // Skipped before the comma is written, so a leading event leaves no stray separator.
        if (value.Kind() == ValueType::Kind::Event)
            return;
        if (!members.empty())
            members += ',';
        WriteText(members, name.code);
        members += ':';
        WriteValue(members, value, EnumsAs::Names);
    }
    void VisitShown(const FieldName& name, Value value) override { Visit(name, value); }

    std::string members;
};

} // namespace

void Remote::Find(Node request, Reply& reply)
{
    const Node name = request["name"];
    const Node path = request["path"];
    const Node typeName = request["type"];
    // Looked up even if no type was asked for, but a failed lookup is an error only if the request
    // names one.
    const TypeEntry* type = Types::Known().Find(typeName.Text());
    if (typeName && !type)
        return reply.Fail(fmt::format("the type \"{}\" is unknown or ambiguous", typeName.Text()));

    std::vector<FoundObject> objects;
    // The namespace is needed because a plain Scene would mean the member function of this class.
    for (const engine::Scene* scene : Scenes::All())
        ForEachObject(scene->Roots(), [&](Object& object) {
            // A filter that is left out lets everything through, and those given must all hold.
            // Without filters each object is listed, and without a match the list is empty but the
            // reply is still a success. Just the objects that match are given a number.
            if ((!name || HasName(object, name.Text())) && (!path || object.Path() == path.Text()) &&
                (!type || HasType(object, *type)))
                objects.push_back(Describe(object, numbers.Of(object)));
        });
    reply.Add("objects", objects);
}

Component* Remote::ComponentFor(Node request, Reply& reply)
{
    const Object* object = numbers.Find(request["id"].Whole());
    const std::string_view name = request["component"].Text();
    if (!object) {
        reply.Fail("there is no object with that id");
        return nullptr;
    }
    // First tries the component's name directly, then treats the name as a known type and takes
    // the first component that matches it. Each path that returns null has already failed the
    // reply, so callers simply return.
    if (Component* component = FindComponent(*object, name))
        return component;
    if (const TypeEntry* type = Types::Known().Find(name))
        for (Component* component : object->Components())
            if (type->Matches(*component))
                return component;
    reply.Fail(fmt::format("{} has no component \"{}\"", object->Name(), name));
    return nullptr;
}

void Remote::Get(Node request, Reply& reply)
{
    Component* component = ComponentFor(request, reply);
    if (!component)
        return;
    const Node field = request["field"];
    // Without a field name the reply holds all the listed fields as one object. That text is
    // already JSON, hence AddJson; Add would turn it into a quoted string.
    if (!field) {
        FieldLister all;
        component->Fields(all);
        reply.AddJson("value", all.Json());
        return;
    }
    // The value goes into the reply inside the callback, and a false result means that no member
    // of that name could be read.
    if (!AskByName(ValueOf(*component), field.Text(), [&](const Value& value) { reply.Add("value", value); }))
        reply.Fail(fmt::format("{} has no readable member \"{}\"", component->Type().ShortName(), field.Text()));
}

void Remote::Set(Node request, Reply& reply)
{
    Component* component = ComponentFor(request, reply);
    if (!component)
        return;
    const std::string_view name = request["field"].Text();
    const Value field = FieldByName(ValueOf(*component), name);
    if (!field.data || !request["value"])
        return reply.Fail(
            fmt::format("{} has no field \"{}\", or no value was given", component->Type().ShortName(), name));
    // Strict reading gathers its problems in this list. The client hears of the first one only.
    std::vector<Problem> problems;
    ReadValue(field, request["value"], {.problems = &problems, .strict = true});
    // Called before the problems are looked at, so it also runs after a reading that reported
    // some.
    component->Moved(); // makes it pick up the changed field
    if (!problems.empty())
        reply.Fail(problems.front().text);
}

void Remote::Listen(Node request, Reply& reply)
{
    if (Component* component = ComponentFor(request, reply))
        listener.Add(*component, static_cast<int>(request["id"].Whole()));
}

void Remote::Heard(Node, Reply& reply) { reply.Add("events", listener.Take()); }

void Remote::Spawn(Node request, Reply& reply)
{
    const std::string_view name = request["template"].Text();
    // The cast gives null both for a null asset and for one of another kind, so a single check
    // covers both.
    const auto* original = dynamic_cast<Template*>(Assets::Load(name));
    if (!original)
        return reply.Fail(fmt::format("there is no template \"{}\"", name));
    // These are world coordinates, unlike the pixels of the touch commands, so y is not flipped.
    const Vec3 at(static_cast<float>(request["x"].Number()), static_cast<float>(request["y"].Number()));
    reply.Add("id", numbers.Of(Copy(original->Root(), at)));
}

} // namespace town
