#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Slots {

// How the vault looks while it fills, and what opens it.
struct VavurData {
    std::vector<float>
        VisualStates;       // shares of the way from empty to full; each one reached changes its look
    std::string ShortCode;  // the store's product that opens it
};

// The vault: every spin puts a little of the bet into it, until it is full. Who buys the vault's product gets
// the coins.
class VavurEngine {
public:
    VavurEngine(std::int64_t currentVavurValue, int vavurState);

    void AddVavurValue(std::int64_t bet);
    std::int64_t GetAdjustedVavurContribution(std::int64_t bet) const;  // what the bet adds, at least 1 coin
    std::int64_t GetCurrentVavurValueWithLeagueBonus() const;           // what the player gets for it now

    bool IsFull() const { return CurrentBaseVavurValue >= MaxValue; }
    float PercentToMax() const;  // 0 to 1; more if the backend has put in more than there is room for

    // The look that the value calls for, and the one that the player has seen, which never goes back.
    int DerivedVavurState() const;
    bool ReadyToEvolve() const { return VavurState < DerivedVavurState(); }
    void UpdateVavurState();

    std::int64_t ResetVavurValue();  // it has been opened
    void ClampCurrentVavurValue();

    Slots::VavurData VavurData;
    int VavurState;
    std::int64_t CurrentBaseVavurValue;
    float ContributionMultiplier = 1, Contribution = 0.05f;  // of a bet
    std::int64_t MinValue = 20'000, MaxValue = 150'000;      // until the backend's own arrive
    std::string ShortCode;
};

}  // namespace Slots
