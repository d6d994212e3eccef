/*
 * Plays a bonus that opens one of two doors: a run of free spins, or a climb through levels of
 * hidden picks. PlayBonus takes the door from the debug configuration or draws it by weight. For
 * the picks, PlayPicks plays level after level, and what is opened collects in one record of the
 * spin, from which the payment, the notes and the reply are taken. Worth and HighestPrize compute
 * the same game without playing it, so a change to how picks are opened or paid must be made there
 * too.
 */
#include <algorithm>

#include "services/backend/spins/rules/FareBoxes.h"
#include "services/backend/spins/rules/FreeSpins.h"
#include "services/backend/spins/rules/SymbolBonus.h"

namespace Services {
namespace {

constexpr int kMostDoorPicks = 48;

// A place that can be picked on a level. The prize is in bets, from `least` to below `beyond`.
struct DoorPick {
    bool Leaves() const { return type != "PRIZE"; }
    bool GoesUp() const { return type == "COLLECT"; }
    // Amounts are whole bets, drawn from `least` to `beyond` - 1: with 5 and 11 they run from 5 to
    // 10, so the mean is (5 + 11 - 1) / 2 = 7.5.
    double Mean() const { return (least + beyond - 1) / 2.0; }

    std::string type;
    int least = 0, beyond = 0;
};
using DoorLevel = std::vector<DoorPick>;

DoorLevel ReadDoorLevel(const boost::json::value& definitions) {
    DoorLevel level;
    for (const auto& value : definitions.as_array()) {
        const auto& definition = value.as_object();
        const int fixed = MemberOr(definition, "prizeAbsolute", 0), count = MemberOr(definition, "count", 0);
        DoorPick pick{MemberOr<std::string>(definition, "prizeType", ""),
                      fixed > 0 ? fixed : MemberOr(definition, "prizeMin", 0)};
        // A fixed prize, or a missing prizeMax, gives a range of one amount: prizeAbsolute 20
        // makes `least` 20 and `beyond` 21, and the draw can add only 0.
        pick.beyond = std::max(pick.least + 1, fixed > 0 ? 0 : MemberOr(definition, "prizeMax", 0));
        Require(!pick.Leaves() || pick.GoesUp() || pick.type == "STOP" || pick.type == "WIN",
                "no such prize");
        // Ways out need an amount as well, because it is paid for them too.
        Require(pick.least > 0 && count >= 0 && count <= kMostDoorPicks, "every pick shows an amount");
        level.insert(level.end(), count, pick);
    }
    // PlayLevel has no other end than a way out, so without one it would go on to draw from an
    // empty board.
    Require(std::ranges::any_of(level, &DoorPick::Leaves), "a level without a way out");
    return level;
}

// Holds the picks of all levels in one flat list. The pointers lead into the rule's own levels,
// which do not change after its construction.
struct DoorPicksRecord : RuleRecord {
    struct Opened {
        const DoorPick* pick = nullptr;
        Coins payout = 0;
    };
    std::array<Opened, kMostDoorPicks> opened{};
    int count = 0;
    Coins total = 0;

    void Write(const SpinResult&, boost::json::object& reply) const override {
        boost::json::array levels, level;
        for (int index = 0; index < count; ++index) {
            const auto [pick, payout] = opened[index];
            level.push_back({{"payout", payout}, {"prizeType", pick->type}});
            // A way out is the last pick opened on its level, so it marks where the flat list is
            // cut. The exchange leaves an empty array for the next level.
            if (pick->Leaves()) levels.emplace_back(std::exchange(level, boost::json::array()));
        }
        reply["mysteryDoorPickResult"] = {{"pickLevelResults", levels}, {"totalPayout", total}};
    }
};

// Doors that lead to free spins, or to levels of picks, on which each opened prize is paid. A debug spin may
// fix the door, and for each level the types of the first picks.
class MysteryDoorsRule : public SymbolBonus {
public:
    explicit MysteryDoorsRule(const RuleSetup& setup)
        : SymbolBonus(setup, setup.Text("triggerSymbolType"), setup.Number("triggerSymbolCount")),
          _doors(setup["bonusTypeWeights"],
                 [](const boost::json::object& door) { return std::string(door.at("value").as_string()); }),
          _spins(setup.Number("freeSpinCount")),
          _spun(setup.ModelIn("mathModelIdToSpin")),
          _boxes(FareBoxes::Of(setup.model)) {
        Require(setup.IsBaseGame(), "only a paid spin opens the doors");
        Require(std::ranges::is_permutation(_doors.Values(), std::array{"FREESPINS", "PICKEM"}),
                "the doors lead to FREESPINS and PICKEM");
        Require(_spins > 0 && _spins <= SpinRun::kMostSpins, "an award of too few or too many spins");
        Require(_spun.rules[Stage::PlayBonus].empty(), "a retrigger would open the doors again");
        Require(!_boxes || &_boxes->Spun() == &_spun, "its jackpots belong to other free spins");
        std::size_t picks = 0;
        for (const auto& level : setup["pickemLevels"].as_array())
            picks += _levels.emplace_back(ReadDoorLevel(level)).size();
        // Each pick is opened at most once, so this bound on the sum keeps `opened` from
        // overflowing. It also proves that there is a level before back() is called below.
        Require(picks > 0 && picks <= kMostDoorPicks, "too few or too many picks");
        // PlayPicks and LevelWorth go one level up after a COLLECT without a check, which works
        // only because the last level has none.
        Require(std::ranges::none_of(_levels.back(), &DoorPick::GoesUp), "nothing lies above the last level");
    }

