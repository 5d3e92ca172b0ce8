/*
 * Walks down three levels of buttons built from the names of the skeleton's clips: categories,
 * groups, animations. A press on either of the first two levels filters the clips by the button's
 * text and goes one level down; a press on the last plays the clip, whose events then appear
 * beside the Back button. Each step rebuilds the button list from nothing.
 */
#include "game/devtools/avatars/TestAnimationsPlayer.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/SkeletonData.h"
#include "engine/skeleton/TrackEntry.h"
#include "services/devtools/console/Widgets.h"

#include <imgui/imgui.h>

#include <algorithm>
#include <array>
#include <optional>

namespace TestAnimationsPlayer {

namespace {

constexpr std::array kCategories{"01emotion",   "02pose_lower",    "03pose_upper",
                                 "04pose_body", "05miscellaneous", "06item"};

/// A group's label lies between the first and the last slash. A name without a group is its own.
std::string LabelOf(const std::string& name, TestAnimationsPlayer::Level level)
{
    const size_t first = name.find('/');
    const size_t last = name.rfind('/');
    // "02pose_lower/sit/idle" gives "sit" at the group level. With a single slash the first and
    // the last are the same, and the part after it is used.
    if (level == TestAnimationsPlayer::Level::Groups && first != last)
        return name.substr(first + 1, last - first - 1);
    // Without any slash `last` is npos, and adding 1 wraps it to 0, so the whole name is returned.
    return name.substr(last + 1);
}

} // namespace

void TestAnimationsPlayer::Fields(engine::FieldVisitor& f)
{
    f("skeletonAnimation", skeletonAnimation);
    f.Shown("eventText", eventText);
}

void TestAnimationsPlayer::OnBack()
{
    level = Level::Categories;
    buttons.clear();
    for (const char* category : kCategories)
        buttons.push_back({category, category});
}

// The button is taken by value because FilterAnimations clears the list that it may have come
// from.
void TestAnimationsPlayer::FilterOrPlayAnimation(TestAnimationButton button)
{
    if (level != Level::Animations)
        return FilterAnimations(button.text);
    // The old event text is cleared only when an entry was started, so a failed attempt leaves the
    // text in place.
    if (const auto entry = skeletonAnimation->GetTracks().Play(0, button.animationName, true)) {
        eventText.clear();
        entry->OnEvent.Add(this, &TestAnimationsPlayer::OnEventCalled);
    }
}

void TestAnimationsPlayer::FilterAnimations(const std::string& name)
{
    // The level moves on before the loop, as LabelOf cuts the names according to the new one.
    level = level == Level::Categories ? Level::Groups : Level::Animations;
    buttons.clear();
    for (const auto& clip : skeletonAnimation->Data()->Clips()) {
        if (clip->name.find(name) == std::string::npos)
            continue;
        std::string label = LabelOf(clip->name, level);
        // Clips of one group share a label, so only the first of them makes a button and lends it
        // its full name.
        if (std::ranges::count(buttons, label, &TestAnimationButton::text) == 0)
            buttons.push_back({std::move(label), clip->name});
    }
}

void TestAnimationsPlayer::OnEventCalled(engine::TrackEntry&, const std::string& event)
{
    eventText = event;
    engine::LogInfo("{}", event);
}

void TestAnimationsPlayer::Draw()
{
    Kivorra::Widgets::BeginPanel("Animations", {0.02f, 0.04f});
    if (ImGui::Button("Back"))
        OnBack();
    ImGui::SameLine();
    ImGui::TextUnformatted(eventText.c_str());
    ImGui::Separator();
    std::optional<TestAnimationButton> pressed;
    for (const TestAnimationButton& button : buttons)
        if (Kivorra::Widgets::Button(button.text, engine::kWhite))
            pressed = button;
    ImGui::End();
    // Handled after the loop because a press can replace `buttons`, which the loop is still
    // walking through.
    if (pressed)
        FilterOrPlayAnimation(*pressed);
}

} // namespace TestAnimationsPlayer
