#pragma once

#include <cstdint>
#include <memory>
#include <set>

#include "engine/flow/Routine.h"
#include "tutorial/TutorialModel.h"

struct BalanceData;
struct PlayerState;
class TutorialContext;
class TutorialView;
class UIMarker;

/// Holds the tutorials of the balance, lets one at a time lead, and pauses it while something comes between. With the
/// flag "tutorialEnabled" off it holds none.
class TutorialService : public Mortal {
public:
    TutorialService(PlayerState&, const BalanceData&, TutorialModel::Services);
    /// That of the running game, or nullptr.
    static TutorialService* Find();

    const std::vector<std::unique_ptr<TutorialModel>>& TutorialModels() const { return m_tutorialModels; }
    TutorialModel* FindModel(const std::string& id) const;
    /// Also one that waits for an interruption to end.
    bool anyTutorialPlay() const;
    void OnUIMark(const std::string& uiMarkId);

    // What the scenes hold, each once and in the order of its coming
    std::vector<Ref<UIMarker>> UiMarkers;
    std::vector<Ref<TutorialContext>> TutorialContexts;
    /// The first of that id that isn't switched off with its page.
    UIMarker* FindMarker(const std::string& id) const;
    TutorialContext* FindContext(const std::string& tutorialId) const;

    void SetTutorialView(TutorialView&);
    /// In a later frame, as soon as a scene has one.
    void GetTutorialView(std::function<void(TutorialView&)> callback);

    bool interruptTutorials() const { return m_interruptTutorials; }
    void SetInterruptTutorials(bool);
    void RegisterInterruptionSource(std::int64_t identity);
    void UnregisterInterruptionSource(std::int64_t identity);
    /// It goes on when the interruption ends.
    void RecordPlayedTutorial(const std::string& id) { m_playedTutorials.push_back(id); }

    static std::string SerializeModel(const TutorialModel&);
    void LogAllModels() const;

private:
    Routine AwaitView(std::function<void(TutorialView&)> callback);
    void CheckInterruptionSources() { SetInterruptTutorials(!m_interruptionSources.empty()); }
    void Pause();
    void Resume();

    std::vector<std::unique_ptr<TutorialModel>> m_tutorialModels;
    std::set<std::int64_t> m_interruptionSources;
    std::vector<std::string> m_playedTutorials;
    bool m_interruptTutorials = false;
    Ref<TutorialView> m_tutorialView;
    RoutineOwner requests;
    Disposables disposables;
};
