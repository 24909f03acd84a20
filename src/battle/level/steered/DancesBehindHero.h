#pragma once

#include <deque>

#include "battle/level/steered/SteeredByHero.h"
#include "engine/world/Template.h"

/// A line of dancers who follow the hero exactly where he has walked. With each ability that he takes from one of this
/// object's children, more of them join its end. Whoever of his enemies comes near a dancer is hit.
class DancesBehindHero : public SteeredByHero {
public:
    void OnStart() override;

protected:
    void Steer(glm::vec3 hero, float seconds) override;
    void InternalOnDeactivate() override;

private:
    struct Dancer {
        Ref<Object> body;
        float rest = 0;  // seconds until he can hit again
    };
    void Join(glm::vec3 place);
    glm::vec3 PlaceInLine(std::size_t number) const;

    std::shared_ptr<Template> dancer;
    int joinAtOnce = 2;
    float gap = 1.1f;  // between two dancers
    float reach = 1;

    std::vector<Dancer> line;
    std::deque<glm::vec3> trail;  // where the hero has been, the latest place first
    float time = 0;

public:
    FIELDS_WITH_BASE(DancesBehindHero, SteeredByHero, dancer, joinAtOnce, gap, reach)
};
