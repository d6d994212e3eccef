#pragma once

#include "game/wins/paytable/BasePaytablePage.h"

namespace Engine {
class Image;
}

namespace Slots {

// The texts of a machine's page about its pick'em, from its data asset `PaytablePickemData`.
class PaytablePickemData : public Engine::Asset {
public:
    std::string TitleText, DescriptionText, InstructionText, NormalWinText, BigWinText, CollectionText;
    AUTHORED(PaytablePickemData, TitleText, DescriptionText, InstructionText, NormalWinText, BigWinText,
             CollectionText)
};

// Shows the symbol that starts a pick'em, and what its picks can hold.
class PickemPaytablePage : public BasePaytablePage {
public:
    void Load() final;

protected:
    virtual void CopyPictures(const Engine::SceneObject& selection);  // from the machine's template of a pick
    static void CopyPicture(const Engine::SceneObject* from, Engine::Image* to);

    Engine::OptionalRef<Engine::Image> NormalWinImage, BigWinImage, CollectionImage;

private:
    Engine::Ref<Engine::Label> DescriptionText, InstructionText, NormalWinText, BigWinText, CollectionText;
    Engine::Ref<Engine::SceneObject> BigWinPanel, PickemSymbol;
    float SymbolScale = 2;
    AUTHORED(PickemPaytablePage, DescriptionText, InstructionText, NormalWinText, BigWinText, CollectionText,
             BigWinPanel, PickemSymbol, SymbolScale, NormalWinImage, BigWinImage, CollectionImage)
};

}  // namespace Slots
