#pragma once

#include "engine/animation/Clip.h"

/// The animation states of a body: the first one whose condition holds is played.
///
///     parameters: {IsDead: false, IsRun: false, Speed: 1, AttackSpeed: 1, Attack: trigger, TakeDamage: trigger}
///     states:
///       Death: {clip: BlobDeath, when: IsDead}
///       Attack: {clip: BlobAttack, on: Attack, speed: AttackSpeed}
///       Run: {clip: BlobRun, when: IsRun and Speed > 0.1, speed: Speed}
///       Idle: {clip: BlobIdle}
///     over:                                             # played at the same time, and added to the states above
///       Hit: {clip: Hit, on: TakeDamage}
class Motions : public Asset {
public:
    struct Parameter {
        float initial = 0;  ///< the value at the start; for a flag, 0 or 1; 0 for a trigger
    };
    /// A condition such as "IsRun and not InFly and Speed > 0.1 and Turn within 5". It holds if all of its parts do.
    struct Condition {
        struct Part {
            std::string parameter;
            enum class Test { Above, Below, Within } test = Test::Above;
            float limit = 0.5f;
            int index = -1;
        };
        std::vector<Part> parts;
        bool Holds(const std::vector<float>& values) const;
    };
    /// The speed of a state: a number, or the parameter that has it.
    struct Pace {
        float number = 1;
        std::string parameter;
        int index = -1;
        float Now(const std::vector<float>& values) const { return index < 0 ? number : values[std::size_t(index)]; }
    };
    struct State {
        std::shared_ptr<Clip> clip;
        std::string on;      ///< the trigger that starts the state, which then plays once
        std::string again;   ///< the trigger that restarts the state while its condition holds
        bool stays = false;  ///< keeps the last pose until a state above this one starts
        Condition when;
        Pace speed;
        int trigger = -1, restart = -1;
        FIELDS(State, clip, on, again, stays, when, speed)
    };
    using States = OrderedMap<std::string, State>;

    OrderedMap<std::string, Parameter> parameters;
    States states, over;

    int IndexOf(std::string_view parameter) const;  ///< -1 if the body has no such parameter
    void OnLoad() override;

    FIELDS(Motions, parameters, states, over)

private:
    void Resolve(const std::string& name, State&);
    int Need(const std::string& state, const std::string& parameter) const;
    std::vector<std::string> names;
};

template <>
struct Describe<Motions::Parameter> {
    static Type Make();
};
template <>
struct Describe<Motions::Condition> {
    static Type Make();
};
template <>
struct Describe<Motions::Pace> {
    static Type Make();
};
