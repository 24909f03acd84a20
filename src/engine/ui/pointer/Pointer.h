#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "engine/base/Signal.h"
#include "engine/ui/pointer/PointerEvents.h"

/// Passes the input from fingers, mouse and keys to the widgets.
class Pointer {
public:
    /// Called once a frame, before all components, so that widgets react in the same frame.
    void Advance();

    const PointerEvent& Event() const { return event; }
    /// Turns the current press into a drag of this object. The widget that was pressed is released without a click.
    void DragInstead(Object&);
    /// Taps a button on behalf of a key. Does so only if the button is visible and input isn't blocked. Returns whether
    /// it did.
    bool Tap(Object&);
    /// From now on, sends keys to this object. Pressing a widget also selects it, unless it is a button: otherwise,
    /// Return would press that button again.
    void Select(Object*);
    Object* Selected() const { return selected.Get(); }

    /// If set, widgets only get events for which `accepts` returns true. For a drag, `acceptsDrag` must return true,
    /// too.
    std::function<bool(const PointerEvent&)> accepts, acceptsDrag;
    /// An object that covers the whole game, such as the debug panel. While it exists, keys are blocked. It must stop
    /// touches by itself.
    Ref<Object> cover;
    bool IsBlocked() const { return cover || (accepts && !accepts({})); }  ///< if true, widgets get no keys
    /// Raised after the widgets were called: `tapped` after a tap, `held` in each frame while the finger is down.
    Signal<const PointerEvent&> tapped, held;

private:
    /// The order of a root's canvas and the frame in which it was opened. A canvas for which this is less lies below.
    using Layer = std::pair<int, std::int64_t>;
    static Layer LayerOf(const Object* root);
    bool IsStray();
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
    double lastPress = -1;    // real time of the last press, also of a stray one: see IsStray()
    glm::vec2 lastPlace{0};   // where that was
    bool isStray = false;     // whether it was stray
    Ref<Object> lastRoot;     // root object of what the last press hit that wasn't stray
    Layer lastLayer;          // where `lastRoot` lay
    bool lastMissed = false;  // true if that press hit nothing
    bool isIgnored = false;   // whether the finger is down since a stray press
    float farthest = 0;       // greatest distance between the pointer and the position of the press
    glm::vec2 heading{0};
    double nextMove = 0;
};
