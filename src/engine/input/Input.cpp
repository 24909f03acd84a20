/*
 * Turns queued events into the input state of one frame, and maps button names and direction keys
 * to it. Advance() first clears what was true for the last frame only, then applies events in
 * order until one has to wait.
 */
#include "engine/input/Input.h"

#include <utility>

bool Input::WasChosen(std::string_view button) const {
    if (button == "Submit") return WasReleased("Return") || WasReleased("Keypad Enter") || WasReleased("Space");
    if (button == "Pause") return WasReleased("Escape") || WasReleased("P");
    if (button == "Cancel") return WasReleased("Escape") || WasReleased("AC Back");
    return WasPressed(button);
}

glm::vec2 Input::Direction() const {
    auto axis = [&](auto less, auto lessToo, auto more, auto moreToo) {
        // Opposite keys cancel out: "Left" with "D" gives 0, while "Left" with "A" is still -1.
        return float(IsHeld(more) || IsHeld(moreToo)) - float(IsHeld(less) || IsHeld(lessToo));
    };
    return {axis("Left", "A", "Right", "D"), axis("Down", "S", "Up", "W")};
}

void Input::Advance() {
    pressed = released = false;
    wheel = 0;
    typed.clear();
    newKeys.clear();
    oldKeys.clear();
    for (; !events.empty(); events.pop_front()) {
        auto& event = events.front();
        bool changesPointer = event.kind == Event::Press || event.kind == Event::Release;
        // Returning before pop_front() keeps this event and all later ones, including keys, for
        // the next frame. A press and release queued together thus show up in two successive
        // frames.
        if (changesPointer && (pressed || released)) return;
        if (event.kind == Event::Move && released) return;  // until the next frame, the pointer stays where it is
        switch (event.kind) {
            case Event::Move:
                pointer = event.value;
                break;
            case Event::Press:
                pressed = !std::exchange(down, true);
                break;
            case Event::Release:
                released = std::exchange(down, false);
                break;
            case Event::Turn:
                wheel += event.value.y;
                break;
            case Event::Hold:
                // A repeated Hold of a key that is already held doesn't count as a new press.
                if (held.insert(event.text).second) newKeys.insert(event.text);
                break;
            case Event::Let:
                if (held.erase(event.text)) oldKeys.insert(event.text);
                break;
            case Event::Type:
                typed += event.text;
                break;
        }
    }
}
