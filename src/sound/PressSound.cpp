/*
 * On a press, waits a frame and plays the sound only if the pointer has hardly moved vertically.
 */
#include "sound/PressSound.h"

#include <cmath>

#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/ui/controls/Button.h"
#include "sound/SoundsManager.h"

void PressSound::OnCreate() {
    button = Owner().Find<Button>();
}

void PressSound::OnPointerDown(PointerEvent& press) {
    // An object without a Button still sounds; a disabled button stays silent.
    if (!button || button->interactable) Run(PlayUnlessDragged(press.position.y));
}

Routine PressSound::PlayUnlessDragged(float pressedY) {
    co_await NextFrame();
    auto* sounds = SoundsManager::Find();
    // The pointer's y is scaled by the screen height to compare pixels with pixels.
    if (!sounds || std::abs(Engine::Input().Pointer().y * Engine::Screen().Size().y - pressedY) >= maxYDelta) co_return;
    auto& soundToPlay = sound ? sound : sounds->UI.uiConfig.defaultTap;
    sounds->UI.PlaySoundByEvent(soundToPlay);
}
