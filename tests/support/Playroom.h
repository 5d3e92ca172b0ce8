#pragma once

#include "engine/assets/Assets.h"
#include "engine/input/Touches.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/ScrollController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "tests/support/LetGo.h"
#include "tests/support/Taps.h"
#include "tests/support/Town.h"

#include <map>
#include <utility>

/// The real game with real templates, played by fingers at points of the world.
class Playroom : public Town {
protected:
    using Vec2 = engine::Vec2;
    using ItemDraggable = VidorudIvode::ItemDraggable;

    /// A room whose floor is free from x -20 to 5. The ramp behind it takes only skaters there.
    static constexpr const char* kEmptyRoom = "ParkSkateArea";

    void StartAt(const std::string& scene, float cameraX)
    {
        Start(scene);
        VidorudIvode::ScrollController::Instance()->SetCameraXPos(cameraX);
        Frames(1);
    }
    void Wait(double seconds) { (*play)("step", "seconds", seconds); }

    /// Spawns an item, drops it at that point and waits until it rests.
    ItemDraggable& Spawn(const std::string& prefabName, Vec2 where)
    {
        const auto* prefab = VidorudIvode::SavableItemLoader::FindPrefabObject(prefabName);
        ItemDraggable& item = engine::Copy(*prefab->Get<ItemDraggable>());
        LetGoAt(item, where);
        Wait(1);
        return item;
    }

    /// A fixed object from a template. It has no id, and is not saved.
    engine::Object& Furnish(const std::string& templateName, Vec2 where)
    {
        engine::Object& object = engine::Copy(engine::Assets::Find<engine::Template>(templateName)->Root(), where);
        Frames(2);
        return object;
    }
    /// Drops the item without touch input and waits until it rests.
    void Drop(ItemDraggable& item, Vec2 where)
    {
        LetGoAt(item, where);
        Wait(1);
    }
    /// The items whose template name contains the text, hidden ones too, oldest first.
    static std::vector<ItemDraggable*> Items(std::string_view text)
    {
        std::vector<ItemDraggable*> found;
        for (const auto& savable : VidorudIvode::SavableItemLoader::LoadedItems())
            if (savable && savable->PrefabName().find(text) != std::string::npos)
                found.push_back(savable->Get<ItemDraggable>());
        return found;
    }
    static ItemDraggable& ItemById(const std::string& id)
    {
        return *VidorudIvode::SavableItemLoader::GetItemByID(id)->Get<ItemDraggable>();
    }
    /// The name of the thing, furniture or person that holds it. Empty on the floor.
    static std::string HolderOf(const VidorudIvode::ItemBase& item)
    {
        const VidorudIvode::ItemsContainer* container = item.GetParentContainer();
        return container ? container->SelfItem()->Name() : "";
    }
    static Vec2 Place(const VidorudIvode::ItemBase& item) { return item.GetTransform().Position().XY(); }
    static Vec2 Middle(const ItemDraggable& item) { return item.GetBoundsCollider()->GetCenterPos(); }

    void Tap(Vec2 world)
    {
        grips.erase(0);
        engine::Touches::Down(0, Pixel(world));
        Frames(2);
        Release(world);
    }
    /// From then on, CarryTo and Release say where the item's middle goes.
    void PickUp(const ItemDraggable& item, int finger = 0)
    {
        const Vec2 at = TouchPointOf(item);
        grips[finger] = at - Middle(item);
        engine::Touches::Down(finger, Pixel(at));
        Wait(LiftSeconds());
        EXPECT_TRUE(item.IsDragging()) << item.Name();
    }
    void CarryTo(Vec2 world, double seconds, int finger = 0)
    {
        engine::Touches::Move(finger, Pixel(world + grips[finger]));
        Wait(seconds);
    }
    void Release(Vec2 world, int finger = 0)
    {
        engine::Touches::Up(finger, Pixel(world + std::exchange(grips[finger], {})));
        Frames(2);
    }
    void Carry(const ItemDraggable& item, Vec2 to)
    {
        PickUp(item);
        CarryTo(to, 0.6);
        Release(to);
        Wait(1);
    }

    /// How many sources play that clip now.
    int Playing(std::string_view clip)
    {
        const std::string sounds = (*play)("sounds").text;
        int count = 0;
        for (size_t found = sounds.find(clip); found != std::string::npos; found = sounds.find(clip, found + 1))
            ++count;
        return count;
    }

private:
    std::map<int, Vec2> grips; // by finger: where it holds its item, from the middle

    static Vec2 Pixel(Vec2 world) { return engine::Camera::Main()->WorldToScreen(world); }
};
