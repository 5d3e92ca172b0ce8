/*
 * Runs Dear ImGui inside the engine: input is queued or read from the first touch, fed to ImGui,
 * and the subscribers' windows are built and handed to a DevGuiLayer to draw. Step drives this
 * once a frame, creating the Gui when there is first a subscriber and hiding it when there are
 * none. The other entry points ask whether the Gui exists first, so that they do not create it.
 * Under answers hit tests, so that touches on a window stop there.
 */
#include "engine/devgui/DevGui.h"

#include "engine/core/PerRun.h"
#include "engine/devgui/DevGuiLayer.h"
#include "engine/devgui/Register.h"
#include "engine/input/Pointer.h"
#include "engine/input/Touches.h"
#include "engine/render/Screen.h"
#include "engine/render/Texture.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Types.h"
#include "engine/time/Time.h"

#include <imgui/imgui.h>
#include <imgui/imgui_internal.h> // the windows' rectangles

#include <algorithm>
#include <cfloat>
#include <cstring>
#include <deque>
#include <optional>

namespace engine {

namespace {

constexpr float kFontSize = 13; // ImGui's built-in font is sharp at multiples of this size
constexpr float kRowsPerSize = 540;

/// Typed text, or a single key if `letters` is empty.
struct Stroke {
    std::string letters;
    DevGui::Key key{};
};

// The table is indexed by the enum's value, so it must keep the order of DevGui::Key and grow with
// it.
ImGuiKey KeyOf(DevGui::Key key)
{
    constexpr ImGuiKey keys[] = {ImGuiKey_Tab,       ImGuiKey_LeftArrow, ImGuiKey_RightArrow, ImGuiKey_UpArrow,
                                 ImGuiKey_DownArrow, ImGuiKey_Home,      ImGuiKey_End,        ImGuiKey_Delete,
                                 ImGuiKey_Backspace, ImGuiKey_Enter,     ImGuiKey_Escape};
    return keys[static_cast<size_t>(key)];
}

// The functions that test this are templates because only there does `if constexpr` skip compiling
// the branch whose ImGui members do not exist in the version used.
constexpr bool kHasKeyEvents = IMGUI_VERSION_NUM >= 18700;

/// Older versions of ImGui read the state of all keys instead of events.
template <class Io>
void SetKey(Io& io, ImGuiKey key, bool down)
{
    if constexpr (kHasKeyEvents)
        io.AddKeyEvent(key, down);
    else
        io.KeysDown[key] = down;
}

// Maps each key to its own number, so that SetKey can use an ImGuiKey directly as an index into
// KeysDown.
template <class Io>
void MapKeys(Io& io)
{
    if constexpr (!kHasKeyEvents)
        for (int key = 0; key < ImGuiKey_COUNT; ++key)
            io.KeyMap[key] = key;
}

Image ReadFontPage(ImFontAtlas& fonts)
{
    unsigned char* pixels = nullptr;
    int width = 0;
    int height = 0;
    fonts.GetTexDataAsRGBA32(&pixels, &width, &height);
    Image page(width, height);
    // The pixels belong to the atlas, so the page gets its own copy.
    std::memcpy(page.Pixels().data(), pixels, page.Pixels().size_bytes());
    return page;
}

class Gui {
public:
    Gui() : context(ImGui::CreateContext())
    {
        ImGuiIO& io = ImGui::GetIO();
        // Keeps ImGui from saving window positions to a settings file.
        io.IniFilename = nullptr;
        MapKeys(io);
        // Whole steps only, to keep the font sharp: 1080 rows give 2 and a font size of 26, while
        // 720 rows give 1.33, rounded to 1. The scale is set once here and does not follow later
        // changes of the screen size.
        const float scale = std::max(1.0f, std::round(Screen::Size().y / kRowsPerSize));
        ImFontConfig font;
        font.SizePixels = kFontSize * scale;
        font.OversampleH = font.OversampleV = 1; // a pixel font: oversampling smears it
        font.PixelSnapH = true;
        io.Fonts->AddFontDefault(&font);
        fontPage = std::make_unique<Texture>(ReadFontPage(*io.Fonts));
        // ImGui puts this pointer into its draw commands and DevGuiLayer casts it back to a
        // Texture, so fontPage must live as long as they are drawn.
        io.Fonts->SetTexID(fontPage.get());
        ImGui::GetStyle().ScaleAllSizes(scale);
    }
    ~Gui() { ImGui::DestroyContext(context); }

    void Draw(Event<>& onDraw)
    {
        ImGuiIO& io = ImGui::GetIO();
        io.DisplaySize = {Screen::Size().x, Screen::Size().y};
        // ImGui requires a time step above zero, but a frame can report 0.
        io.DeltaTime = std::max(Time::UnscaledDelta(), FLT_EPSILON);
        FeedFinger(io);
        FeedKeyboard(io);
        ImGui::NewFrame();
        onDraw();
        ImGui::Render();
        // Created after Render, so that the layer finds draw data from its first draw on. Hide
        // destroys the object, and the next Draw makes a new one.
        if (!layer) {
            Object& object = NewObject("Developer tools");
            Scenes::Keep(object);
            layer = object.Add<DevGuiLayer>();
        }
        layer->Redraw();
    }
    void Hide()
    {
        // Input that waited for a frame must not reach whatever tool is opened next.
        strokes.clear();
        ImGui::ClearActiveID(); // without frames ImGui would not notice that the focused field has gone
        if (layer)
            Destroy(layer->GetObject());
    }

