#include "battle/level/map/WorldStyle.h"

#include "engine/draw/BoxView.h"
#include "engine/draw/GroundView.h"
#include "engine/draw/PondView.h"
#include "engine/world/Layers.h"

void WorldStyle::Dress(Object& section) const {
    for (auto* ground : section.FindAllInChildren<GroundView>()) {
        ground->floor = floor;
        ground->hedge = hedge;
        ground->far = far;
        ground->flowers = flowers;
    }
    for (auto* pond : section.FindAllInChildren<PondView>()) pond->colour = water;
    for (auto* view : section.FindAllInChildren<BoxView>(Object::Look::All))
        view->colour = view->Owner().layer == Layers::Named("Wall") ? wall : box;
}
