/*
 * Paints a section in the colours of one style: the ground views get the four ground colours, and
 * each box view gets one colour chosen by its object's layer.
 */
#include "battle/level/WorldStyle.h"

#include "engine/draw/BoxView.h"
#include "engine/draw/GroundView.h"
#include "engine/world/Layers.h"

void WorldStyle::Dress(Object& section) const {
    for (auto* ground : section.FindAllInChildren<GroundView>()) {
        ground->floor = floor;
        ground->hedge = hedge;
        ground->far = far;
        ground->flowers = flowers;
    }
    int outer = Layers::Named("Wall"), ponds = Layers::Named("Water");
    for (auto* view : section.FindAllInChildren<BoxView>(Object::Look::All)) {
        // Boxes on neither the "Wall" nor the "Water" layer get the general box colour.
        int layer = view->Owner().layer;
        view->colour = layer == outer ? wall : layer == ponds ? water : box;
    }
}
