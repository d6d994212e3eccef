#pragma once

#include <map>
#include <set>
#include <string>

#include "services/backend/book/RecordShelf.h"
#include "services/backend/book/Records.h"

namespace Services {

// A player's account. What a request changes in it is written to the book together with the answer.
class Player {
public:
    explicit Player(std::string id) : _id(std::move(id)) {}

    const std::string& Id() const { return _id; }
    bool IsNew() const { return _isNew; }  // the book has no row for this player yet
    Balances balances;

    const PlayerDetails& Details() const { return _details; }
    PlayerDetails& ChangeDetails() {
        _detailsChanged = true;
        return _details;
    }

    // The state of each machine that the player has ever entered.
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

    // The records that features keep of the player. A record that was never changed has the values of a new
    // one.
    template <class T>
    const T& Read(Mark<T> kind) const {
        return _marks.Read<T>(kind.name);
    }
    template <class T>
    T& Change(Mark<T> kind) {
        return _marks.Change<T>(kind.name);
    }
    template <class T>
    const T& Read(Personal<T> kind) const {
        return _personal.Read<T>(kind.name);
    }
    template <class T>
    T& Change(Personal<T> kind) {
        return _personal.Change<T>(kind.name);
    }

    void ForgetPersonalData() {
        PlayerDetails& details = ChangeDetails();
        details.displayName = details.friendCode = details.facebookId = "";
        details.features.clear();
        _personal.Clear();
        _isForgotten = true;
    }
    void TakeOver(const Player& other) {  // replaces everything in this account by what `other` has
        balances = other.balances;
        ChangeDetails() = other._details;
        for (const auto& [name, state] : _machines) ChangeMachine(name) = {};
        for (const auto& [name, state] : other._machines) ChangeMachine(name) = state;
        _marks.CopyFrom(other._marks);
        _personal.CopyFrom(other._personal);
    }

private:
    friend class PlayerBook;

    bool IsChanged() const {
        return balances != _savedBalances || _detailsChanged || !_machinesChanged.empty() ||
               _marks.IsTouched() || _personal.IsTouched();
    }

    std::string _id;
    bool _isNew = true;
    Balances _savedBalances;
    PlayerDetails _details;
    std::map<std::string, MachineState> _machines;
    RecordShelf _marks, _personal;
    bool _detailsChanged = false;
    std::set<std::string> _machinesChanged;

    // Rows of the player in the file that could not be read. They are put aside before they are overwritten.
    bool _isRowDamaged = false;
    std::set<std::string> _machinesDamaged;
    bool _isForgotten = false;  // the damaged rows are then deleted, too
};

}  // namespace Services
