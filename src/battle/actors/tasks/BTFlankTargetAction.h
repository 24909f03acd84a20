#pragma once

#include "battle/actors/tasks/EnemyTask.h"

/// Two enemies of a kind attack together: this one and the nearest other run to the left and the right edge of the
/// section, and look at each other. After `gather` seconds, they walk side by side past the target, until `duration` is
/// over. Whatever this enemy shoots at the other one meanwhile sweeps over the whole field. Fails if this enemy is the
/// last of its kind, or if another one of them is stunned or already led by a third.
class BTFlankTargetAction : public EnemyTask {
public:
    void OnStart() override;
    TaskStatus OnTick() override;
    void OnEnd() override;

private:
    /// One of the two, and how its speed and its turning were changed.
    struct Flank {
        Ref<Enemy> enemy;
        float x = 0, addedSpeed = 0, angularSpeed = 0;
        void SetPace(float speed);  // who is slowed by something walks more slowly here, too
        void Release();
    };
    Enemy* FindPartner() const;
    void Go(float z, float speed);

    SharedObject target;
    float gather = 1.6f, duration = 6;
    float ahead = 2.5f;  // how far from the target they begin to walk, on the side where there is more room
    float runSpeed = 9, walkSpeed = 2.2f;
    float margin = 1;  // from the edges of the section

    Flank self, partner;
    float end = 0;  // the z at which they will have passed the target
    double startedAt = 0;
    bool advances = false;

public:
    FIELDS(BTFlankTargetAction, target, gather, duration, ahead, runSpeed, walkSpeed, margin)
};
