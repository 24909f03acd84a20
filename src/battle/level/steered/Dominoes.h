#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// Giant figures in a row. When the hero bumps into one, it falls onto the next, and so on to the farther end of the
/// row; each strikes whoever stands where it lands. Then all of them get up. They fall once by themselves at the
/// beginning, to show that.
class Dominoes : public SteeredByHero {
public:
    std::optional<glm::vec3> PlaceToTouch() const override;

protected:
    void Steer(glm::vec3 hero, float seconds) override;

private:
    bool IsReady() const;
    void Topple(std::size_t first);
    void Fall(float seconds);

    Ref<Object> row;      // its children are the figures, in their order; the pictures on them turn
    Ref<Object> mark;     // lies at the end of the row that is nearer to the hero, while he can topple it
    Ref<Object> ways;     // shows which way they fall from the first to the last; mirrored if they fall from the last
    float reach = 1.2f;   // from a figure to a hero who touches it
    float length = 1.4f;  // from the feet of a figure to the middle of the ground on which it falls
    float secondsToFall = 0.3f, secondsBetween = 0.14f, secondsToLie = 0.9f, secondsToRise = 0.5f, secondsToRest = 2;

    std::size_t nearEnd = 0;
    std::size_t touched = 0;
    float age = 1000;  // seconds since the touched figure began to fall

public:
    FIELDS_WITH_BASE(Dominoes, SteeredByHero, row, mark, ways, reach, length, secondsToFall, secondsBetween,
                     secondsToLie, secondsToRise, secondsToRest)
};
