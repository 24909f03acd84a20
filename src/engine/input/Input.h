#pragma once

#include <deque>
#include <glm/glm.hpp>
#include <set>
#include <string>
#include <string_view>

/// What the player does this frame. A finger and the mouse are one pointer; keys have the names of what lies in their
/// place on an American keyboard ("A", "Left", "Return"). The window feeds it, and so do scripts that play by
/// themselves.
class Input {
public:
    /// From 0 to 1, across the screen and up it.
    glm::vec2 Pointer() const { return pointer; }
    bool IsDown() const { return down; }
    bool WasPressed() const { return pressed; }    ///< in this frame
    bool WasReleased() const { return released; }  ///< in this frame
    bool IsRepeat() const { return repeat; }       ///< the last press was the second of a double click, or a later one
    float Wheel() const { return wheel; }

    bool IsHeld(std::string_view key) const { return held.contains(key); }
    bool WasPressed(std::string_view key) const { return newKeys.contains(key); }
    bool WasReleased(std::string_view key) const { return oldKeys.contains(key); }
    /// The named buttons "Submit", "Pause" and "Cancel" answer on release; any other name is a key, which answers at
    /// once.
    bool WasChosen(std::string_view button) const;
    /// -1 to 1: arrows and the keys around S.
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

    /// Takes in what came since the last frame; a second press or release waits for the next one.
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
