/*
 * Writes, replaces, reads and maps one file below a fresh folder, and checks that failures are
 * told by the result and leave the old content whole.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "platform/Files.h"
#include "platform/MappedFile.h"
#include "tests/Warnings.h"

namespace {

TEST(Files, ReplacesAFileWholeOrNotAtAll) {
    expectWarning("can't be written");
    const std::string folder = testing::TempDir() + "files_test";
    std::filesystem::remove_all(folder);
    const std::string path = folder + "/deep/note.txt";

    EXPECT_FALSE(platform::readFile(path));
    EXPECT_TRUE(platform::writeFile(path, "first, and long"));
    // Four bytes over a longer text: a rest of the first one would show, and so would a cut at the
    // zero byte.
    EXPECT_TRUE(platform::writeFile(path, std::string_view("\0two", 4)));
    EXPECT_EQ(platform::readFile(path), std::string("\0two", 4));
    EXPECT_FALSE(platform::readFile(folder));

    const platform::MappedFile mapped(path);
    mapped.forget();
    EXPECT_TRUE(std::ranges::equal(mapped.bytes(), std::string_view("\0two", 4)));
    EXPECT_TRUE(platform::MappedFile(folder + "/none").bytes().empty());

    // The parent of this path is a file, so no folder can be made there.
    EXPECT_FALSE(platform::writeFile(path + "/below a file", "lost"));
    EXPECT_EQ(platform::readFile(path), std::string("\0two", 4));
}

}  // namespace
