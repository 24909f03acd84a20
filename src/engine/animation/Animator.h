#pragma once

#include "engine/animation/Motions.h"
#include "engine/base/Signal.h"
#include "engine/world/Component.h"

/// Plays the animations of a body. A clip never skips an event that it passes, even if the body isn't drawn or a frame
/// is long, since attacks depend on events. Unknown parameters are 0, and setting them has no effect.
class Animator : public Component {
public:
    void Set(std::string_view parameter, float value);  ///< for a flag: 1 is on, 0 is off
    /// Moves a parameter towards `value`, most of the way within `damping` seconds. Call this each frame with the
    /// duration of the frame, `passed`.
    void SetDamped(std::string_view parameter, float value, float damping, float passed);
    void Trigger(const std::string& parameter) { Set(parameter, true); }
    float Number(std::string_view parameter);
    bool Flag(std::string_view parameter) { return Number(parameter) > 0.5f; }

    /// Replaces the clip of a state; nullptr restores the original one. A clip that is already playing continues.
    void ReplaceClip(const std::string& state, std::shared_ptr<Clip>);
    float ClipLength(const std::string& state) const;

    /// Interrupts the states to play one clip from its beginning. Afterwards the states continue. If the body has no
    /// states, it keeps the clip's last pose.
    void PlayClip(std::shared_ptr<Clip>);
    /// Whether a clip is playing, that is, neither paused nor finished.
    bool IsPlaying() const { return !paused && !IsOver(base); }

    float playbackSpeed = 1;
    bool paused = false;
    bool realTime = false;  ///< uses real time, so the animation continues while the game's clock is stopped

    const std::string& State() const { return base.name; }
    /// How much of the state's clip has been played; 1 is the end. For a looping clip the number keeps growing: 2.5 is
    /// the middle of the third round.
    float StateTime() const { return base.clip ? float(base.time) / base.clip->length : 0; }
    Signal<const std::string&> entered, exited;
    Signal<const std::string&, float> stepped;  ///< raised each frame, with the state's name and its StateTime

    const ::Pose& Pose() const { return base.clip ? base.clip->At(float(base.time)) : ::Pose::AtRest(); }
    Bend Whole() const;
    /// All joints that aren't at rest, including `whole`. Unlike those of Pose(), they change in every frame.
    std::vector<::Pose::Joint> Joints() const;

    void OnLateFrame() override;
    void OnDisable() override;

private:
    /// What one of the two layers plays: `base`, or `over`, which is added to it.
    struct Track {
        const Motions::State* state = nullptr;
        std::string name;
        std::shared_ptr<Clip> clip;
        double time = 0;
        int entries = 0;  // counts ended states, to notice when a clip event changes the state
    };
    std::vector<float>& Values();
    bool ConsumeTrigger(int trigger);
    void Step(Track&, const Motions::States&, float passed);
    void Choose(Track&, const Motions::States&);
    void Enter(Track&, const std::string& name, const Motions::State&);
    void Leave(Track&);
    void CallEvents(Track&, double from, double to);
    void Call(const Clip::Event&);
    static bool IsOver(const Track&);
    std::shared_ptr<Clip> ClipOf(const std::string& name, const Motions::State&) const;

    std::shared_ptr<Motions> motions;
    Motions::State single;  // the state that PlayClip plays
    std::vector<float> values;
    Track base, over;
    std::vector<std::pair<std::string, std::shared_ptr<Clip>>> replaced;

public:
    FIELDS(Animator, motions)
    CALLS(Trigger)
};

class Types;
void RegisterAnimation(Types&);
