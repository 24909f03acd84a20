/*
 * Plays music and single sounds through a pool of sources. A single sound gives its source back
 * when it is over, while the theme keeps the one it took.
 */
#include "minigame/squad/SFXManager.h"

#include "engine/base/AnyOf.h"
#include "minigame/road/GameService.h"

namespace RozizuzuZizizod {

void SFXManager::OnCreate() {
    Instance = this;
    // Three sources are made in advance; more follow if all are lent.
    soundsPool.emplace([this]() -> auto& { return *SoundSourceOriginal; }, 3, false, &Owner());
}

bool SFXManager::IsSFXOn() {
    return GameService::RunData.MediaSettings.IsSFXOn;
}

void SFXManager::StartTheme() {
    if (IsSFXOn()) soundsPool->Take().Play(GameService::Instance->GameSettings->BackgroundMusic, {}, true);
}

void SFXManager::OneShoot(SFXType sfxType) {
    auto& all = GameService::Instance->GameSettings->SoundSettings;
    auto setting = std::ranges::find(all, sfxType, &SoundSetting::SFXType);
    // A type without a setting or clips stays silent. The end check must precede the access to the
    // clips.
    if (!IsSFXOn() || setting == all.end() || setting->AudioClipPool.empty()) return;
    auto& clips = setting->AudioClipPool;
    auto& source = soundsPool->Take();
    source.Play(
        AnyOf(clips), [this, &source] { soundsPool->ReturnBack(source); }, false);
}

}  // namespace RozizuzuZizizod
