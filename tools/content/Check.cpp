#include "tools/content/Check.h"

#include "engine/assets/Assets.h"
#include "engine/assets/Checked.h"
#include "engine/core/PerRun.h"
#include "engine/reflection/Records.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/scene/Types.h"

#include <map>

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

void AddFaultsOf(const Checked* thing, const std::string& source, Faults& faults)
{
    for (const std::string& fault : thing ? thing->FindFaults() : std::vector<std::string>())
        faults.Add(source, 0, fault);
}

void AddFaultsOf(const Scene& scene, const std::string& source, Faults& faults)
{
    for (const Object* root : scene.Roots())
        for (const Checked* component : root->GetAllInChildren<Checked>(true))
            AddFaultsOf(component, source, faults);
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
            AddFaultsOf(dynamic_cast<Checked*>(Assets::Load(product.path)), product.source, faults);
}

} // namespace content
