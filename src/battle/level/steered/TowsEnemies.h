#pragma once

#include "battle/level/steered/LedEnemies.h"
#include "battle/level/steered/TouchedByHero.h"

/// The golden goose of the fairy tale, who runs round and round. Whichever of the hero's enemies touches her, or
/// somebody who sticks to her, sticks there himself and has to run along. When the hero bumps into her, her ability
/// starts at each of them, and she is free.
class TowsEnemies : public TouchedByHero {
public:
    void OnStart() override;
    std::optional<glm::vec3> PlaceToTouch() const override;

protected:
    bool WouldHit() const override { return towed >= secondsToTow; }
    glm::vec3 Handle() const override { return PlaceInLine(0); }
    void GoOff(glm::vec3) override;
    void Play(float seconds) override;
    void InternalOnDeactivate() override;

private:
    glm::vec3 PlaceInLine(std::size_t number) const;  ///< 0 is the goose's own
    void Run(float seconds);
    void Catch();

    std::shared_ptr<Ability> state;  // of those who stick to her
    Ref<Object> goose;               // turned to the right by nature
    glm::vec2 room{4, 3};            // half the width and half the length of the oval that she runs
    float gap = 1.2f;                // between two in the line
    float speed = 3.6f;              // in units per second
    int most = 7;                    // who can stick to her
    float secondsToTow = 0.8f;       // before she can shake them off

    float way = 0;    // that she has run
    float towed = 0;  // seconds since somebody sticks to her
    std::vector<Ref<Enemy>> line;
    LedEnemies led;

public:
    FIELDS_WITH_BASE(TowsEnemies, TouchedByHero, state, goose, room, gap, speed, most, secondsToTow)
};
