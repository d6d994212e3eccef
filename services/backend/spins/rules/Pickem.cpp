/*
 * Lays out a row of prizes and pays them from the front until the first 0. PlayBonus draws the
 * first prize from its own pool, shuffles a drawn pool behind it, and keeps the row in a record.
 * The reply lists that row in full, with the places behind the 0 as well. Prizes count in line
 * bets, and only Worth and HighestPrize convert them to whole bets.
 */
#include <algorithm>

#include "services/backend/spins/rules/SymbolBonus.h"

namespace Services {
namespace {

constexpr int kMostPicks = 32;

struct PickemRecord : RuleRecord {
    std::array<int, kMostPicks> prizes{};  // in line bets, in the order in which they are opened
    int places = 0;
    Coins total = 0;

    void Write(const SpinResult& spin, boost::json::object& reply) const override {
        boost::json::array payouts;
        for (int place = 0; place < places; ++place) payouts.push_back(prizes[place] * spin.LineBet());
        reply["pickemResult"] = {{"payouts", payouts}, {"totalPayout", total}, {"compoundPayout", total}};
    }
};

// A board on which the player opens prizes until a 0 is found. The first prize is never 0.
class PickemRule : public SymbolBonus {
public:
    explicit PickemRule(const RuleSetup& setup)
        : SymbolBonus(setup, setup.Text("triggerSymbolType"), setup.Number("triggerCount")),
          _first(WeightedNumbers(setup["firstPickPool"], "basePayout")),
          _pools(setup["prizePools"], [](const boost::json::object& pool) {
              return boost::json::value_to<std::vector<int>>(pool.at("values"));
          }) {
        Require(setup.IsBaseGame(), "only a paid spin can start a pick'em");
        Require(std::ranges::min(_first.Values()) > 0, "the first pick always wins");
        for (const auto& pool : _pools.Values()) {
            // One place goes to the first prize, so a pool may fill at most 31 of the 32.
            Require(pool.size() == _pools[0].size() && pool.size() < kMostPicks, "all pools fill one board");
            Require(!pool.empty() && std::ranges::min(pool) == 0, "a pool needs a 0, and nothing below it");
            _highest = std::max(_highest, std::ranges::max(_first.Values()) + Sum(pool));
        }
    }

    void PlayBonus(SpinResult& spin, int, Play& play) const override {
        auto& board = spin.records.Keep<PickemRecord>();
        board.prizes[board.places++] = _first.Draw(play.chance);
        // Puts each prize at the end and swaps it with a random place from 1 to there, possibly
        // itself. This shuffles the pool while place 0 keeps the first prize.
        for (const int prize : _pools.Draw(play.chance)) {  // is put at a random place
            board.prizes[board.places] = prize;
            std::swap(board.prizes[board.places], board.prizes[1 + play.chance.Below(board.places)]);
            ++board.places;
        }
        // The loop needs no bounds check, as each pool holds a 0. A row of 20, 5, 0, 10 opens 2
        // prizes and pays 25 line bets.
        int opened = 0;
        while (board.prizes[opened] > 0) board.total += board.prizes[opened++] * spin.LineBet();
        spin.Pay(board.total);
        play.Note(spin, "Picks", opened);
    }

    std::string_view Name() const override { return "Pickem"; }
    // A prize is won if it comes before all zeros.
    std::optional<double> Worth(int) const override {
        // Zeros add nothing to the sum: a pool of 5, 10, 0, 0 is worth 15 / (2 + 1) = 5 line bets,
        // on top of the first prize, which is won in full.
        const auto opened = [](const auto& pool) {
            return Sum(pool) / double(std::ranges::count(pool, 0) + 1);
        };
        return (_first.Mean() + _pools.Mean(opened)) / Model().LineBets();
    }
    double HighestPrize() const override { return _highest / Model().LineBets(); }

private:
    static double Sum(const std::vector<int>& pool) { return std::accumulate(pool.begin(), pool.end(), 0.0); }

    Weighted<int> _first;
    Weighted<std::vector<int>> _pools;
    double _highest = 0;
};
const RuleFor<PickemRule> pickemRule("PickemEvaluation");

}  // namespace
}  // namespace Services
