#pragma once

#include <string>
#include <vector>

namespace RozizuzuZizizod {

/// The errors in a level's scene that make it unplayable, each with file and key. Throws when there is no such scene.
std::vector<std::string> FaultsInRoad(const std::string& scene);

}  // namespace RozizuzuZizizod
