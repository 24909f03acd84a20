#include "battle/level/steered/Dominoes.h"

#include "engine/physics/Collider.h"

void Dominoes::OnStart() {
    Needs(row && row->Children().size() >= 2 && ways && shine, "a row of two figures or more, its ways and a shine");
}

void Dominoes::AimAwayFrom(glm::vec3 hero) {
    const auto& figures = row->Children();
    const auto distance = [&](const Object* figure) { return glm::distance(hero, Flat(figure->Position())); };
    nearEnd = distance(figures.front()) < distance(figures.back()) ? 0 : figures.size() - 1;
    shine->SetPosition(Handle());
    ways->SetLocalScale({nearEnd == 0 ? 1 : -1, 1, 1});
}

glm::vec3 Dominoes::Handle() const {
    return Flat(row->Children()[nearEnd]->Position());
}

void Dominoes::GoOff(glm::vec3 hero) {
    touched = TouchedChild(*row, hero).value_or(nearEnd);
}

void Dominoes::Play(float seconds) {
    const auto& figures = row->Children();
    const int count = int(figures.size()), step = int(touched) < count / 2 ? 1 : -1;
    const float allLie = secondsBetween * float(count) + secondsToFall + secondsToLie;
    const float up = glm::smoothstep(0.f, secondsToRise, since - allLie);
    float side = float(step);  // to which a figure falls: -1 is left
    for (int i = int(touched), order = 0; i >= 0 && i < count; i += step, ++order) {
        const int next = i + step;
        const float apart = next < 0 || next >= count ? 0 : figures[next]->Position().x - figures[i]->Position().x;
        if (std::abs(apart) > 0.5f) side = std::copysign(1.f, apart);
        const float begins = secondsBetween * float(order);
        const float down = glm::pow(glm::clamp((since - begins) / secondsToFall, 0.f, 1.f), 2.f);
        Lean(i, side * 84 * down * (1 - up));
        if (!IsMoment(begins + secondsToFall, seconds)) continue;
        Strike(Flat(figures[i]->Position()) + glm::vec3(side * length, 0, 0));
        ShakeCamera();
    }
}

/// Only a figure that stands is in the way.
void Dominoes::Lean(std::size_t figure, float degrees) const {
    auto& body = *row->Children()[figure];
    body.SetLocalRotation(FromAngles({0, degrees, 0}));
    for (auto* collider : body.FindAllInChildren<Collider>()) collider->SetEnabled(degrees == 0);
}
