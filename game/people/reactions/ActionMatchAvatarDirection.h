#pragma once

#include "game/core/names/AvatarEnums.h"
#include "game/items/actions/FlagActions.h"
#include "game/people/animation/Forward.h"
#include "game/people/hands/Forward.h"

#include <vector>

namespace engine {
class SpriteRenderer;
}

namespace VidorudIvode {

/// Mirrors a held item with the avatar that holds it, and keeps it at its offset in the hand.
class ActionMatchAvatarDirection final : public FlagAction {
public:
    /// Null when the item leaves the hand.
    void SetAvatarPlaceholder(AvatarPlaceholder* placeholder, AnimatedBodyPart hand);
    void ChangeDirection() { invertDirection = !invertDirection; }
    bool InvertedDirection() const { return invertDirection; }

    void Fields(engine::FieldVisitor& f) override;
    void LateUpdate() override;

private:
    /// Overrides for one hand.
    struct InvertedHandData {
        AnimatedBodyPart animatedBodyPart = AnimatedBodyPart::LeftArm;
        bool invertDirection = false;
        bool invertPositionX = false;
        void Fields(engine::FieldVisitor& f);
    };

    InvertedHandData ForCurrentHand() const;
    void Match();
    void SetMirrored(bool mirrored);

    bool invertDirection = false;
    engine::Ref<FlipOnDragController> flipOnDragController; // of an item that has a facing of its own
    std::vector<InvertedHandData> invertedHandData;
    std::vector<engine::Ref<engine::SpriteRenderer>> customSpriteRenderers; // mirrored back, to stay readable

    engine::Ref<AvatarPlaceholder> avatarPlaceholder;
    AnimatedBodyPart animatedBodyPart = AnimatedBodyPart::LeftArm;
};

} // namespace VidorudIvode
