#pragma once

#include <optional>

#include "core/loading/LoadingProgressBar.h"
#include "engine/flow/Tween.h"
#include "engine/ui/graphics/Text.h"

/// The overlay that covers the screen while a battle loads. It lives as long as the game and listens to the loading
/// channels.
class LoadingListener : public Component {
public:
    static inline Ref<LoadingListener> Instance;
    bool IsLoadingNow() const { return started; }

    void OnCreate() override;

private:
    void Loading(bool show, Ref<LoadingProgressBar>);
    void LoadingProgress(float);
    void LoadingFailed(const std::string& problem);
    void Lower();
    void Lift();
    void SetText(std::optional<float> progress);

    Ref<FadeGroup> background;
    Ref<Text> text;
    Ref<LoadingProgressBar> localProgressBar;
    Ref<LoadingProgressBar> currentProgressBar;  // the bar that came with the `Loading` event, or the local one
    bool started = false;
    Tween backFaceout, barMove;

public:
    FIELDS(LoadingListener, background, text, localProgressBar)
};
