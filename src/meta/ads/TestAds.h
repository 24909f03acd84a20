#pragma once

#include "engine/services/Services.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Component.h"
#include "engine/world/Object.h"

/// An ad service without real advertisers. Its only ad is a test screen.
class TestAds : public IAds, private RoutineOwner {
public:
    /// Errors that tests can simulate by `EngineLocal<TestAds::Faults>()`.
    struct Faults {
        bool load = false, show = false;
    };

    void Initialize(const std::string&) override { initialized.Raise(); }
    void Load(const std::string&) override { Run(Fetch()); }
    bool IsReady(const std::string&) const override { return isReady; }
    void Show(const std::string&) override;

private:
    Routine Fetch();

    bool isReady = false;
    Disposables disposables;
};

/// The test ad, which covers the screen for three seconds. It isn't a popup, so the game's clock doesn't stop.
class TestAdScreen : public Component {
public:
    Signal<bool> OnClosed;  ///< true: the player has watched the ad to the end

    void OnCreate() override;
    void OnStart() override { Run(Play()); }
    void HandleClose() { Close(false); }

private:
    Routine Play();
    void Close(bool isWatched);

    Ref<Image> progress;
    Ref<Text> secondsLeft;
    Ref<Object> picture;

public:
    FIELDS(TestAdScreen, progress, secondsLeft, picture)
    CALLS(HandleClose)
};
