/*
 * Builds a machine from JSON and plays spins on it. The constructor reads the models, then makes
 * their rules, then reads the outcomes. The methods that play only read these, and what changes
 * with a spin goes into the caller's SpinResult. A paid spin has two steps: Play::SpinReels fills
 * the result, then Play::PlayBonuses plays the bonuses that it has won. Continue enters at the
 * second step, with the chosen bonus on a window made by Rest.
 */
#include "services/backend/spins/SlotMachine.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

#include "services/backend/spins/Rule.h"

namespace Services {
namespace {

// How often the reels are drawn again until they show something. Only models that cannot show it reach this.
constexpr int kMostAttempts = 1'000'000;

}  // namespace

SlotMachine::SlotMachine(const std::vector<boost::json::object>& models,
                         const boost::json::object& outcomes) {
    Require(!models.empty(), "no math model");
    for (const auto& json : models) try {
            _models.push_back(std::make_unique<MathModel>(json));
            // Base() is the first model read, so that one is compared with itself and passes.
            Require(_models.back()->LineBets() == Base().LineBets(), "other lines than the base game's");
        } catch (const std::exception& error) {
            throw std::runtime_error(MemberOr<std::string>(json, "id", "a math model") + ": " + error.what());
        }
    // A loop of its own, because makers are given the whole machine: every model has to be there
    // before the first rule is made.
    for (std::size_t index = 0; index < models.size(); ++index) AddRules(*_models[index], models[index]);
    ReadOutcomes(outcomes);
}

// Models and rules stay at their places on the heap, so the pointers from models to rules outlast
// a move.
SlotMachine::SlotMachine(SlotMachine&&) = default;
SlotMachine::~SlotMachine() = default;

void SlotMachine::AddRules(MathModel& model, const boost::json::object& json) {
    if (const auto* choice = GivenMember(json, "choiceEvaluation")) AddRule(model, choice->as_object(), true);
    // Stages keep rules in the order in which they are added, so the order of these lists is also
    // the order within each stage.
    for (const char* list : {"earlyEvaluations", "evaluations", "lateEvaluations"})
        if (const auto* records = GivenMember(json, list))
            for (const auto& record : records->as_array()) AddRule(model, record.as_object(), false);
}

// A record makes one rule for each maker that fits it, so it can make several.
void SlotMachine::AddRule(MathModel& model, const boost::json::object& record, bool isChoice) {
    const auto type = MemberOr<std::string>(record, "$type", "");
    try {
        bool isKnown = MathModel::ReadsItself(type);
        for (const RuleMaker& maker : RuleMakers()) {
            // A maker that names a member fits only if the record sets it or not, as `isSet` says.
            // A member that is false counts as not set.
            const auto* member = GivenMember(record, maker.member);
            if (maker.type != type || (!maker.member.empty() && (member && *member != false) != maker.isSet))
                continue;
            isKnown = true;
            Require(!model.cascades || !maker.stages[int(Stage::OnWindow)],
                    "falling symbols can be neither changed nor multiplied");
            // `_rules` owns the rule. Models hold plain pointers, which stay valid while the
            // vector grows, because only the unique_ptr moves.
            const Rule& rule = *_rules.emplace_back(maker.make({record, model, *this}));
            // The choice is kept out of the stages; Continue wins it as a bonus.
            if (isChoice) {
                model.choice = &rule;
                continue;
            }
            model.rules.Add(rule, maker.stages);
            // A rule that plays a bonus is left out here with all its stages, not just PlayBonus.
            if (!maker.stages[int(Stage::PlayBonus)]) model.rulesWithoutBonuses.Add(rule, maker.stages);
        }
        Require(isKnown, "no rule plays it");
    } catch (const std::exception& error) {
        throw std::runtime_error(fmt::format("{}, {}: {}", model.id, type, error.what()));
    }
}

void SlotMachine::ReadOutcomes(const boost::json::object& json) {
    const auto* list = json.if_contains("outcomes");
    if (!list) return;
    for (const auto& written : list->as_array()) {
        Outcome outcome(written.as_object());
        Require(!FindOutcome(outcome.name), "two outcomes are called " + outcome.name);
        _outcomes.push_back(std::move(outcome));
    }
}

const MathModel& SlotMachine::Model(std::string_view id) const {
    const auto found = std::ranges::find(_models, id, &MathModel::id);
    if (found == _models.end()) throw std::runtime_error(fmt::format("no math model {}", id));
    return **found;
}

const Outcome* SlotMachine::FindOutcome(std::string_view name) const {
    const auto found = std::ranges::find(_outcomes, name, &Outcome::name);
    return found == _outcomes.end() ? nullptr : &*found;
}

// For a highest prize of 5000 times the bet, 400,000 coins give 2,000,000,000, which fits into 32
// bits; 500,000 give 2,500,000,000 and are refused.
bool SlotMachine::Takes(Coins bet) const {
    return bet > 0 && bet % Base().LineBets() == 0 && std::ranges::all_of(_rules, [&](const auto& rule) {
               return rule->HighestPrize() * double(bet) <= std::numeric_limits<std::int32_t>::max();
           });
}

void SlotMachine::Spin(Coins bet, Chance& chance, SpinResult& result) const {
    Play play(chance);
    play.SpinReels(result, Base(), bet);
    play.PlayBonuses(result);
}

void SlotMachine::Spin(Coins bet, const GivenSpin& given, Chance& chance, SpinResult& result,
                       SpinNotes* notes) const {
    const MathModel& model = given.modelId.empty() ? Base() : Model(given.modelId);
    std::optional<Chance> own;
    // With a seed, the spin draws from its own source and leaves the caller's untouched. `own` is
    // declared before `play`, which uses it, and so outlives it.
    Play play(given.seed ? own.emplace(*given.seed) : chance, given, notes);

    // Reels are drawn again only if a jackpot is wanted, no stops are given, and the model has a
    // bonus that shows jackpots. Otherwise the loop runs once.
    const bool showsJackpot = !given.jackpot.empty() && given.stops.empty() &&
                              std::ranges::any_of(model.rules[Stage::PlayBonus], &Rule::ShowsJackpots);
    int attempts = 0;
    do {
        // Throws when the count reaches 1,000,000, so at most 999,999 draws are made.
        Require(++attempts < kMostAttempts, "these reels never start the jackpot's bonus");
        // Drops the notes of the draw that was rejected. The jackpot is therefore noted only after
        // the loop.
        if (notes) notes->clear();
        play.SpinReels(result, model, bet);
    } while (showsJackpot && std::ranges::none_of(result.bonuses, &Rule::ShowsJackpots, &WonBonus::rule));
    if (notes && !given.jackpot.empty()) play.Note(result, given.jackpot);
    play.PlayBonuses(result);
}

int SlotMachine::Choices() const { return Base().choice ? Base().choice->Choices() : 0; }

void SlotMachine::Continue(Coins bet, int index, Chance& chance, SpinResult& result, SpinNotes* notes) const {
    // Without a choice, Choices() is 0 and every index throws, so the pointer is not null below.
    Require(index >= 0 && index < Choices(), "no such choice");
    Rest(chance, result);
    // Rest leaves its own small bet and no bonuses, so the bet and the bonus must be set after it.
    result.bet = bet;
    result.WinBonus(*Base().choice, index);
    Play(chance, Play::kNothingGiven, notes).PlayBonuses(result);
}

void SlotMachine::Rest(Chance& chance, SpinResult& result) const {
    constexpr int kAttempts = 1000;  // after that, any window is taken
    Play play(chance);
    for (int attempt = 0; attempt < kAttempts; ++attempt) {
        play.SpinReels(result, Base(), Base().LineBets(), &Base().reelSets[0]);
        // The window must also be as it landed, because the symbols that rules have changed are
        // lost when the stops are landed again below.
        if (result.totalPayout == 0 && result.bonuses.empty() && result.window == result.landed) break;
    }
    // Copied because Begin clears the stops. Begin keeps the reel set, which Land needs. Landing
    // runs no rules, so the result has no wins even if all attempts failed.
    const Stops stops = result.stops;
    result.Begin(Base(), Base().LineBets(), nullptr);
    for (int reel = 0; reel < Base().Reels(); ++reel) result.Land(reel, stops[reel]);
}

}  // namespace Services
