#pragma once

#include "engine/assets/Asset.h"
#include "engine/reflection/Dictionary.h"
#include "engine/reflection/Enum.h"
#include "game/items/Forward.h"

#include <string_view>

namespace VidorudIvode {

ENGINE_ENUM(FlowerGrowthStage, Seed = 0, Sprout = 1, GrownSprout = 2, Flower = 3)

/// Saved as its number.
ENGINE_ENUM(FlowerSeedType, None = 0, Pink = 1, Red = 2, Yellow = 3, ParkBlue = 4, ParkPink = 5, ParkPurple = 6,
            LupineBlue = 7, NarcissusWhite = 8, TulipMultiColor = 9, TulipPink = 10, TulipPinkLight = 11,
            TulipWhite = 12, SpiderLily = 13, FlowerBlack = 14, FlowerGlowing = 15, FlowerMandrake = 16)

/// The skin that sprouts of this kind wear; empty for None.
std::string_view SproutSkinOf(FlowerSeedType seedType);

/// The flower that each kind of seed grows into.
class SeedToFlowerDataSO final : public engine::Asset {
public:
    /// Null for a kind that is not listed.
    ItemDraggable* TryGetFlowerDraggable(FlowerSeedType seedType) const;

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Dictionary<FlowerSeedType, engine::Ref<ItemDraggable>> data;
};

} // namespace VidorudIvode
