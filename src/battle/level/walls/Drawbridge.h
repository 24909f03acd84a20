#pragma once

#include "battle/level/walls/Gates.h"
#include "engine/flow/Sequence.h"

/// A drawbridge that comes down towards the hero when the exit opens, and is raised behind him.
class Drawbridge : public Component {
public:
    void OnCreate() override;

private:
    void Swing(Object& from, Object& to, Ease landing);

    Ref<SectionGate> gate;
    Ref<Object> raised, lowered;  // views of the bridge, both with their origin at its hinge
    Sequence swinging;

public:
    FIELDS(Drawbridge, gate, raised, lowered)
};
