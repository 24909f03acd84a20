#pragma once

#include "engine/world/Template.h"

namespace RozizuzuZizizod {

/// Red effects are for the player's squad, blue ones for enemies.
enum class VFXes { AttackBlue, AttackRed, SpawnBlue, SpawnRed };
NAMES(VFXes, AttackBlue, AttackRed, SpawnBlue, SpawnRed)

struct FXData {
    VFXes Fx = VFXes::AttackBlue;
    std::shared_ptr<Template> Particles;
    FIELDS(FXData, Fx, Particles)
};

/// Shows effects, each as a new copy that is destroyed when it ends.
class VFXManager : public Component {
public:
    static inline Ref<VFXManager> Instance;

    std::vector<FXData> FXes;

    void OneShoot(VFXes, glm::vec3 position);

    void OnCreate() override { Instance = this; }

    FIELDS(VFXManager, FXes)
};

}  // namespace RozizuzuZizizod
