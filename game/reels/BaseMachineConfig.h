#pragma once

#include <memory>

#include "engine/object/Class.h"
#include "engine/object/Object.h"

namespace Slots {

class RetrievalIdentifier;

// The base of everything that is authored for a machine, or for one of its parts, features or bonuses. Not
// changed while the game runs.
class BaseMachineConfig : public Engine::Asset {
public:
    ~BaseMachineConfig() override = 0;

    // Under this identifier, the component that is built from the configuration can be found. The steps after
    // a spin use it, too.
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

    float DefaultPaylineCycleTime() const { return _defaultPaylineCycleTime; }  // seconds for a single line
    float ShowAllPaylinesTime() const { return _showAllPaylinesTime; }  // seconds for all lines together

private:
    float _defaultPaylineCycleTime = 0;
    float _showAllPaylinesTime = 0;

    AUTHORED(BaseEvaluationConfig, _defaultPaylineCycleTime, _showAllPaylinesTime)
};

}  // namespace Slots
