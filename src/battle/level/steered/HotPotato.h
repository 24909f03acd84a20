#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// Something that nobody wants to hold, because it bursts after some seconds. The hero takes it by touching it, and
/// passes it on to the first enemy whom he comes near. If he touches that one again, he gets it back. When it has
/// burst, a new one lies where he took it.
class HotPotato : public SteeredByHero {
public:
    void OnStart() override;

protected:
    void Steer(glm::vec3 hero, float seconds) override;
    void InternalOnDeactivate() override { Serve(); }

private:
    void FlyToEnemies(glm::vec3 place);
    void ShowWhomItHurts(glm::vec3 place);
    void PassTo(Combat&);
    void Burst(glm::vec3 place);
    void Serve();
    /// The first one hits fewer enemies, because the hero has done nothing for it.
    float Size() const { return isFirstForEnemy ? 0.6f : 1; }

    Ref<Object> body;  // trembles, faster and faster
    float secondsToBurst = 5, reach = 1.3f;
    float height = 1.7f;           // over the ground, while the hero holds it
    Ref<Object> circle;            // on the ground below it; grows until it bursts
    Ref<Object> arrow;             // points from the hero who holds it to the nearest enemy
    bool isFirstForEnemy = false;  // the first one flies to the enemies by itself, to show the hero what it does

    glm::vec3 home{0};
    Ref<Combat> holder;
    float age = 0;        // since the hero has taken it; 0 while it lies there
    float sincePass = 1;  // seconds since it has changed hands, or was served

public:
    FIELDS_WITH_BASE(HotPotato, SteeredByHero, body, secondsToBurst, reach, height, circle, arrow, isFirstForEnemy)
};
