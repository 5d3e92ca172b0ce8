/*
 * Draws a contact sheet by running the game itself and photographing people in it. The first word
 * picks a row of kSheets, whose functions supply the entries (a title and something to do to a
 * person) and the models that show them. Draw creates one person for each pair of entry and model,
 * dresses and poses them, runs the entries' actions and pastes the pictures and titles into one
 * image. Between these stages it steps the game by fixed numbers of frames, because landing, poses
 * and movements take time.
 */
#include "app/Game.h"
#include "engine/assets/Assets.h"
#include "engine/platform/Files.h"
#include "engine/render/Camera.h"
#include "engine/render/Texture.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/text/TextRenderer.h"
#include "game/core/names/TrackName.h"
#include "game/items/ItemDraggable.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/data/AnimationsData.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/people/creation/AvatarHeightController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/HandPlacement.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/CategoriesSO.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/placement/containers/ItemsContainer.h"
#include "tools/support/NewPlayer.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <functional>
#include <string_view>

using namespace engine;
using namespace VidorudIvode;

namespace {

constexpr const char* kUsage =
    R"(usage: people-sheet SHEET FILE.png [--with ANIMATION] [--skin COLOR] [--wearing ITEM] [--zoom 3] [NAME...]

Draws people on a contact sheet: one entry for each row of a catalogue, or for those that are named.
  faces, moods   the faces, alone or with their whole bodies
  poses, uses    the poses, and the uses of things in hand
  right, left    everything that people can hold, in that hand
  clothes        all that grown-ups wear below the head, standing, sitting and running
  small-clothes  the same for toddlers and babies
  hats           all that is worn on the head, on every hairdo
  features       all parts of the face, on every skin colour
--with plays another animation first, such as Sit. --skin gives everybody one skin colour, such as Ebony.
--wearing puts an item on everybody first, such as Mittens, and may be repeated.
--zoom draws everything that many times larger.
)";

// The lists below fill this by position or by designated names, and both depend on the order of
// the members. An empty {} is a complete model: the tallest Avatar_Ana, idle.
struct Model {
    const char* kind = "Avatar";
    const char* outfit = "Avatar_Ana";
    float height = 0;      // 0 is the tallest
    const char* pose = ""; // an animation, or a clip that replaces the idle one
    Ref<ItemBaseSO> item;  // worn besides the outfit
};

// The title is also what names on the command line are compared with. The action runs once for
// each model of the sheet, so it must give every person a copy of any thing it hands out.
struct Entry {
    std::string title;
    std::function<void(SavableAvatar&)> show;
};

// The functions are plain pointers, so that the table can be constexpr. They cannot carry captured
// values, which is why the list functions take their choices as template arguments.
struct Sheet {
    std::string_view name;
    std::vector<Entry> (*list)();
    std::vector<Model> (*people)(); // that show each entry
    Rect view;                      // around the bone
    // Multiplied by --zoom before use.
    int pixelsPerUnit;
    int moments; // pictures of each person
    int columns;
    bool allSkins = false; // the skin colours take turns
    const char* bone = "root";
};

void Play(SavableAvatar& person, AnimationData& animation)
{
    AnimationController& controller = *person.GetAnimationController();
    // A person of the wrong age simply keeps the present pose and is still drawn, unlike in PutOn,
    // which leaves the place empty.
    if (animation.IsAgeCategoryCompatible(person.GetAvatarAgeCategory()))
        controller.PlayAnimation(animation);
}

template <AnimationCategory category>
std::vector<Entry> Animations()
{
    std::vector<Entry> entries;
    // An animation found under both states is listed once, as the one for Idle, because that state
    // is searched first.
    for (const AvatarState state : {AvatarState::Idle, AvatarState::Sit})
        for (const Ref<AnimationData>& animation :
             AnimationsDataManager::GetAnimationsData(false).GetAnimations(category, state))
            if (std::ranges::find(entries, animation->Name(), &Entry::title) == entries.end())
                entries.push_back(
                    {std::string(animation->Name()), [animation](SavableAvatar& person) { Play(person, *animation); }});
    return entries;
}

