#pragma once

#include "battle/level/steered/LeadsEnemies.h"

/// The golden goose of the fairy tale, who runs round and round. Whichever of the hero's enemies touches her, or
/// somebody who sticks to her, sticks there himself and has to run along. When the hero bumps into her, her ability
/// starts at each of them, and she is free. She shakes off the first ones by herself, to show that.
class TowsEnemies : public LeadsEnemies {
public:
    std::optional<glm::vec3> PlaceToTouch() const override;

protected:
    void Steer(glm::vec3 hero, float seconds) override;
    void InternalOnDeactivate() override;

private:
    glm::vec3 PlaceInLine(std::size_t number) const;  ///< 0 is the goose's own
    void Catch();
    void ShakeOff();

    std::shared_ptr<Ability> state;  // of those who stick to her
    Ref<Object> goose;               // turned to the right by nature
    Ref<Object> shine;               // on her, while somebody sticks to her
    glm::vec2 room{4, 3};            // half the width and half the length of the oval that she runs
    float reach = 1.4f;              // of her body
    float gap = 1.2f;                // between two in the line
    float speed = 3.6f;              // in units per second
    int most = 7;                    // who can stick to her
    float secondsToTow = 0.8f;       // before she can shake them off
    float secondsToRest = 1.5f;      // before somebody sticks to her again

    float way = 0;        // that she has run
    float towed = 0;      // seconds since somebody sticks to her
    float rested = 1000;  // seconds since she has shaken somebody off
    std::vector<Ref<Enemy>> line;

public:
    FIELDS_WITH_BASE(TowsEnemies, LeadsEnemies, state, goose, shine, room, reach, gap, speed, most, secondsToTow,
                     secondsToRest)
};
