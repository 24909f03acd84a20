/*
 * Divides the area of a BoxCollider into cells of stepX by stepZ and keeps the middle of each
 * under a name made of its column and row. Setup() must run before Calculate(), which needs the
 * measured size and centre. RenderLabels() then shows the names in the world.
 */
#include "battle/level/map/GridOverlay.h"

#include "core/tools/Common.h"
#include "engine/base/Log.h"
#include "engine/draw/arena/LabelView.h"
#include "engine/physics/Collider.h"

void GridOverlay::OnCreate() {
    if (stepX <= 0 || stepZ <= 0) Log::Error(Owner().Path() + ": GridOverlay: stepX and stepZ must be above 0");
    Setup();
    Calculate();
}

void GridOverlay::Setup() {
    auto* box = Owner().Find<BoxCollider>();
    if (!box) return Log::Error(Owner().Path() + ": GridOverlay needs a BoxCollider beside it");
    center = box->Centre();
    sizeScaled = box->Bounds().Size();
    size = sizeScaled / Owner().Local().scale;
}

void GridOverlay::ForRowsByGrid(const std::function<void(int, float)>& visit) const {
    float own = Owner().Local().position.x, x = -0.5f * sizeScaled.x - own;
    // Without the test of stepX, a step of 0 would never end the loop. A width of 10 with a step
    // of 4 and `own` at 0 gives -5, -1 and 3, so the last column reaches beyond the edge.
    for (int i = 0; stepX > 0 && x < 0.5f * sizeScaled.x - own; x += stepX) visit(i++, x + center.x);
}

void GridOverlay::ForColsByGrid(const std::function<void(int, float)>& visit) const {
    float z = -0.5f * sizeScaled.z;
    for (int j = 0; stepZ > 0 && z < 0.5f * sizeScaled.z; z += stepZ) visit(j++, z + center.z);
}

void GridOverlay::ForByGrid(const std::function<void(int, int, glm::vec3)>& visit) const {
    // The loops yield the lower edges of a cell, so half a step leads to its middle.
    glm::vec3 toMiddle = Flat(Owner().Position()) + glm::vec3(stepX / 2, 0, stepZ / 2);
    ForRowsByGrid([&](int column, float x) {
        ForColsByGrid([&](int row, float z) { visit(column, row, toMiddle + glm::vec3(x, 0, z)); });
    });
}

void GridOverlay::Calculate() {
    // The points are calculated only once.
    if (!pointsMap.empty()) return;
    ForByGrid([this](int column, int row, glm::vec3 point) {
        pointsMap[Common::numberToAlpha(column, false) + std::to_string(row)] = point;
        gridSize = glm::max(gridSize, glm::ivec2(column, row) + 1);
    });
}

void GridOverlay::RenderLabels() const {
    auto& grid = Object::Make("grid");
    for (auto& [name, point] : pointsMap) {
        auto& cell = Object::Make(name, &grid);
        cell.SetPosition(point + glm::vec3(0, 0.01f, 0));
        auto& label = cell.Add<LabelView>();
        label.text = name;
        label.size = 0.35f;
        label.colour = {0.4f, 0.6f, 1};
    }
}
