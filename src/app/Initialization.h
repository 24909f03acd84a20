#pragma once

#include "core/Constants.h"
#include "core/loading/InitializationService.h"
#include "core/loading/LoadingProgressBar.h"
#include "engine/ui/graphics/Text.h"

class Initializer;
class SOContext;

/// Starts the game: runs all stages while the loading screen shows their progress. The last stage is this component
/// itself, which opens the menu, or the first battle for a new player.
class Initialization : public Component, public InitializationService {
public:
    void OnStart() override;
    void OnDestroy() override;

    std::string Title() const override { return Owner().name + " (Initialization)"; }
    std::string StageName() const override { return stageName; }
    bool WaitAllAsync() const override { return true; }
    Routine Init(InitializationSharedData&, Process) override;

private:
    void Execute();
    void Complete();
    void Fail(const std::string& error, const InitializationSharedData&);
    Routine OpenFirstBattle(Process);
    Routine OpenMenu(Process);
    static void NoteMinigameReferral();

    double timeFromStart = 0;
    std::string stageName = Constants::Statistic::LoadingStages::loading_battle_scene;
    Ref<LoadingProgressBar> progressBar;
    Ref<Text> loadingStatus;
    Ref<SOContext> loadingContext;
    std::unique_ptr<Initializer> initializer;

public:
    Initialization();
    ~Initialization() override;
    FIELDS(Initialization, progressBar, loadingStatus)
};
