/*
 * Leaves the game in several places, pauses it long enough for a reload, and checks what comes
 * back. One test compares the open files and content sources before and after, the other compares
 * what the player sees with a real start from a copy of the same data at the same time. Reception
 * plays through either arrival and lists what appeared, so that the two can be compared.
 */
#include "engine/storage/Resources.h"
#include "game/state/SlotsGlobals.h"
#include "tests/game/store/StoreFixture.h"

namespace Slots {
namespace {

struct PlaceToLeave {
    const char* name;
    std::vector<const char*> way;  // the steps that lead there from the lobby
};

// A player who leaves the game open for days, and then finds it as at a start.
class ReloadTest : public StoreFixture, public testing::WithParamInterface<PlaceToLeave> {
protected:
    ReloadTest() : StoreFixture("google", 9) {}
    ~ReloadTest() override { std::filesystem::remove_all(_copy); }

    // All scenes and windows that come until the player can play, and the lobby's tab that is then open.
    static std::vector<std::string> Reception() {
        // So many frames in a row must pass with nothing going on. Any activity sets the count
        // back to 0, so a window that follows another one is still noted.
        constexpr int kStillFrames = 60;
        // Without this wait, a quiet moment before the reload could already end the loop.
        WaitForScene("LoadingView");
        std::vector<std::string> seen;
        const auto note = [&](const std::string& what) {
            if (std::ranges::find(seen, what) == seen.end()) seen.push_back(what);
        };
        for (int still = 0; still < kStillFrames; Frames(1)) {
            still = WhatGoesOn().empty() ? still + 1 : 0;
            std::ranges::for_each(Engine::TheScenes().Names(), note);
            if (const auto top = OverlayManager::Instance()->TopOverlay()) note(top->Host().Name());
        }
        for (const char* view : {"AllMachines", "Favorites", "Rewards"})
            if (IsShown(view)) note(view);
        return seen;
    }

    void CopyWhatIsOnTheDevice() const {
        // A copy from an earlier round must go first, since copying onto existing files is an
        // error.
        std::filesystem::remove_all(_copy);
        std::filesystem::copy(settings.data, _copy, std::filesystem::copy_options::recursive);
    }
    void StartFromCopyAt(Engine::Instant time) const {
        // The file is closed at the end of this statement, before the game opens the copy and
        // needs its time.
        std::ofstream(_copy / "clock") << time.time_since_epoch().count();
        Engine::RunSettings other = settings;
        other.data = _copy;
        Engine::TheApplication().Open(other);
        Begin();
    }

private:
    // Lies beside the data and not within it, or the recursive copy would run into itself.
    const std::filesystem::path _copy = settings.data.string() + "-copy";
};

TEST_P(ReloadTest, LeavesNothingOpen) {
    // The sources of content and the files, by their names.
    const auto whatIsOpen = [] {
        std::vector<std::string> open;
        // Several files can share a source, which is then listed once.
        std::set<const Engine::ResourceSource*> sources;
        for (const char* kind : {"index", "data", "scenes", "sounds", "templates"})
            for (const Engine::ResourceFile* file : Engine::Resources::All(kind))
                if (sources.insert(file->source).second) open.push_back(file->source->Name());
        for (const auto& file : std::filesystem::directory_iterator("/proc/self/fd")) {
            std::error_code isClosedAgain;  // that of this search
            open.push_back(std::filesystem::read_symlink(file, isClosedAgain));
        }
        // Descriptors come in no fixed order, so the lists are only comparable when sorted.
        std::ranges::sort(open);
        return open;
    };
    const auto atFirst = whatIsOpen();
    // The second visit shows that a reloaded game can be left and reloaded as well.
    for (int visit = 0; visit < 2; ++visit) {
        // A weak pointer does not keep the object alive, so it expires only if the reload has
        // released the old one.
        const std::weak_ptr accounts = SlotsGlobals::AuthorizationManagerInstance;  // knows most services
        for (const char* step : GetParam().way) Do(step);
        Engine::TheApplication().Pause(2'000);
        Reception();
        EXPECT_EQ(whatIsOpen(), atFirst);
        EXPECT_TRUE(accounts.expired());
    }
}

TEST_P(ReloadTest, ReceivesThePlayerLikeAStart) {
    for (const int days : {1, 16}) {
        SCOPED_TRACE(std::to_string(days) + " days away");
        for (const char* step : GetParam().way) Do(step);
        Engine::TheApplication().Pause(1);  // writes everything
        CopyWhatIsOnTheDevice();

        Engine::TheApplication().Pause(days * 86'400);
        // Taken before Reception lets time pass, so that the copy starts at the moment of the
        // return.
        const Engine::Instant back = Engine::Now();
        const auto reception = Reception();
        // Two receptions that both lack these would also be equal.
        EXPECT_THAT(reception, testing::IsSupersetOf({"DailySpin", "WelcomeBonusController", "AllMachines"}));
        StartFromCopyAt(back);
        EXPECT_EQ(reception, Reception());
        StartAgain();
        Arrive();
    }
}

// Each way starts in the lobby. "Purchase" does not wait until idle, so the game is left one
// second after the press on PayButton.
INSTANTIATE_TEST_SUITE_P(
    From, ReloadTest,
    testing::Values(PlaceToLeave{"Lobby", {}},
                    PlaceToLeave{"Machine", {"press HarbourLights", "wait scene HarbourLights", "wait idle"}},
                    PlaceToLeave{"Rewards", {"press RewardsTab", "wait idle"}},
                    PlaceToLeave{"Purchase",
                                 {"service .GooglePlayBuyGoodsRequest silent", "press StoreButton",
                                  "press coins_3", "press PayButton", "seconds 1"}}),
    [](const auto& info) { return info.param.name; });

}  // namespace
}  // namespace Slots
