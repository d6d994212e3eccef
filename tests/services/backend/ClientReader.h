#pragma once

#include <map>
#include <string>
#include <vector>

#include <boost/json.hpp>

namespace Services {

// Reads a spin reply as the game client does: it builds the window from the stops, plays the cascades on its
// own reels and adds up what reaches the wallet. It knows the models and replies as JSON only, and works out
// every win by another road than the service.
class ClientReader {
public:
    explicit ClientReader(const std::vector<boost::json::object>& models);

    // The coins that the client books for a paid spin, once all of it has been presented.
    std::int64_t Book(const boost::json::object& result, std::int64_t bet);

    // What would hang the client, or show or book something wrong.
    const std::vector<std::string>& Faults() const { return _faults; }

private:
    using Reel = std::vector<std::string>;
    using Window = std::vector<Reel>;
    struct Model;

    const Model* Land(const boost::json::object& result, Window& window, std::vector<int>& tops,
                      const boost::json::array*& strips);
    std::int64_t CheckSpin(const boost::json::object& result, std::int64_t bet, int multiplier);
    std::int64_t CheckCascades(const Model& model, const boost::json::object& result, Window window,
                               std::vector<int> tops, const boost::json::array& strips, std::int64_t bet,
                               int multiplier);
    void CheckWins(const Model& model, const Window& window, const boost::json::array& wins,
                   const char* payout, std::int64_t bet, int multiplier);
    std::int64_t BookFreeSpins(const boost::json::object& bonus, std::int64_t bet, bool cascades);
    static std::int64_t LineBet(const Model& model, std::int64_t bet);
    void Expect(bool holds, const std::string& what);

    struct Model {
        boost::json::object source;
        const boost::json::object& Evaluation(const char* type) const;
        bool Has(const char* type) const { return !Evaluation(type).empty(); }
        const boost::json::array& Lines() const;
        const boost::json::object& Detail(const std::string& symbol) const;
        bool IsWild(const std::string& symbol) const;
        std::int64_t Pay(const std::string& symbol, int count) const;
        // What the cells of a line pay from their beginning, and how many of them do.
        std::pair<std::int64_t, std::size_t> BestRun(const std::vector<std::string>& cells) const;
    };
    std::map<std::string, Model> _models;
    std::vector<std::string> _faults;
};

}  // namespace Services
