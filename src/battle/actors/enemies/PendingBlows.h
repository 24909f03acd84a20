#pragma once

#include <glm/vec3.hpp>

class Object;

/// Whether two objects attack as one: they are the same, or both are parts of the boss.
bool AttackAsOne(const Object&, const Object&);

/// Whether something that the enemy has announced may still hit an opponent at that place: it is marked on the ground,
/// or its shots haven't all been fired and flown past him yet. With a boss, the attacks of all his parts count.
bool HasPendingBlow(const Object& enemy, glm::vec3 opponent);
