/*
 * Holds each playable machine to its own models. Every machine is one test parameter, whose folder
 * gives the models and from them the SlotMachine that the tests play. Random spins must show what
 * they pay, stored outcomes must play what their `when` asks for, and the stored return must agree
 * with a fresh measurement.
 */
#include <gtest/gtest.h>

#include "services/backend/spins/MachineModels.h"
#include "services/backend/spins/measure/Finding.h"
#include "services/backend/spins/measure/Parts.h"
#include "tests/services/backend/spins/Soundness.h"
#include "tests/support/PlayableMachines.h"

namespace Services {
namespace {

class EveryMachinesMath : public testing::TestWithParam<std::string> {
protected:
    // The fields initialise in the order of their declaration: the models read the folder and the
    // machine needs the models, so keep this order.
    const std::filesystem::path _folder = "content/machines/" + GetParam() + "/models";
    const MachineModels _models{_folder};
    const SlotMachine _machine = _models.Machine();
};

// Slow builds read fewer spins, unless the environment variable READ_SPINS sets their number.
TEST_P(EveryMachinesMath, ShowsWhatItPays) {
    const char* asked = std::getenv("READ_SPINS");
    ExpectShownIsPaid(_models.models, asked ? std::stoi(asked) : kIsFast ? 100'000 : 10'000);
}

TEST_P(EveryMachinesMath, HasOutcomesThatAreWhatTheyAreCalled) {
    for (const char* name : {"Loss", "Win", "BigWin", "FreeSpins", "FreeSpinsWithWin"})
        EXPECT_TRUE(_machine.FindOutcome(name)) << name;
    Reading::ClientReader client(_models.models);
    Chance chance(1);
    for (const Outcome& outcome : _machine.Outcomes()) {
        SCOPED_TRACE(outcome.name);
        SpinResult spin;
        const SpinNotes notes = NotesOf(_machine, outcome.spin, spin);
        EXPECT_TRUE(Wish(outcome.when).IsMetBy(notes))
            << testing::PrintToString(notes) << ": run `machines find`";
        ExpectShownIsPaid(_machine, client, spin, chance);
    }
}

// The exact return is measured by a tool. This test notices if a model has changed since, or a rule has
// changed considerably.
TEST_P(EveryMachinesMath, PaysBackWhatIsWrittenBesideItsModels) {
    const auto measured = ReadJsonFile(_folder / "measured.json");
    // Figures measured for other models mean nothing here, so a changed fingerprint ends the test
    // before they are compared.
    ASSERT_EQ(measured.at("ofModels").as_string(), _models.Fingerprint()) << "run `machines measure`";
    const Figure written{measured.at("paidBack").to_number<double>(),
                         measured.at("error").to_number<double>()};
    EXPECT_NEAR(written.mean, 0.95, 0.002);
    EXPECT_LE(written.error, 0.0005);
    for (const Coins bet : BetStepsOf(_machine))
        EXPECT_NEAR(measured.at("fromBet").at(std::to_string(bet)).at("paidBack").to_number<double>(), 0.95,
                    0.002);

    constexpr double kRounding = 0.000002;
    // ExpectPartsAddUp also plays four times as many whole spins, so fast builds play 4,000,000 of
    // them.
    const Figure now = ExpectPartsAddUp(_machine, kIsFast ? 1'000'000 : 40'000);
    EXPECT_TRUE(now.AgreesWith({written.mean, written.error + kRounding}, 5)) << now.mean;
}

// The parameter becomes the end of the test's name, so GoogleTest accepts only machine names made
// of letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(Shipped, EveryMachinesMath, testing::ValuesIn(PlayableMachines()),
                         [](const auto& machine) { return machine.param; });

}  // namespace
}  // namespace Services
