/*
 * Reads the game's description from "game.yaml" and also hands its layer names to Layers, arranged
 * by number.
 */
#include "engine/system/GameInfo.h"

#include "engine/data/Data.h"
#include "engine/data/Document.h"
#include "engine/world/Assets.h"
#include "engine/world/Layers.h"

GameInfo GameInfo::Read(const Assets& assets) {
    const char* file = "game.yaml";
    if (!assets.HasFile(file)) return {};  // small tests have no "game.yaml"
    auto info = ReadAs<GameInfo>(ParseYaml(assets.Text(file), file), {.document = file, .strict = true});
    std::vector<std::string> layers(32);
    // Numbers from 0 to 31 are valid. Others make at() throw, even negative ones, since they turn
    // into huge sizes. Unused numbers keep an empty name.
    for (auto& [layer, number] : info.layers) layers.at(std::size_t(number)) = layer;
    Layers::Set(std::move(layers));
    return info;
}
