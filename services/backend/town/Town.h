#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "services/backend/town/Townsfolk.h"

namespace Services {

// Plays the townsfolk, without a thread of its own: every few seconds, and before a request is decided, all
// visits since the last one are played in order of time. A visit depends only on the town's seed, the person
// and the moment, so a week ends the same way whether it is played in one step or in many.
class Town {
public:
    // The seed is used only if the book has no town yet.
    Town(PlayerBook& book, const Offers& offers, Accounts& accounts, std::uint64_t seed);

    // Plays all that is due, in a transaction of its own. If this fails, the town pauses for a while, and the
    // player can go on.
    void CatchUp(Seconds now);

    void Welcome(Player& player, Seconds now);  // called once for each account

    // Sends an event as one of the townsfolk, and answers its script data. Throws a `Refusal` if it is
    // refused.
    boost::json::object AnswerAs(const std::string& id, std::string_view event,
                                 boost::json::object attributes, Seconds now);

private:
    struct Person {
        std::string id;
        int visitsADay;
        const boost::json::object* written;
    };
    using PlayedVisit = void (*)(Visit& visit, const boost::json::object& written);
    using Appointment = std::pair<Seconds, int>;  // the moment, and the index of the person

    void MoveIn(Seconds now);
    Seconds NextMoment(Seconds after);
    void Play(Seconds after, Seconds moment, PlayedVisit playVisit);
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
