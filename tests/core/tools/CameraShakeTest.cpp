#include "core/tools/CameraShakeRig.h"

#include "core/Runtime.h"
#include "engine/data/Document.h"
#include "state/StateGame.h"

class CameraShakeTest : public StateGame {
protected:
    /// Adds a component for each kind of shake, as the camera of a battle has them.
    CameraShakeTest() {
        camera.Add<ArenaView>();
        noise = &camera.Add<CameraNoise>();
        Read(ParseYaml("{duration: 0.3, amplitude: 0.5}", ""), camera.Add<CameraShakeRig>());
        Read(ParseYaml("{duration: 0.2, amplitude: 0.8, shakeType: Big}", ""), camera.Add<CameraShakeRig>());
    }
    void Shake(CamShakeType type) { Runtime::EventService().Battle.CameraShake.Publish(type); }

    Object& camera = Object::Make("camera");
    CameraNoise* noise;
};

TEST_F(CameraShakeTest, EachKindShakesAloneAndTheStrongerWins) {
    Shake(CamShakeType::Default);
    EXPECT_EQ(noise->amplitude, 0.5f);
    engine.Seconds(0.2);
    EXPECT_NE(camera.Find<ArenaView>()->shake, glm::vec2(0));
    Shake(CamShakeType::Default);  // a second call doesn't make the current shake longer
    engine.Seconds(0.15);
    EXPECT_EQ(noise->amplitude, 0);
    EXPECT_EQ(camera.Find<ArenaView>()->shake, glm::vec2(0));

    Shake(CamShakeType::Big);
    Shake(CamShakeType::Default);
    EXPECT_EQ(noise->amplitude, 0.8f);
    engine.Seconds(0.25);
    EXPECT_EQ(noise->amplitude, 0);
}
