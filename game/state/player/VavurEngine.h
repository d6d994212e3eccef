#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Slots {

// Configures how the vault looks while it fills, and which product opens it.
struct VavurData {
    // Parts of the way from empty to full, from 0 to 1. The vault changes its look at each of them.
    std::vector<float> VisualStates;
    std::string ShortCode;  // the product in the store that opens it
};

// The vault. Every spin puts a small part of the bet into it until it is full. A player who buys the vault's
// product gets the coins.
class VavurEngine {
public:
    VavurEngine(std::int64_t currentVavurValue, int vavurState);

    void AddVavurValue(std::int64_t bet);
    // The coins that this bet adds, at least 1.
    std::int64_t GetAdjustedVavurContribution(std::int64_t bet) const;
    // The coins that the player would get now.
    std::int64_t GetCurrentVavurValueWithLeagueBonus() const;

    bool IsFull() const { return CurrentBaseVavurValue >= MaxValue; }
    float PercentToMax() const;  // from 0 to 1, or more if the backend has put in more than `MaxValue`

    // `DerivedVavurState` is the look for the present value. `VavurState` is the look that the player has
    // seen, and never goes back.
    int DerivedVavurState() const;
    bool ReadyToEvolve() const { return VavurState < DerivedVavurState(); }
    void UpdateVavurState();

    std::int64_t ResetVavurValue();  // empties the vault after it was opened
    void ClampCurrentVavurValue();

    Slots::VavurData VavurData;
    int VavurState;
    std::int64_t CurrentBaseVavurValue;
    float ContributionMultiplier = 1, Contribution = 0.05f;  // factors of the bet
    std::int64_t MinValue = 20'000, MaxValue = 150'000;      // defaults until the backend's values arrive
    std::string ShortCode;
};

}  // namespace Slots
