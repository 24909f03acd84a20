#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/sound/Mixer.h"

class SoundBook;
struct KnownSound;

/// The samples of the book's sounds, made when they are needed, on a thread.
class Recordings {
public:
    /// One after the other.
    void Make(std::vector<const KnownSound*>, std::shared_ptr<const SoundBook>);
    /// It may still be in the making.
    std::shared_ptr<const Recording> Of(const KnownSound&, const std::shared_ptr<const SoundBook>&);

private:
    std::map<const KnownSound*, std::shared_ptr<Recording>> made;
};
