#pragma once

#include <functional>
#include <string>

#include "game/lobby/settings/SettingsPage.h"

namespace Slots {

class DataPageSection;

// The page on which players request a copy of their data, or its deletion. It leads them through several
// sections.
class DataSettingsPage : public SettingsPage {
public:
    void ShowSection(DataPageSection* section);
    void ReturnToAboutScreen();
    void RequestStart();  // requests a copy of the data
    void DeleteStart();

    DataPageSection* CurrentDataSection() const { return _activeSection; }
    std::string CurrentDataSectionName() const;  // the name of the section's object
    bool IsDeleting() const { return _isAsking && _activeSection == RevokeChallenge; }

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