/// Each use of a thing, with the first thing that offers it.
std::vector<Entry> Uses()
{
    std::vector<Entry> entries;
    for (const std::string& path : Assets::List("Assets/Prefabs/Item/Draggables/")) {
        const auto* thing = Assets::Find<Template>(path);
        // The uses are read from a live copy of the thing, not from its template. This copy serves
        // only for reading; the action below makes another for each person.
        Object* sample = thing ? &Copy(thing->Root()) : nullptr;
        if (!sample || !sample->Get<ItemDraggable>())
            continue;
        for (const Ref<AnimationData>& use : sample->Get<ItemDraggable>()->InteractionAnimations()) {
            if (std::ranges::find(entries, use->Name(), &Entry::title) != entries.end())
                continue;
            entries.push_back({std::string(use->Name()), [thing, use](SavableAvatar& person) {
                                   auto& item = *Copy(thing->Root()).Get<ItemDraggable>();
                                   AvatarItemsController& hands = person.GetAnimationController()->Hands();
                                   // Without a placement for the body part that the animation
                                   // uses, the thing goes into the last of the hand containers.
                                   // Either way it is in place before the animation starts.
                                   if (hands.GetHandPlacement(use->BodyPart()))
                                       hands.AddItemToHand(item, use->BodyPart());
                                   else
                                       hands.HandContainers().back()->AddItem(item);
                                   Play(person, *use);
                               }});
        }
        Destroy(*sample);
    }
    // Sorting comes last, so which thing shows a use was already settled by the order of the
    // paths.
    std::ranges::sort(entries, {}, &Entry::title);
    return entries;
}

/// Everything that people can hold, dropped on that hand. Some things go on to the other hand, or into both.
template <AnimatedBodyPart part>
std::vector<Entry> Things()
{
    std::vector<Entry> entries;
    for (const std::string& path : Assets::List("Assets/Prefabs/Item/Draggables/")) {
        const auto* thing = Assets::Find<Template>(path);
        const auto* sample = thing ? thing->Root().Get<ItemDraggable>() : nullptr;
        if (!sample || sample->HasActionOfType<ActionBlockPlacementToHand>())
            continue;
        // Equal names are not merged here, unlike in Uses: two things with one name give two
        // entries, and that name on the command line selects both.
        entries.push_back({sample->Name(), [thing](SavableAvatar& person) {
                               auto& item =
                                   *Copy(thing->Root(), person.GetTransform().Position().XY()).Get<ItemDraggable>();
                               AvatarItemsController& hands = person.GetAnimationController()->Hands();
                               HandPlacementBase* places[] = {hands.GetHandPlacement(part),
                                                              hands.HandContainers().back()->Get<HandPlacementBase>()};
                               // The hand itself is tried first, then the last hand container. The
                               // first that accepts the thing ends the action, so the thing is
                               // never offered to both.
                               for (HandPlacementBase* place : places)
                                   if (place->CanInteractWith(item))
                                       return item.StartInteractionFromOutside(*place);
                               Destroy(item.GetObject()); // it stays on the floor
                           }});
    }
    std::ranges::sort(entries, {}, &Entry::title);
    return entries;
}

// The wardrobe

/// In the order of the catalogue. The ages are those of the items: an item is listed if it suits one of them.
std::vector<Ref<ItemBaseSO>> ItemsOf(const std::function<bool(Category)>& isWanted, AvatarAgeCategory ages)
{
    std::vector<Ref<ItemBaseSO>> items;
    for (const Ref<CategorySO>& category :
         Assets::Find<CategoriesSO>("Scriptable Objects/CategoriesData")->Categories())
        if (isWanted(category->GetCategory()))
            std::ranges::copy_if(category->DressupItems(), std::back_inserter(items),
                                 [&](const auto& item) { return Share(item->Data().avatarAgeCategory, ages); });
    return items;
}

void PutOn(SavableAvatar& person, ItemBaseSO& item)
{
    AttachmentsHandler& outfit = *person.GetAttachmentsHandler();
    if (Share(item.Data().avatarAgeCategory, person.GetAvatarAgeCategory()))
        outfit.SetItem(&item, {.tryRemoveSelectedItem = false});
    else
        person.GetObject().SetActive(false); // an empty place on the sheet
}

