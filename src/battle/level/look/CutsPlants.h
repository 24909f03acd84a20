#pragma once

#include "engine/world/Object.h"

/// A plant that can be cut. What is left of it, such as stubble, is a child that is switched on then.
class CutPlant : public Component {
public:
    void Cut();

private:
    Ref<Object> stubble;

public:
    FIELDS(CutPlant, stubble)
};

/// Cuts each CutPlant of the section that it comes across, such as a lawnmower that drives through a field.
class CutsPlants : public Component {
public:
    void OnEnable() override;
    void OnFrame() override;

private:
    float reach = 1;  // from its middle to that of a plant

    std::vector<Ref<CutPlant>> plants;  // those that stood when it started

public:
    FIELDS(CutsPlants, reach)
};
