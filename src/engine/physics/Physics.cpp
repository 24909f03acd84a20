/*
 * Keeps the boxes of colliders in a Bullet tree, answers queries from it and runs the simulation
 * in fixed steps. A change to a collider only puts it on a list; CatchUp() then refreshes its
 * stored shape and its leaf before a query reads them. Queries pick candidates by their boxes and,
 * except for IsClear(), go on to test the shapes with RayInto(), Nearest() or Sweep(). CanTouch()
 * decides which pairs matter to movers.
 */
#include "engine/physics/Physics.h"

#include <BulletCollision/BroadphaseCollision/btDbvt.h>

#include <algorithm>

#include "engine/Engine.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/RigidBody.h"
#include "engine/world/Types.h"
#include "engine/world/World.h"

/// The boxes in the tree are larger than the colliders by this. So the tree only changes every few frames while a
/// character walks.
static constexpr float margin = 0.2f;
/// The greatest number of steps in a frame. After a longer pause, the rest of the time is skipped.
static constexpr int mostSteps = 10;

void RegisterPhysics(Types& types) {
    types.Add<BoxCollider>();
    types.Add<SphereCollider>();
    types.Add<CapsuleCollider>();
    types.Add<CharacterController>();
    types.Add<RigidBody>();
}

Physics::Physics() : tree(std::make_unique<btDbvt>()) {}
Physics::~Physics() = default;

void Physics::RunFrame(float seconds) {
    constexpr float slack = 1e-4f;  // ensures one step for each frame of 1/60 s, despite rounding errors
    // Time that doesn't fill a step is kept for the next frame. A frame of 0.04 s runs two steps
    // and leaves about 0.007 s; one of 1 s is cut to 10 / 60 s and runs ten.
    waiting = std::min(waiting + seconds, mostSteps * stepSeconds);
    for (; waiting > stepSeconds - slack; waiting -= stepSeconds) {
        Engine::World().RunPhysicsSteps();
        contacts.Step(*this);
    }
    contacts.Deliver();
}

// ---- the tree of colliders

static btDbvtVolume Volume(const Bounds& bounds) {
    auto bt = [](glm::vec3 v) { return btVector3(v.x, v.y, v.z); };
    return btDbvtVolume::FromCE(bt(bounds.centre), bt(bounds.extents));
}

// The tree holds void pointers. Add() stores a Collider*, so the cast must name exactly this type.
static Collider& At(const btDbvtNode* leaf) {
    return *static_cast<Collider*>(leaf->data);
}

// A collider that already has a leaf is only listed as moved, so it never gets a second one.
void Physics::Add(Collider& collider) {
    if (!collider.leaf) collider.leaf = tree->insert(Volume(collider.Bounds()), &collider);
    Moved(collider);
}

// Needs a collider that has a leaf. Bodies near a solid wall are woken while its last placement is
// still known. Both lists and the contacts must let go of the collider, as they would otherwise
// keep a pointer to it after its end.
void Physics::Remove(Collider& collider) {
    if (!collider.mover && !collider.IsTrigger()) Wake(collider.placed.Around());
    tree->remove(std::exchange(collider.leaf, nullptr));
    if (std::exchange(collider.moved, false)) std::erase(moved, &collider);
    if (std::exchange(collider.movedSinceStep, false)) std::erase(movedSinceStep, &collider);
    contacts.Forget(collider);
}

void Physics::Moved(Collider& collider) {
    if (!std::exchange(collider.moved, true)) moved.push_back(&collider);
}

void Physics::CatchUp() {
    // An index stays valid even if the list grows during the loop, which an iterator wouldn't.
    for (std::size_t i = 0; i < moved.size(); ++i) Place(*moved[i]);
    moved.clear();
}

// Wakes bodies at the old place before `placed` is overwritten, and at the new place afterwards:
// one may have lost its floor, another may now be reached by it.
void Physics::Place(Collider& collider) {
    if (!collider.mover) Wake(collider.placed.Around());
    collider.placed = collider.Shape();
    Bounds bounds = collider.placed.Around();
    auto volume = Volume(bounds);
    // Does nothing while the leaf's box still contains the new one. Otherwise it enlarges `volume`
    // itself by the margin, which is why Wake() below takes `bounds`. At 0.05 units a frame, the
    // leaf changes about every fifth frame.
    tree->update(collider.leaf, volume, margin);
    if (!collider.mover) Wake(bounds);
    collider.moved = false;
    if (!std::exchange(collider.movedSinceStep, true)) movedSinceStep.push_back(&collider);
}

