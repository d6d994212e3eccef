#pragma once

#include "engine/object/OfThisRun.h"
#include "engine/object/Routine.h"
#include "engine/scene/Component.h"
#include "services/ads/VexelAdControl.h"
#include "services/backend/Fault.h"

namespace Engine {
class Label;
}

namespace Services {

// An advertisement: a screen above all others that counts its seconds down and then closes.
class RewardedVideo : public Engine::Component {
public:
    void Play(double extraSeconds, std::function<void()> finished);

private:
    Engine::Routine Run(std::function<void()> finished);

    float _seconds = 5;
    Engine::Ref<Engine::Label> _countdown;
    AUTHORED(RewardedVideo, _seconds, _countdown)
};

// The advertisements of this machine: a short video about the game itself. Only one is shown at a time.
class LocalAds : public Engine::Object, public VexelAdControl {
public:
    explicit LocalAds(VexelAdControlListener& listener) : _listener(listener) {}

    // What goes wrong with the next video. `kRefuse` does not begin it, `kLate` makes it longer, and the
    // others end it without a reward.
    static inline auto& NextFault = Engine::OfThisRun<std::optional<Fault>>();

    bool isRewardedAdAvailable() override;
    void displayRewardedAd(std::function<void(bool isSeen)> finished) override;
    bool isAdDisplaying() override { return _video; }
    std::string getLastRewardedAdNetworkName() override { return _lastNetwork; }
    std::string getLastAdNets() override { return _lastNetwork; }
    std::string getVersion() override { return "1.0"; }
    std::string getAdcontrolError() override { return _error; }

private:
    void EndVideo(bool isSeen);

    VexelAdControlListener& _listener;
    Engine::Ref<RewardedVideo> _video;  // while it plays
    std::string _lastNetwork, _error;
};

}  // namespace Services