template <bool (*isWanted)(Category), AvatarAgeCategory ages>
std::vector<Entry> Items()
{
    std::vector<Entry> entries;
    for (const Ref<ItemBaseSO>& item : ItemsOf(isWanted, ages))
        entries.push_back({item->GetItemID(), [item](SavableAvatar& person) { PutOn(person, *item); }});
    return entries;
}

bool IsOnHead(Category category) { return category == Category::Hat || category == Category::Head_Accessories; }

bool IsOfFace(Category category)
{
    using enum Category;
    constexpr Category kFace[] = {Eyes,      Eyelashes,      Iris,       Eyeshadow,       Brows,      Mouth,
                                  Nose,      Face_Feature,   Face_Paint, Beards,          Beard_Foam, Face_Care,
                                  Face_Mask, Face_Accessory, Glasses,    Stacked_Glasses, Earrings,   Face_Earrings,
                                  Pacifier};
    return std::ranges::find(kFace, category) != std::end(kFace);
}

bool IsBelowHead(Category category)
{
    // Whatever no other test claims counts as clothing. A new category for the face has to be
    // added to kFace, or its items turn up on the clothes sheets. Body is left out because it is
    // the skin, which SetSkin chooses.
    return !IsOnHead(category) && !IsOfFace(category) && !CategoryExtensions::IsHairCategory(category) &&
           category != Category::Body;
}

bool IsHairdo(Category category) { return category == Category::Hair_Full; }
bool IsBody(Category category) { return category == Category::Body; }

std::vector<Model> Three() // long hair and a wide skirt; the shortest grown-up; a toddler
{
    return {{}, {.outfit = "Avatar_Idris", .height = 1}, {"Avatar_Toddler", "Avatar_Nia"}};
}

std::vector<Model> Two() { return {{}, {"Avatar_Toddler", "Avatar_Nia"}}; }

// The slashes make Pose treat this as a clip and not as the name of an animation.
constexpr const char* kRunning = "05miscellaneous/run/stride_left";

std::vector<Model> GrownUps() // short hair, in trousers and in shorts
{
    return {{.outfit = "Avatar_Sam"},
            {.outfit = "Avatar_Sam", .height = 1, .pose = "Sit"},
            {.outfit = "Avatar_Tom", .pose = kRunning}};
}

std::vector<Model> SmallOnes()
{
    constexpr const char* kind = "Avatar_Toddler";
    return {
        {kind, "Avatar_Leo"}, {kind, "Avatar_Leo", 0, "Sit"}, {kind, "Avatar_Leo", 0, kRunning}, {kind, "Avatar_Bo"}};
}

std::vector<Model> Hairdos()
{
    // The number of models follows the catalogue: 20 hairdos make 21 people for each hat. The
    // toddler's place stays empty for a hat that suits grown-ups only.
    std::vector<Model> people{{"Avatar_Toddler", "Avatar_Ivy"}};
    for (const Ref<ItemBaseSO>& hair : ItemsOf(IsHairdo, AvatarAgeCategory::Adult))
        people.push_back({.item = hair});
    return people;
}

std::vector<Model> Skins()
{
    std::vector<Model> people;
    // The skin is part of the model here, so the "features" sheet needs no turns of skin colours.
    // --skin still overrides it, since Draw applies that after the model's item.
    for (const Ref<ItemBaseSO>& body : ItemsOf(IsBody, AvatarAgeCategory::Adult))
        people.push_back({.outfit = "Avatar_Idris", .item = body});
    return people;
}

