/*
 * Plays one battle in the real game without an audio device and measures its sound while it runs.
 * The constructor opens the level, waits for the hero, then lets scripts fight until the victory
 * screen and look at the rewards. Their frames go through `step`, which mixes a sixtieth of a
 * second into `all` and hands the separately collected sounds to `Hear`. `Hear` feeds the loudness
 * meters, whose tenths share one time axis, so that `Clearness` can compare a sound with the whole
 * at the same index.
 */
#include "sound/HeardBattle.h"

#include <fmt/format.h>

#include "abilities/AbilityEvents.h"
#include "app/Game.h"
#include "balance/PlainBattle.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/events/BattleEvents.h"
#include "engine/base/Error.h"
#include "engine/script/Script.h"
#include "engine/sound/SoundBook.h"
#include "engine/sound/Sounds.h"
#include "engine/world/Scenes.h"
#include "settings/schema/GameSettings.h"
#include "sound/config/SoundConfig.h"
#include "sound/modules/SoundsManagerModule.h"
#include "support/PlayersDevice.h"
#include "support/Saves.h"

Filters HeardPart::PhoneFilter() {
    auto filters = LowCut(450);
    for (auto& step : EarFilter()) filters.push_back(step);
    return filters;
}

void HeardPart::Add(std::span<const glm::vec2> samples) {
    ear.Add(samples);
    phone.Add(samples);
}

// Has to match the 1/60 s that the engine advances per frame, or the recording would drift away
// from the battle.
static constexpr std::size_t pairsInFrame = Synthesizer::rate / 60;

HeardBattle::HeardBattle(int world) {
    PlayersDevice device;
    if (world > 0) device.Write("preferences/PlayerState", SaveOf("far"));
    Game game(device.Options());
    Script("expect scene Main within 5", "start").Run(game.engine);
    auto& levels = Runtime::LevelSettingsProvider().Current();
    levels.SetCurrentLevelIndex(world);
    auto level = levels.Levels().at(std::size_t(world));
    levels.PlayLevel(level.name, level);

    std::map<std::string, Synthesizer::Samples, std::less<>> frame;
    auto& mixer = Engine::Sounds().OpenWithoutDevice();
    // `samples` alternates left and right. Adding instead of assigning lets several calls with the
    // same name in one frame sum up.
    mixer.hearEach = [&](std::string_view name, std::span<const float> samples) {
        auto& sum = frame[std::string(name)];
        sum.resize(pairsInFrame);
        for (std::size_t i = 0; i < pairsInFrame; ++i) sum[i] += glm::vec2(samples[2 * i], samples[2 * i + 1]);
    };
    // The order matters: `all` grows first because `Mix` writes into its new end, and `Hear` reads
    // that end afterwards.
    auto step = [&](Engine& engine) {
        engine.Frame(1 / 60.f);
        mixer.AwaitRecordings();
        auto before = all.size();
        all.resize(before + pairsInFrame);
        mixer.Mix(&all[before].x, int(pairsInFrame));
        Hear(frame);
    };

    // These frames bypass `step`, so loading isn't recorded. 600 frames are ten seconds of game
    // time.
    for (int frames = 0; !Runtime::InBattleNow() || !CurrentMap().Player(); ++frames) {
        if (frames > 600) throw Error("the battle doesn't open");
        game.engine.Frame(1 / 60.f);
    }
    CurrentMap().Player()->hp.SyncValue(1e6f);
    auto config = LoadAsset<SoundConfig>("Game");
    SoundTable abilities(config->abilitiesSoundConfig);
    Disposables listening;
    listening += BattleEvents().BulletRoundEmission.Subscribe([&](auto& volley) {
        if (&volley.host == &CurrentMap().Player()->Owner())
            heroShots.insert(abilities[volley.abilityName].emitRoundSound.name);
    });
    listening += BattleEvents().BossSectionSuccess.Subscribe([&] { bossFalls = whole.ear.tenths.size(); });

    Script fight("fight 1", "fight"), look("wait 14", "rewards");
    // Both scripts advance the game through `step`, so their frames are recorded too.
    fight.step = look.step = step;
    while (!Engine::Scenes().Find("LevelSuccess")) {
        if (Minutes() > 10) throw Error("the battle takes too long");
        auto before = all.size();
        fight.Run(game.engine);
        // If the script ran without a frame, one is made here. Otherwise `Minutes` would stand
        // still and the limit of ten minutes could never end the loop.
        if (all.size() == before) step(game.engine);
    }
    isWon = whole.ear.tenths.size();
    look.Run(game.engine);
    for (auto& [name, part] : sounds) part.times = Engine::Sounds().TimesPosted(name);
}

void HeardBattle::Hear(std::map<std::string, Synthesizer::Samples, std::less<>>& frame) {
    Synthesizer::Samples tunes(pairsInFrame), others(pairsInFrame);
    for (auto& [name, samples] : frame) {
        auto& part = sounds[name];
        auto& sound = *Engine::Sounds().Book().Find(name);
        part.isMusic = sound.music;
        part.vary = sound.vary;
        part.hasNotes = !sound.tracks.empty();
        auto& group = part.isMusic ? tunes : others;
        for (std::size_t i = 0; i < pairsInFrame; ++i) group[i] += samples[i];
        // `whole` doesn't have this frame yet, so a sound that is first heard late lines up with
        // it before both get the frame.
        part.ear.CatchUp(whole.ear);
        part.phone.CatchUp(whole.phone);
        part.Add(samples);
    }
    frame.clear();
    whole.Add(std::span(all).last(pairsInFrame));
    music.Add(tunes);
    effects.Add(others);
    musicsPower.Add(tunes);
    musicsBass.Add(tunes);
}

double HeardBattle::Clearness(const HeardPart& part) const {
    std::vector<double> ratios;
    for (std::size_t i = 0; i < part.phone.tenths.size(); ++i)
        if (double own = part.phone.tenths[i]; own > 1e-9)
            ratios.push_back(own / std::max(whole.phone.tenths[i] - own, 1e-9));
    if (ratios.empty()) return -99;
    std::ranges::sort(ratios);
    // Takes the ratio below which nine tenths of the moments lie: of 50 sorted ratios, the one at
    // index 45. A ratio of 2 gives 3 dB. A few lucky moments therefore don't decide the result.
    return 10 * std::log10(ratios[ratios.size() * 9 / 10]);
}
