/*
 * Covers the way of a picture from its source to the screen: packed into an atlas, decoded from
 * bytes, or looked up in the index of a resource folder. Most tests write small PNG files and an
 * index, find a picture by name and let Shown draw it, so a plain colour tells whether its page
 * has arrived. Black means that nothing was drawn. Several tests also make all textures leave the
 * device and draw again, because pictures have to come back after that. Worker and decoding
 * settings are shared by the whole process, so the tests that change them set them back.
 */
#include "engine/render/Picture.h"

#include <SDL_image.h>

#include "engine/render/Atlas.h"
#include "engine/tasks/WorkerPool.h"
#include "tests/engine/render/DrawingTest.h"

namespace Engine {
namespace {

class PictureTest : public DrawingTest {
protected:
    static Pixels Plain(int width, int height, Uint32 color) {
        Pixels pixels(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888));
        SDL_FillRect(pixels.get(), nullptr, color);
        return pixels;
    }
    // Lets `save` write into a buffer of 1 MiB and then cuts it to the length that was written,
    // which is the stream's position afterwards. An image that needs more than this buffer makes
    // the check on `save` fail. The last argument is 0 so that the stream stays open for
    // SDL_RWtell.
    static std::string Encoded(const Pixels& pixels, int (*save)(SDL_Surface*, SDL_RWops*, int)) {
        std::string bytes(1 << 20, 0);
        SDL_RWops* stream = SDL_RWFromMem(bytes.data(), int(bytes.size()));
        EXPECT_EQ(save(pixels.get(), stream, 0), 0);
        bytes.resize(std::size_t(SDL_RWtell(stream)));
        SDL_RWclose(stream);
        return bytes;
    }
    // SavePng and SaveJpg have the same signature, so one test can run through both formats. They
    // ignore the last argument and never close the stream, which Encoded does itself.
    static int SavePng(SDL_Surface* surface, SDL_RWops* stream, int) {
        return IMG_SavePNG_RW(surface, stream, 0);
    }
    static int SaveJpg(SDL_Surface* surface, SDL_RWops* stream, int) {
        return IMG_SaveJPG_RW(surface, stream, 0, 95);
    }

