#pragma once

#include "engine/ui/Visual.h"

/// A band of light that crosses its object and all below it, on real time.
///
///     Shine: {loop: true, playsAtOnce: true}
class Shine : public Visual {
public:
    float duration = 0.6f;
    float pause = 2;  ///< seconds between two crossings
    bool loop = false, playsAtOnce = false;
    float width = 0.45f;  ///< a part of the rectangle's longer side
    float angle = 25;     ///< degrees by which it leans
    float strength = 0.75f;
    /// How far the band has come: 0 is before the rectangle, 1 behind it. A tween may change it instead of Play.
    float progress = 0;

    void Play();
    void Stop();
    bool IsPlaying() const { return playing; }

    void Enter(Surroundings&) override;
    void OnEnable() override;
    void OnDisable() override { Stop(); }
    void OnFrame() override;

    FIELDS(Shine, duration, pause, loop, playsAtOnce, width, angle, strength, progress)
    CALLS(Play, Stop)

private:
    float time = 0;
    bool playing = false;
};