// After the view come pixels per unit, moments and columns, then allSkins and the bone. The view
// is relative to that bone, so the sheets that use "hips" or "head" have much of it below zero.
constexpr Sheet kSheets[] = {
    {"faces", Animations<AnimationCategory::Emote>, Three, {{-2.5f, 2.6f}, {2.5f, 9}}, 28, 1, 4},
    {"moods", Animations<AnimationCategory::Emote>, Three, {{-3.4f, -0.6f}, {3.4f, 8.6f}}, 24, 1, 4},
    {"uses", Uses, Three, {{-3.4f, -0.6f}, {3.8f, 8.6f}}, 22, 2, 2},
    {"right", Things<AnimatedBodyPart::RightArm>, Two, {{-3.4f, -0.6f}, {3.4f, 8.6f}}, 20, 1, 8},
    {"left", Things<AnimatedBodyPart::LeftArm>, Two, {{-3.4f, -0.6f}, {3.4f, 8.6f}}, 20, 1, 8},
    {"poses", Animations<AnimationCategory::Pose>, Three, {{-3.4f, -2}, {3.4f, 8.6f}}, 24, 2, 2},
    {"clothes",
     Items<IsBelowHead, AvatarAgeCategory::Adult>,
     GrownUps,
     {{-2.4f, -2.8f}, {2.4f, 2.8f}},
     26,
     1,
     5,
     true,
     "hips"},
    {"small-clothes",
     Items<IsBelowHead, AvatarAgeCategory::Toddler | AvatarAgeCategory::Baby>,
     SmallOnes,
     {{-1.6f, -1.5f}, {1.6f, 1.9f}},
     36,
     1,
     4,
     true,
     "hips"},
    {"hats",
     Items<IsOnHead, AvatarAgeCategory::Adult>,
     Hairdos,
     {{-2.7f, -0.6f}, {2.7f, 5.6f}},
     18,
     1,
     1,
     true,
     "head"},
    {"features",
     Items<IsOfFace, AvatarAgeCategory::Adult>,
     Skins,
     {{-1.9f, -0.9f}, {1.9f, 3.6f}},
     24,
     1,
     2,
     false,
     "head"},
};

constexpr float kSpacing = 30; // between people, so that they leave each other alone
constexpr float kAboveRoom = 300;
// At 60 frames a second this is 1.25 seconds, and the pause between moments about a third of a
// second.
constexpr int kFramesBefore = 75;  // until all have settled in their poses
constexpr int kFramesBetween = 19; // from moment to moment
// Not multiplied by --zoom.
constexpr int kTitleHeight = 22;   // in pixels

AnimationData* FindAnimation(const std::string& name)
{
    // Gives null for an unknown name. Pose uses the result unchecked, so main tests the name given
    // with --with beforehand, and the names in the models must exist.
    return Assets::Find<AnimationData>("Scriptable Objects/Animations/" + name);
}

SavableAvatar& AddPerson(size_t index, const Model& model)
{
    // The index alone decides the place: person 4 stands at x = 120.
    const Vec2 at{static_cast<float>(index) * kSpacing, kAboveRoom};
    auto& person = *Copy(Assets::Find<Template>(model.kind)->Root(), at).Get<SavableAvatar>();
    person.GetAttachmentsHandler()->LoadAvatar(model.outfit);
    AvatarHeightController::SetHeight(&person.GetAttachmentsHandler()->GetSkeleton(), model.height, nullptr, 1);
    return person;
}

void SetSkin(SavableAvatar& person, size_t index, std::string_view color)
{
    const std::vector<Ref<ItemBaseSO>> bodies = ItemsOf(IsBody, person.GetAvatarAgeCategory());
    const auto named =
        std::ranges::find_if(bodies, [&](const auto& body) { return body->GetItemID().ends_with(color); });
    // The test for an empty colour is needed because every id ends with an empty string, which
    // would give everybody the first body. An unknown colour falls back to taking turns: with 5
    // bodies, person 7 gets number 2. The age must have at least one body.
    PutOn(person, color.empty() || named == bodies.end() ? *bodies[index % bodies.size()] : **named);
}

void Pose(SavableAvatar& person, const std::string& pose)
{
    // A name with a slash is a clip and goes straight onto the idle track; any other is an
    // animation asset, played under the rules of Play. An empty name changes nothing.
    if (pose.find('/') != pose.npos)
        person.GetAttachmentsHandler()->GetSkeleton().GetTracks().Play(TrackNameIndexExtensions::Index(TrackName::Idle),
                                                                       pose, true);
    else if (!pose.empty())
        Play(person, *FindAnimation(pose));
}

