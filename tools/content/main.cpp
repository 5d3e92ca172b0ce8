/*
 * Runs the content builder from the command line. The four paths go to content::Build, and the
 * faults it collects are printed to stderr. Only a run without faults goes on to write the
 * dependency list. The exit code is 0 for success, 1 for faults or an exception, and 2 for a wrong
 * number of arguments.
 */
#include "app/Types.h"
#include "tools/content/Build.h"
#include "tools/content/Files.h"
#include "tools/content/Source.h"

#include <cstdio>
#include <exception>

namespace fs = std::filesystem;

namespace {

/// Writes a makefile-style dependency list of all content files and folders, so that the build system reruns the
/// builder only when one of them changes.
void WriteDependencies(const fs::path& content, const std::string& output)
{
    std::string rule;
    const auto addEscaped = [&](const std::string& path) {
        for (const char c : path) {
            if (c == ' ' || c == '#')
                rule += '\\';
            else if (c == '$')
                rule += '$';
            rule += c;
        }
    };
    addEscaped(output + ".stamp");
    rule += ": ";
    const auto add = [&](const fs::path& path) {
        addEscaped(path);
        rule += " \\\n";
    };
    // Folders are listed too, because adding or removing a file changes the folder's time but that
    // of no listed file.
    add(content);
    for (const auto& entry : fs::recursive_directory_iterator(content))
        if (!content::IsEditorFile(entry.path()))
            add(entry.path());
    // The last path ends in a continued line; the extra newline closes the rule.
    content::WriteFile(output + ".d", rule + '\n');
}

bool Build(const fs::path& content, const fs::path& nodeModules, const fs::path& cache, const std::string& output)
{
    content::Faults faults;
    // The code folder is the parent of the content folder: "town/content" gives "town", but with a
    // trailing slash it would give "town/content".
    content::Build({.content = content,
                    .nodeModules = nodeModules,
                    .output = output,
                    .cache = cache,
                    .code = content.parent_path(),
                    .registerTypes = town::RegisterTypes},
                   faults);
    for (const std::string& line : faults.Lines())
        std::fprintf(stderr, "%s\n", line.c_str());
    if (faults.Any())
        return false;
    WriteDependencies(content, output);
    return true;
}

} // namespace

int main(int count, char** words)
{
    if (count != 5) {
        std::fputs("usage: build-content CONTENT NODE_MODULES CACHE OUTPUT\n", stderr);
        return 2;
    }
    try {
        return Build(words[1], words[2], words[3], words[4]) ? 0 : 1;
    } catch (const std::exception& error) { // file system errors
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
