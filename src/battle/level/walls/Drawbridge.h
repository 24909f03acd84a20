#pragma once

#include "battle/level/walls/Gates.h"
#include "engine/flow/Sequence.h"

/// A drawbridge that falls towards the hero when its gate opens, and is drawn up behind him.
class Drawbridge : public Component {
public:
    void OnCreate() override;

private:
    void Swing(Object& from, Object& to, Ease landing);

    Ref<SectionGate> gate;
    Ref<Object> raised, lowered;  // both have their origin at the hinge
    Sequence swinging;

public:
    FIELDS(Drawbridge, gate, raised, lowered)
};
