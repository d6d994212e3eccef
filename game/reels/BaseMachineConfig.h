#pragma once

#include <memory>

#include "engine/object/Class.h"
#include "engine/object/Object.h"

namespace Slots {

class RetrievalIdentifier;

// What is authored of a machine, or of one of its parts, features or bonuses. It is only read while the game
// runs.
class BaseMachineConfig : public Engine::Asset {
public:
    ~BaseMachineConfig() override = 0;

    // Under which the component that is built from it can be found, also as a step after each spin.
    const std::shared_ptr<RetrievalIdentifier>& FeatureRetrievalIdentifier() const {
        return _featureRetrievalIdentifier;
    }
    bool IsDebugEnabled() const { return false; }

private:
    std::shared_ptr<RetrievalIdentifier> _featureRetrievalIdentifier;
    bool _isDebugEnabled = false;

    AUTHORED(BaseMachineConfig, _featureRetrievalIdentifier, _isDebugEnabled)
};

// How long a machine shows its wins.
class BaseEvaluationConfig : public BaseMachineConfig {
public:
    ~BaseEvaluationConfig() override = 0;

    float DefaultPaylineCycleTime() const { return _defaultPaylineCycleTime; }  // seconds for each line
    float ShowAllPaylinesTime() const { return _showAllPaylinesTime; }          // seconds for all at once

private:
    float _defaultPaylineCycleTime = 0;
    float _showAllPaylinesTime = 0;

    AUTHORED(BaseEvaluationConfig, _defaultPaylineCycleTime, _showAllPaylinesTime)
};

}  // namespace Slots
