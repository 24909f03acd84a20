#pragma once

#include "engine/world/Component.h"

class LineView;

/// A ring under the fighter that the hero aims at.
class EnemySelectedIndicator : public Component {
public:
    void OnCreate() override;
    void OnLateFrame() override;

private:
    Ref<LineView> line;
    float radius = 0.75f;

public:
    FIELDS(EnemySelectedIndicator, radius)
};
