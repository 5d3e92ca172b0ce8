/*
 * Turns content documents into object trees in two phases, so that references can point at objects
 * that come later in the content. Build creates objects, applies attributes such as name and
 * position at once, and queues component fields in `pending` and ids in `ids`. Finish then reads
 * the queued fields, with `current` as the object from which relative paths start, applies the ids
 * and validates the components concerned. Queue order matters: an extended template's entries come
 * before those of the object extending it, so the later ones win. ReadScene and Template::Read run
 * both phases in one go, while Template::Begin and Template::Finish split them.
 */
#include "engine/scene/Template.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/ObjectCopier.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Types.h"

#include <fmt/format.h>

#include <algorithm>
#include <unordered_set>
#include <utility>

namespace engine {

namespace {

constexpr std::string_view kAttributes[] = {"id",       "name",  "active",   "layer", "tag",
                                            "position", "polar", "rotation", "scale"};
constexpr std::string_view kStructure[] = {"extends", "components", "children", "set", "disabled"};

// Missing parts keep the fallback: [2] read with the fallback {1, 1, 1} gives {2, 1, 1}.
Vec3 ReadVec3(Node from, Vec3 fallback)
{
    const auto part = [&](size_t i, float other) { return static_cast<float>(from[i].Number(other)); };
    return {part(0, fallback.x), part(1, fallback.y), part(2, fallback.z)};
}

/// Applies "polar": [degrees clockwise from the top, radius]. The object's bottom faces the centre.
void PutOnWheel(Transform& transform, Node from)
{
    const auto angle = static_cast<float>(from[0].Number()), distance = static_cast<float>(from[1].Number());
    // For [90, 5] the sine is 1 and the cosine 0, which puts the object at x = 5, y = 0 with a z
    // angle of -90.
    transform.SetLocalPosition(Vec3(std::sin(angle * kRadians), std::cos(angle * kRadians)) * distance);
    transform.SetLocalAngles({0, 0, -angle});
}

/// Splits "Lid/SpriteRenderer.color" into the object path and the member name.
std::pair<std::string_view, std::string_view> SplitPath(std::string_view path)
{
    // Looks for the last slash before the first dot, so a slash after the dot stays in the member
    // name. Without a dot the last slash counts: "Bulb/position" gives "Bulb" and "position".
    const size_t slash = path.rfind('/', path.find('.'));
    if (slash == path.npos)
        return {{}, path};
    return {path.substr(0, slash), path.substr(slash + 1)};
}

bool IsAttribute(std::string_view key) { return std::ranges::find(kAttributes, key) != std::end(kAttributes); }

} // namespace

void TreeReader::Report(Node at, std::string text)
{
    if (options.problems)
        options.problems->push_back({at.Line(), std::move(text)});
}

Object& TreeReader::Build(Node from, Object* parent)
{
    Object* object = nullptr;
    if (const Node extends = from["extends"]) {
        auto* original = Assets::Find<Template>(extends.Text());
        if (!original) {
            Report(extends, Assets::Exists(extends.Text())
                                ? fmt::format("\"{}\" is not a template, or contains itself", extends.Text())
                                : fmt::format("there is no template \"{}\"", extends.Text()));
            original = static_cast<Template*>(Assets::StandInFor(typeid(Template)));
        }
        if (original)
            object = &BuildOriginal(*original, parent);
    }
    if (!object) {
        object = new Object("Object", scene);
        if (parent)
            parent->Adopt(*object);
        else if (scene)
            scene->roots.push_back(object);
    }
    // Must be set before Apply, which builds the children; otherwise the innermost first child
    // would become the top.
    if (!top)
        top = object;
    Apply(*object, from, bool(from["extends"]));
    return *object;
}

Object& TreeReader::BuildOriginal(const Template& original, Object* parent)
{
    // A finished template can be copied with its field values. One still being loaded has objects
    // but no fields yet, so a copy would miss them.
    if (!original.Unread())
        return ObjectCopier().Run(original.Root(), scene, parent);
    // Its fields are not read yet, so build from its document. Its own reader reports any problems.
    inherited.push_back(original.Unread());
    // Entries queued during this build store the null list, so Finish also reads the inherited
    // fields without reporting their problems a second time.
    const auto problems = std::exchange(options.problems, nullptr);
    Object& object = Build(original.Unread()->Root(), parent);
    options.problems = problems;
    return object;
}

/// On an inherited object, a child entry with an existing name modifies that child.
void TreeReader::Apply(Object& object, Node from, bool isInherited)
{
    for (const Node member : from) {
        const std::string_view key = member.Key();
        if (IsAttribute(key))
            ApplyAttribute(object, key, member);
        else if (std::ranges::find(kStructure, key) == std::end(kStructure))
            Report(member, fmt::format("unknown key \"{}\" in an object", key));
    }
    const bool hasGrown = AddComponents(object, from["components"]);
    for (const Node child : from["children"]) {
        // A child without a name looks for "\n", a text meant to match no existing child, and is
        // therefore built as a new one. A child with its own "extends" is also always new.
        Object* known = isInherited && !child["extends"] ? object.FindChild(child["name"].Text("\n")) : nullptr;
        if (known)
            Apply(*known, child, true);
        else
            Build(child, &object);
    }
    const Node set = from["set"];
    SetAttributes(object, set);
    // Queued after the components and children, so "set" overrides their fields. Without a "set"
    // the entry reads nothing, but its null component tells Changed to validate the whole tree.
    if (set || (from["extends"] && (from["children"] || hasGrown))) // these modify an inherited tree
        pending.push_back({&object, nullptr, set, options.problems});
    if (const Node disabled = from["disabled"]) {
        const auto disable = [&](Node name) {
            if (Component* component = FindComponent(object, name.Text()))
                component->enabled = false;
            else
                Report(name, fmt::format("there is no component \"{}\" to disable", name.Text()));
        };
        if (disabled.IsText())
            disable(disabled);
        for (const Node name : disabled)
            disable(name);
    }
}

void TreeReader::ApplyAttribute(Object& object, std::string_view key, Node value)
{
    Transform& transform = object.transform;
    const bool isText = key == "name" || key == "layer" || key == "tag" || key == "id";
    // Position and polar need a list, while rotation and scale also take one number: rotation 15
    // turns around z, and scale 1.5 becomes {1.5, 1.5, 1}. A value of the wrong type leaves the
    // object as it was.
    const bool fits = isText            ? value.IsText()
                      : key == "active" ? value.GetKind() == Node::Kind::Bool
                                        : value.IsList() || (value.IsNumber() && key != "position" && key != "polar");
    if (!fits)
        return Report(value, fmt::format("the value of \"{}\" has the wrong type", key));
    if (key == "name")
        object.name = value.Text();
    else if (key == "id")
        ids.push_back({&object, nullptr, value, options.problems});
    else if (key == "active")
        object.activeItself = value.Bool();
    else if (key == "layer")
        object.layer = Layers::Index(value.Text());
    else if (key == "tag")
        object.tag = value.Text();
    else if (key == "position")
        transform.SetLocalPosition(ReadVec3(value, {}));
    else if (key == "polar")
        PutOnWheel(transform, value);
    else if (key == "rotation")
        transform.SetLocalAngles(value.IsList() ? ReadVec3(value, {}) : Vec3{0, 0, static_cast<float>(value.Number())});
    else if (value.IsList())
        transform.SetLocalScale(ReadVec3(value, {1, 1, 1}));
    else
        transform.SetLocalScale({static_cast<float>(value.Number()), static_cast<float>(value.Number()), 1});
}

/// Returns true if the object got a component that it did not have.
bool TreeReader::AddComponents(Object& object, Node components)
{
    bool hasGrown = false;
    for (const Node node : components) {
        Component* component = FindComponent(object, node.Key());
        if (!component) {
            // The suffix only tells components apart: if "SpriteRenderer#2" is not found, the type
            // "SpriteRenderer" is looked up and one more component of it is attached.
            const std::string_view name = node.Key().substr(0, node.Key().find('#'));
            const TypeEntry* type = Types::Known().Find(name);
            if (!type || !type->IsComponent()) {
                Report(node, fmt::format("there is no component type \"{}\"", name));
                continue;
            }
            component = &object.Attach(*type);
            hasGrown = true;
        }
        // Existing components are queued too, since the entry may change inherited fields. Reading
        // waits for Finish, as a reference may name an object that is not built yet.
        pending.push_back({&object, component, node, options.problems});
    }
    return hasGrown;
}

void TreeReader::SetAttributes(Object& object, Node set)
{
    for (const Node value : set) {
        const auto [path, key] = SplitPath(value.Key());
        // Attributes are applied now. A key with a dot, such as "Bulb/SpriteRenderer.color", is
        // left to SetField if its object exists; anything else is reported here, which is why
        // SetField can skip it silently.
        Object* target = object.FindChild(path);
        if (target && IsAttribute(key))
            ApplyAttribute(*target, key, value);
        else if (!target || key.find('.') == key.npos)
            Report(value, fmt::format("\"{}\" matches no object, component or field", value.Key()));
    }
}

void TreeReader::SetField(Object& object, Node value)
{
    const auto [path, name] = SplitPath(value.Key());
    const size_t dot = name.find('.');
    // References in the value are relative to the object that gets the field, not to the one that
    // holds the "set".
    current = object.FindChild(path);
    if (!current || dot == name.npos)
        return;
    Component* component = FindComponent(*current, name.substr(0, dot));
    const Value field = component ? FieldByName(ValueOf(*component), name.substr(dot + 1)) : Value();
    if (field.data)
        ReadValue(field, value, options);
    else
        Report(value, fmt::format("\"{}\" matches no object, component or field", value.Key()));
}

void TreeReader::SetId(Object& object, Node value)
{
    // The first component with an `id` field gets the value. If a template and the object
    // extending it both give an id, the later entry wins.
    for (Component* component : object.Components())
        if (const Value field = FieldByName(ValueOf(*component), "id"); field.data)
            return ReadValue(field, value, options);
    Report(value, fmt::format("no component of \"{}\" has an id", object.Name()));
}

void TreeReader::Finish()
{
    // Lets the field reading resolve object paths and event targets through Find and FindMethod.
    options.references = this;
    const auto problems = options.problems;
    for (size_t i = 0; i < pending.size(); ++i) { // reading may load templates, but never adds to `pending`
        const Pending next = pending[i];
        current = next.object;
        options.problems = next.problems;
        if (next.component)
            ReadFields(ValueOf(*next.component), next.from, options);
        else
            for (const Node value : next.from)
                SetField(*next.object, value);
    }
    for (const Pending& id : std::exchange(ids, {})) {
        options.problems = id.problems;
        SetId(*id.object, id.from);
    }
    // Validation waits until fields and ids are final. It gets the saved list, because
    // options.problems now holds that of the last entry read.
    for (Component* component : Changed())
        if (component->Type().Has(hook::Validate))
            Validate(*component, problems);
    // Cleared only now, since Changed and LineOf still search these entries during validation.
    pending.clear();
}

/// While content is checked, an error that the component logs is a problem of the line that sets the component up.
void TreeReader::Validate(Component& component, std::vector<Problem>* problems) const
{
    struct Listener : Referable {
    } listener;
    if (problems && Assets::IsChecking())
        Log::OnLine().Add(&listener, [&](const LogLine& logged) {
            if (logged.kind == LogKind::Error)
                problems->push_back({LineOf(component, problems), logged.text});
        });
    component.Validate();
}

int TreeReader::LineOf(const Component& component, const std::vector<Problem>* problems) const
{
    // Climbs from the component's object to the root and takes the first entry for the component
    // itself or for a "set". Comparing the problem lists skips entries inherited from an unread
    // template, whose lines belong to another document; the search then goes on to the object that
    // modifies it.
    for (const Object* at = &component.GetObject(); at; at = at->Parent())
        for (const Pending& read : pending)
            if (read.object == at && read.problems == problems && (!read.component || read.component == &component))
                return read.from.Line();
    return 0;
}

/// The components to validate. In a template: all. In a scene: those with fields in the content, plus the whole tree of
/// each modified template instance.
std::vector<Component*> TreeReader::Changed() const
{
    if (!scene)
        return top->GetAllInChildren<Component>(true);
    std::vector<Component*> changed;
    // A component can be queued more than once, for example by a template and by its instance, but
    // is validated once, in the order of first mention.
    std::unordered_set<Component*> known;
    const auto add = [&](Component* component) {
        if (known.insert(component).second)
            changed.push_back(component);
    };
    for (const Pending& done : pending)
        if (done.component)
            add(done.component);
        else
            std::ranges::for_each(done.object->GetAllInChildren<Component>(true), add);
    return changed;
}

Referable* TreeReader::Find(std::string_view name, const ReferenceType& type)
{
    if (name.starts_with('@') || type.isAsset)
        return FindAssetFor(type, name);
    Object* object = current->FindChild(name);
    return object ? FindOnObject(*object, type) : nullptr;
}

Referable* FindOnObject(Object& object, const ReferenceType& type)
{
    if (type.accepts(&object))
        return &object;
    const auto component = std::ranges::find_if(object.Components(), [&](Component* c) { return type.accepts(c); });
    return component == object.Components().end() ? nullptr : *component;
}

NamedMethod TreeReader::FindMethod(std::string_view name)
{
    const size_t dot = name.rfind('.'), slash = name.rfind('/');
    // The last dot must follow the last slash: in "../Door" the last dot is part of "..", so no
    // method is named. "../Door/PositionRecorder.AnimateToTarget" splits into "../Door",
    // "PositionRecorder" and "AnimateToTarget".
    if (dot == name.npos || (slash != name.npos && slash > dot))
        return {};
    const size_t start = slash == name.npos ? 0 : slash + 1;
    const Object* object = current->FindChild(name.substr(0, start == 0 ? 0 : slash));
    Component* component = object ? FindComponent(*object, name.substr(start, dot - start)) : nullptr;
    const std::string_view method = name.substr(dot + 1);
    if (!component || !HasCall(ValueOf(*component), method))
        return {};
    // The method is called by name each time and its result is ignored. The cast holds because the
    // target returned alongside is a Component.
    return {component, std::string(method), [](Referable& target, const std::string& called) {
                AskByName(ValueOf(static_cast<Component&>(target)), called, [](Value) {});
            }};
}

Template::Template() = default;

Template::~Template()
{
    // The template owns its tree, which belongs to no scene and so is not destroyed with one.
    if (root)
        Lifecycle::DestroyNow({root.Get()});
}

void Template::Read(Node from, const ReadOptions& options)
{
    TreeReader all(nullptr, options);
    root = all.Build(from, nullptr);
    all.Finish();
}

std::unique_ptr<Asset> Template::Begin(std::shared_ptr<const Document> from)
{
    auto made = std::make_unique<Template>();
    made->unread = std::move(from);
    // The reader keeps a pointer to `problems`, which stays valid because the template lives on
    // the heap and does not move when the unique_ptr is returned.
    made->reader = std::make_unique<TreeReader>(nullptr, ReadOptions{.problems = &made->problems, .strict = true});
    made->root = made->reader->Build(made->unread->Root(), nullptr);
    return made;
}

void Template::Finish()
{
    reader->Finish();
    Assets::Report(Path(), problems);
    // Dropping `unread` marks the template as finished, so BuildOriginal copies it from now on.
    // The reader goes first, because its nodes refer to that document.
    reader.reset();
    unread.reset();
}

bool ReadScene(Scene& scene)
{
    const std::string path = "Scenes/" + scene.Name();
    const auto* content = Assets::Find<TreeAsset>(path);
    if (!content)
        return LogError("There is no scene {}", scene.Name()), false;
    std::vector<Problem> problems;
    TreeReader reader(&scene, {.problems = &problems, .strict = true});
    // All roots are built before Finish, so that fields can refer from one root's tree to another.
    // Problems in the content are reported but do not make the result false.
    for (const Node object : content->Root()["objects"])
        reader.Build(object, nullptr);
    reader.Finish();
    Assets::Report(path, problems);
    return true;
}

} // namespace engine
