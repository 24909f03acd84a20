/*
 * Puts a card's values into the parts of its template. OnCreate applies just the values that were
 * given, so the other parts stay as the template has them; the state is applied in OnEnable
 * instead. Each setter also stores its value.
 */
#include "ui/widgets/cards/Card.h"

#include "core/Runtime.h"
#include "engine/draw/Theme.h"
#include "engine/flow/Moves.h"
#include "settings/catalogue/ConstantGameSettings.h"

void Card::OnCreate() {
    if (picture) SetPicture(picture);
    if (quality) SetQuality(*quality);
    if (!level.empty()) SetLevel(level);
    if (!count.empty()) SetCount(count);
}

// Without a picture the image's object is switched off.
void Card::SetPicture(std::shared_ptr<Icon> next) {
    pictureImage->icon = picture = std::move(next);
    pictureImage->Owner().SetActive(picture != nullptr);
}

void Card::SetQuality(GearQuality next) {
    quality = next;
    auto& palette = Runtime::ConstantGameSettings().palette;
    ground->colour = palette.GetGradientForegroundColorByRarity(next);
    ground->bottom = palette.GetGradientBaseColorByRarity(next);
    pips->SetValue(Pips(int(next)));
}

// The loop includes `quality` itself: 0 gives one pip and 2 gives three, while a negative number
// gives an empty text.
std::string Card::Pips(int quality) {
    std::string row;
    for (int pip = 0; pip <= quality; ++pip) row += "<sprite=Pip>";
    return row;
}

void Card::SetLevel(std::string text) {
    levelText->SetValue(level = std::move(text));
}

void Card::SetCount(std::string text) {
    countText->SetValue(count = std::move(text));
}

void Card::SetState(CardState next) {
    state = next;
    glow->SetActive(state == CardState::Ready || state == CardState::Chosen);
    lock->SetActive(state == CardState::Locked);
    tick->SetActive(state == CardState::Taken);
    pictureImage->colour = state == CardState::Locked ? Fade(Engine::Theme().ink, 0.7f) : Colour();
    effects->saturation = state == CardState::Taken ? 0.35f : 1;
    ground->tint = state == CardState::Taken || state == CardState::Locked ? Colour{0.7f, 0.68f, 0.78f} : Colour();

    // Moves the face and the glow by the same amount, so that they stay together while bobbing.
    auto lift = [this](float by) { face->motion.move.y = Rectangle::On(*glow).motion.move.y = by; };
    bobbing.Kill();
    // A killed tween leaves the card at the height it had reached, so it is put back before a new
    // state shows.
    lift(0);
    // A disabled card gets no tween here; OnEnable sets the state again and starts it.
    if (state == CardState::Ready && IsWorking())
        bobbing = TweenBetween(*this, 0.f, 10, 0.55f, lift).Ease(Ease::InOutSine).Yoyo();
}

// Each index adds 0.04 seconds, so the card with index 5 starts 0.2 seconds after the one with
// index 0.
void Card::Enter(int index) {
    ScaleTo(Owner(), 1, 0.3f).From(glm::vec3(0)).Delay(0.04f * float(index)).Ease(Ease::OutBack);
}
