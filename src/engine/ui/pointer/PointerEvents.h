#pragma once

#include "engine/world/Object.h"

/// The state of a finger or the mouse on the interface. Positions are pixels from the lower left corner of the screen.
struct PointerEvent {
    glm::vec2 position{0}, pressedAt{0}, delta{0};
    float wheel = 0;
    Ref<Object> over;     ///< the topmost object under the pointer that can be touched
    Ref<Object> pressed;  ///< the object that was pressed, and will be called when the pointer is released
    Ref<Object> clicked;  ///< the object that will be clicked if the pointer is released on it
    Ref<Object> dragged;  ///< the object that is dragged, or will be if the pointer moves
    bool isDown = false, isDragging = false;
};

/// Components implement the interfaces for the events that they need. An event is sent to the object that was hit, or
/// to its nearest parent whose components implement the interface.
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
/// Unlike other events, OnPointerEnter and OnPointerExit are called for all objects under the pointer and their
/// parents.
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
/// Called when another object (`dragged`) is dropped on this one.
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

/// Key events for the selected object: see Pointer::Select().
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
