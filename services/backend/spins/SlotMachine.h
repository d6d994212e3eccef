#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "services/backend/spins/Chance.h"
#include "services/backend/spins/Notes.h"
#include "services/backend/spins/Outcome.h"
#include "services/backend/spins/SpinReply.h"

namespace Services {

// Plays the spins of a machine by the rules of its math models.
class SlotMachine {
public:
    // The first model is the base game. Throws if the client could not show the machine, or if a rule of the
    // models is not registered.
    explicit SlotMachine(const std::vector<boost::json::object>& models,
                         const boost::json::object& outcomes = {});
    SlotMachine(SlotMachine&&);
    ~SlotMachine();

    const MathModel& Base() const { return *_models.front(); }
    const MathModel& Model(std::string_view id) const;  // throws if there is none
    const std::vector<Outcome>& Outcomes() const { return _outcomes; }
    const Outcome* FindOutcome(std::string_view name) const;
    // True if the bet can be divided by the lines, and the client can hold its highest prize.
    bool Takes(Coins bet) const;

    // Plays a paid spin with all its bonuses. `bet` is the total bet in coins.
    void Spin(Coins bet, Chance& chance, SpinResult& result) const;
    // Throws if the given values don't fit the machine.
    void Spin(Coins bet, const GivenSpin& given, Chance& chance, SpinResult& result,
              SpinNotes* notes = nullptr) const;

    // A spin may let the player choose. `Continue` plays the rest, which depends only on the index and the
    // source of chance. The result has the bonus and its win, on a window that pays nothing. Throws if there
    // is no such choice.
    int Choices() const;
    void Continue(Coins bet, int index, Chance& chance, SpinResult& result, SpinNotes* notes = nullptr) const;

    // Makes a window that wins nothing, to be shown before the first spin.
    void Rest(Chance& chance, SpinResult& result) const;

private:
    void AddRules(MathModel& model, const boost::json::object& json);
    void AddRule(MathModel& model, const boost::json::object& record, bool isChoice);
    void ReadOutcomes(const boost::json::object& json);

    std::vector<std::unique_ptr<MathModel>> _models;
    std::vector<std::unique_ptr<const Rule>> _rules;
    std::vector<Outcome> _outcomes;
};

}  // namespace Services
