#include "engine/core/Log.h"
#include "engine/input/Touches.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "game/doors/DoorActions.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemEvents.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/ScrollController.h"
#include "game/people/bar/AvatarSelectionSpawner.h"
#include "game/people/bar/SelectionBarController.h"
#include "game/saving/SavableItem.h"
#include "game/scenes/SceneNamesExtensions.h"
#include "game/scenes/ScenesManagement.h"
#include "tests/support/Town.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <array>
#include <cstdlib>
#include <random>
#include <set>

using engine::Ref;
using engine::Touches;
using engine::Vec2;
using namespace VidorudIvode;

namespace {

template <class T>
std::vector<T*> AllInScene()
{
    std::vector<T*> found;
    for (const engine::Object* root : engine::Scenes::Active().Roots())
        std::ranges::copy(root->GetAllInChildren<T>(), std::back_inserter(found));
    return found;
}

/// Four fingers that tap, carry things onto each other, and take people to doors while the others still play,
/// on a device that stalls now and then.
///
/// Features need not tell it what they make or use up: it books every item that it sees in a room, and every call of
/// `DestroyItem`. A feature that keeps items in a record of its own must teach `Town::Census` to look there.
class WildPlayTest : public Town, public testing::WithParamInterface<int> {
protected:
    void PlayFor(int frames)
    {
        for (int frame = 0; frame < frames; ++frame) {
            KeepBooks();
            if (!SceneNamesExtensions::IsAreaScene(ScenesManagement::GetActiveSceneNameEnum()) || Chance(900))
                ScenesManagement::Instance()->LoadScene(Pick(rooms));
            else
                for (int id = 0; id < std::ssize(fingers); ++id)
                    Move(id);
            if (AvatarSelectionSpawner* bar = AvatarSelectionSpawner::Instance(); bar && Chance(150))
                bar->GetSelectionBarController().ToggleSelectionBar();
            Chance(40) ? play->SlowFrames(1) : Frames(1);
        }
        for (int id = 0; id < std::ssize(fingers); ++id)
            Lift(id);
        for (int frame = 0; frame < 240; ++frame) {
            KeepBooks();
            Frames(1);
        }
    }

    const std::vector<std::string> rooms = AllRooms();
    std::mt19937 random{static_cast<unsigned>(GetParam())};
    std::set<std::string> seen, usedUp;

private:
    struct Finger {
        Vec2 pixel;
        Ref<engine::Object> target; // else `pixel` is approached
        Vec2 aim;
        int age = 0, life = 0;
    };

    bool Chance(unsigned oneIn) { return random() % oneIn == 0; }
    template <class T>
    T Pick(const std::vector<T>& list)
    {
        return list.empty() ? T() : list[random() % list.size()];
    }
    Vec2 AnyPixel()
    {
        std::uniform_real_distribution<float> share(0.02f, 0.98f);
        return engine::Screen::Size() * Vec2{share(random), 0.85f * share(random)}; // below the top buttons
    }

    void KeepBooks()
    {
        if (!watched && (watched = ItemEvents::Instance()))
            watched->OnItemDestroy.Add(this, [this](ItemBase& item) {
                if (const SavableItem* savable = item.GetSavableItem(); savable && !item.IsAvatar())
                    usedUp.insert(savable->OriginalID());
            });
        if (Chance(20) && !ScenesManagement::Instance()->IsLoading())
            for (SavableItem* item : AllInScene<SavableItem>())
                if (item->HasItemID())
                    seen.insert(item->OriginalID());
    }

    ItemDraggable* AnyInView(bool person)
    {
        std::vector<ItemDraggable*> items = AllInScene<ItemDraggable>();
        std::erase_if(items, [&, view = engine::Camera::Main()->View()](const ItemDraggable* item) {
            return (person && !item->IsAvatar()) || !view.Contains(item->GetTransform().Position().XY());
        });
        return Pick(items);
    }

    void Press(int id)
    {
        Finger& finger = fingers[id];
        if (ScrollController* scroll = ScrollController::Instance(); scroll && Chance(12))
            if (const ItemDraggable* item = Pick(AllInScene<ItemDraggable>()))
                scroll->SetCameraXPos(item->GetTransform().Position().x);
        const ItemDraggable* item = Chance(4) ? nullptr : AnyInView(Chance(3));
        finger = {.pixel = item ? engine::Camera::Main()->WorldToScreen(item->GetBoundsCollider()->GetCenterPos())
                                : AnyPixel(),
                  .aim = AnyPixel(),
                  .life = Chance(4) ? 3 : 20 + static_cast<int>(random() % 40)};
        const ActionLoadScene* door =
            item && item->IsAvatar() && Chance(3) ? Pick(AllInScene<ActionLoadScene>()) : nullptr;
        if (door)
            finger.target = door->GetObject();
        else if (const ItemDraggable* other = Chance(3) ? nullptr : AnyInView(Chance(2)))
            finger.target = other->GetObject();
        Touches::Down(id, finger.pixel);
    }

    void Move(int id)
    {
        Finger& finger = fingers[id];
        if (!Touches::Find(id))
            return Chance(6) ? Press(id) : void();
        if (++finger.age > finger.life)
            return Lift(id);
        if (finger.age < 5)
            return;
        if (finger.target) {
            const Vec2 goal = finger.target->GetTransform().Position().XY() + Vec2{0, 1.5f};
            if (!engine::Camera::Main()->View().Contains(goal) && ScrollController::Instance())
                ScrollController::Instance()->SetCameraXPos(goal.x);
            finger.aim = engine::Camera::Main()->WorldToScreen(goal);
        }
        finger.pixel = Lerp(finger.pixel, finger.aim, 0.3f);
        Touches::Move(id, finger.pixel);
    }

    void Lift(int id)
    {
        if (Touches::Find(id))
            Touches::Up(id, fingers[id].pixel);
    }

    std::array<Finger, 4> fingers;
    Ref<ItemEvents> watched;
};

/// WILD_SEEDS=200 makes a long test of it.
int SeedCount()
{
    const char* wanted = std::getenv("WILD_SEEDS");
    return wanted ? std::atoi(wanted) : 6;
}

} // namespace

INSTANTIATE_TEST_SUITE_P(Seeds, WildPlayTest, testing::Range(0, SeedCount()));

TEST_P(WildPlayTest, NothingIsLostOrDoubled)
{
    for (const char* room : {"ZinnabelFirstFloor", "ParkAreaMain"})
        Start(room); // the first visit restocks the collection and the food truck under new ids
    Start(rooms[GetParam() * 5 % rooms.size()]);
    std::string errors;
    engine::Log::OnLine().Add(this, [&](const engine::LogLine& line) {
        if (line.kind == engine::LogKind::Error)
            errors += line.text + "\n";
    });
    std::ranges::copy(Census(), std::inserter(seen, seen.end()));
    PlayFor(3000);
    Start("MainMap");

    const std::vector<std::string> after = Census();
    const auto doubled = std::ranges::adjacent_find(after);
    EXPECT_TRUE(doubled == after.end()) << *doubled << " is there twice";
    std::erase_if(seen,
                  [&](const std::string& id) { return usedUp.contains(id) || std::ranges::binary_search(after, id); });
    EXPECT_THAT(seen, testing::IsEmpty()) << "are lost";
    EXPECT_EQ(errors, "");
}