    void PlayBonus(SpinResult& spin, int count, Play& play) const override {
        const auto* forced = play.Forced("mysteryDoorConfiguration");
        const auto* door = forced ? GivenMember(forced->as_object(), "bonusType") : nullptr;
        const std::string_view type = door ? door->as_string() : std::string_view(_doors.Draw(play.chance));
        if (type == "PICKEM")
            return PlayPicks(
                spin, forced ? GivenMember(forced->as_object(), "pickemSelectConfiguration") : nullptr, play);
        Require(type == "FREESPINS", "bonusType names no door");
        play.Note(spin, "DoorSpins");
        SpinRun& run = BeginFreeSpins(spin, _spun, {count, _spins, 1, TriggerType()}, play);
        run.playsBonuses = false;
        if (_boxes) run.Join(*_boxes);
        play.Finish(run);
    }

    std::string_view Name() const override { return "Doors"; }
    std::optional<double> Worth(int) const override {
        const auto lines = FreeSpinsWorth(_spun, _spins);
        if (!lines) return std::nullopt;
        const double spins = *lines + (_boxes ? _boxes->WorthOf(_spins) : 0);
        return _doors.Mean([&](const std::string& door) { return door == "PICKEM" ? LevelWorth(0) : spins; });
    }
    // An upper bound: it adds the top amount of every pick on every level, as if all were opened.
    // The jackpots are compared with it and not added, since only one door opens.
    double HighestPrize() const override {
        double all = 0;
        for (const DoorLevel& level : _levels)
            for (const DoorPick& pick : level) all += pick.beyond - 1;
        return std::max(all, _boxes ? _boxes->HighestPrize() : 0);
    }

private:
    void PlayPicks(SpinResult& spin, const boost::json::value* forced, Play& play) const {
        auto& board = spin.records.Keep<DoorPicksRecord>();
        std::size_t level = 0;
        while (PlayLevel(_levels[level], forced ? forced->as_array().if_contains(level) : nullptr, spin.bet,
                         board, play.chance))
            ++level;
        spin.Pay(board.total);
        play.Note(spin, "DoorPickem");
        play.Note(spin, "Levels", double(level + 1));
        play.Note(spin, "DoorTopAward", board.opened[board.count - 1].pick->type == "WIN");
    }

    // Plays a level. Answers true if the next one follows.
    static bool PlayLevel(const DoorLevel& level, const boost::json::value* forced, Coins bet,
                          DoorPicksRecord& board, Chance& chance) {
        std::array<const DoorPick*, kMostDoorPicks> closed;
        auto end =
            std::ranges::transform(level, closed.begin(), [](const DoorPick& pick) { return &pick; }).out;
        for (std::size_t turn = 0;; ++turn) {
            // The random draw is made even if a type is given, and is then replaced by the first
            // closed pick of that type.
            auto chosen = closed.begin() + chance.Below(int(end - closed.begin()));
            if (const auto* type = forced ? forced->as_array().if_contains(turn) : nullptr)
                chosen = std::ranges::find(closed.begin(), end, type->as_string().subview(), &DoorPick::type);
            Require(chosen != end, "pickemSelectConfiguration names a prize that its level does not have");
            // Takes the pick off the board: the last closed one moves into its place and the range
            // shrinks by one, so nothing is opened twice.
            const DoorPick& pick = *std::exchange(*chosen, *--end);
            const Coins payout = (pick.least + chance.Below(pick.beyond - pick.least)) * bet;
            board.opened[board.count++] = {&pick, payout};
            board.total += payout;
            if (pick.Leaves()) return pick.GoesUp();
        }
    }

    // The places are opened in random order until a way out is found. So a prize is won if it comes before
    // all ways out.
    double LevelWorth(std::size_t level) const {
        const double waysOut = double(std::ranges::count_if(_levels[level], &DoorPick::Leaves));
        double sum = 0;
        // A prize precedes all n ways out with a chance of 1 / (n + 1), and each way out is the
        // first of them with 1 / n. A prize of mean 6 beside two STOPs of 3 gives 6 / 3 + 3 / 2 +
        // 3 / 2 = 5. COLLECT adds the worth of the next level, and the recursion ends at the last
        // one.
        for (const DoorPick& pick : _levels[level])
            sum += pick.Leaves() ? (pick.Mean() + (pick.GoesUp() ? LevelWorth(level + 1) : 0)) / waysOut
                                 : pick.Mean() / (waysOut + 1);
        return sum;
    }

    Weighted<std::string> _doors;
    int _spins;
    const MathModel& _spun;
    const FareBoxes* _boxes;
    std::vector<DoorLevel> _levels;
};
const RuleFor<MysteryDoorsRule> mysteryDoorsRule("MysteryDoorBonusEvaluation");

}  // namespace
}  // namespace Services
