#pragma once

#include "engine/flow/Sequence.h"
#include "engine/ui/Text.h"
#include "engine/ui/effects/Particles.h"

/// For a new rank the sky over the podium turns to gold. It takes no taps: the player can go on meanwhile.
class RankCelebration : public Component {
public:
    void Play(int rank);

private:
    Ref<FadeGroup> sky;
    Ref<Object> ribbon, stars, hero;
    Ref<Text> title;
    Ref<Particles> confetti;
    Sequence showing;

public:
    FIELDS(RankCelebration, sky, ribbon, stars, hero, title, confetti)
};
