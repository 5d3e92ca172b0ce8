#pragma once

#include "engine/core/Vec.h"
#include "game/items/actions/FlagActions.h"

#include <vector>

namespace VidorudIvode {

class ActionChemistryHolder;
class ActionChemistryProvide;
class ItemIngredients;

/// A pourer: while carried it tilts towards the nearest vessel, and pours into all that are within reach.
class ActionChemistryRotate final : public FlagAction {
public:
    void AddChemistryHolder(ActionChemistryHolder& holder);
    void RemoveChemistryHolder(ActionChemistryHolder& holder);
    bool IsWithinReach(const ActionChemistryHolder& holder) const;
    /// True until the vessel has got its portion.
    bool IsPouringInto(const ActionChemistryHolder& holder) const;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Update() override;

private:
    static constexpr float BACK_TO_DEFAULT_DURATION = 0.2f;

    struct VisualPosition {
        engine::Vec3 LocalPosition;
        engine::Vec3 LocalRotation; // in degrees

        void Fields(engine::FieldVisitor& f);
    };

    float DistanceTo(const ActionChemistryHolder& holder) const;
    const ActionChemistryHolder& FindNearestHolder() const;
    void TiltTowards(const ActionChemistryHolder& holder);
    void ShowPose(const VisualPosition& from, const VisualPosition& to, float t);
    void MoveBack();

    bool HasSomethingToPour() const;

    engine::Ref<ActionChemistryProvide> chemistryProvide; // a bottle; or else
    engine::Ref<ItemIngredients> ingredients;             // a vessel, whose own action transfers the liquid
    engine::Ref<engine::ParticleSystem> fillParticles;
    engine::Ref<engine::Object> fillingPosition; // the spout
    engine::Ref<engine::Object> visual;
    engine::Ref<engine::Object> liquid; // optional: tilts with it
    VisualPosition defaultVisualPosition;
    VisualPosition fillVisualPosition;

    std::vector<engine::Ref<ActionChemistryHolder>> currInteractions;
    int moveBackTweenId = -1;
};

} // namespace VidorudIvode
