/*
 * Lets tests change outfits by touch instead of by calling the outfit code. Dress and PullOff take
 * a marker on the mannequin as a world point and carry a garment to it or away from it, so that
 * the game's own drag handling does the work. The remaining helpers read the outcome from the
 * outfit or from the garments lying in the room.
 */
#pragma once

#include "game/people/clothes/ActionStylingItemProvider.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "tests/support/Calendar.h"
#include "tests/support/Worn.h"

/// Dresses and undresses the mannequins of the real rooms, by their paths below "Furniture".
class Boutique : public Calendar {
protected:
    static VidorudIvode::AttachmentsHandler& Outfit(const std::string& name)
    {
        return The<VidorudIvode::AttachmentsHandler>(name);
    }
    // The id must name an existing asset, as the result is dereferenced.
    static VidorudIvode::ItemBaseSO& Item(const std::string& id)
    {
        return *engine::Assets::Find<VidorudIvode::ItemBaseSO>("Wardrobe/Items/" + id);
    }

    static std::vector<std::string> Worn(const std::string& name) { return WornBy(Outfit(name)); }

    static std::string PaletteOf(const std::string& name, VidorudIvode::Category category)
    {
        return std::string(Outfit(name).GetSkinData(category)->ItemData().GetPaletteID(0));
    }

    // Keeps the loose garments whose provider would put on the item with this id. A StylingItem in
    // the room is expected to have that provider.
    static std::vector<ItemDraggable*> Garments(const std::string& id)
    {
        std::vector<ItemDraggable*> found = Items("StylingItem");
        std::erase_if(found, [&](ItemDraggable* garment) {
            return garment->GetActionOfType<VidorudIvode::ActionStylingItemProvider>()->DressUpItem()->GetItemID() !=
                   id;
        });
        return found;
    }

    // Looks at the mannequin first, so that the returned world point is in view when callers turn
    // it into screen pixels.
    Vec2 Marker(const std::string& name, const std::string& marker)
    {
        LookAt(name + "/Tap");
        return At(name + "/Figure/" + marker).GetTransform().Position().XY();
    }

    /// Carries a new garment to the chest, and lets go.
    void Dress(const std::string& name, const std::string& id)
    {
        const Vec2 chest = Marker(name, "Chest");
        ItemDraggable& garment = *VidorudIvode::SavableItemLoader::SpawnItemDraggable({}, Item(id));
        // The garment starts 4 units to the left of the chest and PullOff ends 4 to the right of
        // its marker: with both at x = 10, that is 6 and 14, so the two do not land on each other.
        Drop(garment, {chest.x - 4, -10.4f});
        PickUp(garment);
        CarryTo(chest, 0.6);
        Release(chest);
    }

    void PullOff(const std::string& name, const std::string& marker)
    {
        const Vec2 from = Marker(name, marker), floor{from.x + 4, -9.5f};
        engine::Touches::Down(0, engine::Camera::Main()->WorldToScreen(from));
        // The garment is part of the outfit until it is touched, so the game gets two frames to
        // react before the finger moves.
        Frames(2);
        CarryTo(floor, 0.5);
        Release(floor);
        Wait(1);
    }
};
