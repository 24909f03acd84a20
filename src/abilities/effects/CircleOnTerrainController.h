#pragma once

#include <map>

#include "engine/world/Template.h"

class BattleSide;
class FilledCircle;

/// Shows circles on the ground of a battle. Each circle gets a new id.
class CircleOnTerrainController : public Component {
public:
    int AddCircle(glm::vec3 position, float radius, bool inside, const BattleSide& attacker);
    void SetFill(int id, float value);
    void SetCenter(int id, glm::vec3 position);
    void RemoveCircle(int id);

private:
    FilledCircle* Find(int id) const;

    static inline int counter = 0;
    std::map<int, Ref<FilledCircle>> circles;
    std::shared_ptr<Template> prefCircle;

public:
    FIELDS(CircleOnTerrainController, prefCircle)
};
