#pragma once

#include "game/care/TrackOnceHelper.h"
#include "game/items/actions/FlagActions.h"
#include "game/items/actions/PendingCalls.h"

#include <optional>
#include <string>
#include <vector>

namespace VidorudIvode {

class ParticleSpriteRandomizer;

ENGINE_ENUM(PerfumeBodyParts, FullBody = 0, Face = 1)

/// On a bottle: a cloud of its pictures around an avatar. The receiver drives it.
class ActionPerfumeProvide final : public FlagAction {
public:
    PerfumeBodyParts PerfumeBodyPart() const { return perfumeBodyPart; }
    void StartPerfume(ItemBase& avatar);
    /// Cancels a pending spray; a cloud that has begun stays.
    void StopPerfume(ItemBase& avatar) { pendingSprays.Cancel(avatar); }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void Spray(ItemBase& avatar) const;

    float perfumeDuration = 5;
    std::vector<engine::Ref<engine::Sprite>> particleSprites;
    float delay = 0.1f;
    PerfumeBodyParts perfumeBodyPart = PerfumeBodyParts::FullBody;
    bool useCustomStartSize = false;
    engine::NumberRange particleStartSize;

    PendingCalls pendingSprays;
    std::optional<TrackOnceHelper> tracking;
};

/// On an avatar, one for each body part: shows the cloud of one bottle at a time.
class ActionPerfumeReceive final : public ActionBase {
public:
    PerfumeBodyParts PerfumeBodyPart() const { return perfumeBodyPart; }
    /// The bottle whose cloud is showing prolongs it; any other replaces it.
    void StartPerfumeEffect(const std::vector<engine::Ref<engine::Sprite>>& sprites, float duration,
                            const std::string& perfumeID);
    /// None: the size of the particle systems themselves.
    void SetCustomStartSize(std::optional<engine::NumberRange> size) const;

    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& bottle) override;
    void StopAction(ItemBase& bottle) override;

    void Fields(engine::FieldVisitor& f) override;

private:
    void StopEffect();

    std::vector<engine::Ref<ParticleSpriteRandomizer>> particleSpriteRandomizers;
    std::vector<engine::Ref<engine::ParticleSystem>> particleSystems;
    PerfumeBodyParts perfumeBodyPart = PerfumeBodyParts::FullBody;

    int stopTweenId = -1;
    std::string activeParticleID; // the bottle's instance id
};

} // namespace VidorudIvode
