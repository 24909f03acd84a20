/*
 * Compares the pairs that touch now with those of the last step, and turns the result into events
 * for entering, staying and leaving. Step() only queues them; components are called in Deliver().
 * Pairs hold plain pointers, so Forget() has to run before a collider is destroyed, while events
 * hold references that are checked on delivery. `touching` must stay sorted, because it is
 * searched by halves.
 */
#include "engine/physics/Contacts.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

/// Colliders at most this far apart count as touching, since moving shapes always stop shortly before others.
static constexpr float solidReach = 0.02f;

auto Contacts::Pair::operator<=>(const Pair& other) const {
    // Creation numbers make the order of events independent of memory addresses. As `trigger` is
    // part of the key, a pair whose kind changes counts as a new one.
    return std::tuple(a->number, b->number, trigger) <=> std::tuple(other.a->number, other.b->number, other.trigger);
}
bool Contacts::Pair::operator==(const Pair& other) const {
    return a == other.a && b == other.b && trigger == other.trigger;
}

void Contacts::Step(Physics& physics) {
    physics.CatchUp();
    std::vector<Pair> now;
    for (auto& pair : touching)
        if (!pair.a->movedSinceStep && !pair.b->movedSinceStep && physics.CanTouch(*pair.a, *pair.b))
            now.push_back(pair);
    for (auto* collider : physics.movedSinceStep)
        for (auto* other : physics.Neighbours(*collider, solidReach)) {
            bool trigger = collider->IsTrigger() || other->IsTrigger();
            // A gap of 0.01 is a contact between solid colliders, but not with a trigger.
            if (Nearest(collider->placed, other->placed).distance > (trigger ? 0 : solidReach)) continue;
            // If colliders 3 and 7 have both moved, each finds the other. Both finds give the pair
            // (3, 7), and unique() removes one.
            now.push_back(collider->number < other->number ? Pair{collider, other, trigger}
                                                           : Pair{other, collider, trigger});
        }
    for (auto* collider : std::exchange(physics.movedSinceStep, {})) collider->movedSinceStep = false;
    std::sort(now.begin(), now.end());
    now.erase(std::unique(now.begin(), now.end()), now.end());

    // `touching` still holds the last step here, so a pair that is missing from it has just
    // entered.
    for (auto& pair : now) Report(pair, !std::binary_search(touching.begin(), touching.end(), pair));
    for (auto& pair : touching)
        if (pair.trigger && (pair.a->IsTrigger() || pair.b->IsTrigger()) &&
            !std::binary_search(now.begin(), now.end(), pair))
            events.push_back({pair.a, pair.b, &Component::OnTriggerExit});
    touching = std::move(now);
}

void Contacts::Report(const Pair& pair, bool entered) {
    if (pair.trigger)
        events.push_back({pair.a, pair.b, entered ? &Component::OnTriggerEnter : &Component::OnTriggerStay});
    else
        events.push_back({pair.a, pair.b, entered ? &Component::OnCollisionEnter : &Component::OnCollisionStay});
}

void Contacts::Forget(const Collider& collider) {
    // Erasing keeps the order, so the list needs no new sorting.
    std::erase_if(touching, [&](auto& pair) { return pair.a == &collider || pair.b == &collider; });
}

static void Tell(Object& object, Object& other, void (Component::*tell)(Object&)) {
    // A called component may change the list or destroy an object, so both are checked before each
    // call.
    for (std::size_t i = 0; i < object.Components().size() && !object.IsGone() && !other.IsGone(); ++i) {
        auto& component = *object.Components()[i];
        // An exception is logged here, so the remaining components are still called.
        if (component.IsWorking()) try {
                (component.*tell)(other);
            } catch (...) {
                Log::Caught(component.Describe());
            }
    }
}

void Contacts::Deliver() {
    // The queue is emptied first, so events added during the calls wait for the next delivery.
    for (auto& event : std::exchange(events, {})) {
        auto hear = [&](const Ref<Collider>& here, const Ref<Collider>& there) {
            // Either collider may have been destroyed or disabled since the step, or by the call
            // for the other side.
            if (!here || !there || !here->IsWorking() || !there->IsWorking()) return;
            Object &own = here->Owner(), &body = here->Body(), &other = there->Body();
            Tell(own, other, event.tell);
            // A collider on a child of a character informs both objects; if they are the same, it
            // is told once.
            if (&body != &own) Tell(body, other, event.tell);
        };
        hear(event.a, event.b);
        hear(event.b, event.a);
    }
}
