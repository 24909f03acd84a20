#pragma once

#include "engine/sound/SoundEvent.h"
#include "engine/world/Object.h"

/// Plays from its start until it is destroyed.
class BackgroundLoop : public Component {
public:
    SoundEvent loopSound;

    void OnStart() override;
    void OnDestroy() override;

    FIELDS(BackgroundLoop, loopSound)

private:
    bool isPlaying = false;
};

/// Lets its object be heard as it comes and goes.
class LifeCycleSound : public Component {
public:
    SoundEvent startSound, enableSound, disableSound, destorySound;

    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;

    FIELDS(LifeCycleSound, startSound, enableSound, disableSound, destorySound)

private:
    bool wasThere = false;
};

/// The music steps back while it is switched on.
class PauseStateSwitch : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;

    FIELDS(PauseStateSwitch)
};

/// For the timed calls of a clip: `OnCustomSound(Dig)`.
class AnimationEventSound : public Component {
public:
    void OnCustomSound(const std::string& eventName);

    FIELDS(AnimationEventSound)
    CALLS(OnCustomSound)
};
