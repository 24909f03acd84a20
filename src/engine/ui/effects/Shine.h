#pragma once

#include "engine/ui/Visual.h"

/// Moves a band of light across an object and its children, in real time.
///
///     Shine: {loop: true, playsAtOnce: true}
class Shine : public Visual {
public:
    float duration = 0.6f;
    float pause = 2;  ///< seconds between the end of one movement and the start of the next
    bool loop = false, playsAtOnce = false;
    float width = 0.45f;  ///< width of the band, as a part of the rectangle's longer side
    float angle = 25;     ///< by how many degrees the band is tilted
    float strength = 0.75f;
    /// Position of the band. At 0 it hasn't reached the rectangle yet, at 1 it has crossed it. Instead of calling
    /// Play(), a tween can change this.
    float progress = 0;

    void Play();
    void Stop();
    bool IsPlaying() const { return playing; }

    void Enter(DrawState&) override;
    void OnEnable() override;
    void OnDisable() override { Stop(); }
    void OnFrame() override;

    FIELDS(Shine, duration, pause, loop, playsAtOnce, width, strength)
    CALLS(Play, Stop)

private:
    float time = 0;
    bool playing = false;
};