// Calls `visit` for the colliders whose boxes in the tree meet `bounds`. These boxes may be too
// large, so exact callers must test the shape as well. The walk holds on to nodes, so `visit` must
// not add or remove colliders.
template <class Visit>
void Physics::Around(const Bounds& bounds, Visit visit) {
    struct Policy : btDbvt::ICollide {
        explicit Policy(Visit& visit) : visit(visit) {}
        void Process(const btDbvtNode* leaf) override { visit(At(leaf)); }
        Visit& visit;
    } policy(visit);
    tree->collideTV(tree->m_root, Volume(bounds), policy);
}

/// Wakes resting bodies inside `bounds`, since a wall or floor that supported them may have changed.
void Physics::Wake(const Bounds& bounds) {
    // Moving shapes stop slightly before a surface, so the box is enlarged to reach bodies that
    // rest on it without touching.
    Around({bounds.centre, bounds.extents + margin}, [](Collider& collider) {
        if (auto* mover = collider.mover.Get()) mover->Wake();
    });
}

// ---- queries

struct Physics::Wanted {
    unsigned layers;
    Triggers triggers = Triggers::Pass;
    bool operator()(const Collider& collider) const {
        // Bit n of the mask stands for layer n: the mask 6 accepts layers 1 and 2.
        return layers >> collider.Owner().layer & 1 && (triggers == Triggers::Hit || !collider.IsTrigger());
    }
};

namespace {

/// The path of a moving shape, for testing it against the boxes in the tree.
struct Way {
    Way(const Bounds& start, glm::vec3 direction) : from(start.centre), extents(start.extents) {
        // A huge number replaces infinity, since 0 times infinity is not a number and would spoil
        // the comparisons when a box begins exactly at the start.
        for (int i = 0; i < 3; ++i) inverse[i] = direction[i] == 0 ? 1e30f : 1 / direction[i];
    }
    // Enlarges the box by the moving shape, which then counts as a point, and intersects the
    // stretches of the way inside each pair of sides. A ball of radius 0.5 that moves from x = 0
    // towards a box from 3 to 4 enters at 2.5, so a length of 2 doesn't cross it.
    bool Crosses(const btDbvtVolume& box, float length) const {
        float entry = 0, exit = length;
        for (int i = 0; i < 3; ++i) {
            float one = (box.Mins()[i] - extents[i] - from[i]) * inverse[i];
            float two = (box.Maxs()[i] + extents[i] - from[i]) * inverse[i];
            entry = std::max(entry, std::min(one, two));
            exit = std::min(exit, std::max(one, two));
        }
        return entry <= exit;
    }
    glm::vec3 from, extents, inverse;
};

}  // namespace

/// Calls `visit` for all colliders on the way. When `visit` finds a hit, it may shorten `length`, so that colliders
/// behind the hit are skipped.
template <class Visit>
static void Along(const btDbvtNode* node, const Way& way, float& length, const Visit& visit) {
    if (!way.Crosses(node->volume, length)) return;
    if (node->isleaf()) return visit(At(node));
    // `length` is shared, so a hit in the first child already limits the search in the second.
    Along(node->childs[0], way, length, visit);
    Along(node->childs[1], way, length, visit);
}

static Hit HitOf(Collider& collider, const Touch& touch) {
    return {&collider.Body(), &collider, touch.point, touch.normal, touch.distance};
}

// Finds the nearest hit by shortening `length` to each better one. `passes` returns true for
// colliders to ignore, and `meet` must return nothing beyond the length that it is given.
template <class Passes, class Meet>
std::optional<Hit> Physics::First(const Bounds& start, glm::vec3 direction, float length, Passes passes, Meet meet) {
    CatchUp();
    Collider* first = nullptr;
    Touch nearest{};
    if (tree->m_root)
        Along(tree->m_root, {start, direction}, length, [&](Collider& collider) {
            if (passes(collider)) return;
            auto touch = meet(collider.placed, length);
            // At equal distances the lower number wins, so the result doesn't depend on the layout
            // of the tree. Without a previous hit, a touch exactly at the full length still
            // counts.
            if (!touch || (first && touch->distance == length && collider.number > first->number)) return;
            first = &collider;
            nearest = *touch;
            length = touch->distance;
        });
    if (!first) return {};
    return HitOf(*first, nearest);
}

