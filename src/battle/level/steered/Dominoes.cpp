#include "battle/level/steered/Dominoes.h"

#include "core/events/BattleEvents.h"
#include "engine/base/Error.h"
#include "engine/physics/Collider.h"
#include "engine/world/Object.h"

void Dominoes::Steer(glm::vec3 hero, float seconds) {
    if (!row || !mark || !ways || row->Children().size() < 2)
        throw Error("dominoes need all their parts, and two figures");
    const auto& figures = row->Children();
    const auto distance = [&](const Object* figure) { return glm::distance(hero, Flat(figure->Position())); };
    nearEnd = distance(figures.front()) < distance(figures.back()) ? 0 : figures.size() - 1;
    if (!std::exchange(isShown, true)) {
        Topple(nearEnd);
    } else if (IsReady()) {
        auto bumped = std::ranges::find_if(
            figures, [&](Object* figure) { return IsTouching(hero, Flat(figure->Position()), reach); });
        if (bumped != figures.end()) Topple(bumped - figures.begin());
    }
    Fall(seconds);
    mark->SetActive(IsReady());
    mark->SetPosition(Flat(figures[nearEnd]->Position()));
    if (IsReady()) ways->SetLocalScale({nearEnd == 0 ? 1 : -1, 1, 1});
}

bool Dominoes::IsReady() const {
    const float secondsOfAll = secondsBetween * float(row->Children().size()) + secondsToFall + secondsToLie;
    return age >= secondsOfAll + secondsToRise + secondsToRest;
}

std::optional<glm::vec3> Dominoes::PlaceToTouch() const {
    if (!IsReady()) return {};
    return Flat(row->Children()[nearEnd]->Position());
}

void Dominoes::Topple(std::size_t first) {
    touched = first;
    age = 0;
    Sound();
}

void Dominoes::Fall(float seconds) {
    const auto& figures = row->Children();
    const int count = int(figures.size()), step = int(touched) < count / 2 ? 1 : -1;
    const float rising = age - secondsBetween * float(count) - secondsToFall - secondsToLie;
    const float up = glm::smoothstep(0.f, secondsToRise, rising);
    float side = float(step);  // to which a figure falls: -1 is left
    for (int i = int(touched), order = 0; i >= 0 && i < count; i += step, ++order) {
        const int next = i + step;
        const float apart = next < 0 || next >= count ? 0 : figures[next]->Position().x - figures[i]->Position().x;
        if (std::abs(apart) > 0.5f) side = std::copysign(1.f, apart);
        const float falling = age - secondsBetween * float(order);
        const float down = glm::pow(std::clamp(falling / secondsToFall, 0.f, 1.f), 2.f);
        figures[i]->SetLocalRotation(FromAngles({0, side * 84 * down * (1 - up), 0}));
        for (auto* collider : figures[i]->FindAllInChildren<Collider>()) collider->SetEnabled(down == 0 || up == 1);
        if (falling >= secondsToFall || falling + seconds < secondsToFall) continue;
        Strike(Flat(figures[i]->Position()) + glm::vec3(side * length, 0, 0));
        BattleEvents().CameraShake.Publish(CamShakeType::Default);
    }
    age += seconds;
}
