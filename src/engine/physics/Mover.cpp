#include "engine/physics/Mover.h"

#include "engine/Engine.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

/// A surface whose normal has a smaller y than this is a wall and not ground.
static constexpr float steepest = 0.7f;
static constexpr float groundReach = 0.03f;

/// Returns the rest of a movement along the surface that has stopped it. It never leads up a steep surface, such as a
/// small enemy or a round stone.
static glm::vec3 Along(glm::vec3 way, glm::vec3 normal) {
    auto along = [&](glm::vec3 up) { return way - up * std::min(glm::dot(way, up), 0.f); };
    glm::vec3 slid = along(normal);
    bool climbs = slid.y > std::max(way.y, 0.f) && normal.y < steepest;
    return climbs ? along(Normalized(Flat(normal))) : slid;
}

glm::vec3 Mover::Slide(const Collider& collider, glm::vec3 way) {
    auto& physics = Engine::Physics();
    Shape shape = collider.Shape();
    glm::vec3 before = shape.centre;
    shape.centre += physics.WayOut(collider, shape);
    glm::vec3 start = shape.centre;
    for (int i = 0; i < 4; ++i) {
        auto hit = physics.InTheWay(collider, shape, way);
        if (!hit) {
            shape.centre += way;
            break;
        }
        glm::vec3 gone = Normalized(way) * hit->distance;
        shape.centre += gone;
        way = Along(way - gone, hit->normal);
    }
    auto ground = physics.InTheWay(collider, shape, {0, -groundReach, 0});
    grounded = ground && ground->normal.y >= steepest;
    Body().SetPosition(Body().Position() + shape.centre - before);
    return shape.centre - start;
}
