/*
 * Draws text labels over the game picture at the object's place in the world, one line for each
 * playing animation and each shown skin. Animations are asked of the controller at every draw,
 * while skins are handed in beforehand through ClearSkinInfo and the two Add methods, so they are
 * only as fresh as the last such round. Two stored preferences decide which list is filled, and a
 * change to them has no effect until RefreshSettings reads them.
 */
#include "game/devtools/avatars/AvatarDebug.h"

#include "engine/platform/Preferences.h"
#include "engine/reflection/Fields.h"
#include "game/devtools/WorldDrawing.h"
#include "game/people/animation/AnimationController.h"

#include <imgui/imgui.h>

namespace VidorudIvode {

namespace {

// 0x69 is 105 of 255, about 41 percent, so the scene still shows through the highlight.
constexpr ImU32 ALPHA_VALUE = 0x69;
constexpr ImU32 COLOR_GREEN = IM_COL32(0x41, 0xC1, 0x57, ALPHA_VALUE);
constexpr ImU32 COLOR_YELLOW = IM_COL32(0xFF, 0xFF, 0x00, ALPHA_VALUE);

/// One highlighted line for each name. Moves `at` down past them.
void DrawHighlighted(const AvatarDebug::Names& names, ImU32 color, engine::Vec2& at)
{
    // The background list is painted behind all ImGui windows, so open panels cover these labels.
    ImDrawList& list = *ImGui::GetBackgroundDrawList();
    const float padding = ImGui::GetStyle().FramePadding.x;
    for (const std::string& name : names) {
        const ImVec2 size = ImGui::CalcTextSize(name.c_str());
        list.AddRectFilled({at.x - padding, at.y}, {at.x + size.x + padding, at.y + size.y}, color);
        list.AddText({at.x, at.y}, IM_COL32_BLACK, name.c_str());
        at.y += size.y;
    }
}

} // namespace

void AvatarDebug::Fields(engine::FieldVisitor& f)
{
    f.Getter("ShownAnimations", this, &AvatarDebug::ShownAnimations);
    f.Getter("ShownSkins", this, &AvatarDebug::ShownSkins);
    f.Shown("ActiveSkins", ActiveSkins);
    f.Shown("ItemSkins", ItemSkins);
}

void AvatarDebug::Init(AnimationController* newController) { controller = newController; }

void AvatarDebug::RefreshSettings()
{
    isAnimationsDebuggingEnabled = engine::Preferences::Whole(kAnimationsKey) == 1;
    isSkinsDebuggingEnabled = engine::Preferences::Whole(kSkinsKey) == 1;
    // AvatarDebugManager takes this active state as the sign that debugging is on, so it also
    // decides whether ShownOverlay returns anything.
    GetObject().SetActive(isAnimationsDebuggingEnabled || isSkinsDebuggingEnabled);
}

void AvatarDebug::ClearSkinInfo()
{
    // AllSkins repeats the names of the other two lists, so the three must be emptied together.
    for (Names* names : {&ActiveSkins, &ItemSkins, &AllSkins})
        names->clear();
}

void AvatarDebug::AddActiveSkin(const std::string& name)
{
    ActiveSkins.push_back(name);
    AllSkins.push_back(name);
}

void AvatarDebug::AddItemSkin(const std::string& name)
{
    ItemSkins.push_back(name);
    AllSkins.push_back(name);
}

AvatarDebug::Names AvatarDebug::ShownAnimations() const
{
    Names names;
    if (isAnimationsDebuggingEnabled && controller)
        for (const auto& animation : controller->GetActiveAnimations())
            names.push_back(animation->MainAnimationName());
    return names;
}

void AvatarDebug::Draw()
{
    auto at = WorldToDevGui(GetTransform().Position().XY());
    if (!at)
        return;
    // `at` is shared by both calls: the yellow lines start where the green ones ended, or at the
    // point itself if there are none.
    DrawHighlighted(ShownAnimations(), COLOR_GREEN, *at);
    DrawHighlighted(ShownSkins(), COLOR_YELLOW, *at);
}

} // namespace VidorudIvode
