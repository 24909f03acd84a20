#pragma once

#include "engine/world/Object.h"

/// The finger or mouse on the interface, from its press on. Places are pixels of the screen from its lower left.
struct PointerEvent {
    glm::vec2 position{0}, pressedAt{0}, delta{0};
    float wheel = 0;
    Ref<Object> over;     ///< the topmost object under it that takes hits
    Ref<Object> pressed;  ///< hears the release
    Ref<Object> clicked;  ///< hears the click, when the finger is still on it
    Ref<Object> dragged;  ///< hears the drag, once there is one
    bool isDown = false, isDragging = false;
};

/// Components implement what they want to hear. An event goes to the nearest object above the one that was hit whose
/// components listen for it.
class IPointerDown {
public:
    virtual ~IPointerDown() = default;
    virtual void OnPointerDown(PointerEvent&) = 0;
};
class IPointerUp {
public:
    virtual ~IPointerUp() = default;
    virtual void OnPointerUp(PointerEvent&) = 0;
};
class IPointerClick {
public:
    virtual ~IPointerClick() = default;
    virtual void OnPointerClick(PointerEvent&) = 0;
};
/// Unlike other events, entering and leaving is told to all objects under the pointer, not only to the nearest.
class IPointerEnter {
public:
    virtual ~IPointerEnter() = default;
    virtual void OnPointerEnter(PointerEvent&) = 0;
};
class IPointerExit {
public:
    virtual ~IPointerExit() = default;
    virtual void OnPointerExit(PointerEvent&) = 0;
};
class IDrag {
public:
    virtual ~IDrag() = default;
    virtual void OnDragBegin(PointerEvent&) {}
    virtual void OnDrag(PointerEvent&) = 0;
    virtual void OnDragEnd(PointerEvent&) {}
};
/// Called when something, `dragged`, is dropped on it.
class IDrop {
public:
    virtual ~IDrop() = default;
    virtual void OnDrop(PointerEvent&) = 0;
};
class IScroll {
public:
    virtual ~IScroll() = default;
    virtual void OnScroll(PointerEvent&) = 0;
};

/// Keys, for the selected object: see Pointer::Select.
class IMove {
public:
    virtual ~IMove() = default;
    virtual void OnStep(glm::vec2 direction) = 0;
};
class ISubmit {
public:
    virtual ~ISubmit() = default;
    virtual void OnSubmit() = 0;
};
class ICancel {
public:
    virtual ~ICancel() = default;
    virtual void OnCancel() = 0;
};
