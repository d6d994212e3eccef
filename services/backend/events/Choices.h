#pragma once

#include "services/backend/events/Features.h"

// Real choices: a spin that opens one is paid in two parts. Its free spins follow from a seed that is kept
// with the spin and from the index chosen, so they are paid once, however often and late they are asked for.
namespace Services {

// Each paid spin takes the place of the one before, whose choice has to be settled by then.
void RememberChoice(Act& act, const PaidSpin& spin);

// Pays a choice that the player has left open as if he had taken the first: all are worth the same.
void SettleOpenChoice(Act& act);

}  // namespace Services
