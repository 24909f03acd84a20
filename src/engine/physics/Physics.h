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

/// What a query has hit. `object` is the character or rigid body to which the collider belongs, or else the collider's
/// own object.
struct Hit {
    Object* object;
    ::Collider* collider;
    glm::vec3 point, normal;
    float distance;
};

/// Finds colliders, moves rigid bodies and reports contacts. All changes to colliders are known to the next query at
/// once. Directions may have any length; `layers` is a mask of Layers.
class Physics {
public:
    /// By default, queries ignore triggers. For example, the open exit of a section is one, and hides nobody.
    enum class Triggers { Pass, Hit };
    static constexpr float unlimited = std::numeric_limits<float>::infinity();
    static constexpr float stepSeconds = 1 / 60.f;
    static constexpr glm::vec3 gravity{0, -9.81f, 0};

    Physics();
    ~Physics();

    /// Returns the first collider that the ray hits, except for those in which it starts.
    std::optional<Hit> Ray(glm::vec3 from, glm::vec3 direction, float length, unsigned layers,
                           Triggers = Triggers::Pass);
    /// Returns all colliders that the ray hits, the nearest first.
    std::vector<Hit> RayAll(glm::vec3 from, glm::vec3 direction, float length, unsigned layers);

    /// Returns the first collider that a moving ball hits. Colliders that it overlaps at the start come first,
    /// with the distance 0. So a cast without a length or direction finds overlaps.
    std::optional<Hit> SphereCast(glm::vec3 from, float radius, glm::vec3 direction, float length, unsigned layers,
                                  Triggers = Triggers::Pass);

    /// Returns all colliders that overlap a ball or box, in the order of their creation.
    std::vector<Collider*> OverlapSphere(glm::vec3 centre, float radius, unsigned layers);
    std::vector<Collider*> OverlapBox(glm::vec3 centre, glm::vec3 size, glm::quat rotation, unsigned layers);

    /// Whether no query inside `bounds` can hit anything. This takes less time than a query, and spares those who make
    /// several.
    bool IsClear(const Bounds&, unsigned layers, Triggers = Triggers::Pass);

    /// Makes two colliders pass through each other without contacts, or ends this. Queries always find both.
    void IgnorePair(const Collider&, const Collider&, bool ignore = true);
    /// Like IgnorePair for all colliders on two layers. Calls are counted: the layers ignore each other until `ignore`
    /// was false as often as it was true.
    void IgnoreLayers(int layer, int other, bool ignore = true);
    void RestoreLayers() { ignoredLayers = {}; }
    /// Whether the collider overlaps a solid collider on one of the layers, even one that it ignores.
    bool IsInside(const Collider&, unsigned layers);

    /// Runs as many fixed steps as have become due in this frame, then reports the contacts that they have found.
    void RunFrame(float seconds);

private:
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
    std::vector<Collider*> Overlap(const Shape&, unsigned layers);

    /// Whether two colliders can ever touch, wherever they are: depends on their kind, their layers and ignored pairs.
    bool CanTouch(const Collider&, const Collider&) const;
    std::vector<Collider*> Neighbours(const Collider&, float reach);
    /// For Mover: returns what stops the collider's shape on its way, and how to move it out of walls that it overlaps.
    std::optional<Hit> InTheWay(const Collider&, const Shape&, glm::vec3 way);
    glm::vec3 WayOut(const Collider&, const Shape&);

    std::unique_ptr<btDbvt> tree;
    std::vector<Collider*> moved, movedSinceStep;         // changed since the last query, and since the last step
    std::array<std::array<int, 32>, 32> ignoredLayers{};  // for each pair of layers, how many calls ignore it
    std::set<std::pair<std::int64_t, std::int64_t>> ignoredPairs;
    Contacts contacts;
    float waiting = 0;
    int numbers = 0;
};

void RegisterPhysics(Types&);
