#include "meta/ads/TestAds.h"

#include <cmath>

#include "engine/EngineLocal.h"
#include "engine/base/Time.h"
#include "engine/flow/Moves.h"
#include "engine/ui/Ui.h"
#include "engine/world/Scenes.h"
#include "engine/world/Template.h"

Routine TestAds::Fetch() {
    co_await NextFrame();
    isReady = !EngineLocal<Faults>().load;
    (isReady ? loaded : loadFailed).Raise();
}

void TestAds::Show(const std::string&) {
    isReady = false;
    auto ad = Engine::Assets().Find<Template>("TestAd");
    if (!ad || EngineLocal<Faults>().show) return displayFailed.Raise();
    auto& screen = ad->Copy();
    Engine::Scenes().Keep(screen);
    disposables.Dispose();
    disposables += screen.Find<TestAdScreen>()->OnClosed.Subscribe([this](bool isWatched) {
        if (isWatched) rewarded.Raise();
        hidden.Raise();
    });
}

void TestAdScreen::OnCreate() {
    Engine::Ui().pointer.cover = &Owner();
}

Routine TestAdScreen::Play() {
    constexpr float seconds = 3;
    int shown = 0;
    for (float left = seconds; left > 0; left -= Engine::Time().RealDelta()) {
        progress->amount = 1 - left / seconds;
        if (int whole = int(std::ceil(left)); std::exchange(shown, whole) != whole) {
            secondsLeft->SetValue(std::to_string(whole));
            PunchScale(*picture, glm::vec3(0.08f), 0.4f);
        }
        co_await NextFrame();
    }
    Close(true);
}

void TestAdScreen::Close(bool isWatched) {
    Owner().Destroy();
    OnClosed.Raise(isWatched);
}
