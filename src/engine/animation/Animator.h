#pragma once

#include "engine/animation/Motions.h"
#include "engine/base/Signal.h"
#include "engine/world/Component.h"

/// Plays the motions of a body. The events of its clips land whether it is drawn or not, each once, however long the
/// frame: attacks depend on them. Parameters that the body doesn't have read 0, and setting them does nothing.
class Animator : public Component {
public:
    void Set(std::string_view parameter, float value);  ///< a flag is on or off
    /// Most of the way there in `damping` seconds; to be called each frame.
    void SetDamped(std::string_view parameter, float value, float damping, float passed);
    void Trigger(const std::string& parameter) { Set(parameter, true); }
    float Number(std::string_view parameter);
    bool Flag(std::string_view parameter) { return Number(parameter) > 0.5f; }

    /// The clip of a state; none gives its own back. What plays right now goes on.
    void ReplaceClip(const std::string& state, std::shared_ptr<Clip>);
    float ClipLength(const std::string& state) const;

    /// One clip from its beginning, instead of the states; they go on when it is over. Without any it stays in its last
    /// pose.
    void PlayClip(std::shared_ptr<Clip>);
    /// A clip is on its way, and not paused.
    bool IsPlaying() const { return !paused && !IsOver(base); }

    float playbackSpeed = 1;
    bool paused = false;
    bool realTime = false;  ///< for what moves while the game stands still

    const std::string& State() const { return base.name; }
    /// 1 at the end of its clip; one that loops counts on.
    float StateTime() const { return base.clip ? float(base.time) / base.clip->length : 0; }
    Signal<const std::string&> entered, exited;
    Signal<const std::string&, float> stepped;  ///< with its time, as StateTime gives it

    const ::Pose& Pose() const { return base.clip ? base.clip->At(float(base.time)) : ::Pose::AtRest(); }
    Bend Whole() const;
    /// All joints that aren't at rest, smoothly, `whole` among them.
    std::vector<::Pose::Joint> Joints() const;

    void OnLateFrame() override;
    void OnDisable() override;

private:
    /// What plays on one level; a second one plays on top.
    struct Track {
        const Motions::State* state = nullptr;
        std::string name;
        std::shared_ptr<Clip> clip;
        double time = 0;
        int entries = 0;  // tells whether an event has changed what plays
    };
    std::vector<float>& Values();
    bool Take(int trigger);
    void Step(Track&, const Motions::States&, float passed);
    void Choose(Track&, const Motions::States&);
    void Enter(Track&, const std::string& name, const Motions::State&);
    void Leave(Track&);
    void Land(Track&, double from, double to);
    void Call(const Clip::Event&);
    static bool IsOver(const Track&);
    std::shared_ptr<Clip> ClipOf(const std::string& name, const Motions::State&) const;

    std::shared_ptr<Motions> motions;
    Motions::State single;  // of PlayClip
    std::vector<float> values;
    Track base, over;
    std::vector<std::pair<std::string, std::shared_ptr<Clip>>> replaced;

public:
    FIELDS(Animator, motions, realTime)
    CALLS(Trigger)
};

class Types;
void RegisterAnimation(Types&);
