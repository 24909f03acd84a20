/*
 * Finds the touchable object nearest to a point on the screen, among the areas enabled at the
 * moment.
 */
#include "engine/ui/pointer/TouchArea.h"

#include <limits>

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/world/Object.h"

Object* TouchArea::At(glm::vec2 pixels) {
    auto* view = ArenaView::Current();
    if (!view) return nullptr;
    Object* nearest = nullptr;
    float least = std::numeric_limits<float>::max();
    for (auto* area : all) {
        glm::vec2 middle = view->ToScreen(area->Owner().Position() + area->centre) * Engine::Screen().Size();
        // The distance in units: at 50 pixels per unit, 20 pixels are 0.4, which is within the
        // default radius of 0.5.
        float away = glm::distance(middle, pixels) / view->PixelsPerUnit();
        if (away > area->radius || away >= least) continue;
        nearest = &area->Owner();
        least = away;
    }
    return nearest;
}
