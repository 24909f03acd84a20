#pragma once

#include <deque>
#include <glm/glm.hpp>
#include <set>
#include <string>
#include <string_view>

/// What the player does in this frame. A finger and the mouse are one pointer. Keys are named by their place on an
/// American keyboard ("A", "Left", "Return"). The window reports events here, and so do scripts that play by
/// themselves.
class Input {
public:
    /// The pointer's place, from 0 to 1, across the screen and up it.
    glm::vec2 Pointer() const { return pointer; }
    bool IsDown() const { return down; }
    bool WasPressed() const { return pressed; }    ///< in this frame
    bool WasReleased() const { return released; }  ///< in this frame
    bool IsRepeat() const { return repeat; }       ///< the last press was the second of a double click, or a later one
    float Wheel() const { return wheel; }

    bool IsHeld(std::string_view key) const { return held.contains(key); }
    bool WasPressed(std::string_view key) const { return newKeys.contains(key); }
    bool WasReleased(std::string_view key) const { return oldKeys.contains(key); }
    /// The named buttons "Submit", "Pause" and "Cancel" answer when their key is released; any other name is a key,
    /// which answers when it is pressed.
    bool WasChosen(std::string_view button) const;
    /// The direction of the arrow keys, or of W, A, S and D: -1 to 1 on each axis.
    glm::vec2 Direction() const;
    const std::string& Typed() const { return typed; }

    void Move(glm::vec2 to) { events.push_back({Event::Move, to, {}}); }
    void Press() { events.push_back({Event::Press, {}, {}}); }
    void PressAgain() { events.push_back({Event::Press, {1, 0}, {}}); }
    void Release() { events.push_back({Event::Release, {}, {}}); }
    void Turn(float by) { events.push_back({Event::Turn, {0, by}, {}}); }
    void Hold(std::string key) { events.push_back({Event::Hold, {}, std::move(key)}); }
    void Let(std::string key) { events.push_back({Event::Let, {}, std::move(key)}); }
    void Type(std::string text) { events.push_back({Event::Type, {}, std::move(text)}); }

    /// Takes in the events since the last frame. A second press or release waits for the next frame, so that none is
    /// missed.
    void Advance();

private:
    struct Event {
        enum Kind { Move, Press, Release, Turn, Hold, Let, Type } kind;
        glm::vec2 value;
        std::string text;
    };
    std::deque<Event> events;
    glm::vec2 pointer{0};
    bool down = false, pressed = false, released = false, repeat = false;
    float wheel = 0;
    std::set<std::string, std::less<>> held, newKeys, oldKeys;
    std::string typed;
};
