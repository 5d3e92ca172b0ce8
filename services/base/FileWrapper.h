#pragma once

#include "engine/platform/Background.h"
#include "engine/platform/Files.h"
#include "engine/reflection/Records.h"
#include "engine/scene/Component.h"

#include <functional>
#include <optional>
#include <string>

namespace Kivorra {

ENGINE_ENUM(FileTaskCode, NotCompleted = 0, Success = 1, FileNotFound = 2, Error = 3)

/// Reads and writes whole text files in the background, in call order for each path. Callbacks run in a later frame,
/// unless the singleton has been destroyed by then.
class FileWrapper final : public engine::Component {
public:
    using OnFileSavedCallback = std::function<void(FileTaskCode)>;
    using OnFileReadCallback = std::function<void(FileTaskCode, const std::string& text)>;

    // With an empty path the callback runs immediately, with FileNotFound or nullopt.
    static void WriteFileAsync(const std::string& path, std::string text, OnFileSavedCallback onSaved = {});
    static void AppendFileAsync(const std::string& path, std::string text, OnFileSavedCallback onSaved = {});
    static void ReadFileAsync(const std::string& path, OnFileReadCallback onRead);

    /// Writes a record of plain values as JSON.
    template <class T>
    static void Serialize(const std::string& path, T record, OnFileSavedCallback onSaved = {})
    {
        Begin<FileTaskCode>(
            path, [path, record = std::move(record)] { return Write(path, engine::ToJson(record)); },
            std::move(onSaved), FileTaskCode::FileNotFound);
    }
    /// The callback gets nullopt if the file is missing or cannot be parsed.
    template <class T>
    static void Deserialize(const std::string& path, std::function<void(std::optional<T>)> onRead)
    {
        Begin<std::optional<T>>(
            path,
            [path] {
                std::string text;
                std::optional<T> record(std::in_place);
                if (engine::Files::Read(path, text) || !engine::FromJson(text, *record))
                    record.reset();
                return record;
            },
            std::move(onRead), std::nullopt);
    }

    void Created() override;

private:
    static engine::Ref<FileWrapper> Instance();
    static FileTaskCode Write(const std::string& path, const std::string& text);

    template <class Result>
    static void Begin(const std::string& path, std::function<Result()> work, std::function<void(Result)> done,
                      Result withoutPath)
    {
        if (!done)
            done = [](const Result&) {};
        if (path.empty())
            return done(std::move(withoutPath));
        engine::Background::Do(path, std::move(work), [self = Instance(), done = std::move(done)](Result result) {
            if (self)
                done(std::move(result));
        });
    }
};

} // namespace Kivorra
