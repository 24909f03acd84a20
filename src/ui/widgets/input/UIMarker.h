#pragma once

#include <string>

#include "engine/ui/Rectangle.h"

/// Whether a marker is reported when the finger leaves it, or as long as one lies on it.
enum class InteractionType { Click, PointerDown };
NAMES(InteractionType, Click, PointerDown)

/// Gives a piece of the interface, with all below it, a name that tutorials know.
class UIMarker : public Component {
public:
    ::InteractionType InteractionType = ::InteractionType::Click;
    std::string Id;
    Ref<Rectangle> Shape;  ///< its own rectangle when there is none

    /// In pixels of the screen.
    glm::vec2 Middle() const {
        auto& shape = Shape ? *Shape : Rectangle::On(Owner());
        return shape.ToScreen(shape.Box().Centre());
    }

    FIELDS(UIMarker, InteractionType, Id, Shape)
};
