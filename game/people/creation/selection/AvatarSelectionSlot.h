#pragma once

#include "engine/scene/Component.h"
#include "game/core/names/AvatarEnums.h"
#include "game/people/creation/Forward.h"
#include "game/people/outfits/Forward.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// One place in the row of player-made avatars: somebody to edit, or an offer to make somebody.
class AvatarSelectionSlot final : public engine::Component {
public:
    const std::string& AvatarID() const { return avatarID; }
    void SetCurrentAvatarID(const std::string& id);
    void LoadAvatar();
    void ToggleNewAvatarButton(bool showNew);

    /// The new avatar takes the next number, whichever slot was tapped.
    void CreateNewAvatar();
    void EditAvatar();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    struct AttachmentsHandlerData {
        engine::Ref<AttachmentsHandler> handler;
        AvatarAgeCategory ageCategory = AvatarAgeCategory::Adult;

        void Fields(engine::FieldVisitor& f);
    };

    AttachmentsHandler* FindFigure() const;
    static void OpenCustomizationScene();
    static void TrackNewAvatarCreated();

    engine::Ref<SpriteButton> btnNewAvatar;
    engine::Ref<SpriteButton> btnNewAvatarCharacter;
    engine::Ref<SpriteButton> btnCustomizeAvatar;
    engine::Ref<AvatarHeightSavableComponent> avatarHeightSavableComponent;
    std::vector<AttachmentsHandlerData> attachmentsHandlers; // all hidden at first
    std::string avatarID;
};

} // namespace VidorudIvode
