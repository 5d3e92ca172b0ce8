/*
 * Defines the flags for level debug drawings and answers which of them are active. The getters
 * read one shared settings record, and the two checks compare its masks with the flags asked for
 * through HasAll.
 */
#pragma once

#include "engine/core/Color.h"
#include "engine/core/PerRun.h"
#include "engine/reflection/Enum.h"

#include <string_view>

namespace VidorudIvode {

// Each value is a separate bit, so flags combine into one mask: Click and Obstacle together are 5.
// A new flag needs the next free power of two, here 128.
ENGINE_ENUM(LevelSetupGizmosType, Click = 1, Overlap = 2, Obstacle = 4, Placement = 8, BoundsOnly = 16, ItemSpawn = 32,
            Lights = 64)
ENGINE_ENUM(InteractionDebugType, Placement = 1, WhileDragging = 2, OnDragFinish = 4)

/// Which debug drawings a level editor shows. The game has no editor, so both masks stay empty.
class LevelSetupGlobalParams {
public:
    static constexpr int DEFAULT_LABEL_FONT_SIZE = 12;
    // The keys of the editor's settings
    static constexpr std::string_view ACTIVE_GIZMOS_KEY = "GizmosType";
    static constexpr std::string_view INTERACTIONS_KEY = "InteractionsType";
    static constexpr std::string_view INTERACTIONS_LABEL_ACTIVE_ONLY_KEY = "InteractionsLabelActiveOnly";
    static constexpr std::string_view INTERACTIONS_LABEL_COLOR_KEY = "InteractionsLabelColor";
    static constexpr std::string_view INTERACTIONS_LABEL_FONT_SIZE_KEY = "InteractionsLabelFontSize";

    static LevelSetupGizmosType ActiveGizmos() { return settings->activeGizmos; }
    static InteractionDebugType ActiveInteractions() { return settings->activeInteractions; }
    static bool InteractionsLabelActiveOnly() { return settings->interactionsLabelActiveOnly; }
    static engine::Color InteractionsLabelColor() { return settings->interactionsLabelColor; }
    static int InteractionsLabelFontSize() { return settings->interactionsLabelFontSize; }

    // True when all of the flags are active.
    static bool IsGizmoEnabled(LevelSetupGizmosType flags) { return HasAll(ActiveGizmos(), flags); }
    static bool IsInteractionEnabled(InteractionDebugType flags) { return HasAll(ActiveInteractions(), flags); }

    // Joins the values listed by reflection, so a flag added to the enum is included without a
    // change here. The present ones give 1 + 2 + 4 + 8 + 16 + 32 + 64 = 127.
    static LevelSetupGizmosType GetAllGizmosTypes()
    {
        int all = 0;
        for (const auto& entry : NamesOf(LevelSetupGizmosType()).Entries())
            all |= entry.value;
        return static_cast<LevelSetupGizmosType>(all);
    }

private:
    // Both masks start at 0, which means no flag is active. The font size starts at 0 too and does
    // not take DEFAULT_LABEL_FONT_SIZE.
    struct Settings {
        LevelSetupGizmosType activeGizmos{};
        InteractionDebugType activeInteractions{};
        bool interactionsLabelActiveOnly = false;
        engine::Color interactionsLabelColor = engine::kClear;
        int interactionsLabelFontSize = 0;
    };

    template <class Flags>
    static bool HasAll(Flags mask, Flags flags)
    {
        // Keeps the requested bits that the mask lacks. With mask 5, flags 4 leave 0 and pass,
        // while flags 6 leave 2 and fail. Flags of 0 pass with any mask, even an empty one.
        return (static_cast<int>(flags) & ~static_cast<int>(mask)) == 0;
    }

    static inline engine::PerRun<Settings> settings;
};

/// Measures of a level editor's drawing of interactions.
struct InteractionsEditorGizmos {
    static constexpr std::string_view PRIORITY_LABEL = "[PRIORITY OVER]: ";
    static constexpr float PRIORITY_LABEL_Y_OFFSET = 0.35f;
    static constexpr float SPHERE_RADIUS = 0.2f;
};

} // namespace VidorudIvode
