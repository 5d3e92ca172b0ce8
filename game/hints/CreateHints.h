#pragma once

#include "game/hints/InterfaceHint.h"

namespace VidorudIvode {

/// Invites the player to the avatar selection. All hints of one kind share one delay, which the first starts.
class CreateHintBase : public InterfaceHint {
public:
    CreateHintBase();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Destroyed() override;

private:
    struct Shared;
    Shared& OfThisKind() const;

    float delayBeforeShowing = 0;
};

/// For a player who has never been in the avatar selection.
class CreateAvatarUIHint final : public CreateHintBase {
    bool IsDue() const override;
};

/// For a player who has avatars, but has not been there since babies were added.
class CreateBabyUIHint final : public CreateHintBase {
    bool IsDue() const override;
};

} // namespace VidorudIvode
