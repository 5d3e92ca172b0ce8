/*
 * Holds the settings in a sorted map that is loaded from a JSON file when the state is
 * constructed. Setters change only the map and raise `changed`; Flush copies the entries and lets
 * a Background job turn them into text and write them. The callback comes back on the main thread
 * and raises `changed` again if the write failed, so the next Flush retries.
 */
#include "engine/platform/Preferences.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/platform/Background.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "engine/reflection/Records.h"

#include <cstdio>
#include <map>
#include <variant>

namespace engine {

namespace {

std::string File() { return Folders::Get().preferences + "/preferences.json"; }

using Entry = std::pair<std::string, std::variant<int, std::string>>;

struct PreferencesState {
    // std::less<> allows lookups by string_view without building a string.
    std::map<std::string, std::variant<int, std::string>, std::less<>> entries;
    bool changed = false;
    bool isFailing = false; // so that a write error is logged only once

    PreferencesState()
    {
        std::string json;
        // An unreadable file, such as a missing one on the first start, leaves the settings empty.
        if (Files::Read(File(), json))
            return;
        const auto parsed = Document::Parse(json);
        const auto* document = std::get_if<Document>(&parsed);
        if (!document || !document->Root().IsMap()) {
            const std::string kept = File() + ".damaged";
            LogError("The preferences cannot be read; they are kept as {}", kept);
            // Moved out of the way, as the next write would otherwise replace the damaged file.
            std::rename(File().c_str(), kept.c_str());
            return;
        }
        for (const Node entry : document->Root())
            if (entry.IsText())
                entries.emplace(entry.Key(), std::string(entry.Text()));
            else
                entries.emplace(entry.Key(), static_cast<int>(entry.Whole()));
    }

    // Null both for a missing key and for a value of the other type, so the callers need a single
    // check for their fallback.
    template <class T>
    const T* Find(std::string_view key) const
    {
        const auto found = entries.find(key);
        return found == entries.end() ? nullptr : std::get_if<T>(&found->second);
    }
};
PerRun<PreferencesState> preferencesState;

std::string ToText(const std::vector<Entry>& entries)
{
    std::string json = "{";
    for (const auto& [key, value] : entries) {
        // The size is 1 only while the text is just the opening brace, so the first entry gets no
        // comma.
        json += json.size() > 1 ? ",\n" : "\n";
        WriteText(json, key);
        json += ": ";
        if (const auto* text = std::get_if<std::string>(&value))
            WriteText(json, *text);
        else
            json += std::to_string(std::get<int>(value));
    }
    return json += "\n}\n";
}

} // namespace

bool Preferences::Has(std::string_view key) { return preferencesState->entries.contains(key); }

std::string Preferences::Text(std::string_view key, std::string_view fallback)
{
    const auto* text = preferencesState->Find<std::string>(key);
    return text ? *text : std::string(fallback);
}

int Preferences::Whole(std::string_view key, int fallback)
{
    const auto* number = preferencesState->Find<int>(key);
    return number ? *number : fallback;
}

void Preferences::Set(std::string_view key, std::string_view text)
{
    preferencesState->entries.insert_or_assign(std::string(key), std::string(text));
    preferencesState->changed = true;
}

void Preferences::Set(std::string_view key, int number)
{
    preferencesState->entries.insert_or_assign(std::string(key), number);
    preferencesState->changed = true;
}

void Preferences::Delete(std::string_view key)
{
    // Deleting an unknown key does not raise `changed`, which saves a needless write.
    if (const auto found = preferencesState->entries.find(key); found != preferencesState->entries.end()) {
        preferencesState->entries.erase(found);
        preferencesState->changed = true;
    }
}

void Preferences::DeleteAll()
{
    preferencesState->entries.clear();
    preferencesState->changed = true;
}

std::vector<std::string> Preferences::Keys(std::string_view prefix)
{
    std::vector<std::string> keys;
    const auto& entries = preferencesState->entries;
    // Sorting puts keys with a common prefix side by side. With "a", "vol.fx", "vol.music" and
    // "w", the prefix "vol." starts at the second key and stops at "w".
    for (auto entry = entries.lower_bound(prefix); entry != entries.end() && entry->first.starts_with(prefix); ++entry)
        keys.push_back(entry->first);
    return keys;
}

void Preferences::Flush()
{
    if (!preferencesState.Exists() || !preferencesState->changed)
        return;
    // Lowered before the job begins, so that a Set during the write raises it again and is not
    // lost.
    preferencesState->changed = false;
    // The job gets copies, because the worker must not touch the map while the main thread may
    // change it.
    Background::Do(
        File(),
        [file = File(),
         entries = std::vector<Entry>(preferencesState->entries.begin(), preferencesState->entries.end())] {
            return Files::WriteThrough(file, ToText(entries));
        },
        [](std::error_code error) {
            if (error && !preferencesState->isFailing)
                LogError("The preferences cannot be written: {}", error.message());
            // A success resets this, so a later failure is logged again.
            preferencesState->isFailing = static_cast<bool>(error);
            // Or-ed in, since a plain assignment would drop changes made during the write.
            preferencesState->changed |= preferencesState->isFailing; // retry on the next Flush
        });
}

void Preferences::FlushNow()
{
    Flush();
    // Also waits for a write begun by an earlier Flush. The callback has not run yet at this
    // point, so a failure is not known here.
    Background::WaitFor(File());
}

} // namespace engine
