#pragma once

#include <functional>
#include <string>

#include "game/lobby/settings/SettingsPage.h"

namespace Slots {

class DataPageSection;

// Where players ask for a copy of their data, or have it deleted. It leads them from one section to the next.
class DataSettingsPage : public SettingsPage {
public:
    void ShowSection(DataPageSection* section);
    void ReturnToAboutScreen();
    void RequestStart();  // a copy
    void DeleteStart();

    DataPageSection* CurrentDataSection() const { return _activeSection; }
    std::string CurrentDataSectionName() const;  // of its object

    void OnEnabled() override;
    void OnStarted() override;
    void OnDisabled() override;

    Engine::Ref<DataPageSection> SectionMain, SectionRequest, RequestReceived, RequestError, RequestPending,
        RequestReady, SectionRevoke, RevokeChallenge, RevokeError, RevokeReady;

private:
    void CheckRequest();
    void Ask(Engine::Routine question);
    void ShowAnswer(DataPageSection* section);

    Engine::Ref<DataPageSection> DefaultSection;
    Engine::Ref<DataPageSection> _activeSection;
    bool _isAsking = false;

    AUTHORED(DataSettingsPage, SectionMain, SectionRequest, RequestReceived, RequestError, RequestPending,
             RequestReady, SectionRevoke, RevokeChallenge, RevokeError, RevokeReady, DefaultSection)
};

}  // namespace Slots
