/*
 * Holds a table of scale factors by garment category and answers lookups from it.
 */
#pragma once

#include "engine/assets/Asset.h"
#include "engine/reflection/Dictionary.h"
#include "engine/reflection/Fields.h"
#include "game/people/outfits/catalogue/Category.h"

namespace VidorudIvode {

/// How large loose garments are, compared with worn ones.
class ItemizationData final : public engine::Asset {
public:
    static constexpr std::string_view kPath = "Scriptable Objects/ItemizationData";

    float GetCategoryScale(Category category) const
    {
        // A category without an entry gets 1, so the table need list only the exceptions. The test
        // is on the pointer, so a stored 0 is returned as 0.
        const float* scale = categoriesScaleData.Find(category);
        return scale ? *scale : 1;
    }

    void Fields(engine::FieldVisitor& f) override { f("categoriesScaleData", categoriesScaleData); }

private:
    engine::Dictionary<Category, float> categoriesScaleData;
};

} // namespace VidorudIvode
