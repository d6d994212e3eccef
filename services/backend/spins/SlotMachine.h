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

// Decides the spins of one machine by the rules of its math models.
class SlotMachine {
public:
    // The first model is the base game. Throws for a machine that the client could not present, and for an
    // evaluation that no rule is registered for.
    explicit SlotMachine(const std::vector<boost::json::object>& models,
                         const boost::json::object& outcomes = {});
    SlotMachine(SlotMachine&&);
    ~SlotMachine();

    const MathModel& Base() const { return *_models.front(); }
    const MathModel& Model(std::string_view id) const;  // throws for an unknown one
    const std::vector<Outcome>& Outcomes() const { return _outcomes; }
    const Outcome* FindOutcome(std::string_view name) const;
    // Whether the lines divide that bet evenly, and the client can hold each of its prizes.
    bool Takes(Coins bet) const;

    // A whole paid spin with its bonuses. The bet is the total bet in coins.
    void Spin(Coins bet, Chance& chance, SpinResult& result) const;
    // Throws if what is given is none of the machine's.
    void Spin(Coins bet, const GivenSpin& given, Chance& chance, SpinResult& result,
              SpinNotes* notes = nullptr) const;

    // The rest of a spin that has opened a choice: it follows from the index and the source of chance alone.
    // The result has the bonus and its win, on a window that pays nothing. Throws for an index beyond these.
    int Choices() const;
    void Continue(Coins bet, int index, Chance& chance, SpinResult& result, SpinNotes* notes = nullptr) const;

    // A window of the first reel set on which nothing happens, to show before the first spin.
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
