#include "game/reels/StopsThatPayNothing.h"

#include <algorithm>
#include <bit>
#include <limits>
#include <map>

#include "engine/object/Clock.h"
#include "game/reels/MathModelExtensions.h"
#include "game/spin_service/model/MathModel.h"
#include "game/spin_service/model/Wins.h"

// Paylines and ways begin on an outer reel, and need the reel next to it. So nothing pays if these two reels
// have no symbol in common, on either side, and if no visible symbol pays by itself or starts a bonus.
namespace Slots {
namespace {

// What a symbol can win; or all symbols in the window of a reel, taken together.
struct Prospects {
    std::uint64_t matches = 0;  // a bit for each kind of symbols with which it forms a line
    int lures = 0;              // the number of scatters and similar symbols
    bool paysAlone = false;
};

class SymbolProspects {
public:
    explicit SymbolProspects(const SpinModel::MathModel& mathModel) {
        if (!mathModel.SymbolDetails) return;
        std::uint64_t kind = 1;
        for (const auto& [name, detail] : *mathModel.SymbolDetails) {
            if (!detail) continue;
            const std::string type = detail->SymbolType.value_or("default");
            _byName[name] = {.matches = type == "wild" ? ~std::uint64_t() : kind,
                             .lures = type != "default" && type != "wild",
                             .paysAlone = detail->SymbolCountValues && detail->SymbolCountValues->Find("1")};
            kind = std::rotl(kind, 1);
        }
        const auto lines = MathModelExtensions::GetEvaluation<SpinModel::PaylineEvaluation>(mathModel);
        if (lines && lines->BarSymbolDetail && lines->BarSymbolDetail->SymbolNames)
            for (const std::string& bar : *lines->BarSymbolDetail->SymbolNames) _byName[bar].matches |= kind;
    }

    std::vector<Prospects> ByStop(const ReelInWindow& reel) const {
        std::vector<Prospects> windows(std::max<std::size_t>(reel.strip.size(), 1));
        for (std::size_t place = 0; place < reel.strip.size(); ++place) {
            const auto known = _byName.find(reel.strip[place]);
            // A symbol that the model does not know is a placeholder, which may become any symbol.
            const Prospects symbol = known == _byName.end() ? Prospects{~std::uint64_t()} : known->second;
            for (std::size_t row = 0; row < reel.rows; ++row) {
                Prospects& window = windows[(place + reel.rows * windows.size() - row) % windows.size()];
                window.matches |= symbol.matches;
                window.lures += symbol.lures;
                window.paysAlone |= symbol.paysAlone;
            }
        }
        return windows;
    }

private:
    std::map<std::string, Prospects> _byName;
};

// Finds the stop with the lowest risk, starting at a random position of the strip.
template <class Risk>
std::int32_t SafestStop(const std::vector<Prospects>& windows, Risk risk) {
    const int length = int(windows.size()), first = Engine::RandomInteger(0, length);
    int safest = first, least = std::numeric_limits<int>::max();
    for (int step = 0; step < length && least > 0; ++step) {
        const int stop = (first + step) % length;
        if (const int here = risk(windows[std::size_t(stop)]); here < least) safest = stop, least = here;
    }
    return safest;
}

}  // namespace

std::vector<std::int32_t> StopsThatPayNothing(const SpinModel::MathModel& mathModel,
                                              const std::vector<ReelInWindow>& reels) {
    constexpr int kAttempts = 40;  // the stop of one reel may leave no safe one for the next
    constexpr int kWin = 3;        // a line counts as much as the three scatters that are needed to win
    const SymbolProspects symbols(mathModel);
    std::vector<std::vector<Prospects>> windows;
    for (const ReelInWindow& reel : reels) windows.push_back(symbols.ByStop(reel));

    std::vector<std::int32_t> best;
    int leastRisk = std::numeric_limits<int>::max();
    for (int attempt = 0; attempt < kAttempts && leastRisk > 0; ++attempt) {
        std::vector<std::int32_t> stops;
        int total = 0;
        Prospects before;
        for (std::size_t reel = 0; reel < reels.size(); ++reel) {
            const bool isFirst = reel == 0, isLast = reel + 1 == reels.size();
            const auto risk = [&](const Prospects& window) {
                const bool isPair = (reel == 1 || isLast) && (window.matches & before.matches);
                return window.lures + (isPair || ((isFirst || isLast) && window.paysAlone) ? kWin : 0);
            };
            stops.push_back(SafestStop(windows[reel], risk));
            const Prospects& shown = windows[reel][std::size_t(stops.back())];
            total += risk(shown);
            before = shown;
        }
        if (total < leastRisk) best = std::move(stops), leastRisk = total;
    }
    return best;
}

}  // namespace Slots
