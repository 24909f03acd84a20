#pragma once

#include <deque>
#include <glm/glm.hpp>
#include <set>
#include <string>
#include <string_view>

/// The player's input in this frame. The mouse and a finger are the same pointer. Keys are named by their position on
/// an American keyboard ("A", "Left", "Return"). The window reports its events here, and so do scripts that play the
/// game.
class Input {
public:
    /// The position of the pointer on the screen, 0 to 1 from left to right and from bottom to top.
    glm::vec2 Pointer() const { return pointer; }
    bool IsDown() const { return down; }
    bool WasPressed() const { return pressed; }    ///< true if the pointer was pressed in this frame
    bool WasReleased() const { return released; }  ///< true if the pointer was released in this frame
    float Wheel() const { return wheel; }

    bool IsHeld(std::string_view key) const { return held.contains(key); }
    bool WasPressed(std::string_view key) const { return newKeys.contains(key); }
    bool WasReleased(std::string_view key) const { return oldKeys.contains(key); }
    /// Whether a button was used in this frame. "Submit", "Pause" and "Cancel" stand for several keys, and count when
    /// the key is released. Any other name is that of a key, which counts when it is pressed.
    bool WasChosen(std::string_view button) const;
    /// The direction of the held arrow keys, or of W, A, S and D: -1 to 1 on each axis.
    glm::vec2 Direction() const;
    const std::string& Typed() const { return typed; }

    void Move(glm::vec2 to) { events.push_back({Event::Move, to, {}}); }
    void Press() { events.push_back({Event::Press, {}, {}}); }
    void Release() { events.push_back({Event::Release, {}, {}}); }
    void Turn(float by) { events.push_back({Event::Turn, {0, by}, {}}); }
    void Hold(std::string key) { events.push_back({Event::Hold, {}, std::move(key)}); }
    void Let(std::string key) { events.push_back({Event::Let, {}, std::move(key)}); }
    void Type(std::string text) { events.push_back({Event::Type, {}, std::move(text)}); }

    /// Handles the events since the last frame. After a press or a release, the next one waits for the following frame,
    /// so that no component misses it.
    void Advance();

private:
    struct Event {
        enum Kind { Move, Press, Release, Turn, Hold, Let, Type } kind;
        glm::vec2 value;
        std::string text;
    };
    std::deque<Event> events;
    glm::vec2 pointer{0};
    bool down = false, pressed = false, released = false;
    float wheel = 0;
    std::set<std::string, std::less<>> held, newKeys, oldKeys;
    std::string typed;
};
