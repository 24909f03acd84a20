#include "battle/level/steered/SetOffByHero.h"

#include "core/events/BattleEvents.h"
#include "engine/base/Error.h"
#include "engine/world/Object.h"

void SetOffByHero::OnStart() {
    if (!fuse || fuse->Children().empty()) throw Error("what the hero sets off needs a fuse with pieces");
    rested = secondsToRest;
}

void SetOffByHero::Steer(glm::vec3 hero, float seconds) {
    rested += seconds;
    const bool isReady = IsReady();
    if (shine) shine->SetActive(isReady);
    if (isBurning)
        Burn(seconds);
    else if (ShowsItselfNow())
        Light(0);
    else if (auto piece = PieceAt(hero); piece && isReady)
        Light(*piece);
    ShowFuse();
    ShowRest(isBurning ? 0 : rested / secondsToRest);
    ShowLoad();
    if (arm) MoveArm();
    const bool isAfter = !isBurning && rested < secondsAfter;
    if (before) before->SetActive(!isAfter);
    if (after) after->SetActive(isAfter);
}

bool SetOffByHero::IsReady() const {
    return !isBurning && rested >= secondsToRest && IsEnemyNear(Owner().Position(), range);
}

std::optional<glm::vec3> SetOffByHero::PlaceToTouch() const {
    if (!IsReady()) return {};
    return Flat(fuse->Children().front()->Position());
}

std::optional<std::size_t> SetOffByHero::PieceAt(glm::vec3 hero) const {
    const auto& pieces = fuse->Children();
    auto found =
        std::ranges::find_if(pieces, [&](Object* piece) { return IsTouching(hero, Flat(piece->Position()), reach); });
    if (found == pieces.end()) return {};
    return found - pieces.begin();
}

void SetOffByHero::Light(std::size_t piece) {
    lit = piece;
    burnt = float(piece);
    isBurning = isShown = true;
    Sound();
}

void SetOffByHero::Burn(float seconds) {
    burnt += seconds * piecesPerSecond;
    if (burnt < float(fuse->Children().size())) return;
    isBurning = false;
    rested = 0;
    Strike(Flat(Owner().Position()));
    BattleEvents().CameraShake.Publish(CamShakeType::Default);
}

void SetOffByHero::ShowFuse() const {
    const auto& pieces = fuse->Children();
    const float grown = glm::mix(float(lit), float(pieces.size()), std::min(rested / secondsToRest, 1.f));
    for (std::size_t i = 0; i < pieces.size(); ++i)
        pieces[i]->SetActive(i < lit || (isBurning ? float(i) >= burnt : float(i + 1) <= grown));
    if (!spark) return;
    spark->SetActive(isBurning);
    if (isBurning) spark->SetPosition(pieces[std::size_t(burnt)]->Position());
}

void SetOffByHero::ShowLoad() const {
    constexpr float growsSince = 0.6f;  // as a part of its rest
    const float grown = std::clamp((rested / secondsToRest - growsSince) / (1 - growsSince), 0.f, 1.f);
    if (aim) aim->SetActive(isBurning || grown == 0);
    if (!load) return;
    const float swollen = 1.1f + 0.1f * std::sin(burnt * 4);
    load->SetLocalScale(glm::vec3(isBurning ? swollen : grown));
}

void SetOffByHero::MoveArm() const {
    constexpr float degrees = 75, secondsToThrow = 0.12f;
    const float up = isBurning ? 0 : std::min(rested / secondsToThrow, 1.f);
    const float down = std::clamp((rested - secondsToThrow) / (secondsToRest - secondsToThrow), 0.f, 1.f);
    arm->SetLocalRotation(FromAngles({0, degrees * (up - down), 0}));
}