    // The colour in the middle of the screen when only this picture is shown.
    Color Shown(const std::shared_ptr<Picture>& picture) {
        _sprite.SetSprite(picture);
        Draw();
        return At(0, 0);
    }
    // Stands in the middle of the screen from the start of every test. It can be created here
    // because the scene and the white picture belong to the base class, which is built first.
    SpriteRenderer& _sprite = AddBox(_scene, kWhite);
};

TEST_F(PictureTest, ManyPicturesOpenNewPagesThatLeaveWithThem) {
    Atlas atlas;
    std::vector<Atlas::Place> places;
    std::set<Texture*> pages;
    for (int i = 0; i < 100; ++i) {
        // The surface is gone at the end of this statement. What remains is a place: a shared page
        // and the rectangle on it.
        places.push_back(atlas.Add(*Plain(200, 100 + i, 0xff000000 + Uint32(i))));
        pages.insert(places.back().page.get());
    }
    // Together the pictures have 200 * (100 + ... + 199) = 2,990,000 pixels. They need more than
    // two pages, but wasteful packing would open six or more.
    EXPECT_GT(pages.size(), 2u);
    EXPECT_LT(pages.size(), 6u);
    // Two places may have equal rectangles only if they are on different pages.
    for (std::size_t i = 0; i < places.size(); ++i)
        for (std::size_t k = 0; k < i; ++k)
            EXPECT_FALSE(places[i].page == places[k].page &&
                         SDL_HasIntersection(&places[i].pixels, &places[k].pixels));

    const std::weak_ptr<Texture> first = places[0].page;
    // Dropping all places on a page must free it, so the atlas itself may not keep a page alive.
    // The weak pointer watches this without holding the page.
    std::erase_if(places, [&](const Atlas::Place& place) { return place.page.get() == first.lock().get(); });
    EXPECT_TRUE(first.expired());
    EXPECT_FALSE(places.empty());
    EXPECT_EQ(atlas.Add(*Plain(3000, 10, 0)).pixels.w, 3000);  // wider than a normal page
}

TEST_F(PictureTest, PortraitsComeFromBytes) {
    const Pixels portrait = Plain(60, 40, 0xff00ff00);
    for (const auto save : {&SavePng, &SaveJpg}) {
        const std::string bytes = Encoded(portrait, save);
        const auto picture = Picture::FromBytes(bytes);
        ASSERT_TRUE(picture);
        EXPECT_EQ(picture->Size(), Vector(60, 40));
        // JPEG is lossy, so the green may be slightly off.
        EXPECT_NEAR(Shown(picture).g, 255, 2);
        // Nothing at all, less than a signature, and a PNG that breaks off inside its header are
        // all refused.
        for (const std::size_t length : {0, 3, 20}) EXPECT_FALSE(Picture::FromBytes(bytes.substr(0, length)));
        Picture::FromBytes(bytes.substr(0, bytes.size() * 2 / 3));  // may succeed or fail, but must not crash
    }
    EXPECT_FALSE(Picture::FromBytes("<html>not found</html>"));
    const auto large = Picture::FromBytes(Encoded(Plain(2000, 100, 0xff0000ff), &SavePng));
    // Large images are scaled down with their proportions kept, here to a quarter in both
    // directions.
    EXPECT_EQ(large->Size(), Vector(500, 25));

    std::string bomb = Encoded(portrait, &SavePng);  // an image whose header claims 60,000 x 60,000 pixels
    // A PNG stores its width at byte 16 and its height at byte 20, four bytes each with the
    // highest first; 0xea60 is 60,000. The length 4 is given explicitly, because the text begins
    // with zero bytes and would otherwise count as empty.
    for (const std::size_t at : {16, 20}) bomb.replace(at, 4, std::string("\0\0\xea\x60", 4));
    EXPECT_FALSE(Picture::FromBytes(bomb));
}

// Two lookups of an unknown name share one picture and log one warning. It has to be visible, so
// that the gap is noticed. A name in a template is reported as a fault of the content instead.
TEST_F(PictureTest, AMissingPictureIsToldOnceAndSeen) {
    const auto missing = Picture::FindOrMissing("nowhere");
    EXPECT_EQ(Picture::FindOrMissing("nowhere"), missing);
    EXPECT_EQ(LoggedProblems(), std::vector<std::string>{"warning: There is no picture \"nowhere\""});
    EXPECT_NE(Shown(missing), kBlack);

    Content::Place(Write("templates", R"({"SpriteRenderer": "nowhere"})"));
    ASSERT_EQ(Content::Faults().size(), 1u);
    EXPECT_NE(Content::Faults()[0].find("there is no Engine::Picture \"nowhere\""), std::string::npos);
}

// The picture needs only 8 x 8 pixels, but its page is 5000 wide, and the page as a whole is
// refused. The one logged problem has to name the bundle's folder.
TEST_F(PictureTest, AnOversizedPageIsRefused) {
    const std::filesystem::path bundle = _folder / "oversized";
    std::filesystem::create_directories(bundle / "pages");
    std::filesystem::create_directories(bundle / "index");
    IMG_SavePNG(Plain(5000, 8, 0xff0000ff).get(), (bundle / "pages" / "page0.png").c_str());
    std::ofstream(bundle / "index" / "pictures.json") << R"({"pages": {"page0": {"opaque": true}},
        "pictures": {"test-wide": {"page": "page0", "at": [0, 0, 8, 8]}}})";
    Resources::Mount(std::make_shared<ResourceFolder>(bundle));
    EXPECT_EQ(Shown(Picture::Find("test-wide")), kBlack);
    ASSERT_EQ(LoggedProblems().size(), 1u);
    EXPECT_NE(LoggedProblems()[0].find("oversized"), std::string::npos);
}

TEST_F(PictureTest, NoFrameWaitsForAPageThatIsDecodedAhead) {
    std::filesystem::create_directories(_folder / "pages");
    IMG_SavePNG(Plain(64, 64, 0xff0000ff).get(), (_folder / "pages/page0.png").c_str());
    Write("index", R"({"pages": {"page0": {"opaque": true}},
                       "pictures": {"late": {"page": "page0", "at": [0, 0, 64, 64]}}})",
          "pictures");
    // The work now runs under the control of the test, so the states before and after decoding can
    // be checked one by one.
    WorkerPool::RunInStep();
    Picture::DecodeAhead(true);
    const auto picture = Picture::Find("late");
    // The second round starts after the textures have left the device, and the page has to go
    // through the same steps again.
    for (int device = 0; device < 2; ++device) {
        // Drawing does not wait for the page and shows nothing in its place.
        EXPECT_EQ(Shown(picture), kBlack);
        EXPECT_FALSE(Picture::AreAllReady());
        WorkerPool::WaitUntilIdle();
        // The decoding is done, but its result is taken over only with the next frame, so a
        // picture does not change its state halfway through one.
        EXPECT_FALSE(picture->IsReady()) << "in the middle of a frame";
        Frames(1);
        EXPECT_EQ(Shown(picture), kBlue);
        EXPECT_TRUE(picture->IsReady() && Picture::AreAllReady());
        Texture::AllLeaveDevice();
    }
    // Both switches outlive the test, so they must be set back for the tests that follow.
    Picture::DecodeAhead(false);
    WorkerPool::RunInStep(false);
}

