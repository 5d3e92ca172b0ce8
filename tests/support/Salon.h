#pragma once

#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Records.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "tests/support/SetPieces.h"

#include <algorithm>

/// The stadium's lawn, cleared of all but Sam.
class Salon : public SetPieces {
protected:
    using Category = VidorudIvode::Category;
    static constexpr const char* kRoom = "DizerovEzavStadium";
    static constexpr const char* kSam = "Avatar_Sam";
    static constexpr Vec2 kAside{-12, -2}; // in the air, away from him

    Salon()
    {
        Enter(kRoom);
        VidorudIvode::ScrollController::Instance()->SetCameraXPos(-4);
        for (ItemDraggable* item : Items(""))
            if (item && item != &Sam())
                item->DestroyItem(false, true);
        Sam().Get<VidorudIvode::AnimationController>()->StopAllAnimations();
        Drop(Sam(), {-4, -8});
    }

    static ItemDraggable& Sam() { return ItemById(kSam); }
    static Vec2 Face() { return Sam().GetObject().FindChild("Figure/Head/Care")->GetTransform().Position().XY(); }
    /// A new item, on a free spot to his left.
    ItemDraggable& Tool(const std::string& prefabName) { return Spawn(prefabName, {nextSpot -= 2.5f, -9}); }
    /// Picks the tool up and carries it to the face. Returns in the frame in which it arrives.
    void Bring(const ItemDraggable& tool, int finger = 0)
    {
        cameFrom[finger] = Middle(tool);
        PickUp(tool, finger);
        CarryTo(Face(), 0, finger);
        const auto& face = *Sam().GetObject().FindChild("Figure/Head/Care")->Get<engine::Collider>();
        for (int frame = 0;
             frame < 60 && !face.Bounds().Intersects(tool.GetBoundsCollider()->GetBoxCollider().Bounds()); ++frame)
            Frames(1);
    }
    void PutBack(int finger = 0)
    {
        CarryTo(cameFrom[finger], 0.3, finger);
        Release(cameFrom[finger], finger);
        Wait(0.7);
    }
    void Use(const ItemDraggable& tool)
    {
        Bring(tool);
        Wait(0.7);
        PutBack();
    }

    /// "Item:FirstPalette"; empty where nothing is worn.
    static std::string Wears(Category category)
    {
        const auto worn = Sam().Get<VidorudIvode::AttachmentsHandler>()->GetItems();
        const auto found = std::ranges::find(worn, category, &VidorudIvode::DressUpItemData::category);
        return found == worn.end() ? "" : found->itemID + ":" + std::string(found->GetPaletteID(0));
    }
    /// Overwrites some fields of a component.
    static void Configure(engine::Component& component, const std::string& json)
    {
        ASSERT_TRUE(engine::FromJson(json, component)) << json;
    }

    Vec2 cameFrom[2]; // for each finger
    float nextSpot = -7;
};
