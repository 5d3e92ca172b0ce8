/*
 * Builds avatars from templates, puts items on them by id and looks at what their skeletons draw.
 * Two views of an outfit are offered: Worn reports the items, while Shown and Tint report the
 * attachment and colour in a single slot. Assets, palettes and saved avatars are looked up in the
 * running game, which the constructor starts.
 */
#pragma once

#include "engine/assets/Assets.h"
#include "engine/render/Material.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/Skeleton.h"
#include "game/people/SavableAvatar.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/colors/PalettesManager.h"
#include "game/saving/SavableIDs.h"
#include "tests/support/Town.h"
#include "tests/support/Worn.h"

#include <gmock/gmock.h>

/// The café, with helpers to dress avatars and inspect their slots.
class Dressing : public Town {
protected:
    using AttachmentsHandler = VidorudIvode::AttachmentsHandler;
    using Ids = std::vector<std::string>;

    // Starting here means that the game is already running when the body of a test begins.
    Dressing() { Start(); }

    static VidorudIvode::ItemBaseSO* Item(const std::string& id)
    {
        return engine::Assets::Find<VidorudIvode::ItemBaseSO>("Wardrobe/Items/" + id);
    }
    static VidorudIvode::ColorPalette* Palette(std::string_view id)
    {
        return VidorudIvode::PalettesManager::GetColorPaletteByID(id);
    }
    // For avatars already in the scene, found by their saved id, which must exist. NewPerson makes
    // further ones.
    static AttachmentsHandler& Person(const std::string& id)
    {
        return *VidorudIvode::SavableIDs::Find(id)->Get<AttachmentsHandler>();
    }

    /// A new avatar that wears only these items.
    static AttachmentsHandler& NewPerson(const Ids& items = {}, const char* kind = "Avatar")
    {
        // Copies the template's root, so the asset itself stays undressed for the next call. The
        // kind must name an existing template.
        auto& person = *engine::Copy(engine::Assets::Find<engine::Template>(kind)->Root()).Get<AttachmentsHandler>();
        PutOn(person, items);
        return person;
    }
    // Items go on in the order of the list, one SetItem call for each.
    static void PutOn(AttachmentsHandler& person, const Ids& items)
    {
        for (const std::string& id : items)
            person.SetItem(Item(id));
    }
    static Ids Worn(const AttachmentsHandler& person) { return WornBy(person); }

    /// Null where the slot draws nothing.
    static const engine::Attachment* Shown(const AttachmentsHandler& person, std::string_view slot)
    {
        engine::Skeleton& skeleton = person.GetSkeleton();
        // Advancing by zero brings the slots up to date with the latest outfit change without
        // moving the animation.
        skeleton.Advance(0);
        const engine::Attachment* shown = skeleton.ShownBy(skeleton.Data()->FindSlot(slot)).attachment.get();
        // An attachment without a sprite counts as nothing, so hidden parts and empty slots look
        // the same to a test. The returned pointer does not own the attachment.
        return shown && shown->sprite ? shown : nullptr;
    }
    // Returns the clear colour when the slot shows nothing or has no material, so a colour check
    // fails there instead of crashing.
    static engine::Color Tint(const AttachmentsHandler& person, std::string_view slot)
    {
        const engine::Attachment* shown = Shown(person, slot);
        return shown && shown->material ? shown->material->GetColor("_TopColor") : engine::kClear;
    }
    static engine::Color MainColor(std::string_view palette) { return Palette(palette)->BaseColorData().MainColor; }
};
