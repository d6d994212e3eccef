#pragma once

#include <map>
#include <set>
#include <string>

#include "services/backend/book/Records.h"

namespace Services {

// A player's account. What a request changes in it is written to the book together with the answer.
class Player {
public:
    explicit Player(std::string id) : _id(std::move(id)) {}

    const std::string& Id() const { return _id; }
    Balances balances;

    const PlayerDetails& Details() const { return _details; }
    PlayerDetails& ChangeDetails() {
        _detailsChanged = true;
        return _details;
    }

    // Of the machines that the player has ever touched.
    const std::map<std::string, MachineState>& Machines() const { return _machines; }
    const MachineState* FindMachine(const std::string& name) const {
        const auto found = _machines.find(name);
        return found == _machines.end() ? nullptr : &found->second;
    }
    MachineState& ChangeMachine(const std::string& name) {
        _machinesChanged.insert(name);
        return _machines[name];
    }

    bool HasUnlocked(const std::string& machine) const {
        const auto* state = FindMachine(machine);
        return state && state->unlocked;
    }
    void Unlock(const std::string& machine, Seconds now) {
        auto& state = ChangeMachine(machine);
        state.unlocked = true;
        state.unlockedAt = now;
    }

private:
    friend class PlayerBook;

    bool IsChanged() const {
        return balances != _savedBalances || _detailsChanged || !_machinesChanged.empty();
    }

    std::string _id;
    Balances _savedBalances;
    PlayerDetails _details;
    std::map<std::string, MachineState> _machines;
    bool _detailsChanged = false;
    std::set<std::string> _machinesChanged;
};

}  // namespace Services
