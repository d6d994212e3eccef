#pragma once

#include "game/state/ServerDateTime.h"
#include "tests/game/store/StoreFixture.h"

namespace Slots {

// A player in the lobby on a Monday at 18:00, who comes back on other days.
class ReturningPlayer : public StoreFixture {
protected:
    static constexpr int kHour = 3600, kDay = 24 * kHour;

    explicit ReturningPlayer(int level = 5) : StoreFixture("google", level) {}

    static std::int64_t Figure(const char* name) {
        return DriverSteps::State().at(name).to_number<std::int64_t>();
    }
    static void StayAway(int seconds) { Do("pause " + std::to_string(seconds)); }

    static void ComeBackToWheel(int seconds = kDay) {
        StayAway(seconds);
        WaitForScene("DailySpin");
    }

    static void Buy(const std::string& button) {
        Press(button);
        Press("PayButton");
    }

    static std::int64_t AmountOn(const std::string& label) {
        std::string digits = TextOf(label);
        std::erase_if(digits, [](char letter) { return letter < '0' || letter > '9'; });
        return std::stoll(digits);
    }

    // Compares each balance in the game's `state` with the account's, as in "vault" and "accountVault".
    static void ExpectBalancesAgree() {
        const boost::json::object state = DriverSteps::State();
        for (const auto& [key, inAccount] : state) {
            if (!key.starts_with("account")) continue;
            std::string name = key == "account" ? "coins" : std::string(key.substr(std::strlen("account")));
            name[0] = char(std::tolower(name[0]));
            EXPECT_EQ(state.at(name), inAccount) << name;
        }
    }
};

}  // namespace Slots
