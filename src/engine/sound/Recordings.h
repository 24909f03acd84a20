#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/sound/Mixer.h"

class SoundBook;
struct KnownSound;

/// The samples of the SoundBook's sounds. They are made on a thread when they are needed.
class Recordings {
public:
    /// Makes the samples of these sounds, one after the other.
    void Make(std::vector<const KnownSound*>, std::shared_ptr<const SoundBook>);
    /// A sound's samples, which may still be in the making.
    std::shared_ptr<const Recording> Of(const KnownSound&, const std::shared_ptr<const SoundBook>&);

private:
    std::map<const KnownSound*, std::shared_ptr<Recording>> made;
};
