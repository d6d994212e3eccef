#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "services/backend/town/Townsfolk.h"

namespace Services {

// The life of the townsfolk. It has no thread and no timer: before a request is decided, all that has fallen
// due since the last one is played in order of time. What a visit brings depends on the town's seed, the
// person and the moment alone, so a week in one step ends like a week in many.
class Town {
public:
    // The seed counts only for a book that has no town yet.
    Town(PlayerBook& book, const Offers& offers, Accounts& accounts, std::uint64_t seed);

    // In a transaction of its own. If that fails the town stands still for a while, and players play on.
    void CatchUp(Seconds now);

    void Welcome(Player& player, Seconds now);  // once for an account

    // An event of one of the townsfolk, and its script data. Throws the `Refusal`.
    boost::json::object AnswerAs(const std::string& id, std::string_view event,
                                 boost::json::object attributes, Seconds now);

private:
    struct Person {
        std::string id;
        int visitsADay;
        const boost::json::object* written;
    };
    using Appointment = std::pair<Seconds, int>;  // and the person's index

    void MoveIn(Seconds now);
    void SkipTo(Seconds moment);
    Seconds NextMoment(Seconds after);
    void Play(Seconds after, Seconds moment);
    const std::vector<Appointment>& PlanOf(Seconds day);
    void FallDue(const std::string& name, const Habit& habit, Seconds moment);
    template <class Work>
    auto As(Player& player, int visitsADay, Seconds moment, Work work);

    PlayerBook& _book;
    const Offers& _offers;
    Accounts& _accounts;
    std::uint64_t _seed;
    std::vector<Person> _people;
    bool _haveAllMovedIn = false;
    Seconds _restsUntil = 0;
    Seconds _plannedDay = -1;
    std::vector<Appointment> _plan;
};

}  // namespace Services
