#pragma once

#include "engine/animation/Animator.h"

class Rectangle;

/// An Animator for a canvas, in real time. The joints of its clips are the names of objects below its own object, which
/// is called `whole`. The clips move, scale and fade the objects, and rotate them around z. Objects can still be
/// touched at their normal position. Plays either a single `clip` or the states of `motions`.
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
    bool playsAtOnce = true;  ///< starts whenever the component is enabled

    /// Continues after Pause(), or else starts the clip from the beginning.
    void Play();
    void Pause() { paused = true; }
    /// Ends the clip. All objects return to their normal position.
    void Stop();

    // Functions for the events of clips, which pass the name of an object below this one
    void Show(const std::string& name);
    void Hide(const std::string& name);
    /// Starts the particles, the Shine and the Timeline of the object.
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
