#pragma once

#include <string>
#include <vector>

namespace RozizuzuZizizod {

/// What keeps a road's scene from being played, each with its file and key. Throws when there is no such scene.
std::vector<std::string> FaultsInRoad(const std::string& scene);

}  // namespace RozizuzuZizizod
