#pragma once

#include "battle/level/steered/LedEnemies.h"
#include "battle/level/steered/TouchedByHero.h"

/// A giant cake. The hero's enemies run to it and eat until they have had enough. When he pulls its ribbon, it goes
/// off, and they stumble about blind for a while. Then there is a new cake.
class TemptsEnemies : public TouchedByHero {
public:
    void OnStart() override;

protected:
    glm::vec3 Handle() const override { return Flat(ribbon->Position()); }
    void GoOff(glm::vec3) override { Strike(Flat(Owner().Position())); }
    void Play(float seconds) override;
    void InternalOnDeactivate() override { led.LetAllGo(); }

private:
    struct Guest {
        Ref<Enemy> enemy;
        float ate = 0;      // seconds since he was tempted
        float rest = 0;     // seconds until his next bite, or until he stumbles to another side
        glm::vec3 goal{0};  // where he stumbles
    };
    void Invite();
    void Feed(Guest&, float seconds);
    void Stumble(Guest&, float seconds);
    void ShowCake() const;

    std::shared_ptr<Ability> blind;  // the state of those who have cream in their eyes
    Ref<Object> cake;
    Ref<Object> ribbon;  // the end that the hero can reach without running among them
    Ref<Object> mess;    // on the ground, until there is a new one
    float table = 2;     // from its middle to those who eat
    float secondsToEat = 4, secondsBlind = 3.5f;
    std::vector<std::string> fullKinds;  // the kinds of enemies who don't want any cake

    std::vector<Guest> guests;
    LedEnemies led;

public:
    FIELDS_WITH_BASE(TemptsEnemies, TouchedByHero, blind, cake, ribbon, mess, table, secondsToEat, secondsBlind,
                     fullKinds)
};
