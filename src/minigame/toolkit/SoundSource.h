#pragma once

#include <functional>

#include "sound/AudioSource.h"

namespace RozizuzuZizizod {

/// Plays a sound, and tells when it is over.
class SoundSource : public Component {
public:
    /// A loop calls back after its first round.
    void Play(const SoundEvent& audioClip, std::function<void()> callback, bool isLoop);

    Ref<AudioSource> source;

    FIELDS(SoundSource, source)
};

}  // namespace RozizuzuZizizod
