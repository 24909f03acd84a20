#pragma once

#include <deque>
#include <memory>
#include <optional>

#include "engine/flow/Tween.h"

/// Plays paused tweens one after another, in the order in which they were appended. A killed tween blocks those after
/// it.
class DOTSequencer {
public:
    void Append(Tween);

private:
    struct Line {
        std::deque<Tween> queue;
        std::optional<Tween> current;
        void PlayNext();
    };
    // A shared pointer, since the tweens may outlive the sequencer.
    std::shared_ptr<Line> line = std::make_shared<Line>();
};
