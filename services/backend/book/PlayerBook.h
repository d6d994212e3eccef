#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

#include "services/backend/book/Player.h"
#include "services/storage/Database.h"

namespace Services {

// The accounts of all players, and the requests that were answered last. What a request changes is written in
// one piece with its answer: whenever the process ends, both are there or neither is.
//
// Damage costs nothing but itself. A damaged record counts as missing, a damaged machine begins anew, and a
// player whose own row is damaged does not exist for the others. Damaged rows are put aside before they are
// overwritten.
class PlayerBook {
public:
    struct Unreadable : std::runtime_error {
        using runtime_error::runtime_error;
    };

    explicit PlayerBook(const std::filesystem::path& file);
    // The file was damaged; this book has what could be saved.
    bool WasDamaged() const { return _database.WasDamaged(); }
    bool WasEmpty() const { return _database.WasEmpty(); }
    bool HasLostRows() const { return _database.HasLostRows(); }

    // The answer that a request got when it first came. Only requests that have changed something are
    // remembered; the others can be answered anew.
    std::optional<std::string> FindAnswer(std::string_view request);

    // The backend's time. It follows the device's clock, but never goes back: if that clock is behind the
    // latest time in the book, or far in the future, time goes on from there.
    Seconds Now(Seconds deviceTime);
    Seconds LatestTime() const { return _latest; }  // 0 in a new book

    // Makes an empty account for a new player; may throw `Unreadable`.
    Player& Open(const std::string& player);
    std::string FindByFacebook(const std::string& user);  // only accounts in use; empty if there is none
    bool Has(const std::string& player);                  // has an account, in use or not
    bool HasTracesOf(const std::string& player);          // has played here once, even if the account is lost
    Player* FindPlayer(const std::string& player);        // null unless the account is in use, and readable
    std::vector<Player*> Everybody();                     // all such players, sorted by id
    // Repairs an unreadable account. `begin` fills it like a new one, and then all that can still be read is
    // put back.
    Player& Mend(const std::string& player, const std::function<void(Player&)>& begin);
    void Add(const std::string& player, SpinEntry spin);
    // All that the player's last paid spin has brought, with what followed from a choice.
    Coins LastWin(const std::string& player);

    // All that is kept of the player, for a copy of the data: balances, details, machines, spins, and each
    // record by its name. Of the records that several share only the player's own entries.
    boost::json::object TellAll(const std::string& player);

    // The records that belong to no single player.
    template <class T>
    const T* Find(Shared<T> kind, std::string_view key) {
        return Shelf(kind.name).template Find<T>(key);
    }
    template <class T>
    T& Change(Shared<T> kind, std::string_view key) {  // makes the record if there is none
        return Shelf(kind.name).template Change<T>(key);
    }
    template <class T>
    void Erase(Shared<T> kind, std::string_view key) {
        Shelf(kind.name).Erase(key);
    }
    template <class T>
    std::vector<std::string> Keys(Shared<T> kind) {
        return Shelf(kind.name).template NamesOf<T>();
    }

    // At the end of a request, `Keep` writes its changes and `Undo` drops them.
    bool IsChanged() const;
    void Keep(std::string_view request, std::string_view answer);
    void Undo();
    // The changes of this request are on the disk before it is answered, because another book will rely on
    // them.
    void WaitForDisk() { _waitsForDisk = true; }
    void EmptyLog() { _database.EmptyLog(); }

private:
    void LoadAnswers();
    void LoadClock();
    void ForgetOldSpins();
    std::unique_ptr<Player> Load(const std::string& id);
    std::unique_ptr<Player> LoadWithoutRow(const std::string& id);
    RecordShelf& Shelf(const std::string& kind);
    RecordShelf LoadShelf(const std::string& name);
    void Write(std::string_view request, std::string_view answer);
    void Save(Player& player);
    void Save(const std::string& name, RecordShelf& shelf);
    void SaveAnswer(std::string_view request, std::string_view answer);

    Database _database;
    Statement _savePlayer, _saveDetails, _saveMachine, _addSpin, _saveAnswer, _saveRecord, _saveClock;
    std::map<std::string, std::unique_ptr<Player>> _players;  // those that were needed since the start
    std::set<std::string> _unreadable;                        // players whose rows could not be read
    std::map<std::string, RecordShelf> _shared;               // by the kind of the record
    std::vector<std::pair<std::string, SpinEntry>> _spins;    // of the running request
    std::unordered_map<std::string, std::int64_t> _answers;   // the place of each answer in the table
    std::vector<std::string> _answerPlaces;
    std::int64_t _answerCount = 0;
    Seconds _latest = 0, _ahead = 0;  // the last time, and how far it is ahead of the device's clock
    bool _hasToldTime = false;
    bool _hasMetEverybody = false;
    bool _waitsForDisk = false;
};

}  // namespace Services
