#pragma once

#include <functional>
#include <set>

#include "tests/services/backend/spins/reader/ReadModel.h"

namespace Reading {

class ClientReader;
struct ReadRun;

// What the reels show, by reel and row.
struct Picture {
    const Face* at[kMostReels][kMostRows] = {};
};

// One spin as the player sees it, in the making.
struct ReadSpin {
    const json::value& operator[](std::string_view member) const { return reply.at(member); }
    bool Has(std::string_view member) const { return reply.as_object().contains(member); }
    void Expect(bool holds, std::string_view fault) const;
    Coins LineBet() const { return bet / model.lineBets; }
    void FillReel(int reel, const Face* face);
    // Lays the reply's replacements over a picture.
    void Replace(Picture& picture) const;

    // Compares a list of wins with what that picture pays by the paytable and the spin's multipliers, and
    // answers their sum. The reader does so for the spin's own; a part may for a second window.
    Coins CheckWins(const Picture& picture, const json::array& wins) const;

    ClientReader& reader;
    const json::value& reply;
    const ReadModel& model;
    Coins bet;
    const ReadRun* run;  // none on a paid spin

    Picture landed{}, shown{};
    int cellMultipliers[kMostReels][kMostRows] = {};  // 0: none
    int tallSymbolAges[kMostReels] = {};              // in cascades, from 1; 0: the reel has none
    Coins multiplier = 1;                             // of all lines
    int wildMultiplier = 1;                           // once in each win through a wild
    const Face* favoured = nullptr;                   // its wins pay so many times:
    int favouredMultiplier = 1;
    bool replacesLater = false;  // its replacements make a second window: set by a part of an order below 0
    bool keepsLandedNames = false;  // its wins name the symbols of the strips, whatever they count as
    Coins linesWin = 0;             // known when the parts book
    Coins besideTotal = 0;          // what is booked with this spin but is not in its "totalPayout"
};

// What the reader knows of one member of the replies, or of one evaluation of the models. It takes part in
// each spin that has either. Register one beside the rule's tests:
//     const AddPart pickem({.member = "pickemResult", .book = BookPickem});
struct Part {
    std::string_view member{};
    std::string_view evaluation{};
    int order = 0;  // among the parts of a spin; the replacements have 0

    // Changes what is shown, and sets multipliers.
    std::function<void(ReadSpin&)> show{};
    // Between two cascades. The cells that have won are empty in `shown`; it may empty more, or fill some.
    std::function<void(ReadSpin&)> clear{};
    // Answers the coins that it adds to the spin's lines and scatters.
    std::function<Coins(ReadSpin&)> book{};
    // That spin starts free spins: it may add parts of its own to them, whose functions hold their state.
    std::function<void(ReadSpin&, ReadRun&)> joinFreeSpins{};
};

struct AddPart {
    explicit AddPart(Part part);
};

// Spins that a bonus plays in a row.
struct ReadRun {
    Coins multiplier = 1;
    std::vector<Part> parts{};  // take part in each spin, by their order and ahead of their equals
};

// Reads a spin reply as the game client does: from stops and members alone it builds the window that would be
// shown, pays it by another road than the backend, and adds up what reaches the wallet.
class ClientReader {
public:
    explicit ClientReader(const std::vector<json::object>& models);

    // The coins that the client books for a spin, once all of it has been presented. Parts call it for the
    // spins of their runs.
    Coins Book(const json::value& reply, Coins bet, const ReadRun* run = nullptr);
    // The same for the answer to a choice; parts find its index here meanwhile.
    Coins BookChoice(const json::value& reply, Coins bet, int index);
    int ChosenIndex() const { return _chosenIndex; }

    ReadRun FreeSpinsOf(ReadSpin& spin, Coins multiplier);

    // What would hang the client, or show or book something wrong.
    const std::set<std::string, std::less<>>& Faults() const { return _faults; }
    void Expect(bool holds, std::string_view fault);

private:
    struct Known {
        ReadModel model;
        std::vector<const Part*> parts{};  // of its evaluations
    };
    using Parts = std::vector<const Part*>;

    Parts PartsOf(const json::value& reply, const Known& known, const ReadRun* run);
    const Known* ModelOf(const json::value& reply) const;

    std::map<std::string, Known, std::less<>> _models;
    std::set<std::string, std::less<>> _faults;
    int _chosenIndex = -1;
};

}  // namespace Reading
