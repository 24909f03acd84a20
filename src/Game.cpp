#include "Game.h"

#include "core/Core.h"

void RegisterGame(Types& types) {
    RegisterCore(types);
}
