#pragma once

#include <functional>

#include "engine/draw/particles/ParticleView.h"
#include "engine/flow/Curve.h"
#include "engine/flow/Tween.h"
#include "engine/physics/Collider.h"

/// The pickup of the lucky spin. It falls from the sky, and opens the wheel when the hero touches it or leaves the
/// section. The same object is used for all battles. It moves in real time, even while the game is paused.
class LuckySpinWorldModel : public Component {
public:
    using Callback = std::function<void()>;

    /// Drops the pickup. If enemies are alive, the wheel opens at once instead.
    void DropFrom(glm::vec3 position);
    void TestDrop() { DropFrom(lastDropFrom); }
    static bool IsNoTimeToDrop();
    /// Opens the wheel once for each drop. Further calls only let the pickup fly away.
    void OnPlayerTriggered();
    void FlyAway(Callback callback);
    void SetActive(bool on) { Owner().SetActive(on); }

    void OnCreate() override;
    void OnFrame() override;
    void OnTriggerEnter(Object&) override;

private:
    void Reset();
    void OnDrop();
    void PlayBounce();
    /// Deforms the model while it flies in or, with `in` false, away.
    void Spring(float duration, float callbackAtFraction, bool in, Callback callback, Callback onComplete);
    void EndSpring();
    void OnSectionChanged();
    void OnMainMenu();

    Curve flyAwayX, flyAwayY, flyAwayZ, flyInX, flyInY, flyInZ;
    Ref<Object> model;
    Ref<ParticleView> dropFX;
    Ref<Collider> collider;
    float dropHeight = 20, dropDuration = 0.3f, flyAwayDuration = 0.3f;
    float outDeformationDuration = 0.3f, inDeformationDuration = 0.5f;

    glm::vec3 lastDropFrom{0};
    Tween springFX, flight;
    Disposables springTimers;
    bool active = false;  // true from the drop until the hero touches the pickup
    bool spinAllowed = false;

public:
    FIELDS(LuckySpinWorldModel, flyAwayX, flyAwayY, flyAwayZ, flyInX, flyInY, flyInZ, model, dropFX, collider,
           dropHeight, dropDuration, flyAwayDuration, outDeformationDuration, inDeformationDuration)
    CALLS(TestDrop)
};
