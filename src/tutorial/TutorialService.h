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

/// Holds the tutorials of the balance and pauses them during interruptions. A trigger starts a tutorial only while no
/// other one guides the player. With the flag "tutorialEnabled" off there are none.
class TutorialService : public Destroyable {
public:
    TutorialService(PlayerState&, const BalanceData&, TutorialModel::Services);
    /// The running game's service, or nullptr.
    static TutorialService* Find();

    const std::vector<std::unique_ptr<TutorialModel>>& TutorialModels() const { return m_tutorialModels; }
    TutorialModel* FindModel(const std::string& id) const;
    /// Also true for a tutorial that is paused by an interruption.
    bool anyTutorialPlay() const;
    void OnUIMark(const std::string& uiMarkId);

    // Components in the scenes register themselves here, in the order in which they were created.
    std::vector<Ref<UIMarker>> UiMarkers;
    std::vector<Ref<TutorialContext>> TutorialContexts;
    /// The first active marker with this id.
    UIMarker* FindMarker(const std::string& id) const;
    TutorialContext* FindContext(const std::string& tutorialId) const;

    void SetTutorialView(TutorialView&);
    /// Calls `callback` in a later frame, as soon as a scene with a TutorialView is open.
    void GetTutorialView(std::function<void(TutorialView&)> callback);

    bool interruptTutorials() const { return m_interruptTutorials; }
    void SetInterruptTutorials(bool);
    void RegisterInterruptionSource(std::int64_t identity);
    void UnregisterInterruptionSource(std::int64_t identity);
    /// Notes a tutorial that must continue when the interruption ends.
    void RecordPlayedTutorial(const std::string& id) { m_playedTutorials.push_back(id); }

    static std::string SerializeModel(const TutorialModel&);
    void LogAllModels() const;
    void ActivateDebug() {}  ///< does nothing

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
