#include "Game.h"

#include "core/RegisterCore.h"
#include "settings/RegisterSettings.h"
#include "state/RegisterState.h"
#include "ui/RegisterUi.h"

void RegisterGame(Types& types) {
    RegisterCore(types);
    RegisterSettings(types);
    RegisterState(types);
    RegisterGameUi(types);
}
