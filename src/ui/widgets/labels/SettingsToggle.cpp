/*
 * Flips the switch on a tap and leaves the drawing to OnFrame, which compares isOn with the value
 * it saw last. Taps and changes made by code thus take the same path.
 */
#include "ui/widgets/labels/SettingsToggle.h"

#include "sound/SoundsManager.h"

void SettingsToggle::OnPointerClick(PointerEvent&) {
    isOn = !isOn;
    if (auto* sounds = SoundsManager::Find()) sounds->UI.PlayDefaultBtnClick();
    OnUpdate.Raise(isOn);
}

void SettingsToggle::OnFrame() {
    if (std::exchange(_prev, isOn) != isOn) Redraw();
}

void SettingsToggle::Redraw() {
    onLabel->SetActive(isOn);
    offLabel->SetActive(!isOn);
    icon->icon = isOn ? on : off;
    auto& knob = *slider;
    // Stops a glide that is still running, or two tweens would pull the knob different ways.
    gliding.Kill();
    gliding = TweenTo(
        knob, [&knob] { return knob.Position(); }, [&knob](glm::vec2 at) { knob.SetPosition(at); },
        {isOn ? xMax : xMin, 0}, 0.3f);
}
