/*
 * Tests that ResourceFolder finds its files through "files.txt" when that list is intact, and by
 * searching the folder when it is absent or damaged. The number of files found tells which way was
 * taken.
 */
#include "engine/storage/Resources.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/storage/Files.h"

using namespace Engine;

// The list has only one of the two files. This shows whether the folder has used the list.
TEST(ResourceFolder, BelievesTheListOfTheContentBuildUnlessItIsDamaged) {
    const auto folder = std::filesystem::path(testing::TempDir()) / "listed";
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder / "data/quay");
    std::ofstream(folder / "data/quay/Lantern.json") << "listed";
    std::ofstream(folder / "data/quay/Gull.json") << "found";

    const std::string list = "7af7df4e\ndata/quay/Lantern.json\n";
    // The case without a list has to come first, because it doesn't remove a list written by an
    // earlier one. The first line vouches for the rest: a list cut off at "data/quay/L", one
    // without that line and one with a single changed letter are all ignored.
    const std::pair<std::optional<std::string>, std::size_t> cases[] = {
        {std::nullopt, 2},
        {list, 1},
        {"", 2},
        {list.substr(0, 20), 2},
        {"data/quay/Lantern.json\n", 2},
        {"7af7df4e\ndata/quay/Lanters.json\n", 2}};
    for (const auto& [written, files] : cases) {
        // The temporary stream closes at the end of the statement, so the list is complete on disk
        // before the folder reads it.
        if (written) std::ofstream(folder / "files.txt") << *written;
        const ResourceFolder source(folder);
        EXPECT_EQ(source.All("data").size(), files) << written.value_or("no list");
        // The name is found without its extension and whatever its capitals, with or without the
        // list.
        EXPECT_EQ(source.Find("data", "lantern")->Read(), "listed");
    }
    std::filesystem::remove(folder / "files.txt");
    // A folder in place of the list can't be read and must not stop the search.
    std::filesystem::create_directory(folder / "files.txt");
    EXPECT_EQ(ResourceFolder(folder).All("data").size(), 2u);
}
