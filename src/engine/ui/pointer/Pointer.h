#pragma once

#include <functional>
#include <vector>

#include "engine/base/Signal.h"
#include "engine/ui/pointer/PointerEvents.h"

/// Passes what fingers, mouse and keys do to the widgets under them.
class Pointer {
public:
    /// Called once a frame before any component, so that what the player touches answers in the same frame.
    void Advance();

    const PointerEvent& Event() const { return event; }
    /// Turns the running press into a drag of this object; what was pressed is released without a click.
    void DragInstead(Object&);
    /// For a key that stands for a button: taps it, if a finger could now and nothing is blocked. Tells whether it did.
    bool Tap(Object&);
    /// Sends keys to this object from now on. Whatever is pressed gets selected, except for buttons: Return must not
    /// repeat a tap.
    void Select(Object*);
    Object* Selected() const { return selected.Get(); }

    /// When set, only events that `accepts` approves reach the interface, and drags need the approval of both.
    std::function<bool(const PointerEvent&)> accepts, acceptsDrag;
    /// An object that lies over the whole game without being a part of it. While it exists, keys are blocked; it has to
    /// stop touches itself.
    Ref<Object> cover;
    bool IsBlocked() const { return cover || (accepts && !accepts({})); }  ///< then no key reaches the interface
    /// Raised after the widgets have heard: `released` once, `held` in every frame in which a finger is down.
    Signal<const PointerEvent&> released, held;

private:
    bool IsStrayRepeat() const;
    void Press();
    void Release(bool accepted);
    void Hover();
    void Drag();
    void EndDrag();
    void Keys();
    void MoveByKeys();

    PointerEvent event;
    std::vector<Ref<Object>> hovered;
    Ref<Object> selected;
    Ref<Object> lastRoot;  // the root object of what was pressed last
    double lastPress = 0;
    bool isStray = false;  // whether the running press is a stray repeat
    float farthest = 0;    // how far the pointer has gone from where the press began
    glm::vec2 heading{0};
    double nextMove = 0;
};
