#pragma once

#include "tests/support/MachineGameTest.h"

namespace Slots {

// A player at one machine. However a test ends, his wallet is his account.
class SettledMachineTest : public MachineGameTest {
protected:
    explicit SettledMachineTest(const std::string& machine) { Enter(machine); }
    void TearDown() override {
        Finish();
        GameTest::TearDown();
    }
};

}  // namespace Slots
