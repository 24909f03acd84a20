/*
 * Builds a model for each usable tutorial of the balance and connects the models with clicks,
 * scene objects and the view. Interruption sources are kept as a set of identities; when the set
 * becomes non-empty the leading tutorials are paused, and when it empties they are started again
 * at the step they had reached. Requests for the view wait until a scene has supplied one.
 */
#include "tutorial/TutorialService.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/GameServices.h"
#include "settings/balance/BalanceData.h"
#include "settings/flags/ABProviderModule.h"
#include "state/records/PlayerState.h"
#include "tutorial/TutorialBalanceCheck.h"
#include "tutorial/TutorialContext.h"
#include "tutorial/view/TutorialView.h"
#include "ui/widgets/input/CustomStandaloneInputModule.h"

TutorialService::TutorialService(PlayerState& state, const BalanceData& balanceData, TutorialModel::Services services) {
    if (!ABProviderModule::GetBoolValue(ABProviderModule::tutorialEnabled)) return;
    disposables += CustomStandaloneInputModule::Current().OnUIMarkClick.Subscribe([this](auto& id) { OnUIMark(id); });
    std::vector<std::unique_ptr<TutorialModel>> models;
    for (auto& entry : balanceData.allTutorialsBalanceData.tutorialsBalanceData) {
        // A tutorial with faults is logged and left out, so FindModel returns nullptr for its id.
        auto faults = TutorialBalanceCheck::FaultsOf(entry.first, entry.second, balanceData.economyBalanceData);
        for (auto& fault : faults) Log::Warning(fault);
        if (!faults.empty()) continue;
        // Looks the record up on each call, since the data behind `state` may be replaced. Both
        // `state` and the balance entry must outlive the model, which holds references to them.
        auto saved = [&state, id = entry.first]() -> TutorialData& { return state.allTutorialsData->allTutorials[id]; };
        models.push_back(std::make_unique<TutorialModel>(entry.first, entry.second, saved, services, *this));
    }
    m_tutorialModels = std::move(models);
}

TutorialService* TutorialService::Find() {
    return GameServices::Instance().tutorialService.get();
}

// ---- the tutorials

TutorialModel* TutorialService::FindModel(const std::string& id) const {
    auto found = std::ranges::find(m_tutorialModels, id, &TutorialModel::id);
    return found == m_tutorialModels.end() ? nullptr : found->get();
}

bool TutorialService::anyTutorialPlay() const {
    return std::ranges::any_of(m_tutorialModels, [this](auto& model) {
        // A paused tutorial has IsPlay off, so the list of noted ids stands in for it. An id whose
        // tutorial has finished meanwhile no longer counts.
        return model->IsLeading() || (!model->IsDone.Value() && std::ranges::count(m_playedTutorials, model->id) > 0);
    });
}

void TutorialService::OnUIMark(const std::string& uiMarkId) {
    for (auto& model : m_tutorialModels) model->OnUIMark(uiMarkId);
}

// ---- objects in the scenes

UIMarker* TutorialService::FindMarker(const std::string& id) const {
    for (auto& marker : UiMarkers)
        if (marker && marker->Id == id && marker->Owner().IsActive()) return marker.Get();
    return nullptr;
}

TutorialContext* TutorialService::FindContext(const std::string& tutorialId) const {
    for (auto& context : TutorialContexts)
        if (context && context->tutorialId == tutorialId) return context.Get();
    return nullptr;
}

void TutorialService::SetTutorialView(TutorialView& view) {
    m_tutorialView = &view;
    view.Init(*this);
}

void TutorialService::GetTutorialView(std::function<void(TutorialView&)> callback) {
    // The callbacks hold pointers to models. `requests` is declared after the models and is
    // therefore destroyed before them.
    requests.Run(AwaitView(std::move(callback)));
}

Routine TutorialService::AwaitView(std::function<void(TutorialView&)> callback) {
    // The callback is taken by value because the routine goes on after GetTutorialView has
    // returned.
    co_await Until([this] { return bool(m_tutorialView); });
    callback(*m_tutorialView);
}

// ---- interruptions

void TutorialService::RegisterInterruptionSource(std::int64_t identity) {
    // With two popups open, closing one leaves the other's identity in the set, so the pause goes
    // on.
    m_interruptionSources.insert(identity);
    CheckInterruptionSources();
}

void TutorialService::UnregisterInterruptionSource(std::int64_t identity) {
    m_interruptionSources.erase(identity);
    CheckInterruptionSources();
}

void TutorialService::SetInterruptTutorials(bool is) {
    // Acts on changes alone: a second Pause would clear the list and lose the tutorials to resume.
    // The flag must change before Resume runs, or OnPlayChanged would note the tutorials again
    // instead of showing them.
    if (std::exchange(m_interruptTutorials, is) != is) is ? Pause() : Resume();
}

void TutorialService::Pause() {
    m_playedTutorials.clear();
    for (auto& model : m_tutorialModels) {
        if (!model->IsLeading()) continue;
        // Noted by id; CurrentStep stays as it is, so Resume continues at the same step.
        RecordPlayedTutorial(model->id);
        model->IsPlay.SetValue(false);
    }
}

void TutorialService::Resume() {
    // The list is emptied before the loop, so a tutorial noted while the loop runs goes into the
    // new list and doesn't disturb the iteration.
    for (auto& id : std::exchange(m_playedTutorials, {})) {
        auto* model = FindModel(id);
        if (!model || model->IsDone.Value()) continue;
        model->IsPlay.SetValue(false);  // or subscribers wouldn't notice if IsPlay is true already
        model->IsPlay.SetValue(true);
    }
}

// ---- for developers

std::string TutorialService::SerializeModel(const TutorialModel& model) {
    auto word = [](auto& flag) { return flag.Value() ? "True" : "False"; };
    return fmt::format("{}\nIsPlay {}\nIsDone {}\nCurrentStep {}\nCurrentStepMarkElement {}\n\n", model.id,
                       word(model.IsPlay), word(model.IsDone), model.CurrentStep.Value(),
                       model.CurrentStepMarkElement.Value());
}

void TutorialService::LogAllModels() const {
    std::string all;
    for (auto& model : m_tutorialModels) all += SerializeModel(*model) + "\n";
    Log::Info(all);
}