std::optional<Hit> Physics::Ray(glm::vec3 from, glm::vec3 direction, float length, unsigned layers, Triggers triggers) {
    direction = Normalized(direction);
    if (direction == glm::vec3(0)) return {};
    Wanted wanted{layers, triggers};
    // not_fn() is needed since First() asks which colliders to ignore, while Wanted tells which to
    // keep.
    return First({from, {}}, direction, length, std::not_fn(wanted),
                 [&](const Shape& shape, float upTo) { return RayInto(shape, from, direction, upTo); });
}

std::vector<Hit> Physics::RayAll(glm::vec3 from, glm::vec3 direction, float length, unsigned layers) {
    CatchUp();
    direction = Normalized(direction);
    if (direction == glm::vec3(0) || !tree->m_root) return {};
    Wanted wanted{layers};
    std::vector<Hit> hits;
    // Here the visitor leaves `length` as it is, so that colliders behind a hit are found too.
    Along(tree->m_root, {{from, {}}, direction}, length, [&](Collider& collider) {
        if (!wanted(collider)) return;
        if (auto touch = RayInto(collider.placed, from, direction, length)) hits.push_back(HitOf(collider, *touch));
    });
    std::sort(hits.begin(), hits.end(), [](auto& a, auto& b) {
        return std::pair(a.distance, a.collider->number) < std::pair(b.distance, b.collider->number);
    });
    return hits;
}

std::optional<Hit> Physics::SphereCast(glm::vec3 from, float radius, glm::vec3 direction, float length, unsigned layers,
                                       Triggers triggers) {
    const Shape ball{from, glm::mat3(1), {}, radius};
    direction = Normalized(direction);
    // Without a direction the length becomes 0, which leaves only the boxes that the ball meets at
    // its start.
    return First(ball.Around(), direction, direction == glm::vec3(0) ? 0 : length,
                 std::not_fn(Wanted{layers, triggers}), [&](const Shape& other, float upTo) -> std::optional<Touch> {
                     // Overlaps are tested first because Sweep() lets a ball leave a shape that it
                     // overlaps and would report nothing. After an overlap `upTo` is 0, so from
                     // then on only other overlaps count, and the lowest number wins.
                     auto touch = Nearest(ball, other);
                     if (touch.distance <= 0) return Touch{0, touch.point, touch.normal};
                     return upTo > 0 ? Sweep(ball, direction, upTo, other) : std::nullopt;
                 });
}

template <class Wanted>
static bool IsIn(const btDbvtNode* node, const btDbvtVolume& bounds, const Wanted& wanted) {
    if (!Intersect(node->volume, bounds)) return false;
    if (node->isleaf()) return wanted(At(node));
    return IsIn(node->childs[0], bounds, wanted) || IsIn(node->childs[1], bounds, wanted);
}

// Compares only boxes, and those in the tree may be too large. So true is certain, while false
// means that a proper query is needed.
bool Physics::IsClear(const Bounds& bounds, unsigned layers, Triggers triggers) {
    CatchUp();
    return !tree->m_root || !IsIn(tree->m_root, Volume(bounds), Wanted{layers, triggers});
}

std::vector<Collider*> Physics::Overlap(const Shape& shape, unsigned layers) {
    CatchUp();
    const Wanted wanted{layers};
    std::vector<Collider*> found;
    Around(shape.Around(), [&](Collider& collider) {
        if (wanted(collider) && Nearest(shape, collider.placed).distance <= 0) found.push_back(&collider);
    });
    // The tree yields colliders in an order that changes as they move; sorting by number makes the
    // result repeatable.
    std::sort(found.begin(), found.end(), [](auto* a, auto* b) { return a->number < b->number; });
    return found;
}

