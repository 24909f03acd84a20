#pragma once

#include "engine/sound/SoundEvent.h"
#include "engine/world/Object.h"

/// Plays a sound from OnStart until it is destroyed. No scene of the game uses it.
class BackgroundLoop : public Component {
public:
    SoundEvent loopSound;

    void OnStart() override;
    void OnDestroy() override;

    FIELDS(BackgroundLoop, loopSound)

private:
    bool isPlaying = false;
};

/// Plays sounds when its object starts, becomes active or inactive, or is destroyed.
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

/// Makes the music quieter while it is active. No scene of the game uses it.
class PauseStateSwitch : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;

    FIELDS(PauseStateSwitch)
};

/// Plays sounds for the events of an animation clip, such as `{at: 0.4, call: OnCustomSound, text: Dig}`. No scene of
/// the game uses it.
class AnimationEventSound : public Component {
public:
    void OnCustomSound(const std::string& eventName);

    FIELDS(AnimationEventSound)
    CALLS(OnCustomSound)
};
