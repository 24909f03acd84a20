/*
 * Gives each destroyable a slot and that slot's current generation; Die() raises the generation,
 * so that older references no longer match, and frees the slot for reuse.
 */
#include "engine/world/Ref.h"

static std::vector<std::uint32_t> freeSlots;

Destroyable::Destroyable() {
    if (freeSlots.empty()) {
        slot = std::uint32_t(generations.size());
        generations.push_back(1);
    } else {
        slot = freeSlots.back();
        freeSlots.pop_back();
    }
    generation = generations[slot];
}

void Destroyable::Die() {
    // The destructor calls this again, and the slot must not be freed twice.
    if (IsGone()) return;
    ++generations[slot];
    freeSlots.push_back(slot);
}
