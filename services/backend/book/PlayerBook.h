#pragma once

#include <filesystem>
#include <memory>
#include <optional>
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
class PlayerBook {
public:
    explicit PlayerBook(const std::filesystem::path& file);

    // The answer that a request got when it came for the first time. Only those that changed something are
    // kept; the others may as well be answered anew.
    std::optional<std::string> FindAnswer(std::string_view request);

    Player& Open(const std::string& player);              // a new one has nothing yet
    std::string FindByFacebook(const std::string& user);  // the player whose account is in use; empty: nobody
    void Add(const std::string& player, SpinEntry spin);

    // Ends a request: writes what it has changed, or forgets it.
    bool IsChanged() const;
    void Keep(std::string_view request, std::string_view answer);
    void Undo();

private:
    void LoadAnswers();
    void Save(Player& player);
    void SaveAnswer(std::string_view request, std::string_view answer);

    Database _database;
    Statement _savePlayer, _saveDetails, _saveMachine, _addSpin, _saveAnswer;
    std::map<std::string, std::unique_ptr<Player>> _players;  // that this run has met
    std::vector<std::pair<std::string, SpinEntry>> _spins;    // of the running request
    std::unordered_map<std::string, std::int64_t> _answers;   // where each is kept
    std::vector<std::string> _answerPlaces;
    std::int64_t _answerCount = 0;
};

}  // namespace Services