// An index with `waitsToBeSeen` behaves the other way round from the test before: the first
// drawing already shows the picture, with no black frame.
TEST_F(PictureTest, WhatWaitsToBeSeenIsThereInItsFirstFrame) {
    std::filesystem::create_directories(_folder / "pages");
    IMG_SavePNG(Plain(64, 64, 0xff0000ff).get(), (_folder / "pages/alone-seldom.png").c_str());
    Write("index", R"({"pages": {"alone-seldom": {"opaque": true}}, "waitsToBeSeen": true,
                       "pictures": {"seldom": {"page": "alone-seldom", "at": [0, 0, 64, 64]}}})",
          "pictures");
    WorkerPool::RunInStep();
    Picture::DecodeAhead(true);
    const auto picture = Picture::Find("seldom");
    Frames(1);
    EXPECT_TRUE(Picture::AreAllReady()) << "it is decoded before anybody sees it";
    for (int device = 0; device < 2; ++device) {
        // Neither WaitUntilIdle nor Frames comes between losing the device and this drawing, so
        // the drawing itself has to see to it that the page is there.
        EXPECT_EQ(Shown(picture), kBlue);
        Texture::AllLeaveDevice();
    }
    // Work that is still under way must end before the switches are set back, or it would run on
    // into the next test.
    WorkerPool::WaitUntilIdle();
    Picture::DecodeAhead(false);
    WorkerPool::RunInStep(false);
}

// A bundle's page with two pictures. One of them has twice the resolution and a border.
TEST_F(PictureTest, PagesBelongToTheirBundle) {
    const std::filesystem::path bundle = _folder / "bundle";
    std::filesystem::create_directories(bundle / "pages");
    std::filesystem::create_directories(bundle / "index");
    Pixels page = Plain(128, 64, 0xff0000ff);
    // The right half is green with a red core, which leaves a green border of 8 pixels on each
    // side. At a scale of 2 these are 4 units, the value of `slice`, and the picture's 64 pixels
    // become 32 units.
    const SDL_Rect right{64, 0, 64, 64}, inner{72, 8, 48, 48};
    SDL_FillRect(page.get(), &right, 0xff00ff00);
    SDL_FillRect(page.get(), &inner, 0xffff0000);
    IMG_SavePNG(page.get(), (bundle / "pages" / "page0.png").c_str());
    std::ofstream(bundle / "index" / "pictures.json")
        << R"({"pages": {"page0": {"opaque": true}}, "pictures": {
        "test-plain": {"page": "page0", "at": [0, 0, 64, 64]},
        "test-frame": {"page": "page0", "at": [64, 0, 64, 64], "scale": 2, "slice": 4}}})";

    auto source = std::make_shared<ResourceFolder>(bundle);
    Resources::Mount(source);
    const auto plain = Picture::Find("test-plain"), frame = Picture::Find("test-frame");
    EXPECT_EQ(Picture::Find("test-frame"), frame);
    EXPECT_EQ(frame->Size(), Vector(32, 32));
    EXPECT_EQ(Shown(frame), kRed);
    _sprite.Host().place.size = {200, 100};  // the border is still 4 units wide
    Draw();
    // The left edge is at -100, so -97 is 3 units inside and still border, while -95 is 5 units
    // inside and past it. The upper edge at 50 is tested in the same way with 47 and 45.
    EXPECT_EQ(At(-97, 0), kGreen);
    EXPECT_EQ(At(-95, 0), kRed);
    EXPECT_EQ(At(0, 47), kGreen);
    EXPECT_EQ(At(0, 45), kRed);
    EXPECT_EQ(Shown(plain), kBlue);

    Resources::Unmount(*source);
    // The test gives up its own share of the folder as well, so that the test no longer keeps the
    // bundle alive.
    source.reset();
    EXPECT_EQ(Shown(frame), kBlack);  // a picture whose bundle is gone shows nothing, but does no harm

    source = std::make_shared<ResourceFolder>(bundle);
    Resources::Mount(source);
    const auto kept = Picture::Find("test-plain");
    EXPECT_EQ(Shown(kept), kBlue);
    // Must come before Unmount, while the bundle can still be read. `kept` is in use because the
    // test holds it, so it goes on working, unlike `frame` above, which went black.
    Picture::KeepThoseInUse(*source);
    Resources::Unmount(*source);
    source.reset();
    Texture::AllLeaveDevice();  // the picture also survives the loss of the device
    EXPECT_EQ(Shown(kept), kBlue);
}

}  // namespace
}  // namespace Engine
