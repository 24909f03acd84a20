#include "engine/draw/arena/ArenaView.h"

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/world/Object.h"

std::vector<ArenaView*> ArenaView::open;

void ArenaView::OnEnable() {
    open.push_back(this);
    detail = PixelsPerUnit();
}

void ArenaView::OnDisable() {
    std::erase(open, this);
}

void ArenaView::OnLateFrame() {
    if (size == lastSize) detail = PixelsPerUnit();
    lastSize = size;
}

float ArenaView::PixelsPerUnit() const {
    return Engine::Screen().Size().y / (2 * size);
}

bool ArenaView::Sees(const Rect& pixels) const {
    return !Rect{{0, 0}, Engine::Screen().Size()}.Common(pixels).IsEmpty();
}

/// Projects a point onto the screen: units to the right and up.
glm::vec2 ArenaView::Seen(glm::vec3 point) const {
    return {point.x, (point.z + point.y) * slant};
}

glm::vec2 ArenaView::ToPixels(glm::vec3 point) const {
    glm::vec2 screen = Engine::Screen().Size();
    float unit = PixelsPerUnit();
    // The camera's position is rounded to whole pixels. Otherwise, objects at rest would shake while the camera moves.
    glm::vec2 centre = glm::round((Seen(Owner().Position()) - shake) * unit), at = Seen(point) * unit;
    return {screen.x / 2 + at.x - centre.x, screen.y / 2 - at.y + centre.y};
}

glm::vec2 ArenaView::ToScreen(glm::vec3 point) const {
    glm::vec2 part = ToPixels(point) / Engine::Screen().Size();
    return {part.x, 1 - part.y};
}
