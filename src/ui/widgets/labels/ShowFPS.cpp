#include "ui/widgets/labels/ShowFPS.h"

#include <fmt/format.h>

#include "core/Runtime.h"
#include "engine/base/Number.h"
#include "engine/base/Time.h"
#include "settings/catalogue/ConstantGameSettings.h"

void ShowFPS::OnCreate() {
    if (!Runtime::ConstantGameSettings().isDebug) return Owner().Destroy();
    initialSize = RoundToInt(fpsText->FontSize());
}

void ShowFPS::OnFrame() {
    deltaTime += (Engine::Time().RealDelta() - deltaTime) * 0.1f;  // in real time, since a popup stops the game's clock
    if (deltaTime <= 0) return;
    // The smoothed time never quite reaches 1/30 s, and the result would be rounded up to 31.
    float fps = 1 / deltaTime - 0.001f;
    bool isSlow = fps <= 28;
    fpsText->colour = isSlow ? Colour{1, 0, 0, 1} : Colour{0, 1, 0, 1};
    fpsText->SetFontSize(float(isSlow ? RoundToInt(initialSize * 1.5) : initialSize));
    fpsText->SetValue(fmt::format("FPS: {}", ToInt(std::ceil(fps))));
}