std::vector<Collider*> Physics::OverlapSphere(glm::vec3 centre, float radius, unsigned layers) {
    return Overlap({centre, glm::mat3(1), {}, radius}, layers);
}

std::vector<Collider*> Physics::OverlapBox(glm::vec3 centre, glm::vec3 size, glm::quat rotation, unsigned layers) {
    return Overlap({centre, glm::mat3_cast(rotation), size / 2.f, 0}, layers);
}

bool Physics::IsInside(const Collider& collider, unsigned layers) {
    return !Overlap(collider.Shape(), layers).empty();
}

// ---- which colliders can touch

static std::pair<std::int64_t, std::int64_t> PairOf(const Collider& a, const Collider& b) {
    // Puts the smaller id first, so that 7 and 3 give the same key as 3 and 7. The braces matter:
    // with them minmax() returns values, without them references to temporaries.
    return std::minmax({a.Id(), b.Id()});
}

// Calls aren't counted, unlike those of IgnoreLayers(): a single call with false ends what several
// with true began.
void Physics::IgnorePair(const Collider& a, const Collider& b, bool ignore) {
    if (ignore)
        ignoredPairs.insert(PairOf(a, b));
    else
        ignoredPairs.erase(PairOf(a, b));
}

void Physics::IgnoreLayers(int layer, int other, bool ignore) {
    // Both layers must be from 0 to 31. The count is written to both orders of the pair, so
    // CanTouch() needs to look up only one.
    int& wanted = ignoredLayers[std::size_t(layer)][std::size_t(other)];
    wanted = std::max(wanted + (ignore ? 1 : -1), 0);  // never negative, as RestoreLayers() may have reset it
    ignoredLayers[std::size_t(other)][std::size_t(layer)] = wanted;
}

bool Physics::CanTouch(const Collider& a, const Collider& b) const {
    Mover *ofA = a.mover.Get(), *ofB = b.mover.Get();
    // Colliders of the same mover never touch each other. Two without a mover aren't rejected here
    // but below.
    if (&a == &b || (ofA && ofA == ofB)) return false;
    if (a.IsTrigger() && b.IsTrigger()) return false;
    // A trigger needs a partner with a mover. Two solid colliders need at least one mover that can
    // be stopped, so a kinematic body and a wall don't touch.
    if (a.IsTrigger() ? !ofB : b.IsTrigger() ? !ofA : !((ofA && ofA->IsStopped()) || (ofB && ofB->IsStopped())))
        return false;
    if (ignoredLayers[std::size_t(a.Owner().layer)][std::size_t(b.Owner().layer)]) return false;
    return ignoredPairs.empty() || !ignoredPairs.contains(PairOf(a, b));
}

// Works with the stored placements and doesn't call CatchUp(), so changes since then are not seen.
// The result is chosen by boxes and may include colliders that are further away than `reach`.
std::vector<Collider*> Physics::Neighbours(const Collider& collider, float reach) {
    Bounds bounds = collider.placed.Around();
    std::vector<Collider*> found;
    Around({bounds.centre, bounds.extents + reach}, [&](Collider& other) {
        if (CanTouch(collider, other)) found.push_back(&other);
    });
    return found;
}

std::optional<Hit> Physics::InTheWay(const Collider& collider, const Shape& shape, glm::vec3 way) {
    glm::vec3 direction = Normalized(way);
    if (direction == glm::vec3(0)) return {};
    return First(
        shape.Around(), direction, glm::length(way),
        [&](const Collider& other) { return other.IsTrigger() || !CanTouch(collider, other); },
        [&](const Shape& other, float length) { return Sweep(shape, direction, length, other); });
}

glm::vec3 Physics::WayOut(const Collider& collider, const Shape& shape) {
    CatchUp();
    glm::vec3 out(0);
    Around(shape.Around(), [&](Collider& other) {
        if (other.mover || other.IsTrigger() || !CanTouch(collider, other)) return;
        auto touch = Nearest(shape, other.placed);
        // The normal points out of the wall and the distance is negative, so this adds a push
        // outwards: a ball 0.1 deep in a floor yields (0, 0.1, 0).
        if (touch.distance < 0) out -= touch.normal * touch.distance;
    });
    return out;
}
