#pragma once

#include <deque>
#include <memory>
#include <optional>

#include "engine/flow/Tween.h"

/// Plays paused tweens one after another, however they come in. One that is killed holds up all behind it.
class DOTSequencer {
public:
    void Append(Tween);

private:
    struct Line {
        std::deque<Tween> queue;
        std::optional<Tween> current;
        void PlayNext();
    };
    std::shared_ptr<Line> line = std::make_shared<Line>();  // its tweens may outlive it
};
