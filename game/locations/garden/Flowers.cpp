/*
 * Maps a kind of seed to what grows from it. The skin of its sprouts comes from a fixed table in
 * code, while the flower's prefab comes from an asset that is filled in as data. The garden uses
 * the first at the sprout stages and the second at the last watering.
 */
#include "game/locations/garden/Flowers.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"

#include <utility>

namespace VidorudIvode {

namespace {

// Each kind except None has one row. A new kind needs a row here as well as an entry in the flower
// asset; without the row, the garden logs an error and sets no skin on its sprouts.
constexpr std::pair<FlowerSeedType, std::string_view> seedTypeToSkin[] = {
    {FlowerSeedType::Pink, "A_5401_pink"},
    {FlowerSeedType::Red, "A_5402_red"},
    {FlowerSeedType::Yellow, "A_5403_yellow"},
    {FlowerSeedType::FlowerBlack, "A_6317_haloween"},
    {FlowerSeedType::ParkBlue, "A_9028_blue"},
    {FlowerSeedType::ParkPink, "A_9029_pink"},
    {FlowerSeedType::ParkPurple, "A_9030_purple"},
    {FlowerSeedType::FlowerGlowing, "flower_glowing_autumn"},
    {FlowerSeedType::FlowerMandrake, "flower_mandrake"},
    {FlowerSeedType::SpiderLily, "flower_lily_flower"},
    {FlowerSeedType::TulipMultiColor, "A_16414_tulip_multicolor"},
    {FlowerSeedType::TulipPink, "A_16414_tulip_pink"},
    {FlowerSeedType::TulipPinkLight, "A_16414_tulip_pink_light"},
    {FlowerSeedType::TulipWhite, "A_16414_tulip_white"},
    {FlowerSeedType::NarcissusWhite, "A_16414_narcissus"},
    {FlowerSeedType::LupineBlue, "A_16414_lupine"},
};

} // namespace

std::string_view SproutSkinOf(FlowerSeedType seedType)
{
    for (const auto& [kind, skin] : seedTypeToSkin)
        if (kind == seedType)
            return skin;
    return {};
}

ItemDraggable* SeedToFlowerDataSO::TryGetFlowerDraggable(FlowerSeedType seedType) const
{
    const auto* flower = data.Find(seedType);
    // Null has two causes: the kind is not listed, or it is listed with an empty reference.
    // Callers need only one check.
    return flower ? flower->Get() : nullptr;
}

void SeedToFlowerDataSO::Fields(engine::FieldVisitor& f) { f("data", data); }

} // namespace VidorudIvode
