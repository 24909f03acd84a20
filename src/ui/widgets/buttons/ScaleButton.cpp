#include "ui/widgets/buttons/ScaleButton.h"

#include "engine/flow/Moves.h"
#include "engine/ui/controls/Button.h"

void ScaleButton::OnCreate() {
    if (auto* button = Owner().Find<Button>()) button->shrinksWhenPressed = false;
}

void ScaleButton::Scale(float to, Ease ease) {
    scaling.Kill();
    scaling = ScaleTo(Owner(), to, duration).Ease(ease);
}

Routine ScaleButton::ClickSoon() {
    co_await Seconds(duration * 0.25f);
    OnClick.Raise();
}

/// A disabled button isn't told of the release, so it gets its full size back here.
void ScaleButton::OnDisable() {
    if (!Handle(scaling)) return;
    std::exchange(scaling, {}).Kill();
    Owner().SetLocalScale(glm::vec3(1));
}
