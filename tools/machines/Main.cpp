// Adjusts the math of a machine to the return that it should have, and checks the result.
//
//   machines tune FILE SET RETURN WINS STEPS SEED [KEPT...]  fits one reel set of a model
//   machines parts FOLDER              a quick look at what each reel set and bonus pays; writes nothing
//   machines solve FOLDER LEAN RICH    weighs these two reel sets so that the machine pays back 95 %
//   machines even FOLDER BETS          weighs the two reel sets of each choice so that it is worth that much
//   machines measure FOLDER            measures the return with fresh luck, and writes measured.json
//   machines find FOLDER               searches a seed for each name in outcomes.json
//   machines show FOLDER OUTCOME       prints what happens in that outcome, and its reply
//
//   --threads N   the most threads to use (2)
//   --error E     the error of the return at which measuring stops (0.0005; for `parts` 0.003)
//
// FOLDER holds a machine's models: content/machines/HarbourLights/models. recipe.py makes a whole machine.

#include <fstream>
#include <iostream>

#include <fmt/ranges.h>

#include "services/backend/spins/MachineModels.h"
#include "services/backend/spins/Rule.h"
#include "services/backend/spins/measure/Finding.h"
#include "services/backend/spins/measure/Parts.h"
#include "services/backend/spins/measure/WholePlay.h"
#include "tools/machines/ReadableText.h"
#include "tools/machines/ReelTuner.h"

using namespace Services;
using boost::json::object;

namespace {

constexpr double kPaidBack = 0.95;
constexpr double kLeeway = 0.002, kLeewayIfExact = 0.001;
constexpr double kErrorOfAProof = 0.0005, kErrorOfALook = 0.003;
constexpr std::int64_t kWholeSpins = 20'000'000;
// Proofs use other seeds than the search for the weights, so that lucky numbers don't count twice.
constexpr std::uint64_t kSolvingSeed = 1, kProvingSeed = 2, kWholePlaySeed = 3;

struct Call {
    std::vector<std::string> arguments;
    int threads = 2;
    std::optional<double> error;

    const std::string& operator[](std::size_t index) const {
        if (index >= arguments.size())
            throw std::runtime_error("too few arguments: see tools/machines/Main.cpp");
        return arguments[index];
    }
    Effort EffortFor(double usualError, std::uint64_t seed) const {
        return {.error = error.value_or(usualError), .threads = threads, .seed = seed};
    }
};

void Write(const std::filesystem::path& file, const object& json) {
    if (!(std::ofstream(file) << ReadableText(json) << std::endl))
        throw std::runtime_error("cannot write " + file.string());
}

double Rounded(double number, int digits) { return std::stod(fmt::format("{:.{}f}", number, digits)); }

// How many spins it takes on average until this happens once, with four significant digits.
double OneIn(double share) { return share > 0 ? std::stod(fmt::format("{:.4g}", 1 / share)) : 0; }

object PartsReport(const MachineFigures& figures) {
    object sets;
    for (const auto& set : figures.reelSets)
        sets[set.name] = {{"weight", set.weight},
                          {"byItself", Rounded(set.own.mean, 5)},
                          {"error", Rounded(set.own.error, 5)},
                          {"withBonuses", Rounded(set.withBonuses, 5)}};
    boost::json::array bonuses, choices;
    for (const auto& bonus : figures.bonuses)
        bonuses.push_back({{"name", bonus.name},
                           {"paidBack", Rounded(bonus.chance * bonus.worth.mean, 5)},
                           {"oneInSpins", OneIn(bonus.chance)},
                           {"winInBets", Rounded(bonus.worth.mean, 3)},
                           {"error", Rounded(bonus.worth.error, 3)},
                           {"spinsEach", Rounded(bonus.spinsEach, 1)}});
    for (const Figure choice : figures.choices)
        choices.push_back({{"winInBets", Rounded(choice.mean, 3)}, {"error", Rounded(choice.error, 3)}});

