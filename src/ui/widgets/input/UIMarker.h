#pragma once

#include <string>

#include "engine/ui/Rectangle.h"

class TutorialService;

/// Whether a marker is reported when the finger leaves it, or as long as one lies on it.
enum class InteractionType { Click, PointerDown };
NAMES(InteractionType, Click, PointerDown)

/// Gives a piece of the interface, with all below it, a name that tutorials know.
class UIMarker : public Component {
public:
    ::InteractionType InteractionType = ::InteractionType::Click;
    std::string Id;
    Ref<Rectangle> Shape;  ///< its own rectangle when there is none

    Rectangle* RectTransform() const { return Shape ? Shape.Get() : Rectangle::Of(&Owner()); }
    /// From 0 to 1 across and up the screen; empty without any rectangle.
    Rect GetRect() const;
    /// In pixels of the screen.
    glm::vec2 Middle() const;

    void OnCreate() override;
    void OnDestroy() override;

    FIELDS(UIMarker, InteractionType, Id, Shape)

private:
    Ref<TutorialService> service;
};
