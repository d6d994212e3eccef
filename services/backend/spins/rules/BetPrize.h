#pragma once

#include "services/backend/spins/Rule.h"

namespace Services {

// Pays a multiple of the bet, which the reply has as "multipliedBetResult".
inline void PayBetPrize(SpinResult& spin, int bets, Play& play) {
    struct Record : RuleRecord {
        int bets = 0;
        void Write(const SpinResult& spin, boost::json::object& reply) const override {
            reply["multipliedBetResult"] = {
                {"totalBetAmount", spin.bet}, {"multiplier", bets}, {"totalPayout", bets * spin.bet}};
        }
    };
    spin.records.Keep<Record>().bets = bets;
    spin.Pay(bets * spin.bet);
    play.Note(spin, "BetPrize", bets);
}

}  // namespace Services
