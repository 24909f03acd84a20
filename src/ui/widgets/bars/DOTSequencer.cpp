/*
 * Starts the next queued tween whenever the current one completes.
 */
#include "ui/widgets/bars/DOTSequencer.h"

void DOTSequencer::Append(Tween tween) {
    // A weak pointer, since the line owns the tween and a shared one here would make a cycle.
    tween.OnComplete([known = std::weak_ptr(line)] {
        auto held = known.lock();
        if (!held) return;
        if (held->current && !held->current->IsRunning()) held->current.reset();
        held->PlayNext();
    });
    line->queue.push_back(std::move(tween));
    line->PlayNext();
}

void DOTSequencer::Line::PlayNext() {
    if (current || queue.empty()) return;
    current = std::move(queue.front());
    queue.pop_front();
    current->Play();
}
