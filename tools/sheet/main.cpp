#include "app/Game.h"
#include "bench/NewPlayer.h"
#include "engine/assets/Assets.h"
#include "engine/platform/Files.h"
#include "engine/render/Camera.h"
#include "engine/render/Texture.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/text/TextRenderer.h"
#include "game/items/ItemDraggable.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/data/AnimationsData.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/people/creation/AvatarHeightController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>
#include <cstdio>
#include <functional>
#include <string_view>

using namespace engine;
using namespace VidorudIvode;

namespace {

constexpr const char* kUsage = R"(usage: people-sheet SHEET FILE.png [--with ANIMATION] [NAME...]

Draws people on a contact sheet: one entry for each animation of the catalogue, or for those that are named.
SHEET is faces, moods (faces with their whole bodies), poses or uses (of things in hand). --with plays another animation
first, such as Sit.
)";

/// Long hair and a wide skirt; the shortest grown-up; a toddler.
constexpr struct {
    const char* kind;
    const char* outfit;
    float height;
} kPeople[] = {{"Avatar", "Avatar_Ana", 0}, {"Avatar", "Avatar_Idris", 1}, {"Avatar_Toddler", "Avatar_Nia", 0}};

struct Entry {
    std::string title;
    std::function<void(SavableAvatar&)> show;
};

struct Sheet {
    std::string_view name;
    std::vector<Entry> (*list)();
    Rect view; // around the feet of a grown-up
    int pixelsPerUnit;
    int moments; // pictures of each person
    int columns;
};

void Play(SavableAvatar& person, AnimationData& animation)
{
    AnimationController& controller = *person.GetAnimationController();
    if (animation.IsAgeCategoryCompatible(person.GetAvatarAgeCategory()))
        controller.PlayAnimation(animation);
}

template <AnimationCategory category>
std::vector<Entry> Animations()
{
    std::vector<Entry> entries;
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
        Object* sample = thing ? &Copy(thing->Root()) : nullptr;
        if (!sample || !sample->Get<ItemDraggable>())
            continue;
        for (const Ref<AnimationData>& use : sample->Get<ItemDraggable>()->InteractionAnimations()) {
            if (std::ranges::find(entries, use->Name(), &Entry::title) != entries.end())
                continue;
            entries.push_back({std::string(use->Name()), [thing, use](SavableAvatar& person) {
                                   person.SetRandomItemID(); // animations know their item by the person's id
                                   auto& item = *Copy(thing->Root()).Get<ItemDraggable>();
                                   AvatarItemsController& hands = person.GetAnimationController()->Hands();
                                   if (hands.GetHandPlacement(use->BodyPart()))
                                       hands.AddItemToHand(item, use->BodyPart());
                                   else
                                       hands.HandContainers().back()->AddItem(item);
                                   Play(person, *use);
                               }});
        }
        Destroy(*sample);
    }
    std::ranges::sort(entries, {}, &Entry::title);
    return entries;
}

constexpr Sheet kSheets[] = {
    {"faces", Animations<AnimationCategory::Emote>, {{-2.5f, 2.6f}, {2.5f, 9}}, 28, 1, 4},
    {"moods", Animations<AnimationCategory::Emote>, {{-3.4f, -0.6f}, {3.4f, 8.6f}}, 24, 1, 4},
    {"uses", Uses, {{-3.4f, -0.6f}, {3.8f, 8.6f}}, 22, 2, 2},
    {"poses", Animations<AnimationCategory::Pose>, {{-3.4f, -2}, {3.4f, 8.6f}}, 24, 2, 2},
};

constexpr float kSpacing = 30; // between people, so that they leave each other alone
constexpr float kAboveRoom = 300;
constexpr int kFramesBefore = 75;  // until all have settled in their poses
constexpr int kFramesBetween = 19; // from moment to moment
constexpr int kTitleHeight = 22;   // in pixels

SavableAvatar& AddPerson(size_t index)
{
    const auto& [kind, outfit, height] = kPeople[index % std::size(kPeople)];
    const Vec2 at{static_cast<float>(index) * kSpacing, kAboveRoom};
    auto& person = *Copy(Assets::Find<Template>(kind)->Root(), at).Get<SavableAvatar>();
    person.GetAttachmentsHandler()->LoadAvatar(outfit);
    AvatarHeightController::SetHeight(&person.GetAttachmentsHandler()->GetSkeleton(), height, nullptr, 1);
    return person;
}

