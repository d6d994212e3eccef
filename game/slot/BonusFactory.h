#pragma once

#include <memory>
#include <string>
#include <typeinfo>
#include <vector>

#include "engine/object/Class.h"
#include "engine/object/Object.h"
#include "game/slot/IBonus.h"

namespace Slots {

// Builds a machine's bonuses from their configurations, and lends them out. A bonus is free while its scene
// object is inactive.
class BonusFactory {
public:
    explicit BonusFactory(SlotGame& slotGame) : _slotGame(slotGame) {}

    // A faulty configuration is logged, and the others are still built.
    void BuildBonuses(const std::vector<std::shared_ptr<BaseMachineConfig>>& bonusConfigs);
    const std::vector<Engine::Ref<IBonus>>& GetPooledBonuses() const { return _pooledBonuses; }

    // Takes a free bonus of exactly this class; null if there is none.
    template <class T>
    T* GetAvailableBonus() {
        return static_cast<T*>(GetAvailableBonus(typeid(T)));
    }
    IBonus* GetAvailableBonus(const std::type_info& bonusClass);

    // The first bonus of exactly this class, taken or free.
    template <class T>
    T* GetAnyBonus() const {
        for (IBonus* bonus : _pooledBonuses)
            if (bonus && Engine::IsExactly<T>(*bonus)) return static_cast<T*>(bonus);
        return nullptr;
    }
    // The first bonus of this class or a derived one, taken or free.
    template <class T>
    T* GetAnyBonusAs() const {
        for (IBonus* bonus : _pooledBonuses)
            if (T* found = dynamic_cast<T*>(bonus)) return found;
        return nullptr;
    }

    // Builds an extra, inactive bonus that belongs to the caller. The factory doesn't lend it out.
    template <class T>
    T* BuildStandaloneBonus(std::shared_ptr<SpinModel::MathModel> mathModel,
                            std::shared_ptr<BaseMachineConfig> config) {
        return static_cast<T*>(CreateBonus(std::move(mathModel), *Engine::FindClass(typeid(T)),
                                           std::move(config), "StandAlone"));
    }

    // Makes all bonuses free again.
    void ResetPool();

private:
    IBonus* CreateBonus(std::shared_ptr<SpinModel::MathModel> mathModel, const Engine::Class& bonusClass,
                        std::shared_ptr<BaseMachineConfig> config, const std::string& suffix);

    SlotGame& _slotGame;
    std::vector<Engine::Ref<IBonus>> _pooledBonuses;
};

}  // namespace Slots
