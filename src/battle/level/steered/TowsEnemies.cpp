/*
 * Moves a goose round an oval and leads the enemies who touched her or her followers behind her.
 * Each place follows from `way` and the number in `line`, so nobody's position in the line is
 * stored. A touch strikes at every follower and empties the line, and Catch() starts to fill it
 * again only after the rest.
 */
#include "battle/level/steered/TowsEnemies.h"

#include <algorithm>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"

void TowsEnemies::OnStart() {
    Needs(bool(goose), "a goose");
}

void TowsEnemies::Play(float seconds) {
    Run(seconds);
    // Removed before the places are given out, so that those behind close the gap.
    std::erase_if(line,
                  [](auto& enemy) { return !enemy || enemy->isDie || enemy->BattleSide() != BattleSide::Enemy(); });
    if (IsRested()) Catch();
    for (std::size_t i = 0; i < line.size(); ++i) led.Lead(*line[i], PlaceInLine(i + 1), state);
    towed = line.empty() ? 0 : towed + seconds;
}

void TowsEnemies::Run(float seconds) {
    way += speed * seconds;
    const glm::vec3 before = goose->Position(), place = PlaceInLine(0);
    goose->SetPosition(place);
    goose->SetLocalScale({place.x < before.x ? -1 : 1, 1, 1});
}

glm::vec3 TowsEnemies::PlaceInLine(std::size_t number) const {
    // Distance becomes an angle by the mean radius: for a room of 4 by 3, a gap of 1.2 is 1.2 /
    // 3.5, about 0.34 radians.
    const float angle = (way - float(number) * gap) / ((room.x + room.y) / 2);
    return Flat(Owner().Position()) + glm::vec3(std::sin(angle) * room.x, 0, std::cos(angle) * room.y);
}

void TowsEnemies::Catch() {
    for (auto* enemy : LedEnemies::WhoCanBeLed()) {
        if (int(line.size()) >= most) return;
        if (std::ranges::any_of(line, [&](auto& each) { return each.Get() == enemy; })) continue;
        const auto touches = [&](glm::vec3 place) {
            return glm::distance(Flat(enemy->Owner().Position()), place) < reach;
        };
        if (touches(PlaceInLine(0)) ||
            std::ranges::any_of(line, [&](auto& each) { return touches(Flat(each->Owner().Position())); }))
            line.push_back(enemy);
    }
}

void TowsEnemies::GoOff(glm::vec3) {
    // The line is emptied first, so nothing that a strike sets off can change the list in this
    // loop.
    for (auto& enemy : std::exchange(line, {}))
        if (enemy) {
            led.LetGo(*enemy);
            Strike(Flat(enemy->Owner().Position()));
        }
    ShakeCamera();
}

std::optional<glm::vec3> TowsEnemies::PlaceToTouch() const {
    constexpr std::size_t worthIt = 3;
    // Only the hint waits for three; a touch works with fewer.
    if (line.size() < worthIt || !IsReady()) return {};
    constexpr float ahead = 0.5f;  // so that he meets her
    return PlaceInLine(0) + (PlaceInLine(0) - PlaceInLine(1)) * ahead;
}

void TowsEnemies::InternalOnDeactivate() {
    led.LetAllGo();
    line.clear();
}
