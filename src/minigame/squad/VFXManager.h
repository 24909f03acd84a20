#pragma once

#include "engine/world/Template.h"

namespace RozizuzuZizizod {

/// Red is the player's side, blue the other.
enum class VFXes { AttackBlue, AttackRed, SpawnBlue, SpawnRed };
NAMES(VFXes, AttackBlue, AttackRed, SpawnBlue, SpawnRed)

struct FXData {
    VFXes Fx = VFXes::AttackBlue;
    std::shared_ptr<Template> Particles;
    FIELDS(FXData, Fx, Particles)
};

/// Sparks and clouds, each made for once.
class VFXManager : public Component {
public:
    static inline Ref<VFXManager> Instance;

    std::vector<FXData> FXes;

    void OneShoot(VFXes, glm::vec3 position);

    void OnCreate() override { Instance = this; }

    FIELDS(VFXManager, FXes)
};

}  // namespace RozizuzuZizizod
