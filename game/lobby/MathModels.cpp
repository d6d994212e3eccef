/*
 * Requests math models by name from the backend and files each one in the repository under the
 * current theme and its own id.
 */
#include "game/lobby/MathModels.h"

#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/core/json/RecordType.h"
#include "game/reels/MathModelRepository.h"
#include "game/spin_service/model/MathModel.h"
#include "game/state/GameState.h"

namespace Slots {

RECORD(MathModelDetailsContainer, (), (mathModelDetails));

void LoadMathModels(const std::vector<std::string>& names, std::function<void(bool)> finished) {
    std::string list;
    // Builds the items of a JSON array: the names a and b become `["a" ,"b" ]` with the brackets
    // below. The names are inserted without escaping.
    for (const std::string& name : names) list += (list.empty() ? "\"" : ",\"") + name + "\" ";
    AskBackend(
        LogEventRequest_GetMathModels().Set_MathModels("[" + list + "]"), std::move(finished),
        [](const Services::GSData& scriptData) {
            const auto reply =
                FromJson<MathModelDetailsContainer>(scriptData.Members(), GSUtils::JsonSerializerSettings());
            for (const auto& model : reply.mathModelDetails)
                MathModelRepository::AddMathModel(TheGameState().GetCurrentTheme(), model->Id.value(), model);
            // An empty reply counts as a failure, so `finished` receives false.
            return !reply.mathModelDetails.empty();
        },
        {.refusal = "Error "});
}

}  // namespace Slots
