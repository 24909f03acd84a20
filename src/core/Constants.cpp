/*
 * Looks up physics layers by name at each call and holds the table that picks a water tile's
 * picture. The vector functions return single layers, while the LM functions combine theirs into
 * one mask. The obstacles include the floor, which neither wall mask has.
 */
#include "core/Constants.h"

#include "engine/world/Layers.h"

std::vector<int> Constants::IN_LAYER_WALL_BORDERS() {
    return {Layers::Named("LevelWall")};
}
unsigned Constants::IN_LAYER_WALL_BORDERS_LM() {
    return Layers::Mask({"LevelWall"});
}
unsigned Constants::IN_LAYER_WALL_LM() {
    return Layers::Mask({"Wall"});
}
std::vector<int> Constants::IN_LAYER_WATTER_BORDERS() {
    return {Layers::Named("Water")};
}
unsigned Constants::IN_LAYER_WALLS_LM() {
    return Layers::Mask({"LevelWall", "Wall"});
}
std::vector<int> Constants::IN_LAYER_OBSTACLES() {
    return {Layers::Named("LevelWall"), Layers::Named("Wall"), Layers::Named("Floor")};
}

// Holds only sums that obey the corner rule, 47 of the 256 possible. Water above, above right,
// right and below gives 2 + 4 + 8 + 32 = 46, so cell {4, 1}. A sum of 4 alone has no entry, so
// drop such corners before the lookup.
const std::map<int, glm::ivec2> Constants::waterSpriteMapping = {
    {0, {3, 3}},   {2, {3, 2}},   {8, {0, 3}},   {10, {4, 3}},   {14, {0, 2}},  {32, {3, 0}},   {34, {3, 1}},
    {40, {4, 0}},  {42, {4, 4}},  {46, {4, 1}},  {56, {0, 0}},   {58, {4, 2}},  {62, {0, 1}},   {128, {2, 3}},
    {130, {7, 3}}, {131, {2, 2}}, {136, {1, 3}}, {138, {8, 3}},  {139, {5, 3}}, {142, {6, 3}},  {143, {1, 2}},
    {160, {7, 0}}, {162, {7, 4}}, {163, {7, 1}}, {168, {8, 0}},  {170, {8, 4}}, {171, {10, 3}}, {174, {9, 3}},
    {175, {8, 1}}, {184, {6, 0}}, {186, {9, 2}}, {187, {9, 0}},  {190, {6, 4}}, {191, {6, 1}},  {224, {2, 0}},
    {226, {7, 2}}, {227, {2, 1}}, {232, {5, 0}}, {234, {10, 2}}, {235, {5, 4}}, {238, {9, 1}},  {239, {5, 1}},
    {248, {1, 0}}, {250, {8, 2}}, {251, {5, 2}}, {254, {6, 2}},  {255, {1, 1}}};
