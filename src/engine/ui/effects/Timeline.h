#pragma once

#include "engine/animation/Animator.h"

class Rectangle;

/// An animator on a canvas, on real time. The joints of its clips are the objects below it, by name, and `whole` is its
/// own; they move, turn around z, grow and fade, but can still be touched at their real places. It plays one `clip`, or
/// the states of `motions`.
///
///     length: 1.2
///     sparse: true
///     events: [{at: 0.4, call: Start, text: Confetti}]
///     poses:
///       - {at: 0, Chest: {move: [0, 600, 0], opacity: 0}}
///       - {at: 0.3, Chest: {squash: 0.7}, Title: {scale: 0}}
///       - {at: 0.5, Chest: {}, Title: {}}
class Timeline : public Animator {
public:
    Timeline() { realTime = true; }

    std::shared_ptr<Clip> clip;
    bool playsAtOnce = true;  ///< starts whenever it is enabled

    /// Continues after Pause; otherwise its clip begins anew.
    void Play();
    void Pause() { paused = true; }
    /// Ends the clip: all objects are at rest again.
    void Stop();

    // Called by the events of its clips, with the name of an object below it.
    void Show(const std::string& name);
    void Hide(const std::string& name);
    /// Starts the object's particles, its shine or its own timeline.
    void Start(const std::string& name);

    void OnEnable() override;
    void OnLateFrame() override;
    void OnDisable() override { Stop(); }

    FIELDS_WITH_BASE(Timeline, Animator, clip, playsAtOnce)
    CALLS(Play, Pause, Stop, Show, Hide, Start)

private:
    Object& Below(const std::string& name) const;
    void ShowPose();

    std::vector<Ref<Rectangle>> moved;
    std::vector<::Pose::Joint> shown;
};