struct Options {
    std::string first; // animation
    std::string skin;
    std::vector<std::string> wearing;
    int zoom = 1;
};

Image Draw(town::Game& game, const Sheet& sheet, const std::vector<Entry>& entries, const Options& options)
{
    const auto step = [&](int frames) {
        for (int frame = 0; frame < frames; ++frame)
            game.Step(1 / 60.0);
    };
    const std::vector<Model> models = sheet.people();
    std::vector<SavableAvatar*> people;
    // All models of the first entry come first, then those of the second. Person i therefore shows
    // entry i / models.size() as model i % models.size(), and the code below relies on this.
    while (people.size() < entries.size() * models.size())
        people.push_back(&AddPerson(people.size(), models[people.size() % models.size()]));
    step(35); // hands take nothing just after a landing
    for (size_t i = 0; i < people.size(); ++i) {
        const Model& model = models[i % models.size()];
        if (model.item)
            PutOn(*people[i], *model.item);
        // This follows the model's item, so a skin asked for with --skin wins over a body worn as
        // that item.
        if (sheet.allSkins || !options.skin.empty())
            SetSkin(*people[i], i, options.skin);
        // The search covers only items for this person's age. PutOn would hide a person whom the
        // item does not suit; this way such a person just goes without it.
        for (const std::string& id : options.wearing)
            for (const Ref<ItemBaseSO>& item :
                 ItemsOf([](Category) { return true; }, people[i]->GetAvatarAgeCategory()))
                if (item->GetItemID() == id)
                    PutOn(*people[i], *item);
        Pose(*people[i], options.first.empty() ? model.pose : options.first);
    }
    // Gives the animation of --with two thirds of a second to get going before the entry's own
    // action is laid over it.
    if (!options.first.empty())
        step(40);
    for (size_t i = 0; i < people.size(); ++i)
        entries[i / models.size()].show(*people[i]);

    auto& camera = NewObject("Camera of the sheet").Add<Camera>();
    // The same colour as the ground of the whole image below, so that pictures, titles and empty
    // places merge without visible edges.
    camera.background = Color{245 / 255.0f, 232 / 255.0f, 212 / 255.0f, 1};
    const auto picture = [&](const Rect& view, int width, int height) {
        camera.GetTransform().SetPosition(view.Center());
        // The camera's size is half the height of its view.
        camera.SetSize(view.Height() / 2);
        return camera.Render(width, height)->Read();
    };
    const auto pixels = [&](float units) {
        return static_cast<int>(units * static_cast<float>(sheet.pixelsPerUnit * options.zoom));
    };
    const int width = pixels(sheet.view.Width()), height = pixels(sheet.view.Height());
    // A person's moments lie side by side within the entry. On the "uses" sheet 7.2 units at 22
    // pixels give a width of 158, so an entry of 3 models with 2 moments is 948 pixels wide.
    const int entryWidth = width * static_cast<int>(models.size()) * sheet.moments;
    const int rowHeight = height + kTitleHeight;
    // Rounds up, so that a last row that is only partly filled has room: 10 entries in 4 columns
    // need (10 + 3) / 4 = 3 rows. With fewer entries than columns the image becomes narrower
    // instead.
    const int rows = (static_cast<int>(entries.size()) + sheet.columns - 1) / sheet.columns;
    Image whole(entryWidth * std::min(sheet.columns, static_cast<int>(entries.size())), rowHeight * rows,
                {245, 232, 212, 255});
    const auto paste = [&](const Image& image, size_t entry, int x, int y) {
        const int index = static_cast<int>(entry);
        // Rows are counted from the bottom of the image, so the first entry gets the greatest y.
        // With 10 entries in 4 columns, entry 0 starts at two row heights and entry 9 at zero, in
        // the second column.
        whole.Paste(image, index % sheet.columns * entryWidth + x, (rows - 1 - index / sheet.columns) * rowHeight + y);
    };

    auto& title = NewObject("Title").Add<TextRenderer>();
    // At 20 pixels to the unit this view has the proportions of the strip it is rendered into, so
    // the letters are not stretched. It lies to the left of the first person.
    const Rect titleView = Rect::At({-100, kAboveRoom}, Vec2(static_cast<float>(entryWidth), kTitleHeight) / 20);
    title.GetTransform().SetPosition(titleView.Center());
    title.SetSize(titleView.Size());
    title.SetStyle({.size = 40, .bold = true, .wraps = false, .alignment = {0.01f, 0.5f}});
    title.SetColor(Color{0.2f, 0.13f, 0.3f, 1});
    step(kFramesBefore);
    // The pause belongs to the loop's increment, so the first moment is taken right after the
    // settling time.
    for (int moment = 0; moment < sheet.moments; ++moment, step(kFramesBetween))
        for (size_t i = 0; i < people.size(); ++i) {
            Skeleton& figure = people[i]->GetAttachmentsHandler()->GetSkeleton();
            // Looked up anew for each moment, so that the view follows a person whose bone has
            // moved since the last picture.
            const Vec2 bone = figure.BonePosition(figure.Data()->FindBone(sheet.bone)).XY();
            // With 2 moments, the second picture of the second model goes to column 1 * 2 + 1 = 3.
            const int column = static_cast<int>(i % models.size()) * sheet.moments + moment;
            paste(picture({sheet.view.min + bone, sheet.view.max + bone}, width, height), i / models.size(),
                  column * width, 0);
        }
    for (size_t i = 0; i < entries.size(); ++i) {
        // One text object serves all titles, so each must be rendered before the next is set. The
        // strip goes above the figures, at the height where their pictures end.
        title.SetText(entries[i].title);
        paste(picture(titleView, entryWidth, kTitleHeight), i, 0, height);
    }
    return whole;
}

