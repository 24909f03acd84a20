#pragma once

#include "battle/level/walls/Gates.h"
#include "engine/flow/Sequence.h"

/// Falls towards the hero when its gate opens, and is drawn up behind him.
class Drawbridge : public Component {
public:
    void OnCreate() override;

private:
    void Swing(Object& from, Object& to, Ease landing);

    Ref<SectionGate> gate;
    Ref<Object> raised, lowered;  // both have the hinge as their place
    Sequence swinging;

public:
    FIELDS(Drawbridge, gate, raised, lowered)
};
