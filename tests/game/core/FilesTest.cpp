/*
 * Checks the helpers that put game data on disk and get it back: filler files that use up storage,
 * pictures saved as files or packed into one string, and text assets looked up by path. The disk
 * tests share a fixture whose folder is the persistent one, and the two storage tests end by
 * requiring that folder to be empty, so a leftover file shows up as a failure. The picture tests
 * draw one-coloured surfaces and compare the red of the first pixel after the round trip. The
 * asset test writes its own file first and then reads the list of logged problems.
 */
#include <sys/stat.h>

#include <fstream>

#include "engine/storage/Files.h"
#include "game/core/files/GarbageFile.h"
#include "game/core/files/ImageFiles.h"
#include "game/core/files/TextAssets.h"
#include "tests/support/GameFolders.h"
#include "tests/support/WorldTest.h"

namespace Slots::GameUtils {
namespace {

Engine::Pixels Plain(int width, int height, Uint8 red) {
    Engine::Pixels pixels(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888));
    SDL_FillRect(pixels.get(), nullptr, SDL_MapRGBA(pixels->format, red, 50, 50, 255));
    return pixels;
}

int RedOf(const Engine::Pixels& pixels) {
    const Engine::Pixels known =
        Engine::Pixels(SDL_ConvertSurfaceFormat(pixels.get(), SDL_PIXELFORMAT_ARGB8888, 0));
    // The conversion puts red in bits 16 to 23 whatever format the picture was read in. A pixel of
    // 0xFFC83232 shifted by 16 is 0xFFC8, and the mask leaves 0xC8, which is 200.
    return int(*static_cast<Uint32*>(known->pixels) >> 16 & 0xff);
}

class FilesTest : public testing::Test {
protected:
    // Must stay above _folder: members are constructed in this order, so the folders object exists
    // before the persistent path is read.
    const Engine::GameFolders _folders;
    const std::filesystem::path _folder = Engine::Files::Persistent().Path();
};

TEST_F(FilesTest, AProbeTakesUpItsSpace) {
    const auto first = CreateGarbageFile(1'000'000), second = CreateGarbageFile(1'000'000);
    EXPECT_NE(first, second);
    EXPECT_EQ(first.extension(), ".dat");
    // The file is one byte longer than the size asked for.
    EXPECT_EQ(std::filesystem::file_size(first), 1'000'001u);
    struct stat facts{};
    ASSERT_EQ(stat(first.c_str(), &facts), 0);
    // st_blocks counts units of 512 bytes that are really allocated. A sparse file would pass the
    // size check above but fail here.
    EXPECT_GE(facts.st_blocks * 512, 1'000'000);
    DeleteGarbageFile(first);
    // Deleting a path that is already gone must not throw.
    DeleteGarbageFile(first);
    EXPECT_FALSE(std::filesystem::exists(first));
    DeleteGarbageFile(second);

    EXPECT_THROW(CreateGarbageFile(std::int64_t(1) << 60), std::system_error);
    EXPECT_TRUE(std::filesystem::is_empty(_folder));  // the file that did not fit is removed
}

TEST_F(FilesTest, AStorageIsFilledToItsLastByteAndFreedAgain) {
    // The -1 tells a callback that never ran from one that saw a full storage.
    std::int64_t room = 1000, roomWhileFull = -1;
    // The second callback plays a disk with 1000 bytes left, refusing whatever exceeds the rest.
    // FillSpace has to carry on after a refusal until the accepted sizes add up to exactly 1000,
    // and only then run the first callback.
    FillSpace([&] { roomWhileFull = room; },
              [&](std::int64_t size) {
                  if (size > room)
                      throw std::system_error(std::make_error_code(std::errc::no_space_on_device));
                  room -= size;
                  return CreateGarbageFile(size);
              });
    EXPECT_EQ(roomWhileFull, 0);
    EXPECT_TRUE(std::filesystem::is_empty(_folder));
}

TEST_F(FilesTest, PicturesAreKept) {
    const auto path = _folder / "portraits" / "me.png";
    EXPECT_FALSE(LoadTextureFromDisk(path));
    // The second round saves over the first file, so reading 100 proves that the old picture was
    // replaced.
    for (const Uint8 red : {200, 100}) {
        SaveTextureToDisk(path, *Plain(20, 10, red));
        const Engine::Pixels read = LoadTextureFromDisk(path);
        ASSERT_TRUE(read);
        EXPECT_EQ(read->w, 20);
        EXPECT_EQ(RedOf(read), red);
    }
    std::ofstream(path) << "no picture";
    EXPECT_FALSE(LoadTextureFromDisk(path));
}

TEST_F(FilesTest, PicturesArePacked) {
    std::vector<Engine::Pixels> pictures;
    pictures.push_back(Plain(20, 10, 200));
    pictures.push_back(Plain(8, 16, 100));
    const std::string packed = PackImagesJPG(pictures);
    // The extra bytes after the last picture must be ignored.
    const auto unpacked = UnpackImagesJPG(packed + std::string(100, '\0'));
    ASSERT_EQ(unpacked.size(), 2u);
    EXPECT_EQ(unpacked[0]->w, 20);
    EXPECT_EQ(unpacked[1]->h, 16);
    // JPEG is lossy, so the colour only has to come close.
    EXPECT_NEAR(RedOf(unpacked[1]), 100, 5);
    EXPECT_EQ(UnpackImagesJPG(PackImagesJPG({})).size(), 0u);

    // The cuts end inside and just after the leading numbers, and at 200 bytes inside the picture
    // data. Each must be reported as an error, not read past the end.
    for (const std::size_t length : {0u, 3u, 4u, 7u, 8u, 200u})
        EXPECT_THROW(UnpackImagesJPG(packed.substr(0, length)), std::runtime_error) << length;
    EXPECT_THROW(UnpackImagesJPG(std::string(8, '\xff')),
                 std::runtime_error);  // a count and a length, but no picture
}

class TextAssetTest : public Engine::WorldTest {};

TEST_F(TextAssetTest, IsFoundByItsPath) {
    const std::string name = Write("texts", R"({"ver": "7"})");
    EXPECT_EQ(LoadTextAsset("Config/" + name), R"({"ver": "7"})");
    EXPECT_EQ(ParseString(LoadJson<boost::json::value>(name)->at("ver")), "7");
    // The quiet lookup comes first, so the empty problem list proves that false suppresses the
    // message. The same lookup without it then logs exactly one.
    EXPECT_EQ(LoadTextAsset("missing", false), std::nullopt);
    EXPECT_EQ(Engine::LoggedProblems().size(), 0u);
    EXPECT_EQ(LoadTextAsset("missing"), std::nullopt);
    EXPECT_EQ(Engine::LoggedProblems(), std::vector<std::string>{"error: Unable to find: missing"});
}

}  // namespace
}  // namespace Slots::GameUtils
