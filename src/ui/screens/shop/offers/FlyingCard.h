#pragma once

#include "engine/flow/Sequence.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/effects/Particles.h"
#include "state/currencies/IRewardData.h"

/// The card of one reward of a special offer. It is at the end of a long, invisible arm that begins far below the
/// screen's middle: the angles of the arms spread the cards like a fan.
class FlyingCard : public Component {
public:
    float scale = 1;

    /// If the reward has no card, this stays empty and never moves.
    void Build(const IRewardData&);
    Sequence AnimateIn(float delay);
    Sequence AnimateOut(float delay);

private:
    Ref<Particles> shotOutwardFx, buildUpLightsFx, explosionFx;
    Ref<Rectangle> cardContainer;
    bool initialized = false;

public:
    FIELDS(FlyingCard, shotOutwardFx, buildUpLightsFx, explosionFx, cardContainer)
};

/// The arrangement of an offer's cards: on one arc, or on two if there are more than six.
struct CardFan {
    /// The angle that one card takes, and the largest angle for a whole row, in degrees.
    static constexpr float assumedPreferredWidth = 9, availableWidth = 30;
    static constexpr float assumedPreferredHeight = 300, radius = 1180;
    static constexpr int preferredBotttomCount = 6;
    static constexpr float preferredCentralScale = 1.2f, singleRowScale = 0.8f;
    static constexpr float preferredCentralTopScale = 0.5f, preferredCentralBottomScale = 0.67f;

    struct Row {
        int count;
        float scale, height;

        float Part(int card) const;  ///< where the card is in its row, from 0 to 1
        float Degrees(int card) const;
        float Scale(int card) const;
    };
    static std::vector<Row> Rows(int cards);  ///< how many cards are in each row, the upper row first

    static float Gain(float x, float k);
    static float GetAdjustedScale(int count, float baseScale);
};
