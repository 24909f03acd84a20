#include "Game.h"

#include "core/Core.h"
#include "settings/RegisterSettings.h"
#include "state/RegisterState.h"

void RegisterGame(Types& types) {
    RegisterCore(types);
    RegisterSettings(types);
    RegisterState(types);
}
