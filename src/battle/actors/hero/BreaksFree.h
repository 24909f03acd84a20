#pragma once

#include "engine/world/Component.h"
#include "settings/catalogue/Ability.h"

struct HitEventData;

/// Gives the hero a way out when a crowd has caught him, for example in a corner: once he has lost much of his health
/// within a short time, an ability throws back those who stand around him.
class BreaksFree : public Component {
public:
    void OnStart() override;
    void OnFrame() override;

private:
    void Feel(const HitEventData&);
    bool IsCaught() const;

    float recentlyLost = 0;  // a part of his health, which shrinks while nothing hits him
    float rested = 1000;     // seconds since he last broke free

    std::shared_ptr<Ability> ability;
    float lostHealth = 0.3f;  // the part of his health that he must lose
    float within = 4;         // in so many seconds
    float rest = 5;           // seconds until he can do it again
    float reach = 3;          // how near enemies must be
    int crowd = 2;            // and how many of them

public:
    FIELDS(BreaksFree, ability, lostHealth, within, rest, reach, crowd)
};
