/*
 * Times how long the pose panel takes to open for an avatar with fifteen worn pieces, and counts
 * the garment objects that each opening adds to the scene. An iteration starts a new game, copies
 * in an avatar, dresses it by item name and then opens the panel twice. The frames stepped between
 * these stages let each one take effect before the next relies on it. Read the counters: the
 * benchmark's own time also includes starting the game.
 */
#include "app/Game.h"
#include "engine/assets/Assets.h"
#include "engine/render/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/ui/Control.h"
#include "game/people/SavableAvatar.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/poses/InfluencerModeController.h"
#include "tools/support/NewPlayer.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>

using namespace engine;
using namespace VidorudIvode;

namespace {

constexpr const char* kWornPieces[] = {"Tee_Rocket",    "Jeans",    "Socks",  "Sneaker",    "Cap",
                                       "Glasses_Round", "Raincoat", "Belt",   "Scarf",      "Studs",
                                       "Gloves",        "Watch",    "Pearls", "FairyWings", "Stethoscope"};

/// Every garment of the scene, the hidden ones too.
double GarmentCount(const Scene& scene)
{
    // Goes by name among the root objects, so a garment that hangs under a parent is not counted.
    return static_cast<double>(std::ranges::count_if(
        scene.Roots(), [](const Object* root) { return root->Name().starts_with("StylingItem"); }));
}

/// Opens the panel on the page of worn pieces, twice. Each garment's icon takes one new garment.
void OpenPanelForFifteenPieces(benchmark::State& state)
{
    for (auto _ : state) {
        town::Game game{NewPlayerOptions("VerurEvezMain")};
        const auto step = [&](int frames) {
            for (int frame = 0; frame < frames; ++frame)
                game.Step(1 / 60.0);
        };
        step(4);
        auto& avatar = *Copy(Assets::Find<Template>("Avatar")->Root(), {0, -9, 0}).Get<SavableAvatar>();
        step(4);
        for (const std::string id : kWornPieces)
            avatar.GetAttachmentsHandler()->SetItem(Assets::Find<ItemBaseSO>("Wardrobe/Items/" + id));

        // The graphics context and the pictures are there before a player can tap anybody.
        Screen::Read();
        auto& panel = *InfluencerMode::InfluencerModeController::Instance();
        for (const std::string time : {"first", "second"}) {
            const double before = GarmentCount(avatar.GetScene());
            const auto began = std::chrono::steady_clock::now();
            panel.OpenAnimationSelection(avatar, true);
            panel.GetObject().FindChild("Bar/Undress")->Get<Button>()->Click();
            step(1); // all the work is in this frame
            const std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - began;
            state.counters[time + "_ms"] = took.count();
            state.counters[time + "_icons"] = GarmentCount(avatar.GetScene()) - before;
            panel.ToggleInfluencerMode(false, false);
            // Half a second of game time, outside the measured span, lets the closed panel settle
            // before the next count of garments.
            step(30);
        }
        game.Quit();
    }
}
// The counters are assigned, not summed, so a further iteration would overwrite the figures of
// this one.
BENCHMARK(OpenPanelForFifteenPieces)->Unit(benchmark::kMillisecond)->Iterations(1);

} // namespace
