#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "services/backend/spins/Chance.h"
#include "services/backend/spins/Outcome.h"
#include "services/backend/spins/SpinResult.h"

namespace Services {

// Decides the spins of one machine from its math models.
class SlotMachine {
public:
    // Keeps the reply of a lucky run small; reached about once in a lifetime.
    static constexpr int kMaxFreeSpins = 200;

    // The first model is the base game. Throws for a machine that the client could not present.
    explicit SlotMachine(const std::vector<boost::json::object>& models,
                         const boost::json::object& outcomes = {});

    const MathModel& Base() const { return *_models.at(_baseModelId); }
    const MathModel& Model(const std::string& id) const { return *_models.at(id); }
    const std::vector<Outcome>& Outcomes() const { return _outcomes; }
    int OrdinaryWeight() const { return _weights.front(); }
    const Outcome* FindOutcome(std::string_view name) const;

    // A whole paid spin with its free spins. The bet is the total bet in coins.
    void Spin(Coins bet, Chance& chance, SpinResult& result) const;
    void Spin(Coins bet, const Outcome& outcome, Chance& chance, SpinResult& result) const;
    // Throws if the given reel set or stops are none of the machine's.
    void Spin(Coins bet, const GivenSpin& given, Chance& chance, SpinResult& result) const;

    // What the window at these stops pays, without playing the free spins it wins.
    static void Evaluate(const MathModel& model, const ReelSet& set, const Stops& stops, Coins bet,
                         int multiplier, SpinResult& result);

private:
    void CheckFreeSpinModels() const;
    void ReadOutcomes(const boost::json::object& json);
    void PlayFreeSpins(Coins bet, const GivenSpin& given, Chance& chance, SpinResult& trigger) const;

    std::string _baseModelId;
    std::map<std::string, std::unique_ptr<const MathModel>> _models;
    std::vector<Outcome> _outcomes;
    std::vector<int> _weights = {1};  // of an ordinary spin, then of each outcome
    bool _drawsOutcomes = false;
};

// What the client's cascading reels do after a step: winning cells vanish, the others sink in their order,
// and the strip goes on upwards from the reel's top.
void Refill(const MathModel& model, const ReelSet& set, const std::vector<PaylineWin>& wins, Stops& tops,
            Window& window);

}  // namespace Services
