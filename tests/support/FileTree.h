/*
 * Turns a folder into a map of file contents and back, so that tests can compare whole trees with
 * one equality check. It also makes archives whose single entry has a name that no ordinary folder
 * could supply.
 */
#pragma once

#include "engine/platform/Files.h"
#include "services/base/TextUtils.h"
#include "services/snapshots/ZipUtils.h"
#include "tools/support/TempFolder.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <map>
#include <string>

/// The contents of files by their relative paths.
using FileTree = std::map<std::string, std::string>;

// Keys are relative, such as "sub/b.txt". Folders themselves are left out, so an empty one goes
// unnoticed.
inline FileTree ReadTree(const std::filesystem::path& folder)
{
    FileTree tree;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.is_regular_file())
            EXPECT_FALSE(engine::Files::Read(entry.path(), tree[entry.path().lexically_relative(folder)]));
    return tree;
}

inline void WriteTree(const std::filesystem::path& folder, const FileTree& tree)
{
    for (const auto& [name, content] : tree) {
        std::filesystem::create_directories((folder / name).parent_path());
        // Write returns an error code, which is true on failure, hence the expectation of false.
        EXPECT_FALSE(engine::Files::Write(folder / name, content)) << name;
    }
}

/// The bytes of a zip archive with one file, whose name may be any path.
inline std::string ArchiveWithEntry(const std::string& name)
{
    const TempFolder temp;
    // The placeholder is as long as the wanted name, so swapping the bytes afterwards keeps the
    // lengths and offsets in the archive right: "../x.txt" is first packed as eight Qs.
    const std::string placeholder(name.size(), 'Q');
    WriteTree(temp / "files", {{placeholder, "new"}});
    EXPECT_TRUE(Kivorra::Utils::ZipUtils::Zip(temp / "files", temp / "archive"));
    return Kivorra::TextUtils::Replace(ReadTree(temp.Path()).at("archive"), placeholder, name);
}
