#pragma once

#include "tests/support/MachineGameTest.h"

namespace Slots {

// A player at a machine. At the end of every test, the wallet must equal the account.
class SettledMachineTest : public MachineGameTest {
protected:
    explicit SettledMachineTest(const std::string& machine) { Enter(machine); }
    void TearDown() override {
        Finish();
        GameTest::TearDown();
    }
};

}  // namespace Slots
