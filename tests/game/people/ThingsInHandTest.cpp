// What people do with each thing of the town when it is given to them.

#include "engine/assets/Assets.h"
#include "game/people/hands/MouthPlacement.h"
#include "tests/support/Hands.h"

#include <map>
#include <set>

using namespace VidorudIvode;

namespace {

/// The use of these is to be carried, worn, built with, tapped or brought to something else.
const std::set<std::string, std::less<>> kSimplyHeld = {
    "Accordion",   "Bag",        "Basket",        "Block",         "BoutiqueBag",  "Brick",        "Briefcase",
    "CardFile",    "Clay",       "ClockWeight",   "Clutch",        "CraftPaper",   "Crutch",       "CuttingBoard",
    "DroneParcel", "EggBox",     "FirstAid",      "FlatBalloon",   "FoamDollop",   "FoldedTowels", "FuelPump",
    "Fuse",        "Handbag",    "Keyboard",      "LifeRing",      "LockerKey",    "Log",          "LunchBag",
    "MakeupBox",   "MixingBowl", "MonitorCamera", "MonitorScreen", "NailPolish",   "OxygenMask",   "PaintPot",
    "Palette",     "Plaster",    "FunPlaster",    "PaperBag",      "PaperRoll",    "Plate",        "Purse",
    "Rope",        "Saucepan",   "SausagePot",    "Scissors",      "Seed",         "ShavingBowl",  "ShockPad",
    "ShoeBox",     "Skateboard", "Sled",          "SpeakerCable",  "Suitcase",     "TakeAwayBox",  "Thread",
    "Toaster",     "ToolCase",   "Toothpaste",    "Umbrella",      "WhippedCream", "WrappingRoll"};

// Hands one thing of each kind to grown-ups and then toddlers, and checks that it starts an item
// animation or is listed in kSimplyHeld. Kinds picks a prefab per kind, PlaceFor finds where a
// person would take it, and the test works through the kinds in batches, one thing per person.
// After each batch the things are destroyed and every item animation must have ended, because the
// same people serve the next batch.
class ThingsInHandTest : public Hands {
protected:
    // Takes the text between the last underscore and the first dot of the file name. In
    // "I_3133_0_CraftPaper.prefab" these are at 8 and 19, so 10 characters from position 9 give
    // "CraftPaper".
    static std::string KindOf(const std::string& path)
    {
        const std::string name = path.substr(path.rfind('/') + 1);
        return name.substr(name.rfind('_') + 1, name.find('.') - name.rfind('_') - 1);
    }

    /// One thing of each kind, by its kind.
    static std::map<std::string, const engine::Template*> Kinds()
    {
        std::map<std::string, const engine::Template*> kinds;
        // Where several prefabs share a kind, try_emplace keeps the first one listed and ignores
        // the rest.
        for (const std::string& path : engine::Assets::List("Assets/Prefabs/Item/Draggables/"))
            if (path.find("/I_") != path.npos)
                kinds.try_emplace(KindOf(path), engine::Assets::Find<engine::Template>(path));
        return kinds;
    }

    /// Where the person takes it: the mouth, a hand or both arms. Null if nowhere.
    static PlacementBase* PlaceFor(Item& item, const Person& to)
    {
        // The order decides: a thing that both the mouth and a hand accept is tried at the mouth.
        engine::Object& avatar = to.GetObject();
        for (const char* path : {"Figure/Head/Mouth/Place", "RightHand/Items", "Arms/Items"})
            if (auto* place = avatar.FindChild(path)->Get<PlacementBase>(); place->CanInteractWith(item))
                return place;
        return nullptr;
    }
};

TEST_F(ThingsInHandTest, EachIsUsedByGrownUpsAndToddlersOrSimplyHeld)
{
    const std::map<std::string, const engine::Template*> kinds = Kinds();
    // Without a lower bound, an empty or shortened listing would let the loops below pass with
    // little or nothing checked.
    ASSERT_GT(kinds.size(), 300u);
    constexpr float kApart = 40;
    for (const char* age : {"Avatar", "Avatar_Toddler"}) {
        SCOPED_TRACE(age);
        std::vector<Person*> people;
        for (size_t i = 0; i < 60; ++i) {
            // People stand in a row 40 apart, from x = 0 to x = 2360 for the sixtieth.
            const Vec2 at{kApart * static_cast<float>(i), 400};
            people.push_back(engine::Copy(engine::Assets::Find<engine::Template>(age)->Root(), at).Get<Person>());
        }
        // The iterator advances only in the inner loop, by up to 60 kinds a round. With 301 kinds
        // there would be six rounds, the last with a single thing, so later loops count things,
        // not people.
        for (auto kind = kinds.begin(); kind != kinds.end();) {
            std::vector<std::pair<std::string, engine::Ref<Item>>> things; // one for each person
            for (const Person* who : people)
                if (kind != kinds.end()) {
                    things.emplace_back(kind->first, engine::Copy(kind->second->Root(), Place(*who)).Get<Item>());
                    ++kind;
                }
            play.Frames(2);
            // Thing i belongs to person i. A thing that nobody can take has its name cleared
            // instead of being removed, which keeps the two lists aligned.
            for (size_t i = 0; i < things.size(); ++i)
                if (PlacementBase* place = PlaceFor(*things[i].second, *people[i]))
                    things[i].second->StartInteractionFromOutside(*place);
                else
                    things[i].first.clear(); // not for hands
            Step(0.9);
            for (size_t i = 0; i < things.size(); ++i)
                if (const auto& [name, thing] = things[i]; !name.empty())
                    EXPECT_TRUE(people[i]->IsAnimationActive(TrackName::Item) || kSimplyHeld.contains(name))
                        << "Nobody uses a " << name
                        << ": give it a use (docs/hands.md), or list it in kSimplyHeld if it is only carried";
            // The reference is tested first because a thing may already be gone after its use.
            for (const auto& [name, thing] : things)
                if (thing)
                    thing->DestroyItem(false, false);
            Step(4); // chewing gum lasts longest
            // An animation still running here would also make the next kind given to that person
            // look used.
            for (size_t i = 0; i < things.size(); ++i)
                EXPECT_FALSE(people[i]->IsAnimationActive(TrackName::Item)) << things[i].first << " is gone";
        }
        // Clears the row before the toddlers are placed at the same positions.
        for (const Person* who : people)
            engine::Destroy(who->GetObject());
    }
}

} // namespace
