/*
 * Follows one event from its asset to the components of an object, with all the wiring given as
 * text in YAML. Raising the event lets the listener call Animate and Burst by name and hand the
 * event itself to the witness. The test then checks what the witness saw, how the animation ended
 * and that the wheel has turned.
 */
#include "core/RegisterCore.h"
#include "core/events/GameEvent.h"
#include "engine/animation/Animator.h"
#include "engine/world/Template.h"
#include "engine/world/Types.h"
#include "support/TestEngine.h"

namespace {

struct Witness : Component {
    std::string saw;
    void See(const EventData& event) { saw = event.source->name + " " + event.data.AsText(); }
    FIELDS(Witness)
    CALLS(See)
};

}  // namespace

TEST(BoundCalls, AnEventSpinsAWheelUpAndDown) {
    Folder folder;
    folder.Write("Push.GameEvent.yaml", "{}");
    folder.Write("Turn.Clip.yaml", "{length: 1, poses: [{at: 0}]}");
    folder.Write("Spins.Motions.yaml", R"(
parameters: {AbilityDropWheel: trigger, AbilityDropWheelFinal: trigger}
states:
  AbilityDropWheel: {clip: Turn, on: AbilityDropWheel}
  AbilityDropWheelFinal: {clip: Turn, on: AbilityDropWheelFinal}
)");
    // The text holds a bracket followed by a quote, which would end a plain raw string, hence the
    // longer delimiter. The quotes around Burst keep YAML from splitting its arguments into
    // entries of the list.
    folder.Write("Wheel.Template.yaml", R"yaml(
Animator: {motions: Spins}
LoopAnimationWithSpeedup: {speed: [1, 3, 1]}
BurstTransformRotator: {xAngle: 0}
Witness: {}
GameEventListener: {Event: Push, Response: [Animate, "Burst([90, 100])"], ResponseRaw: See}
)yaml");
    TestEngine test({.content = {folder.path}});
    RegisterCore(Engine::Types());
    // The template names Witness, so the type must be known before it is loaded.
    Engine::Types().Add<Witness>();
    auto& wheel = LoadAsset<Template>("Wheel")->Copy();
    LoadAsset<GameEvent>("Push")->Raise(Object::Make("Hand"), "pushed");
    EXPECT_EQ(wheel.Find<Witness>()->saw, "Hand pushed");

    auto& animator = *wheel.Find<Animator>();
    std::vector<std::pair<std::string, long>> turns;
    // Notes the speed at the moment a state is left, rounded so that it can be compared as a whole
    // number.
    animator.exited.Subscribe([&](auto& state) { turns.emplace_back(state, std::lround(animator.playbackSpeed)); });
    test.Seconds(1.5);
    EXPECT_THAT(turns,
                testing::ElementsAre(testing::Pair("AbilityDropWheel", 3), testing::Pair("AbilityDropWheelFinal", 1)));
    EXPECT_NE(wheel.Rotation(), glm::quat(1, 0, 0, 0)) << "without its burst it has no speed";
}
