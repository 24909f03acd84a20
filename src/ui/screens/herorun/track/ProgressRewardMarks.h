#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/widgets/shapes/RndRadial.h"

// The parts of the hero run's bar, apart from the rewards.

/// The number of a section on the bar. Once the player has reached it, it has the colour of its world.
class ProgressRewardMilestone : public Component {
public:
    void Build(int section, int world, bool isActive);
    void AnimateOpen();

private:
    std::shared_ptr<Icon> mileStoneYellow, mileStoneOrange, mileStoneRed, mileStoneEmpty;
    Ref<Text> level;
    Ref<Image> activeImage;  // the picture of a reached milestone; its object also has a FadeGroup

public:
    FIELDS(ProgressRewardMilestone, mileStoneYellow, mileStoneOrange, mileStoneRed, mileStoneEmpty, level, activeImage)
    CALLS(AnimateOpen)
};

/// The number of the section that earns a reward, on the page that lists the rewards without the bar.
class ProgressRewardMilestoneStatic : public Component {
public:
    void Build(int section) { label->SetValue(std::to_string(section)); }

private:
    Ref<Text> label;

public:
    FIELDS(ProgressRewardMilestoneStatic, label)
};

struct GradientConfig {
    Colour startColor, endColor;
    FIELDS(GradientConfig, startColor, endColor)
};

/// The part of the bar for one world: it is filled as far as the player has come.
class ProgressFill : public Component {
public:
    void Build(int world, float startX, float endX);
    void SetX(float x);

private:
    std::vector<GradientConfig> colorConfig;
    Ref<Rectangle> rect;
    Ref<RndLinearShadowed> gradient;

    float minX = 0, maxX = 0;

public:
    FIELDS(ProgressFill, colorConfig, rect, gradient)
};
