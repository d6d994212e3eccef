#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/scene/Component.h"

namespace Engine {
class Image;
class Label;
class Picture;
}  // namespace Engine

namespace Slots {

// The words of a machine's page about picked free spins: its data asset of this name.
class PaytableFreeSpinPickData : public Engine::Asset {
public:
    std::string TitleText, DescriptionText;
    AUTHORED(PaytableFreeSpinPickData, TitleText, DescriptionText)
};

// One choice on that page, with a picture or an object. The combiner stands between it and the next.
class PaytableFreeSpinPickSelection : public Engine::Component {
public:
    using Multiplier = std::optional<std::string>;

    void SetData(bool showCombiner, const std::string& freeSpins, const Multiplier& multiplier,
                 std::shared_ptr<Engine::Picture> selectionSprite);
    void SetData(bool showCombiner, const std::string& freeSpins, const Multiplier& multiplier,
                 Engine::SceneObject& selectionObject, float argSymbolScale);

private:
    void SetTexts(bool showCombiner, const std::string& freeSpins, const Multiplier& multiplier,
                  const char* afterMultiplier);

    Engine::Ref<Engine::Label> AmountText, MultiplierText;
    Engine::Ref<Engine::Image> SelectionImage;
    Engine::Ref<Engine::SceneObject> CombinerObject;
    AUTHORED(PaytableFreeSpinPickSelection, AmountText, MultiplierText, SelectionImage, CombinerObject)
};

}  // namespace Slots
