#pragma once

#include "engine/world/Object.h"

/// Part of a MapItemEnemy that comes out of something, such as an egg. Until the enemy's wave appears, `closed` is
/// shown, and then `opened`. So the player sees where the next enemies will come from.
class OpensWithWave : public Component {
public:
    void OnFrame() override;

private:
    bool HasCome() const;

    Ref<Object> closed, opened;

public:
    FIELDS(OpensWithWave, closed, opened)
};
