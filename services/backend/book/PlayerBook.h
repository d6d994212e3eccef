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
// What cannot be read costs nothing else: a damaged record is as if there were none, a damaged machine begins
// anew, and a player whose own row is damaged is nobody to the others. What takes the place of such a row
// puts it aside first.
class PlayerBook {
public:
    struct Unreadable : std::runtime_error {
        using runtime_error::runtime_error;
    };

    explicit PlayerBook(const std::filesystem::path& file);
    bool WasDamaged() const { return _database.WasDamaged(); }  // this one has what could be saved of it
    bool WasEmpty() const { return _database.WasEmpty(); }

    // The answer that a request got when it came for the first time. Only those that changed something are
    // kept; the others may as well be answered anew.
    std::optional<std::string> FindAnswer(std::string_view request);

    // The backend's time when the device's is this. It never goes back: behind the latest moment of the book,
    // it goes on from there.
    Seconds Now(Seconds deviceTime);

    Player& Open(const std::string& player);              // a new one has nothing yet. May be `Unreadable`
    std::string FindByFacebook(const std::string& user);  // the player whose account is in use; empty: nobody
    bool Has(const std::string& player);                  // an account of his, in use or not
    bool HasTracesOf(const std::string& player);          // of a game that he has played, account or not
    Player* FindPlayer(const std::string& player);        // none unless his account is in use, and readable
    std::vector<Player*> Everybody();                     // the same, by their ids
    // Goes on with an unreadable account. `begin` gives it what a new one has; then comes back what can be
    // read.
    Player& Mend(const std::string& player, const std::function<void(Player&)>& begin);
    void Add(const std::string& player, SpinEntry spin);

    // The records that belong to no single player.
    template <class T>
    const T* Find(Shared<T> kind, std::string_view key) {
        return Shelf(kind.name).template Find<T>(key);
    }
    template <class T>
    T& Change(Shared<T> kind, std::string_view key) {  // makes it if there is none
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

    // Ends a request: writes what it has changed, or forgets it.
    bool IsChanged() const;
    void Keep(std::string_view request, std::string_view answer);
    void Undo();
    // What this request changes is on the disk before anybody hears of it: another book will rely on it.
    void WaitForDisk() { _waitsForDisk = true; }

private:
    void LoadAnswers();
    void LoadClock();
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
    std::map<std::string, std::unique_ptr<Player>> _players;  // that this run has met
    std::set<std::string> _unreadable;                        // the others
    std::map<std::string, RecordShelf> _shared;               // the same, by their kind
    std::vector<std::pair<std::string, SpinEntry>> _spins;    // of the running request
    std::unordered_map<std::string, std::int64_t> _answers;   // where each is kept
    std::vector<std::string> _answerPlaces;
    std::int64_t _answerCount = 0;
    Seconds _latest = 0, _ahead = 0;  // of the device's clock
    bool _hasToldTime = false;
    bool _hasMetEverybody = false;
    bool _waitsForDisk = false;
};

}  // namespace Services
