#pragma once

#include <functional>
#include <set>

#include "tests/services/backend/spins/reader/ReadModel.h"

namespace Reading {

class ClientReader;
struct ReadRun;

// The symbols on the reels, by reel and row.
struct Picture {
    const Face* at[kMostReels][kMostRows] = {};
};

// A spin as the player sees it, while it is being read.
struct ReadSpin {
    const json::value& operator[](std::string_view member) const { return reply.at(member); }
    bool Has(std::string_view member) const { return reply.as_object().contains(member); }
    void Expect(bool holds, std::string_view fault) const;
    Coins LineBet() const { return bet / model.lineBets; }
    void FillReel(int reel, const Face* face);
    // Applies the reply's replacements to a picture.
    void Replace(Picture& picture) const;

    // Compares a list of wins with those that the picture has by the paytable and the spin's multipliers, and
    // returns their sum. The reader calls it for the spin's own wins; a part may call it for a second window.
    Coins CheckWins(const Picture& picture, const json::array& wins) const;

    ClientReader& reader;
    const json::value& reply;
    const ReadModel& model;
    Coins bet;
    const ReadRun* run;  // null for a paid spin

    Picture landed{}, shown{};
    int cellMultipliers[kMostReels][kMostRows] = {};  // 0 for none
    // Counts the cascades of a tall symbol, from 1; 0 if the reel has none.
    int tallSymbolAges[kMostReels] = {};
    Coins multiplier = 1;    // multiplies all lines
    int wildMultiplier = 1;  // applied once to each win with a wild
    // The wins of this symbol are multiplied by the next member.
    const Face* favoured = nullptr;
    int favouredMultiplier = 1;
    // Its replacements make a second window; set by a part whose order is below 0.
    bool replacesLater = false;
    // Its wins have the names on the strips, even if the symbols count as others.
    bool keepsLandedNames = false;
    Coins linesWin = 0;     // complete when the parts' `book` functions run
    Coins besideTotal = 0;  // coins that are booked with this spin, but are not in its "totalPayout"
};

// Reads one member of the replies, or one evaluation of the models. It takes part in each spin that has
// either. Register a part beside the tests of its rule:
//     const AddPart pickem({.member = "pickemResult", .book = BookPickem});
struct Part {
    std::string_view member{};
    std::string_view evaluation{};
    int order = 0;  // the order among the parts of a spin; the replacements have 0

    // Changes the visible symbols and sets multipliers.
    std::function<void(ReadSpin&)> show{};
    // Called between two cascades. The winning cells are empty in `shown`, and the function may empty or fill
    // others.
    std::function<void(ReadSpin&)> clear{};
    // Returns the coins that are added to the spin's lines and scatters.
    std::function<Coins(ReadSpin&)> book{};
    // Called if the spin starts free spins. It may add parts to them, whose functions can hold the state of
    // this run.
    std::function<void(ReadSpin&, ReadRun&)> joinFreeSpins{};
};

struct AddPart {
    explicit AddPart(Part part);
};

// Several spins that a bonus plays in a row.
struct ReadRun {
    Coins multiplier = 1;
    std::vector<Part> parts{};  // take part in each spin; they come before other parts of the same order
};

// Reads the reply to a spin like the game's client. From stops and members alone it builds the visible
// window, calculates its wins in a different way than the backend, and adds up the coins that reach the
// wallet.
class ClientReader {
public:
    explicit ClientReader(const std::vector<json::object>& models);

    // The coins that the client books for a spin when all of it was shown. Parts call this for the spins of
    // their runs.
    Coins Book(const json::value& reply, Coins bet, const ReadRun* run = nullptr);
    // The same for the reply to a choice. Meanwhile parts can read the chosen index.
    Coins BookChoice(const json::value& reply, Coins bet, int index);
    int ChosenIndex() const { return _chosenIndex; }

    ReadRun FreeSpinsOf(ReadSpin& spin, Coins multiplier);

    // Faults that would make the client hang, or show or book something wrong.
    const std::set<std::string, std::less<>>& Faults() const { return _faults; }
    void Expect(bool holds, std::string_view fault);

private:
    struct Known {
        ReadModel model;
        std::vector<const Part*> parts{};  // the parts for its evaluations
    };
    using Parts = std::vector<const Part*>;

    Parts PartsOf(const json::value& reply, const Known& known, const ReadRun* run);
    const Known* ModelOf(const json::value& reply) const;

    std::map<std::string, Known, std::less<>> _models;
    std::set<std::string, std::less<>> _faults;
    int _chosenIndex = -1;
};

}  // namespace Reading
