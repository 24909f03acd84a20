#pragma once

#include <optional>

#include "minigame/road/GameSettings.h"
#include "minigame/toolkit/PrimitivePool.h"
#include "minigame/toolkit/SoundSource.h"

namespace RozizuzuZizizod {

/// The music and the sounds of the squad road, if the surrounding game allows them.
class SFXManager : public Component {
public:
    static inline Ref<SFXManager> Instance;

    void StartTheme();
    /// Plays a random sound of that type.
    void OneShoot(SFXType);
    static bool IsSFXOn();

    void OnCreate() override;

private:
    std::shared_ptr<Template> SoundSourceOriginal;
    std::optional<Minigames::Tools::PrimitivePool<SoundSource>> soundsPool;

public:
    FIELDS(SFXManager, SoundSourceOriginal)
};

}  // namespace RozizuzuZizizod
