#pragma once

#include <array>
#include <limits>
#include <memory>
#include <optional>
#include <set>
#include <vector>

#include "engine/physics/Contacts.h"
#include "engine/physics/Shape.h"
#include "engine/world/Placement.h"

class Collider;
class Object;
class Types;
struct btDbvt;

/// What a query has hit. The object is that of the character or rigid body that the collider belongs to, or else its
/// own.
struct Hit {
    Object* object;
    ::Collider* collider;
    glm::vec3 point, normal;
    float distance;
};

/// Tells what is where, moves rigid bodies and reports contacts. Queries know of every move and change before them.
/// Directions may have any length; `layers` is a mask of Layers.
class Physics {
public:
    /// Queries ignore triggers unless told otherwise: a section's opened wall is one, and shots must fly through it.
    enum class Triggers { Pass, Hit };
    static constexpr float unlimited = std::numeric_limits<float>::infinity();
    static constexpr float stepSeconds = 1 / 60.f;
    static constexpr glm::vec3 gravity{0, -9.81f, 0};

    Physics();
    ~Physics();

    /// The first collider on the way, except for those in which the ray starts.
    std::optional<Hit> Ray(glm::vec3 from, glm::vec3 direction, float length, unsigned layers,
                           Triggers = Triggers::Pass);
    /// All colliders on the way, the nearest first.
    std::vector<Hit> RayAll(glm::vec3 from, glm::vec3 direction, float length, unsigned layers,
                            Triggers = Triggers::Pass);

    /// The first collider that a moving ball or box meets. What it overlaps at its start comes first, at distance 0, so
    /// that a cast without length or direction tests for overlaps.
    std::optional<Hit> SphereCast(glm::vec3 from, float radius, glm::vec3 direction, float length, unsigned layers,
                                  Triggers = Triggers::Pass);
    std::optional<Hit> BoxCast(glm::vec3 from, glm::vec3 size, glm::quat rotation, glm::vec3 direction, float length,
                               unsigned layers, Triggers = Triggers::Pass);

    /// All colliders in a ball or box, in the order in which they were made.
    std::vector<Collider*> OverlapSphere(glm::vec3 centre, float radius, unsigned layers, Triggers = Triggers::Pass);
    std::vector<Collider*> OverlapBox(glm::vec3 centre, glm::vec3 size, glm::quat rotation, unsigned layers,
                                      Triggers = Triggers::Pass);

    /// From now on the two pass through each other and report no contact, or do so again. Queries still find both.
    void IgnorePair(const Collider&, const Collider&, bool ignore = true);
    /// Does the same for all colliders on two layers. Callers are counted: the layers ignore each other until every
    /// caller has taken it back.
    void IgnoreLayers(int layer, int other, bool ignore = true);
    void RestoreLayers() { ignoredLayers = {}; }
    /// Whether the collider's shape reaches into something solid on one of the layers, also on one that it ignores.
    bool IsInside(const Collider&, unsigned layers);

    /// Runs the fixed steps that fit into a frame, then reports the contacts that they have found.
    void RunFrame(float seconds);

private:
    friend class CharacterController;
    friend class Collider;
    friend class Contacts;
    friend class Mover;
    struct Wanted;

    int NextNumber() { return ++numbers; }
    void Add(Collider&);
    void Remove(Collider&);
    void Moved(Collider&);
    void CatchUp();
    void Place(Collider&);
    void Wake(const Bounds&);

    template <class Visit>
    void Around(const Bounds&, Visit);
    template <class Passes, class Meet>
    std::optional<Hit> First(const Bounds& start, glm::vec3 direction, float length, Passes, Meet);
    std::optional<Hit> Cast(const Shape&, glm::vec3 direction, float length, Wanted);
    std::vector<Collider*> Overlap(const Shape&, Wanted);

    /// Whether the two can touch at all: it depends on what they are, not on where.
    bool CanTouch(const Collider&, const Collider&) const;
    std::vector<Collider*> Neighbours(const Collider&, float reach);
    /// For movers: what stops the collider's shape on its way, and the way out of the walls that it overlaps.
    std::optional<Hit> InTheWay(const Collider&, const Shape&, glm::vec3 way);
    glm::vec3 WayOut(const Collider&, const Shape&);

    std::unique_ptr<btDbvt> tree;
    std::vector<Collider*> moved, movedSinceStep;         // since the last query; since the last step
    std::array<std::array<int, 32>, 32> ignoredLayers{};  // how many callers ignore each pair of layers
    std::set<std::pair<std::int64_t, std::int64_t>> ignoredPairs;
    Contacts contacts;
    float waiting = 0;
    int numbers = 0;
};

void RegisterPhysics(Types&);
