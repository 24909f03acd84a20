#pragma once

#include <string>

#include "engine/ui/Rectangle.h"

class TutorialService;

/// When a touched marker is reported: on the release, or in every frame while the finger is down.
enum class InteractionType { Click, PointerDown };
NAMES(InteractionType, Click, PointerDown)

/// Gives a part of the interface, with all its children, a name by which tutorials find it.
class UIMarker : public Component {
public:
    ::InteractionType InteractionType = ::InteractionType::Click;
    std::string Id;
    Ref<Rectangle> Shape;  ///< the marked area; if not set, the object's own rectangle

    Rectangle* RectTransform() const { return Shape ? Shape.Get() : Rectangle::Of(&Owner()); }
    /// The marker's place on the screen, in fractions of it from the lower left corner; empty if it has no rectangle.
    Rect GetRect() const;
    /// The middle of GetRect, in pixels.
    glm::vec2 Middle() const;

    void OnCreate() override;
    void OnDestroy() override;

    FIELDS(UIMarker, InteractionType, Id, Shape)

private:
    Ref<TutorialService> service;
};
