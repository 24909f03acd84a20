#pragma once

#include <string>

#include "engine/flow/Sequence.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/widgets/cards/RankIndicator.h"

/// Celebrates a hero's new rank over the whole menu. It closes at a tap, or by itself.
class RankCelebration : public Component {
public:
    /// Shows the new rank. If the rank unlocks an ability, the effect that reveals the ability is played first.
    void Play(const std::string& hero, int rank);
    void HandleClose();

private:
    void Build(const std::string& hero, int rank);
    Routine Celebrate(int rank);
    Sequence LandStar(int rank);
    Routine GiveBackPage();

    Ref<FadeGroup> show;
    Ref<Text> title, heroName, levelLimit;
    Ref<Image> figure;
    Ref<RankIndicator> stars;
    float unit = 4;  // the scale of the hero's picture, see StandOnFeet()
    bool takesTaps = false;

public:
    FIELDS(RankCelebration, show, title, heroName, levelLimit, figure, stars, unit)
    CALLS(HandleClose)
};
