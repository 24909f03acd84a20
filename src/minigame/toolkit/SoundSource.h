#pragma once

#include <functional>

#include "sound/AudioSource.h"

namespace RozizuzuZizizod {

/// Plays a sound and calls back when it is over.
class SoundSource : public Component {
public:
    /// For a loop, `callback` is called after the first round.
    void Play(const SoundEvent& audioClip, std::function<void()> callback, bool isLoop);

    Ref<AudioSource> source;

    FIELDS(SoundSource, source)
};

}  // namespace RozizuzuZizizod
