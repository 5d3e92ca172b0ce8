#pragma once

#include "engine/reflection/Fields.h"
#include "game/trackers/AnalyticsTracker.h"

#include <algorithm>
#include <cstddef>
#include <functional>
#include <string>
#include <tuple>

namespace VidorudIvode {

/// A string literal as a template argument.
template <size_t size>
struct Literal {
    constexpr Literal(const char (&literal)[size]) { std::copy_n(literal, size, text); }
    char text[size];
};

/// A trigger: an event of a `Component`, and optionally a condition on the event's arguments.
/// `eventOf` is a pointer to the event member, or a function that finds the event.
template <class Component, auto eventOf, auto... condition>
struct When {
    using Watched = Component;

    template <class Action>
    static void Subscribe(AnalyticsTracker& tracker, Watched& watched, Action action)
    {
        tracker.Listen(std::invoke(eventOf, watched), [action]([[maybe_unused]] auto&... arguments) {
            if ((condition(arguments...) && ...))
                action();
        });
    }
};

/// Either of two triggers on one component.
template <class First, class Second>
struct Either {
    using Watched = First::Watched;

    template <class Action>
    static void Subscribe(AnalyticsTracker& tracker, Watched& watched, Action action)
    {
        First::Subscribe(tracker, watched, action);
        Second::Subscribe(tracker, watched, action);
    }
};

/// Sends a stat in one mode and category.
using Report = void (*)(std::string statName);

/// One watched reference: its field name in content, its trigger, and what is then reported.
template <Literal field, class Trigger, Report report, const char* const& stat>
class Watch {
public:
    void Fields(engine::FieldVisitor& f) { f(field.text, watched); }
    void Validate(const AnalyticsTracker& tracker) const { tracker.Require(bool(watched), field.text); }
    void Subscribe(AnalyticsTracker& tracker) const
    {
        if (watched)
            Trigger::Subscribe(tracker, *watched, [] { report(stat); });
    }

private:
    engine::Ref<typename Trigger::Watched> watched;
};

/// A tracker that is fully described by its hook and its watches. The table is in `TrackerTable.cpp`.
template <AnalyticsTracker::Hook when, class... Watches>
class TableTracker : public AnalyticsTracker {
public:
    TableTracker() : AnalyticsTracker(when) {}

    void Fields(engine::FieldVisitor& f) override { (std::get<Watches>(watches).Fields(f), ...); }
    void Validate() override { (std::get<Watches>(watches).Validate(*this), ...); }

private:
    void Subscribe() override { (std::get<Watches>(watches).Subscribe(*this), ...); }

    std::tuple<Watches...> watches;
};

} // namespace VidorudIvode
