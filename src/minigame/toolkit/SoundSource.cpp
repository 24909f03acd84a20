/*
 * Starts a clip and sets a timer of the clip's length, so the callback follows the clock and not
 * the source.
 */
#include "minigame/toolkit/SoundSource.h"

#include "minigame/toolkit/SchedulerPoor.h"

namespace RozizuzuZizizod {

void SoundSource::Play(const SoundEvent& audioClip, std::function<void()> callback, bool isLoop) {
    source->Play(audioClip, isLoop);
    disposables += SchedulerPoor::Instance().AfterGameTime(AudioSource::LengthOf(audioClip), std::move(callback));
}

}  // namespace RozizuzuZizizod
