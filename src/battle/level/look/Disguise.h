#pragma once

#include "battle/actors/enemies/EnemyDesignerData.h"
#include "engine/draw/Dye.h"
#include "engine/draw/models/Model.h"
#include "engine/world/Object.h"

/// Gives a section that was made for another world the look of the world where it is played.
class Disguise {
public:
    void PutOn(Object& section) const;

private:
    std::map<std::string, std::shared_ptr<Icon>> pictures;  // by the name of the one that is replaced
    std::map<std::string, std::shared_ptr<Model>> models;
    std::map<std::string, std::shared_ptr<EnemyDesignerData>> enemies;
    std::vector<Dye> dyes;  // applied to all other pictures
    mutable std::map<std::shared_ptr<Icon>, std::shared_ptr<Icon>> dyed;

    std::shared_ptr<Icon> InsteadOf(const std::shared_ptr<Icon>&) const;

public:
    FIELDS(Disguise, pictures, models, enemies, dyes)
};
