#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/sound/Mixer.h"

class SoundBook;
struct KnownSound;

/// The samples of the SoundBook's sounds. Another thread renders them when they are needed.
class Recordings {
public:
    /// Starts to render the samples of these sounds, one after the other.
    void Make(std::vector<const KnownSound*>, std::shared_ptr<const SoundBook>);
    /// Returns a sound's samples, which may not be rendered yet.
    std::shared_ptr<const Recording> Of(const KnownSound&, const std::shared_ptr<const SoundBook>&);

private:
    std::map<const KnownSound*, std::shared_ptr<Recording>> made;
};
