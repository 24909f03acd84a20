/*
 * Publishes one direction event in every frame, also when nothing is pressed, so a listener learns
 * from a zero direction that the hero should stop.
 */
#include "battle/actors/hero/PlayerInput.h"

#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/ui/Ui.h"

void PlayerInput::OnFrame() {
    auto& input = Engine::Input();
    glm::vec2 finger = input.Pointer() * Engine::Screen().Size(), direction = input.Direction();
    bool isOnButton(Engine::Ui().pointer.Event().over);
    // A press on a button starts no drag. `touchStart` stays fixed until the release, so a drag
    // from (100, 100) to (130, 100) adds (30, 0).
    if (!isTouched && input.WasPressed() && !isOnButton) {
        isTouched = true;
        touchStart = finger;
    } else if (!input.IsDown()) {
        isTouched = false;
    }
    if (isTouched) direction += finger - touchStart;
    Runtime::EventService().Game.PlayerInputDirectionChanged.Publish(
        {direction, {direction.x, 0, direction.y}, touchStart, isTouched});
}
