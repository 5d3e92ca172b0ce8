#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "game/people/outfits/Forward.h"
#include "game/people/outfits/catalogue/Category.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class AnimationsController;
class ClickActionBase;
class ClickActionStateChanger;

/// A mannequin that stretches its neck until it wears a certain kind of clothing.
class MannequinNeckStateController final : public engine::Component {
public:
    bool HasUnlockCategoryItem() const { return hasUnlockCategoryItem; }
    /// Its saved outfit is not on yet.
    bool IsLoading() const;
    engine::Event<bool> onStateChanged; // after every change of the outfit

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void Evaluate();

    engine::Ref<AttachmentsHandler> attachmentHandler;
    engine::Ref<AnimationsController> animationsController;
    std::string correctAnimation; // empty: the usual clip, as for the next
    std::string incorrectAnimation;
    std::vector<Category> unlockCategories;
    bool hasUnlockCategoryItem = false;
};

/// A door that can be used only while all those mannequins are content. The first time it opens by itself.
class MannequinNeckSecretController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    engine::Routine WatchMannequins();
    void OnMannequinStateChanged(bool isCorrect);
    void Evaluate(bool byPlayer);
    void BlockDoor(bool blocked);

    engine::Ref<ClickActionStateChanger> doorStateChanger;
    engine::Ref<ClickActionBase> lockedAction; // optional: answers taps while the door is blocked
    std::vector<engine::Ref<MannequinNeckStateController>> mannequins;
};

} // namespace VidorudIvode
