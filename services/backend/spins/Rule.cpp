/*
 * Gives rules checked access to their records while a machine is built, and keeps the list of
 * makers that `RuleFor` fills. Reading errors are thrown as exceptions, so a rule's constructor
 * can use the values without further tests.
 */
#include "services/backend/spins/Rule.h"

#include <stdexcept>

#include "services/backend/spins/SlotMachine.h"

namespace Services {

const boost::json::value& RuleSetup::operator[](std::string_view member) const {
    const auto* value = GivenMember(record, member);
    if (!value) throw std::runtime_error(fmt::format("\"{}\" is missing", member));
    return *value;
}

int RuleSetup::Number(std::string_view member) const { return (*this)[member].to_number<int>(); }

std::string RuleSetup::Text(std::string_view member) const {
    return std::string((*this)[member].as_string());
}

// The upper limit comes from the rule's own model, so on five reels 0 to 4 are accepted.
int RuleSetup::ReelIn(std::string_view member) const {
    const int reel = Number(member);
    Require(reel >= 0 && reel < model.Reels(), "no such reel");
    return reel;
}

std::vector<int> RuleSetup::ReelsIn(std::string_view member) const {
    auto reels = boost::json::value_to<std::vector<int>>((*this)[member]);
    for (const int reel : reels) Require(reel >= 0 && reel < model.Reels(), "no such reel");
    return reels;
}

const MathModel& RuleSetup::ModelIn(std::string_view member) const { return machine.Model(Text(member)); }

// Compares addresses, not contents: an equal copy of the base model would not count.
bool RuleSetup::IsBaseGame() const { return &model == &machine.Base(); }

void Require(bool holds, std::string_view what) {
    if (!holds) throw std::runtime_error(std::string(what));
}

// The list is created at the first call, so registering objects in different source files can add
// to it during static initialisation, in whatever order they are constructed.
std::vector<RuleMaker>& RuleMakers() {
    static std::vector<RuleMaker> makers;
    return makers;
}

}  // namespace Services