    object report = {{"paidBack", Rounded(figures.paidBack.mean, 5)},
                     {"error", Rounded(figures.paidBack.error, 5)},
                     {"spinsPlayedInParts", std::int64_t(figures.spinsPlayed)},
                     {"byReelSet", std::move(sets)},
                     {"bonuses", std::move(bonuses)}};
    if (!choices.empty()) report["choices"] = std::move(choices);
    return report;
}

object FeelReport(const SlotMachine& machine, const PlayedFigures& played) {
    object spread, purses;
    for (std::size_t step = 0; step < kWinSteps.size(); ++step)
        if (played.spinsThatReach[step] > 0)
            spread[std::to_string(kWinSteps[step])] = OneIn(played.spinsThatReach[step] / played.wins.count);
    for (const int purse : {50, 100, 200})
        purses[std::to_string(purse)] = SpinsUntilBroke(machine, purse, 11);
    return {{"spins", std::int64_t(played.wins.count)},
            {"paidBack", Rounded(played.wins.Mean(), 5)},
            {"error", Rounded(played.wins.AsFigure().error, 5)},
            {"spinsThatWin", Rounded(played.spinsThatWin / played.wins.count, 4)},
            {"deviationInBets", Rounded(std::sqrt(played.wins.Variance()), 2)},
            {"highestWinInBets", Rounded(played.highest, 0)},
            {"oneSpinInWinsAtLeastBets", std::move(spread)},
            {"middlePlayersSpinsWithAPurseOfBets", std::move(purses)}};
}

void RefuseFaults(const std::vector<std::string>& faults) {
    if (!faults.empty()) throw std::runtime_error(fmt::format("{}", fmt::join(faults, "\n")));
}

void Tune(const Call& call) {
    auto model = ReadJsonFile(call[0]);
    const std::uint64_t seed = std::stoull(call[5]);
    const ReelTarget target{
        call[1], std::stod(call[2]), std::stod(call[3]), {call.arguments.begin() + 6, call.arguments.end()}};
    const auto reached = TuneReels(model, target, std::stoi(call[4]), seed);
    Write(call[0], model);
    fmt::print("{} pays back {:.4f} as it lands{}\n", reached.reelSet, reached.paidBack,
               reached.wins > 0 ? fmt::format(", and wins {:.4f}", reached.wins) : "");
}

void Parts(const Call& call) {
    const auto figures =
        MeasureInParts(MachineModels(call[0]).Machine(), call.EffortFor(kErrorOfALook, kSolvingSeed));
    fmt::print("{}\n", ReadableText(PartsReport(figures)));
    RefuseFaults(figures.faults);
}

// A rough first solution shows how much the accuracy of each part matters. It also fails early if there is no
// solution.
void Solve(const Call& call) {
    MachineModels models(call[0]);
    Effort rough = call.EffortFor(kErrorOfAProof, kSolvingSeed);
    rough.error = std::max(rough.error, kErrorOfALook);
    for (const Effort& effort : {rough, call.EffortFor(kErrorOfAProof, kSolvingSeed)}) {
        const auto figures = MeasureInParts(models.Machine(), effort);
        RefuseFaults(figures.faults);
        const auto weights = SolveWeights(figures, call[1], call[2], kPaidBack);
        for (auto& set : models.models[0].at("reelSets").as_array())
            if (const auto solved = weights.find(set.at("name").as_string().c_str()); solved != weights.end())
                set.as_object()["weight"] = solved->second;
    }
    Write(models.files[0], models.models[0]);
}

// The expected win of a choice is linear in the weights of its reel sets.
void Even(const Call& call) {
    MachineModels models(call[0]);
    auto& choices = models.models[0].at("choiceEvaluation").at("choices").as_array();
    for (int index = 0; index < std::ssize(choices); ++index) {
        const auto worthWith = [&](int featureWeight) {
            choices[index].as_object()["baseReelWeight"] = kWholeWeight - featureWeight;
            choices[index].as_object()["featureReelWeight"] = featureWeight;
            return SlotMachine(models.models).Base().choice->Worth(index).value();
        };
        const double lean = worthWith(0), rich = worthWith(kWholeWeight);
        const double share = (std::stod(call[1]) - lean) / (rich - lean);
        Require(share > 0 && share < 1,
                fmt::format("choice {} is worth {:.2f} to {:.2f}", index, lean, rich));
        fmt::print("choice {} is worth {:.3f}, of {:.2f} to {:.2f}\n", index,
                   worthWith(int(std::lround(share * kWholeWeight))), lean, rich);
    }
    Write(models.files[0], models.models[0]);
}

void Measure(const Call& call) {
    const MachineModels models(call[0]);
    const SlotMachine machine = models.Machine();
    auto figures = MeasureInParts(machine, call.EffortFor(kErrorOfAProof, kProvingSeed));
    const auto played = PlayWhole(machine, kWholeSpins, kWholePlaySeed, call.threads);
    if (!played.wins.AsFigure().AgreesWith(figures.paidBack, 4))
        figures.faults.emplace_back(
            "whole spins pay otherwise than the parts: does a bonus depend on more than its kind?");
    if (std::abs(figures.paidBack.mean - kPaidBack) > (figures.paidBack.error > 0 ? kLeeway : kLeewayIfExact))
        figures.faults.push_back(fmt::format("the machine does not pay back {}", kPaidBack));

    object measured = PartsReport(figures), higher;
    for (const Coins bet : BetStepsOf(machine)) {
        Effort effort = call.EffortFor(kErrorOfAProof, kProvingSeed);
        effort.bet = bet;
        const Figure paidBack = MeasureInParts(machine, effort).paidBack;
        higher[std::to_string(bet)] = {{"paidBack", Rounded(paidBack.mean, 5)},
                                       {"error", Rounded(paidBack.error, 5)}};
        if (std::abs(paidBack.mean - kPaidBack) > kLeeway)
            figures.faults.push_back(
                fmt::format("from a bet of {} on it pays back {:.4f}", bet, paidBack.mean));
    }
    if (!higher.empty()) measured["fromBet"] = std::move(higher);
    measured["wholeSpins"] = FeelReport(machine, played);
    measured["ofModels"] = models.Fingerprint();
    fmt::print("{}\n", ReadableText(measured));
    RefuseFaults(figures.faults);
    Write(std::filesystem::path(call[0]) / "measured.json", measured);
}

void Find(const Call& call) {
    MachineModels models(call[0]);
    const auto seeds = FindSeeds(models.Machine());
    for (std::size_t index = 0; index < seeds.size(); ++index)
        models.outcomes.at("outcomes").at(index).as_object()["seed"] = seeds[index];
    Write(std::filesystem::path(call[0]) / "outcomes.json", models.outcomes);
}

void Show(const Call& call) {
    const SlotMachine machine = MachineModels(call[0]).Machine();
    const Outcome* outcome = machine.FindOutcome(call[1]);
    if (!outcome) throw std::runtime_error("no outcome " + call[1]);
    SpinResult result;
    for (const auto& [note, amount] : NotesOf(machine, outcome->spin, result))
        fmt::print("{}={} ", note, amount);
    fmt::print("\n{}\n", ReadableText(SpinReply(result)));
}

Call ReadCall(std::vector<std::string> words) {
    Call call;
    for (std::size_t at = 0; at < words.size(); ++at) {
        if (words[at] == "--threads")
            call.threads = std::max(1, std::stoi(words.at(++at)));
        else if (words[at] == "--error")
            call.error = std::stod(words.at(++at));
        else
            call.arguments.push_back(words[at]);
    }
    return call;
}

}  // namespace

int main(int count, char** values) try {
    const std::map<std::string, void (*)(const Call&)> commands = {
        {"tune", Tune}, {"parts", Parts}, {"solve", Solve}, {"measure", Measure},
        {"even", Even}, {"find", Find},   {"show", Show}};
    Call call = ReadCall({values + 1, values + count});
    const auto command = commands.find(call[0]);
    if (command == commands.end()) throw std::runtime_error("no command " + call[0]);
    call.arguments.erase(call.arguments.begin());
    command->second(call);
    return 0;
} catch (const std::exception& error) {
    std::fflush(stdout);
    std::cerr << error.what() << "\n";
    return 2;
}
