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

// The texts of a machine's page about picked free spins, from its data asset `PaytableFreeSpinPickData`.
class PaytableFreeSpinPickData : public Engine::Asset {
public:
    std::string TitleText, DescriptionText;
    AUTHORED(PaytableFreeSpinPickData, TitleText, DescriptionText)
};

// One choice on that page, with a picture or an object. The combiner is the sign between this choice and the
// next.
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
