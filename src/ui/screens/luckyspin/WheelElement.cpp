/*
 * Shows one position of the wheel: picture, amount, selection mark and motion blur. The amount
 * exists twice, sharp and blurred, and Fill writes both, so blurring only has to change the
 * opacity of the second text.
 */
#include "ui/screens/luckyspin/WheelElement.h"

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/flow/Moves.h"
#include "engine/ui/Rectangle.h"
#include "settings/catalogue/ConstantGameSettings.h"

void WheelElement::Fill(std::shared_ptr<Icon> picture, const std::string& amount, std::optional<GearQuality> quality) {
    icon->colour.a = picture ? 1 : 0;  // an Image without a picture would be drawn as a plain panel
    icon->icon = std::move(picture);
    for (auto& text : {count, countBlur}) {
        text->SetValue(amount);
        text->colour = quality ? Runtime::ConstantGameSettings().palette.GetTextColorByRarity(*quality) : Colour{};
    }
}

void WheelElement::SetSelected(bool isSelected, bool immediately) {
    // An older fade would go on changing the same alpha, so it is ended before a new value is set.
    Engine::Tweens().Kill(*selection);
    if (immediately) {
        selection->colour.a = isSelected ? 1 : 0;
        return;
    }
    TweenTo(*selection, selection->colour.a, isSelected ? 1 : 0, 0.3f);
    for (auto* part : {&icon->Owner(), &count->Owner()}) {
        Engine::Tweens().Kill(*part);
        // A punch that was cut short leaves the part at an odd scale, so it goes back to 1 before
        // the next one.
        part->SetLocalScale(glm::vec3(1));
        if (isSelected) PunchScale(*part, glm::vec3(0.1f), 0.6f);
    }
}

void WheelElement::SetBlur(bool isBlur, bool immediately) {
    constexpr float iconBlur = 0.2f;
    blurring.Kill();
    if (immediately) return UpdateBlur(0, 0);
    // The text fades from its present opacity, but the picture starts from a fixed 0 or 0.2.
    glm::vec2 from{isBlur ? 0 : iconBlur, countBlur->Owner().Find<FadeGroup>()->opacity};
    glm::vec2 to = isBlur ? glm::vec2(iconBlur, textBlurAlpha) : glm::vec2(0);
    blurring = TweenBetween(*this, from, to, 0.3f, [this](glm::vec2 now) { UpdateBlur(now.x, now.y); });
}

void WheelElement::UpdateBlur(float iconBlur, float textBlur) {
    Blur(*icon, iconBlur);
    countBlur->Owner().Find<FadeGroup>()->opacity = textBlur;
}

void WheelElement::Blur(Image& image, float amount) {
    auto& object = image.Owner();
    glm::vec2 across = object.Rotation() * glm::vec3(1, 0, 0);  // the direction in which the picture moves on the wheel
    // A picture 100 wide gets a blur 20 long at amount 0.2; turned by 90 degrees, it is blurred up
    // and down instead of across.
    object.Find<EffectGroup>()->blur = across * amount * Rectangle::On(object).Size().x;
}

void WheelElement::Reset() {
    SetBlur(false, true);
    SetSelected(false, false);
    Engine::Tweens().Complete(Owner());
}
