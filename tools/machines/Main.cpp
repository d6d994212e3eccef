// Measures the machines' math and fits reels to what they shall pay.
//
//   machines measure FOLDER [SPINS]                enumerates a machine, plays it, and writes measured.json
//   machines tune FILE SET RETURN WINS STEPS SEED  fits one reel set of a model
//
// FOLDER holds a machine's models: content/machines/HarbourLights/models. recipe.py makes a whole machine.

#include <cstdio>
#include <fstream>
#include <iostream>

#include "services/backend/spins/MachineFigures.h"
#include "services/backend/spins/MachineModels.h"
#include "tools/machines/ReelTuner.h"

using namespace Services;

namespace {

void Write(const std::filesystem::path& file, const boost::json::object& json) {
    std::ofstream(file) << ReadableText(json) << "\n";
}

double Rounded(double number, int digits) { return std::stod(fmt::format("{:.{}f}", number, digits)); }

// So many spins to one, in the figures that matter.
double OneIn(double share) { return share > 0 ? std::stod(fmt::format("{:.4g}", 1 / share)) : 0; }

void MeasureMachine(const std::filesystem::path& folder, std::int64_t spins) {
    const SlotMachine machine = MachineModels(folder).Machine();
    const auto exact = Enumerate(machine);
    const auto played = Play(machine, spins, 7);
    boost::json::object spread;
    for (std::size_t step = 0; step < kWinSteps.size(); ++step)
        if (played.atLeast[step] > 0) spread[std::to_string(kWinSteps[step])] = OneIn(played.atLeast[step]);
    const boost::json::object measured = {
        {"paidBack", Rounded(exact.PaidBack(), 5)},
        {"ofIt",
         {{"linesOrWays", Rounded(exact.base.paidBack - exact.base.scattersPay, 5)},
          {"scatters", Rounded(exact.base.scattersPay, 5)},
          {"freeSpins", Rounded(exact.freeSpinsPay, 5)}}},
        {"spinsThatWin", Rounded(exact.base.wins, 5)},
        {"freeSpins",
         {{"oneInSpins", OneIn(exact.base.triggers)},
          {"spinsEach", Rounded(exact.spinsEach, 2)},
          {"winInBets", exact.base.triggers > 0 ? Rounded(exact.freeSpinsPay / exact.base.triggers, 2) : 0}}},
        {"played",
         {{"spins", played.spins},
          {"paidBack", Rounded(played.paidBack, 5)},
          {"error", Rounded(played.error, 5)},
          {"deviationInBets", Rounded(played.deviation, 2)},
          {"highestWinInBets", Rounded(played.highest, 0)}}},
        {"oneSpinInWinsAtLeastBets", std::move(spread)},
        {"middlePlayersSpinsWithAPurseOfBets",
         {{"50", SpinsUntilBroke(machine, 50, 20000, 11)},
          {"100", SpinsUntilBroke(machine, 100, 20000, 11)},
          {"200", SpinsUntilBroke(machine, 200, 20000, 11)}}}};
    Write(folder / "measured.json", measured);
    std::cout << ReadableText(measured) << "\n";
}

void Tune(const std::vector<std::string>& arguments) {
    const std::filesystem::path file = arguments.at(0);
    auto model = ReadJsonFile(file);
    const ReelTarget target{arguments.at(1), std::stod(arguments.at(2)), std::stod(arguments.at(3))};
    const auto reached = TuneReels(model, target, std::stoi(arguments.at(4)), std::stoull(arguments.at(5)));
    Write(file, model);
    std::printf("%s pays back %.4f, wins %.4f\n", reached.reelSet.c_str(), reached.paidBack, reached.wins);
}

}  // namespace

int main(int count, char** values) try {
    std::vector<std::string> arguments(values + 1, values + count);
    if (arguments.size() < 2) throw std::runtime_error("machines measure FOLDER [SPINS]");
    const std::string command = arguments.front();
    arguments.erase(arguments.begin());
    if (command == "tune")
        Tune(arguments);
    else if (command == "measure")
        MeasureMachine(arguments[0], arguments.size() > 1 ? std::stoll(arguments[1]) : 100'000'000);
    else
        throw std::runtime_error("no command " + command);
    return 0;
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 2;
}
