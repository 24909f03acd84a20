#pragma once

#include <vector>

#include "engine/ui/graphics/Image.h"
#include "engine/world/Template.h"

/// One star of a rank, filled once it is reached.
class RankStar : public Component {
public:
    bool IsFilled() const { return isFilled; }
    void SetIsFilled(bool filled) {
        if (std::exchange(isFilled, filled) != filled) img->icon = filled ? filledSprite : emptySprite;
    }

private:
    std::shared_ptr<Icon> filledSprite, emptySprite;
    Ref<Image> img;
    bool isFilled = false;

public:
    FIELDS(RankStar, filledSprite, emptySprite, img)
};

/// A row of stars, of which the first ones are filled.
class RankIndicator : public Component {
public:
    int MaxRank() const { return maxRank; }
    void SetMaxRank(int);
    int CurrentRank() const { return currentRank; }
    void SetCurrentRank(int);

    void OnCreate() override { Redraw(); }

private:
    void Redraw();

    std::shared_ptr<Template> fabStar;
    std::vector<Ref<RankStar>> views;
    int maxRank = 0, currentRank = 0;

public:
    FIELDS(RankIndicator, fabStar, views, maxRank, currentRank)
    CALLS(SetMaxRank, SetCurrentRank)
};
