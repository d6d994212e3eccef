#pragma once

#include "services/backend/events/Features.h"

// A spin may let the player choose between free spins, and is then paid in two parts. The free spins follow
// from the index that the player chooses and from a seed that is kept with the spin. So they are always the
// same, and are paid once, however often and late they are asked for.
namespace Services {

// Only the last paid spin is remembered, so the choice of the one before must be settled first.
void RememberChoice(Act& act, const PaidSpin& spin);

// If the player has left without choosing, pays the first choice. On average all are worth the same.
void SettleOpenChoice(Act& act);

}  // namespace Services