// The comma operator prints first and then yields 2, the exit code of every failure.
int Fail(const std::string& text) { return std::fprintf(stderr, "%s\n%s", text.c_str(), kUsage), 2; }

} // namespace

int main(int count, char** words)
{
    std::vector<std::string> names(words + 1, words + count);
    const auto sheet = std::ranges::find(kSheets, names.empty() ? "" : names[0], &Sheet::name);
    // Checked before the game starts, so a wrong call fails at once. Without words the search is
    // for an empty name, which no sheet has.
    if (names.size() < 2 || sheet == std::end(kSheets))
        return Fail("which sheet, and which file?");
    const std::string file = names[1];
    names.erase(names.begin(), names.begin() + 2);

    town::Game game(NewPlayerOptions("VerurEvezMain"));
    for (int frame = 0; frame < 10; ++frame) // a loaded room first moves hidden things into view
        game.Step(1 / 60.0);
    Options options;
    // Options take one value each, so two words are removed at a time. They must stand before the
    // names: the first word without dashes ends the loop.
    for (; names.size() > 1 && names[0].starts_with("--"); names.erase(names.begin(), names.begin() + 2))
        if (names[0] == "--with")
            options.first = names[1];
        else if (names[0] == "--skin")
            options.skin = names[1];
        else if (names[0] == "--wearing")
            options.wearing.push_back(names[1]);
        else if (names[0] == "--zoom")
            options.zoom = std::clamp(std::atoi(names[1].c_str()), 1, 8);
        else
            return Fail("there is no option " + names[0]);
    if (!options.first.empty() && !FindAnimation(options.first))
        return Fail("there is no animation " + options.first);
    std::vector<Entry> entries = sheet->list();
    // Names must match titles exactly. The entries keep the order of the sheet, and a name that
    // matches nothing is passed over if another one matches.
    if (!names.empty())
        std::erase_if(entries, [&](const Entry& entry) { return std::ranges::count(names, entry.title) == 0; });
    // Draw needs at least one entry, as the width of its image depends on their number.
    if (entries.empty())
        return Fail("nothing has such a name");
    const std::vector<char> png = Draw(game, *sheet, entries, options).ToPng(Image::Alpha::Drop);
    const std::error_code error = Files::Write(file, {png.data(), png.size()});
    game.Quit();
    return error ? Fail(file + ": " + error.message()) : 0;
}
