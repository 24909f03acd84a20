#pragma once

#include <functional>

#include "engine/draw/particles/ParticleView.h"
#include "engine/flow/Curve.h"
#include "engine/flow/Tween.h"
#include "engine/physics/Collider.h"

/// What falls from the sky and opens the wheel of luck: at a touch, or when the hero leaves it behind. There is one,
/// for every drop of every battle, and it moves on real time.
class LuckySpinWorldModel : public Component {
public:
    using Callback = std::function<void()>;

    /// While enemies live it doesn't fall: the wheel opens at once.
    void DropFrom(glm::vec3 position);
    void TestDrop() { DropFrom(lastDropFrom); }
    static bool IsNoTimeToDrop();
    /// One drop opens one wheel; after that it only leaves.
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
    /// Squashes and stretches the model, on its way `in` or out.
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
    bool active = false;  // dropped, and waiting
    bool spinAllowed = false;

public:
    FIELDS(LuckySpinWorldModel, flyAwayX, flyAwayY, flyAwayZ, flyInX, flyInY, flyInZ, model, dropFX, collider,
           dropHeight, dropDuration, flyAwayDuration, outDeformationDuration, inDeformationDuration)
    CALLS(TestDrop)
};
