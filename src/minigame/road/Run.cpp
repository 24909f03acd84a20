#include "minigame/road/Run.h"

#include <fmt/format.h>

#include "core/time/Scheduler.h"
#include "engine/base/Error.h"
#include "engine/base/Random.h"
#include "engine/world/Scenes.h"
#include "minigame/road/GameService.h"
#include "minigame/road/RoadCheck.h"

namespace RozizuzuZizizod {

RozizuzuZizizodRunResultData Run::With(RozizuzuZizizodRunData data) {
    GameService::RunData = std::move(data);
    return LoadScene(GameService::RunData);
}

/// Unloads the scene in the next frame, just before the caller checks whether that is done. Otherwise one frame would
/// show neither the mini-game nor what follows it.
static std::function<bool()> BeginUnloading(const std::string& name) {
    Scheduler::AfterFrame(
        [name] {
            if (auto* scene = Engine::Scenes().Find(name)) Engine::Scenes().Unload(*scene);
        },
        1);
    return [name] { return !Engine::Scenes().Find(name); };
}

RozizuzuZizizodRunResultData Run::LoadScene(const RozizuzuZizizodRunData& data) {
    int index = data.IsRandomExceptFirst ? Engine::Random().Range(0, int(Scenes.size())) : data.SceneNum;
    std::string name = Scenes.at(std::size_t(index));
    if (auto faults = FaultsInRoad(name); !faults.empty()) throw Error(fmt::format("{}", fmt::join(faults, "; ")));
    Engine::Scenes().LoadNow(name, ::Scenes::Mode::Beside);
    return {[name] { return BeginUnloading(name); }, name};
}

}  // namespace RozizuzuZizizod
