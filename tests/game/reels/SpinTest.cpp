#include <random>

#include "game/reels/ReelMotions.h"
#include "game/reels/ReelStripLocation.h"
#include "tests/game/reels/ReelsTest.h"

namespace Slots {
namespace {

class SpinTest : public ReelsTest {
protected:
    // The lengths of the frames, again and again.
    using Frames = std::vector<float>;

    // Spins until all reels are at rest. False: they have not stopped in a minute.
    static bool Spin(LegacyReelManager& reels, const std::vector<std::int32_t>& stops, const Frames& frames,
                     int framesToAnswer, int framesToStopPress = -1) {
        reels.SpinReels(reels.ReelConfig()->StartDelay(), reels.ReelConfig()->StaggerDelay());
        float passed = 0;
        for (std::size_t i = 0; reels.Spinning() && passed < 60; ++i) {
            if (int(i) == framesToAnswer) reels.AllowedToFinish(stops, passed);
            if (int(i) == framesToStopPress) reels.StopReels();
            const float frame = frames[i % frames.size()];
            Engine::TheWorld().Frame(frame);
            passed += frame;
        }
        return !reels.Spinning();
    }

    static void ExpectResult(const LegacyReelManager& reels, const std::vector<std::int32_t>& stops) {
        EXPECT_EQ(reels.GetVisibleReelWindow(), reels.GetReelWindowFromStops({stops.begin(), stops.end()}));
        for (const auto& reel : reels.Children())
            for (std::size_t row = 0; row < reel->Symbols().size(); ++row)
                EXPECT_EQ(reel->Symbols()[row]->Host().place.position,
                          Engine::Vector(reel->DefaultSymbolPositions()[row]));
    }
};

// The player sees what the spin service has decided, and nothing else. Rows that come in by rounded distances
// are easily one too many or too few.
TEST_F(SpinTest, LandsExactlyOnTheResultAtAnySpeedRowHeightAndFrameLength) {
    const std::vector<Frames> frameLengths{
        {1 / 60.f}, {1 / 144.f}, {0.25f}, {1 / 30.f, 0, 1 / 30.f, 0.25f}, {0.0161f, 0.0172f, 0.1f}};
    const std::vector<std::int32_t> stops{0, 22, 7, 21, 11};
    for (const int buffer : {1, 2})
        for (const float rowHeight : {1.f, 97.3f, 150.f})
            for (const float rowsPerSecond : {4.f, 10.f, 16.7f, 60.f, 1000.f}) {
                LegacyReelManager& reels =
                    Build({.buffer = buffer, .rowHeight = rowHeight, .speed = rowHeight * rowsPerSecond});
                for (const Frames& frames : frameLengths)
                    for (const int stopPress : {-1, 0, 9}) {
                        SCOPED_TRACE(
                            fmt::format("buffer {}, row height {}, {} rows a second, frame {}, press {}",
                                        buffer, rowHeight, rowsPerSecond, frames[0], stopPress));
                        ASSERT_TRUE(Spin(reels, stops, frames, 5, stopPress));
                        ExpectResult(reels, stops);
                    }
            }
}

TEST_F(SpinTest, LandsExactlyOnTheResultWhateverHappens) {
    std::mt19937 random(7);
    const auto number = [&](double from, double to) {
        return float(std::uniform_real_distribution(from, to)(random));
    };
    const auto integer = [&](int from, int to) { return std::uniform_int_distribution(from, to)(random); };
    for (int machine = 0; machine < 40; ++machine) {
        const float rowHeight = number(0.5, 300);
        const Shape shape{.reels = integer(1, 6),
                          .rows = integer(1, 5),
                          .buffer = integer(1, 3),
                          .rowHeight = rowHeight,
                          .speed = rowHeight * number(3, 100),
                          .spinTime = number(0, 1),
                          .startDelay = number(0, 0.1),
                          .stagger = number(0, 0.2)};
        LegacyReelManager& reels = Build(shape);
        for (int spin = 0; spin < 10; ++spin) {
            Frames frames;
            for (int i = 0; i < 50; ++i)
                frames.push_back(integer(0, 9) ? number(0.004, 0.04) : integer(0, 1) ? 0.25f : 0);
            std::vector<std::int32_t> stops;
            for (int i = 0; i < shape.reels; ++i) stops.push_back(integer(0, kStripLength - 1));
            SCOPED_TRACE(fmt::format("machine {}, spin {}", machine, spin));
            ASSERT_TRUE(Spin(reels, stops, frames, integer(0, 60), integer(-30, 60)));
            ExpectResult(reels, stops);
        }
    }
}

}  // namespace
}  // namespace Slots
