#pragma once

#include "engine/reflection/Records.h"
#include "game/people/SavableAvatar.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "tests/support/SetPieces.h"

#include <algorithm>

/// The stadium's lawn, with Sam standing on it and room for tools to his left.
class Salon : public SetPieces {
protected:
    using Category = VidorudIvode::Category;
    static constexpr const char* kRoom = "DizerovEzavStadium";
    static constexpr const char* kSam = "Avatar_Sam";
    static constexpr Vec2 kAside{-12, -9};

    Salon()
    {
        Enter(kRoom);
        VidorudIvode::ScrollController::Instance()->SetCameraXPos(-4);
        Drop(Sam(), {-4, -8});
    }

    static ItemDraggable& Sam() { return ItemById(kSam); }
    static Vec2 Face() { return Sam().GetObject().FindChild("Figure/Head/Care")->GetTransform().Position().XY(); }
    /// Picks the tool up, and returns in the frame in which it reaches the face.
    void Bring(const ItemDraggable& tool, int finger = 0)
    {
        PickUp(tool, finger);
        CarryTo(Face(), 0, finger);
        const auto& face = *Sam().GetObject().FindChild("Figure/Head/Care")->Get<engine::Collider>();
        for (int frame = 0; frame < 60 && !face.Bounds().Intersects(tool.GetBoundsCollider()->WorldBounds()); ++frame)
            Frames(1);
    }
    void PutAside(int finger = 0)
    {
        CarryTo(kAside, 0.3, finger);
        Release(kAside, finger);
        Wait(0.7);
    }
    void Use(const ItemDraggable& tool)
    {
        Bring(tool);
        Wait(0.7);
        PutAside();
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
};