Image Draw(town::Game& game, const Sheet& sheet, const std::vector<Entry>& entries, AnimationData* first)
{
    const auto step = [&](int frames) {
        for (int frame = 0; frame < frames; ++frame)
            game.Step(1 / 60.0);
    };
    std::vector<SavableAvatar*> people;
    while (people.size() < entries.size() * std::size(kPeople))
        people.push_back(&AddPerson(people.size()));
    step(5);
    if (first) {
        for (SavableAvatar* person : people)
            Play(*person, *first);
        step(40);
    }
    for (size_t i = 0; i < people.size(); ++i)
        entries[i / std::size(kPeople)].show(*people[i]);

    auto& camera = NewObject("Camera of the sheet").Add<Camera>();
    camera.background = Color{245 / 255.0f, 232 / 255.0f, 212 / 255.0f, 1};
    const auto picture = [&](const Rect& view, int width, int height) {
        camera.GetTransform().SetPosition(view.Center());
        camera.SetSize(view.Height() / 2);
        return camera.Render(width, height)->Read();
    };
    const auto pixels = [&](float units) { return static_cast<int>(units * static_cast<float>(sheet.pixelsPerUnit)); };
    const int width = pixels(sheet.view.Width()), height = pixels(sheet.view.Height());
    const int entryWidth = width * static_cast<int>(std::size(kPeople)) * sheet.moments;
    const int rowHeight = height + kTitleHeight;
    const int rows = (static_cast<int>(entries.size()) + sheet.columns - 1) / sheet.columns;
    Image whole(entryWidth * std::min(sheet.columns, static_cast<int>(entries.size())), rowHeight * rows,
                {245, 232, 212, 255});
    const auto paste = [&](const Image& image, size_t entry, int x, int y) {
        const int index = static_cast<int>(entry);
        whole.Paste(image, index % sheet.columns * entryWidth + x, (rows - 1 - index / sheet.columns) * rowHeight + y);
    };

    auto& title = NewObject("Title").Add<TextRenderer>();
    const Rect titleView = Rect::At({-100, kAboveRoom}, Vec2(static_cast<float>(entryWidth), kTitleHeight) / 20);
    title.GetTransform().SetPosition(titleView.Center());
    title.SetSize(titleView.Size());
    title.SetStyle({.size = 40, .bold = true, .wraps = false, .alignment = {0.01f, 0.5f}});
    title.SetColor(Color{0.2f, 0.13f, 0.3f, 1});
    step(kFramesBefore);
    for (int moment = 0; moment < sheet.moments; ++moment, step(kFramesBetween))
        for (size_t i = 0; i < people.size(); ++i) {
            const Vec2 feet = people[i]->GetTransform().Position().XY();
            const int column = static_cast<int>(i % std::size(kPeople)) * sheet.moments + moment;
            paste(picture({sheet.view.min + feet, sheet.view.max + feet}, width, height), i / std::size(kPeople),
                  column * width, 0);
        }
    for (size_t i = 0; i < entries.size(); ++i) {
        title.SetText(entries[i].title);
        paste(picture(titleView, entryWidth, kTitleHeight), i, 0, height);
    }
    return whole;
}

int Fail(const std::string& text) { return std::fprintf(stderr, "%s\n%s", text.c_str(), kUsage), 2; }

} // namespace

int main(int count, char** words)
{
    std::vector<std::string> names(words + 1, words + count);
    const auto sheet = std::ranges::find(kSheets, names.empty() ? "" : names[0], &Sheet::name);
    if (names.size() < 2 || sheet == std::end(kSheets))
        return Fail("which sheet, and which file?");
    const std::string file = names[1];
    names.erase(names.begin(), names.begin() + 2);

    town::Game game(NewPlayerOptions("VerurEvezMain"));
    game.Step(1 / 60.0);
    AnimationData* first = nullptr;
    if (names.size() > 1 && names[0] == "--with") {
        first = Assets::Find<AnimationData>("Scriptable Objects/Animations/" + names[1]);
        names.erase(names.begin(), names.begin() + 2);
    }
    std::vector<Entry> entries = sheet->list();
    if (!names.empty())
        std::erase_if(entries, [&](const Entry& entry) { return std::ranges::count(names, entry.title) == 0; });
    if (entries.empty())
        return Fail("nothing has such a name");
    const std::vector<char> png = Draw(game, *sheet, entries, first).ToPng(Image::Alpha::Drop);
    const std::error_code error = Files::Write(file, {png.data(), png.size()});
    game.Quit();
    return error ? Fail(file + ": " + error.message()) : 0;
}
