/*
 * Packs folders into archives, extracts them again and compares the trees. Each test works in its
 * own TempFolder, writes its input with WriteTree and compares maps from ReadTree. One covers what
 * must survive the round trip, the other the calls that must fail and leave the disk as it was.
 */
#include "services/snapshots/ZipUtils.h"
#include "tests/support/FileTree.h"
#include "tools/support/TempFolder.h"

#include <gmock/gmock.h>

#include <chrono>

namespace fs = std::filesystem;
using Kivorra::Utils::ZipUtils;
using namespace std::chrono_literals;

TEST(ZipUtilsTest, AFolderComesBackWithItsFilesTimesAndEmptyFolders)
{
    const TempFolder temp;
    const FileTree files{{"a.txt", "one"}, {"sub/b.txt", std::string(10'000, 'b')}, {"sub/empty.txt", ""}};
    WriteTree(temp / "source", files);
    fs::create_directory(temp / "source/hollow");
    const auto yesterday = fs::file_time_type::clock::now() - 24h;
    fs::last_write_time(temp / "source/a.txt", yesterday);

    ASSERT_TRUE(ZipUtils::Zip(temp / "source", temp / "plain.zip"));
    ASSERT_TRUE(ZipUtils::Extract(temp / "plain.zip", temp / "plain"));
    EXPECT_EQ(ReadTree(temp / "plain"), files);
    // ReadTree lists only files, so the empty folder needs a check of its own.
    EXPECT_TRUE(fs::is_directory(temp / "plain/hollow"));
    // Zip archives store times in steps of two seconds, hence the tolerance. A day-old time cannot
    // be confused with the time of extraction.
    EXPECT_LT(std::chrono::abs(fs::last_write_time(temp / "plain/a.txt") - yesterday), 3s);
    // The 10,000 equal bytes fit below this limit only if they are compressed.
    EXPECT_LT(fs::file_size(temp / "plain.zip"), 1000u);

    // The last argument puts the entries below the folder's own name. The trailing slash must not
    // turn that name into an empty one.
    ASSERT_TRUE(ZipUtils::Zip(temp / "source/", temp / "based.zip", ZipUtils::kDefaultLevel, true));
    ASSERT_TRUE(ZipUtils::Extract(temp / "based.zip", temp / "based"));
    EXPECT_EQ(ReadTree(temp / "based/source"), files);

    ASSERT_TRUE(ZipUtils::Zip(temp / "source/hollow", temp / "hollow.zip"));
    EXPECT_TRUE(ZipUtils::Extract(temp / "hollow.zip", temp / "hollow"));
}

TEST(ZipUtilsTest, NothingIsOverwrittenOrWrittenOutsideTheFolder)
{
    const TempFolder temp;
    WriteTree(temp.Path(), {{"out/a.txt", "old"}, {"taken.zip", "old"}});
    const FileTree before = ReadTree(temp.Path());
    EXPECT_FALSE(ZipUtils::Zip(temp / "out", temp / "taken.zip"));
    EXPECT_FALSE(ZipUtils::Zip(temp / "missing", temp / "new.zip"));
    EXPECT_FALSE(ZipUtils::Extract(temp / "taken.zip", temp / "out"));
    // An entry fails if its file exists, if it climbs out of the folder, or if it is absolute.
    // "../out2" matters because its full path starts with the same characters as that of "out",
    // which would fool a plain prefix comparison.
    for (const std::string& entry : {std::string("a.txt"), {"../x.txt"}, {"../out2/x.txt"}, temp / "absolute.txt"})
        EXPECT_FALSE(ZipUtils::ExtractBytes(ArchiveWithEntry(entry), temp / "out")) << entry;
    EXPECT_EQ(ReadTree(temp.Path()), before);
    // This path has ".." but resolves to out/b.txt, so it is allowed. It comes after the
    // comparison because it adds a file.
    EXPECT_TRUE(ZipUtils::ExtractBytes(ArchiveWithEntry("sub/../b.txt"), temp / "out"));
}
