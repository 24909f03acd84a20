#pragma once

#include <optional>

#include "core/loading/LoadingProgressBar.h"
#include "engine/flow/Tween.h"
#include "engine/ui/graphics/Text.h"

/// The curtain that falls while a battle loads. It lasts as long as the game and hears of loadings by their channels.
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
    Ref<LoadingProgressBar> currentProgressBar;  // another one, when whoever loads has a better place for it
    bool started = false;
    Tween backFaceout, barMove;

public:
    FIELDS(LoadingListener, background, text, localProgressBar)
};
