#pragma once

#include <memory>
#include <string>

#include "core/events/GameEvent.h"
#include "engine/world/Component.h"

/// Asks the hero anew to use the great thing of a boss's arena, each time that the boss raises an event: the thing
/// beside this component has rested at once, and large letters say what it is needed for now.
class NeededAnew : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Call();

    std::shared_ptr<GameEvent> when;
    std::string term;  // what the letters say
    Handle listening;

public:
    FIELDS(NeededAnew, when, term)
};
