/*
 * Turns finger reports that arrive at any moment into a touch list that stays fixed for a frame.
 * Down, Move, Up and CancelAll change nothing but the queue of reports. Step then drops the
 * touches that have left, marks the rest Still and replays the queue in order through Show. What
 * cannot be shown yet stays queued for the next Step.
 */
#include "engine/input/Touches.h"

#include "engine/core/PerRun.h"

#include <algorithm>

namespace engine {

namespace {

enum class Sign { Down, Move, Up, Cancel };

struct Report {
    Sign sign;
    int finger;
    Vec2 position;
};

struct TouchState {
    std::vector<Touch> current;
    std::vector<Report> reports; // queued platform input
};
PerRun<TouchState> touchState;

bool HasLeft(const Touch& touch) { return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled; }

Touch* Find(int finger)
{
    // The pointer leads into the vector, so it is good only until a touch is added or erased.
    const auto found = std::ranges::find(touchState->current, finger, &Touch::finger);
    return found == touchState->current.end() ? nullptr : &*found;
}

TouchPhase PhaseAfter(Sign sign)
{
    switch (sign) {
    case Sign::Down:
        return TouchPhase::Began;
    case Sign::Move:
        return TouchPhase::Moved;
    case Sign::Up:
        return TouchPhase::Ended;
    case Sign::Cancel:
        return TouchPhase::Cancelled;
    }
}

/// Applies one report. Returns false if it must wait for the next frame because the finger already began or ended in
/// this one.
bool Show(const Report& report)
{
    Touch* touch = Find(report.finger);
    if (!touch) {
        // Move, Up or Cancel for an unlisted finger is used up without effect, as when CancelAll
        // discarded its Down.
        if (report.sign == Sign::Down)
            touchState->current.push_back({report.finger, TouchPhase::Began, report.position, report.position});
        return true;
    }
    // Moved does not block, so several moves in one frame merge and the last position wins.
    if (touch->phase == TouchPhase::Began || HasLeft(*touch))
        return false;
    if (report.sign == Sign::Down) { // the platform lost the previous release
        // The Down stays queued: the next Step erases this cancelled touch, and the Down then
        // starts a new one.
        touch->phase = TouchPhase::Cancelled;
        return false;
    }
    touch->phase = PhaseAfter(report.sign);
    touch->position = report.position;
    return true;
}

} // namespace

const std::vector<Touch>& Touches::Current() { return touchState->current; }
const Touch* Touches::PrimaryPress()
{
    const std::vector<Touch>& touches = Current();
    return !touches.empty() && touches.front().phase == TouchPhase::Began ? &touches.front() : nullptr;
}

const Touch* Touches::Find(int finger) { return engine::Find(finger); }

void Touches::Down(int finger, Vec2 position) { touchState->reports.push_back({Sign::Down, finger, position}); }
void Touches::Move(int finger, Vec2 position) { touchState->reports.push_back({Sign::Move, finger, position}); }
void Touches::Up(int finger, Vec2 position) { touchState->reports.push_back({Sign::Up, finger, position}); }

void Touches::CancelAll()
{
    // Presses not yet shown vanish with the queue; listed touches turn Cancelled at the next Step.
    touchState->reports.clear();
    for (const Touch& touch : touchState->current)
        if (!HasLeft(touch))
            touchState->reports.push_back({Sign::Cancel, touch.finger, touch.position});
}

void Touches::Step()
{
    TouchState& s = *touchState;
    // Erasing comes before the replay, so a touch that left is listed for just one frame, and its
    // finger can begin again.
    std::erase_if(s.current, HasLeft);
    for (Touch& touch : s.current)
        touch.phase = TouchPhase::Still;

    std::vector<Report> waiting;
    for (const Report& report : s.reports) {
        // A report must not overtake an earlier one of its finger. Down, Up, Down queued together
        // show as Began, Ended and Began in three successive frames.
        const bool isBehind = std::ranges::count(waiting, report.finger, &Report::finger) > 0;
        if (isBehind || !Show(report))
            waiting.push_back(report);
    }
    s.reports = std::move(waiting);
}

} // namespace engine
