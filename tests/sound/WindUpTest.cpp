#include "battle/actors/EnemyArena.h"
#include "engine/base/Time.h"
#include "engine/sound/Sounds.h"
#include "sound/SoundsManager.h"

/// The player must be able to hear an enemy before it hurts him. So each kind must make a sound early enough for the
/// hero to run away. Its appearance and its steps don't count.
TEST_F(EnemyArena, EveryKindIsHeardBeforeItStrikes) {
    auto config = LoadAsset<SoundConfig>("Game");
    SoundsManager voice(config, Runtime::EventService(), Runtime::PlayerState());
    // Behaviour trees play sounds by Runtime::SoundsManager(), and `voice` plays the sounds of events.
    for (auto* manager : {&voice, &Runtime::SoundsManager()}) manager->AssignHostGO(field);
    for (auto& record : config->enemiesSoundConfig) {
        if (record.name == "Oozer") continue;  // has no attack: it only hurts fighters who touch it
        hero->hp.SetValue(hero->hp.InitialValue);
        const double start = Engine::Time().Real();
        Ref<Object> body = &Bring(record.name, {3, 0, 7}).Owner();
        auto isWindUp = [&](const Sounds::Request& request) {
            return request.kind == Sounds::Request::Post && request.time >= start && request.on == body &&
                   !request.name.starts_with("Step") && request.name != "RingOn" &&
                   request.name != record.lifetimeLoopStart.name;
        };
        while (body && Engine::Time().Real() < start + 25 && std::ranges::none_of(Engine::Sounds().Recent(), isWindUp))
            test.Frames();
        EXPECT_TRUE(std::ranges::any_of(Engine::Sounds().Recent(), isWindUp)) << record.name << " is never heard";
        test.Seconds(0.15);
        EXPECT_EQ(hero->hp.Value(), hero->hp.InitialValue) << record.name << " strikes before it is heard";
        for (auto& one : std::exchange(level.enemies, {}))
            if (one) one->Owner().Destroy();
        test.Seconds(3);  // meanwhile, all shots of the enemy hit or end
    }
}
