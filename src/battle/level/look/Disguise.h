#pragma once

#include "battle/actors/enemies/EnemyDesignerData.h"
#include "engine/draw/Dye.h"
#include "engine/draw/models/Model.h"
#include "engine/world/Object.h"

/// Makes what a section has brought from its own world look like the place where it is played.
class Disguise {
public:
    void PutOn(Object& section) const;

private:
    std::map<std::string, std::shared_ptr<Icon>> pictures;  // by the name of the one that goes
    std::map<std::string, std::shared_ptr<Model>> models;
    std::map<std::string, std::shared_ptr<EnemyDesignerData>> enemies;
    std::vector<Dye> dyes;  // for all other pictures
    mutable std::map<std::shared_ptr<Icon>, std::shared_ptr<Icon>> dyed;

    std::shared_ptr<Icon> InsteadOf(const std::shared_ptr<Icon>&) const;

public:
    FIELDS(Disguise, pictures, models, enemies, dyes)
};
