#pragma once

#include "engine/animation/Motions.h"
#include "engine/base/Signal.h"
#include "engine/world/Component.h"

/// Plays the motions of a body. Clip events are called whether the body is drawn or not, and exactly once, however long
/// the frame: attacks depend on them. Unknown parameters read 0, and setting them does nothing.
class Animator : public Component {
public:
    void Set(std::string_view parameter, float value);  ///< for a flag: 1 is on, 0 is off
    /// Moves a parameter towards `value`, most of the way in `damping` seconds. Call it each frame; `passed` is the
    /// frame's time.
    void SetDamped(std::string_view parameter, float value, float damping, float passed);
    void Trigger(const std::string& parameter) { Set(parameter, true); }
    float Number(std::string_view parameter);
    bool Flag(std::string_view parameter) { return Number(parameter) > 0.5f; }

    /// Replaces the clip of a state; nullptr restores the original one. What plays right now continues.
    void ReplaceClip(const std::string& state, std::shared_ptr<Clip>);
    float ClipLength(const std::string& state) const;

    /// Plays one clip from its beginning instead of the states, which continue afterwards. Without any states, the body
    /// stays in the clip's last pose.
    void PlayClip(std::shared_ptr<Clip>);
    /// Whether a clip is playing: neither paused nor over.
    bool IsPlaying() const { return !paused && !IsOver(base); }

    float playbackSpeed = 1;
    bool paused = false;
    bool realTime = false;  ///< runs on real time, so also while the game's clock is stopped

    const std::string& State() const { return base.name; }
    /// How far the state is through its clip: 1 at the end. A looping clip counts on, so 2.5 is in the middle of the
    /// third round.
    float StateTime() const { return base.clip ? float(base.time) / base.clip->length : 0; }
    Signal<const std::string&> entered, exited;
    Signal<const std::string&, float> stepped;  ///< raised each frame, with the state's name and its StateTime

    const ::Pose& Pose() const { return base.clip ? base.clip->At(float(base.time)) : ::Pose::AtRest(); }
    Bend Whole() const;
    /// All joints that aren't at rest, `whole` among them, interpolated to the exact time.
    std::vector<::Pose::Joint> Joints() const;

    void OnLateFrame() override;
    void OnDisable() override;

private:
    /// What plays on one of the two layers: `base`, or `over` on top of it.
    struct Track {
        const Motions::State* state = nullptr;
        std::string name;
        std::shared_ptr<Clip> clip;
        double time = 0;
        int entries = 0;  // counts the states that ended: tells whether a clip event has changed the state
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
    FIELDS(Animator, motions, realTime)
    CALLS(Trigger)
};

class Types;
void RegisterAnimation(Types&);
