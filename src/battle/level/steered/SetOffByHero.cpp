/*
 * Burns a fuse down to this object and then strikes. GoOff() marks the piece where the hero
 * touched it, Play() moves the burning on and redraws the fuse, and each look gets the same state.
 * `since` is held at 0 until the strike, so the looks and the regrowing fuse start from that
 * moment.
 */
#include "battle/level/steered/SetOffByHero.h"

#include "battle/level/steered/SetOffLooks.h"

void SetOffByHero::OnStart() {
    Needs(fuse && !fuse->Children().empty(), "a fuse with pieces");
    for (auto* look : Owner().FindAllInChildren<SetOffLook>(Object::Look::All)) looks.push_back(look);
}

glm::vec3 SetOffByHero::Handle() const {
    return Flat(fuse->Children().front()->Position());
}

void SetOffByHero::GoOff(glm::vec3 hero) {
    lit = TouchedChild(*fuse, hero).value_or(0);
    burnt = float(lit);
    isBurning = true;
}

void SetOffByHero::Play(float seconds) {
    if (isBurning) Burn(seconds);
    ShowFuse();
    for (auto& look : looks)
        if (look) look->Show(isBurning, since, OwnRest());
}

void SetOffByHero::Burn(float seconds) {
    since = 0;  // it rests only after its ability has started
    // With 10 pieces, lit at 4 and 8 pieces per second, it takes (10 - 4) / 8 = 0.75 seconds until
    // the strike.
    burnt += seconds * piecesPerSecond;
    if (burnt < float(fuse->Children().size())) return;
    isBurning = false;
    Strike(Flat(Owner().Position()));
    ShakeCamera();
}

void SetOffByHero::ShowFuse() const {
    const auto& pieces = fuse->Children();
    // Pieces before `lit` never burnt, so the fuse grows again from there, not from 0.
    const float grown = glm::mix(float(lit), float(pieces.size()), std::min(since / secondsToRest, 1.f));
    for (std::size_t i = 0; i < pieces.size(); ++i)
        pieces[i]->SetActive(i < lit || (isBurning ? float(i) >= burnt : float(i + 1) <= grown));
    if (!spark) return;
    spark->SetActive(isBurning);
    // The index stays in range, since Burn() ends the burning as soon as `burnt` reaches the
    // number of pieces.
    if (isBurning) spark->SetPosition(pieces[std::size_t(burnt)]->Position());
}