    Object* Under(Vec2 pixel) const
    {
        // ImGui follows one finger only; others are covered by the windows that they touch.
        const bool isCovered = pixel == finger ? ImGui::GetIO().WantCaptureMouse : IsOnWindow(pixel);
        return layer && isCovered ? &layer->GetObject() : nullptr;
    }

    std::deque<Stroke> strokes;

private:
    bool IsOnWindow(Vec2 pixel) const
    {
        // Pixels count from the bottom and ImGui from the top: on 1080 rows, y = 100 becomes 980.
        const ImVec2 point(pixel.x, ImGui::GetIO().DisplaySize.y - pixel.y);
        return std::ranges::any_of(context->Windows, [&](const ImGuiWindow* window) {
            return window->WasActive && !window->Hidden && !(window->Flags & ImGuiWindowFlags_NoMouseInputs) &&
                   window->Rect().Contains(point);
        });
    }

    /// Maps the first touch to the mouse. The position is kept after release, so the wheel still has a target.
    void FeedFinger(ImGuiIO& io)
    {
        const auto& touches = Touches::Current();
        io.MouseDown[0] = !touches.empty() && touches.front().phase != TouchPhase::Ended &&
                          touches.front().phase != TouchPhase::Cancelled;
        if (touches.empty())
            return;
        finger = touches.front().position;
        io.MousePos = {finger.x, io.DisplaySize.y - finger.y};
    }

    /// A key is down for one frame and released in the next.
    void FeedKeyboard(ImGuiIO& io)
    {
        const bool wasDown = pressed.has_value();
        if (wasDown)
            SetKey(io, *pressed, false);
        pressed.reset();
        bool hasTyped = false;
        while (!strokes.empty()) {
            const Stroke next = strokes.front();
            // A key waits in the queue until a frame in which no text was sent and no key was
            // released, so order is kept and a repeated key is seen to go up in between. For "ab"
            // and Enter, the first frame sends "ab", the second presses Enter and the third
            // releases it. Text may follow in the frame of the release.
            if (next.letters.empty() && (hasTyped || wasDown))
                return;
            strokes.pop_front();
            if (next.letters.empty()) {
                pressed = KeyOf(next.key);
                SetKey(io, *pressed, true);
                return;
            }
            io.AddInputCharactersUTF8(next.letters.c_str());
            hasTyped = true;
        }
    }

    ImGuiContext* context;
    std::unique_ptr<Texture> fontPage;
    Ref<DevGuiLayer> layer;
    Vec2 finger;
    std::optional<ImGuiKey> pressed;
};

PerRun<Event<>> onDraw;
PerRun<Gui> gui; // created on first draw

Object* Under(Vec2 pixel) { return gui.Exists() ? gui->Under(pixel) : nullptr; }

} // namespace

Event<>& DevGui::OnDraw() { return *onDraw; }

void DevGui::Press(Key key)
{
    // Before the first draw there is no queue, and the key is dropped.
    if (gui.Exists())
        gui->strokes.push_back({"", key});
}

void DevGui::Type(std::string_view text)
{
    while (!text.empty()) {
        // Cuts the text at control characters: "ab\nc" becomes the stroke "ab", Enter and the
        // stroke "c". If a control character comes first, `letters` is empty and only the key is
        // sent. Each round removes at least one character, so the loop ends.
        const std::string_view letters = text.substr(0, text.find_first_of("\n\b\t"));
        if (!letters.empty() && gui.Exists())
            gui->strokes.push_back({std::string(letters)});
        text.remove_prefix(letters.size());
        if (text.empty())
            return;
        Press(text.front() == '\n' ? Key::Enter : text.front() == '\b' ? Key::Backspace : Key::Tab);
        text.remove_prefix(1);
    }
}

void DevGui::Scroll(float lines)
{
    // Added up, because several calls can come before ImGui uses the value in its next frame.
    if (gui.Exists())
        ImGui::GetIO().MouseWheel += lines;
}

bool DevGui::Covers(Vec2 pixel) { return Under(pixel) != nullptr; }
bool DevGui::IsTyping() { return gui.Exists() && ImGui::GetIO().WantTextInput; }

void DevGui::Step()
{
    if (onDraw->HasSubscribers())
        gui->Draw(*onDraw);
    else if (gui.Exists())
        gui->Hide();
}

void RegisterDevGui(Types& types)
{
    types.Add<DevGuiLayer>();
    Pointers::AddSurface(&Under);
}

} // namespace engine
