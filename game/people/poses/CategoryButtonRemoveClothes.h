#pragma once

#include "game/people/outfits/Forward.h"
#include "game/people/outfits/catalogue/Category.h"
#include "game/people/poses/CategoryButtonBase.h"

#include <map>
#include <memory>
#include <string>
#include <utility>

namespace InfluencerMode {

/// One take-off animation for each worn piece, with the piece as its icon.
class CategoryButtonRemoveClothes final : public CategoryButtonBase {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void OnOpening() override;
    Animations GetAvailableAnimations() override;

private:
    struct TakingOfAnimation {
        engine::Ref<VidorudIvode::AnimationData> animationData;
        std::vector<VidorudIvode::Category> availableCategories;

        void Fields(engine::FieldVisitor& f);
    };

    VidorudIvode::AnimationData* AnimationFor(const VidorudIvode::ItemBaseSO& worn);

    std::vector<TakingOfAnimation> takingOffAnimations;
    /// Copies of the animations above, by avatar id and item id.
    std::map<std::pair<std::string, std::string>, std::shared_ptr<VidorudIvode::AnimationData>> usedAnimations;
};

} // namespace InfluencerMode
