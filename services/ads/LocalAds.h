#pragma once

#include "engine/object/Routine.h"
#include "engine/scene/Component.h"
#include "services/ads/VexelAdControl.h"
#include "services/backend/Fault.h"

namespace Engine {
class Label;
}

namespace Services {

// The film itself: a screen above all others that counts its seconds down and then closes by itself.
class RewardedVideo : public Engine::Component {
public:
    void Play(double extraSeconds, std::function<void()> finished);

private:
    Engine::Routine Run(std::function<void()> finished);

    float _seconds = 5;
    Engine::Ref<Engine::Label> _countdown;
    AUTHORED(RewardedVideo, _seconds, _countdown)
};

// Advertisements on this machine: one short film of the game's own, one at a time.
class LocalAds : public Engine::Object, public VexelAdControl {
public:
    explicit LocalAds(VexelAdControlListener& listener) : _listener(listener) {}

    // Of the next film. Refused, it does not begin; late, it is longer; else it ends without its reward.
    static inline std::optional<Fault> NextFault;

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
