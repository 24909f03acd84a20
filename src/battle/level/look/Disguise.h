#pragma once

#include "battle/actors/enemies/EnemyDesignerData.h"
#include "engine/draw/Dye.h"
#include "engine/draw/models/Model.h"
#include "engine/world/Object.h"

/// Makes a section that was designed for one world look like part of another, by replacing
/// its pictures, models and enemies.
class Disguise {
public:
    void PutOn(Object& section) const;

private:
    std::map<std::string, std::shared_ptr<Icon>> pictures;  // replacements, by the name of the original picture
    std::map<std::string, std::shared_ptr<Model>> models;
    std::map<std::string, std::shared_ptr<EnemyDesignerData>> enemies;
    std::vector<Dye> dyes;  // change the colours of all pictures without a replacement
    mutable std::map<std::shared_ptr<Icon>, std::shared_ptr<Icon>> dyed;

    std::shared_ptr<Icon> InsteadOf(const std::shared_ptr<Icon>&) const;

public:
    FIELDS(Disguise, pictures, models, enemies, dyes)
};
