/*
 * Creates a bonus object for each usable configuration and keeps it in a pool for the machine's
 * lifetime of spins. The class comes from the feature mapping, and the object becomes an inactive
 * child of the machine. Lending a bonus activates its object, and `ResetPool` deactivates them
 * all, so the active flag is the only record of what is taken.
 */
#include "game/slot/BonusFactory.h"

#include "engine/object/Log.h"
#include "game/slot/FeatureFactory.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/SlotGame.h"

namespace Slots {
namespace {

// The cast to a reference throws if the bonus is no component. Bonuses from `CreateBonus` always
// are, since they are added to a scene object.
Engine::SceneObject& ObjectOf(IBonus& bonus) { return dynamic_cast<Engine::Component&>(bonus).Host(); }

}  // namespace

void BonusFactory::BuildBonuses(const std::vector<std::shared_ptr<BaseMachineConfig>>& bonusConfigs) {
    for (const auto& config : bonusConfigs) {
        if (!config) {
            Engine::LogError("Trying to build null bonus config");
            continue;
        }
        // Without a single clear mapping `FeatureType` logs the reason itself and returns null.
        // The empty name stands for the machine's current math model.
        if (const Engine::Class* bonusClass = FeatureType(*config))
            if (IBonus* bonus =
                    CreateBonus(FeatureFactory::GetMathModel(_slotGame, ""), *bonusClass, config, "0"))
                _pooledBonuses.emplace_back(bonus);
    }
}

// The bonus's object is created inactive, so `OnCreated` runs only when the bonus is lent out for the first
// time.
IBonus* BonusFactory::CreateBonus(std::shared_ptr<SpinModel::MathModel> mathModel,
                                  const Engine::Class& bonusClass, std::shared_ptr<BaseMachineConfig> config,
                                  const std::string& suffix) {
    // Owned here until it is attached, so the early return below destroys the object along with
    // the wrong component.
    auto object = std::make_unique<Engine::SceneObject>(bonusClass.name + "_" + suffix);
    object->SetActive(false);
    auto* bonus = dynamic_cast<IBonus*>(&object->Add(bonusClass));
    if (!bonus) {
        Engine::LogError(bonusClass.name + " is no bonus");
        return nullptr;
    }
    // Ownership passes to the machine's host. `bonus` stays valid, because only the pointer to the
    // object moves. `Initialize` therefore runs on an attached but still inactive bonus.
    _slotGame.Host().AddChild(std::move(object));
    bonus->Initialize(_slotGame, std::move(mathModel), std::move(config));
    return bonus;
}

IBonus* BonusFactory::GetAvailableBonus(const std::type_info& bonusClass) {
    for (IBonus* bonus : _pooledBonuses) {
        // `typeid` of the dereferenced bonus gives its real class, so a bonus of a derived class
        // is passed over.
        if (!bonus || typeid(*bonus) != bonusClass || ObjectOf(*bonus).IsActive()) continue;
        // This marks the bonus as taken: a second request skips it and gets another of the same
        // class, or null.
        ObjectOf(*bonus).SetActive(true);
        return bonus;
    }
    return nullptr;
}

void BonusFactory::ResetPool() {
    for (IBonus* bonus : _pooledBonuses)
        if (bonus) ObjectOf(*bonus).SetActive(false);
}

}  // namespace Slots
