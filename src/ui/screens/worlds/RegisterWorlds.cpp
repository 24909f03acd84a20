#include "ui/screens/worlds/RegisterWorlds.h"

#include "engine/world/Types.h"
#include "ui/screens/worlds/CurrentWorld.h"

void RegisterWorlds(Types& types) {
    types.Add<CurrentWorld>();
}
