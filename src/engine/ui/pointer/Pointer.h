#pragma once

#include <functional>
#include <vector>

#include "engine/base/Signal.h"
#include "engine/ui/pointer/PointerEvents.h"

/// Brings what fingers, mouse and keys do to the widgets that they mean.
class Pointer {
public:
    /// Once a frame, before anything steps: what the player touches answers in the same frame.
    void Advance();

    const PointerEvent& Event() const { return event; }
    /// The running press goes on as a drag of this object; what was pressed is let go without a click.
    void DragInstead(Object&);
    /// For a key that stands for a button: taps it, if a finger could now and nothing is blocked. Tells whether it did.
    bool Tap(Object&);
    /// Keys go there from now on. What is pressed is selected by itself, but no button: Return never repeats a tap.
    void Select(Object*);
    Object* Selected() const { return selected.Get(); }

    /// When set, only events that it accepts reach the interface, and drags only when this one agrees too.
    std::function<bool(const PointerEvent&)> accepts, acceptsDrag;
    /// What lies over the whole game and is no part of it, for as long as it lives. It stops fingers by itself.
    Ref<Object> cover;
    bool IsBlocked() const { return cover || (accepts && !accepts({})); }  ///< then no key reaches the interface
    /// What a finger did, told after the widgets: once for a release, in every frame for a finger that is down.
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
    Ref<Object> lastRoot;  // of what was pressed last
    double lastPress = 0;
    bool isStray = false;  // the running press
    float farthest = 0;    // from where it began
    glm::vec2 heading{0};
    double nextMove = 0;
};
