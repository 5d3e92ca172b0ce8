/*
 * Queues text file work through Begin, which runs it in the background under the path as key and
 * passes the result to the callback. Begin takes the singleton at call time, so a component must
 * have been created by then for callbacks to arrive.
 */
#include "services/base/FileWrapper.h"

#include "engine/core/PerRun.h"
#include "engine/scene/Scenes.h"

using engine::Files;

namespace Kivorra {

namespace {
engine::PerRun<engine::Ref<FileWrapper>> instance;
}

void FileWrapper::Created()
{
    // The first instance wins; a duplicate, such as one from a reloaded scene, removes itself.
    if (*instance)
        return engine::DestroyNow(GetObject());
    *instance = this;
    engine::Scenes::Keep(GetObject());
}

engine::Ref<FileWrapper> FileWrapper::Instance() { return *instance; }

FileTaskCode FileWrapper::Write(const std::string& path, const std::string& text)
{
    return Files::Write(path, text) ? FileTaskCode::Error : FileTaskCode::Success;
}

void FileWrapper::WriteFileAsync(const std::string& path, std::string text, OnFileSavedCallback onSaved)
{
    Begin<FileTaskCode>(
        path, [path, text = std::move(text)] { return Write(path, text); }, std::move(onSaved),
        FileTaskCode::FileNotFound);
}

void FileWrapper::AppendFileAsync(const std::string& path, std::string text, OnFileSavedCallback onSaved)
{
    // Reading and rewriting form one task, so no other queued work on this path gets between them.
    const auto append = [path, text = std::move(text)] {
        std::string whole;
        const std::error_code error = Files::Read(path, whole);
        // A missing file counts as empty. Other errors stop here, since writing would replace the
        // old content with the new text alone.
        if (error && error != std::errc::no_such_file_or_directory)
            return FileTaskCode::Error;
        return Write(path, whole + text);
    };
    Begin<FileTaskCode>(path, append, std::move(onSaved), FileTaskCode::FileNotFound);
}

void FileWrapper::ReadFileAsync(const std::string& path, OnFileReadCallback onRead)
{
    struct Answer {
        FileTaskCode code = FileTaskCode::Success;
        std::string text;
    };
    const auto read = [path] {
        Answer answer;
        // Replaces the whole answer, so text is empty on failure.
        if (const std::error_code error = Files::Read(path, answer.text))
            answer = {error == std::errc::no_such_file_or_directory ? FileTaskCode::FileNotFound : FileTaskCode::Error};
        return answer;
    };
    // Begin only sees this wrapper, which is never empty, so a missing onRead must be checked
    // here.
    const auto done = [onRead = std::move(onRead)](const Answer& answer) {
        if (onRead)
            onRead(answer.code, answer.text);
    };
    Begin<Answer>(path, read, done, {FileTaskCode::FileNotFound});
}

} // namespace Kivorra
