#pragma once

#include <memory>
#include <vector>

#include "engine/world/Template.h"

class Ability;

/// A line of ice spikes that grows behind an enemy, and hurts the hero by touch.
class SpikeLine : public Component {
public:
    void Grow(glm::vec3 place);
    /// It hurts nobody any more, and is gone a moment later.
    void Melt();
    /// It breaks spike by spike, from the newest to the oldest, and `shards` hits the hero's enemies beside it.
    void Shatter();

private:
    void Break(Object& spike) const;

    std::shared_ptr<Template> spike;
    std::shared_ptr<Ability> shards;  // the hero's, as it was he who broke the line
    std::vector<Ref<Object>> spikes;

public:
    FIELDS(SpikeLine, spike, shards)
};
