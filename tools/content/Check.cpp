#include "tools/content/Check.h"

#include "engine/assets/Assets.h"
#include "engine/assets/Checked.h"
#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/reflection/Records.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/scene/Types.h"

#include <fmt/format.h>

#include <cmath>
#include <map>
#include <utility>

namespace content {

using namespace engine;

namespace {

std::shared_ptr<Pack> PackOf(const std::vector<Product>& products)
{
    PackWriter writer;
    for (const Product& product : products)
        writer.Add(product.path, product.kind, product.bytes);
    std::string error;
    return Pack::FromBytes(writer.Bytes(), error);
}

void LoadScene(std::string_view path, const std::function<void(const Scene&)>& inspect)
{
    Scene scene(std::string(path.substr(std::string_view("Scenes/").size())));
    if (ReadScene(scene))
        inspect(scene);
    Lifecycle::DestroyNow(scene.Roots());
    Lifecycle::Purge();
}

/// Errors that it logs are faults, too.
void AddFaultsOf(const Checked* thing, const std::string& source, Faults& faults)
{
    struct Listener : Referable {
    } listener;
    Log::OnLine().Add(&listener, [&](const LogLine& logged) {
        if (logged.kind == LogKind::Error)
            faults.Add(source, 0, logged.text);
    });
    for (const std::string& fault : thing ? thing->FindFaults() : std::vector<std::string>())
        faults.Add(source, 0, fault);
}

/// Finds numbers that are NaN or infinite. Such a collider never answers, and nothing else reports it.
class NonFiniteNumbers final : public FieldVisitor {
public:
    static void Report(const Value& record, const std::string& owner, const std::string& source, Faults& faults)
    {
        NonFiniteNumbers search;
        search.Look(record, owner);
        for (const std::string& field : search.found)
            faults.Add(source, 0, fmt::format("{} is not a finite number", field));
    }

private:
    void Visit(const FieldName& name, Value value) override { Look(value, fmt::format("{}.{}", path, name.code)); }

    void Look(const Value& value, const std::string& at)
    {
        using enum ValueType::Kind;
        if (value.Kind() == Number && !std::isfinite(value.Type<NumberType>().get(value.data)))
            found.push_back(at);
        if (value.Kind() == List)
            for (size_t i = 0; i < value.Type<ListType>().size(value.data); ++i)
                Look({value.Type<ListType>().at(value.data, i), &value.Type<ListType>().element()}, at);
        if (value.Kind() == Record) {
            const std::string outer = std::exchange(path, at);
            value.Type<RecordType>().fields(value.data, *this);
            path = outer;
        }
    }

    std::string path;
    std::vector<std::string> found;
};

void AddFaultsOf(const Object& tree, const std::string& source, Faults& faults)
{
    for (Component* component : tree.GetAllInChildren<Component>(true))
        NonFiniteNumbers::Report(ValueOf(*component),
                                 fmt::format("{}/{}", component->GetObject().Path(), component->Type().ShortName()),
                                 source, faults);
}

void AddFaultsOf(const Scene& scene, const std::string& source, Faults& faults)
{
    for (const Object* root : scene.Roots()) {
        AddFaultsOf(*root, source, faults);
        for (const Checked* component : root->GetAllInChildren<Checked>(true))
            AddFaultsOf(component, source, faults);
    }
}

void AddFaultsOf(Asset* asset, const std::string& source, Faults& faults)
{
    if (const auto* made = dynamic_cast<Template*>(asset))
        AddFaultsOf(made->Root(), source, faults);
    AddFaultsOf(dynamic_cast<const Checked*>(asset), source, faults);
}

} // namespace

void Check(const std::vector<Product>& products, void (*registerTypes)(Types&), Faults& faults,
           const std::function<void(const Scene&, const std::string&)>& inspect)
{
    std::map<std::string_view, const std::string*> sourceOf;
    for (const Product& product : products)
        sourceOf[product.path] = &product.source;

    const Run run;
    registerTypes(Types::Known());
    Assets::Check([&](std::string_view path, const Problem& problem) {
        faults.Add(*sourceOf.at(path), problem.line, problem.text);
    });
    Assets::Open(PackOf(products));
    for (const Product& product : products)
        if (product.kind == "scene")
            LoadScene(product.path, [&](const Scene& scene) {
                AddFaultsOf(scene, product.source, faults);
                inspect(scene, product.source);
            });
        else if (product.kind != "sprite" && product.kind != "sound") // large, and contain no references
            AddFaultsOf(Assets::Load(product.path), product.source, faults);
}

} // namespace content
