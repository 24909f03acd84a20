#include "engine/sound/Mixer.h"

#include <gmock/gmock.h>

#include "engine/base/Error.h"
#include "engine/sound/Notes.h"
#include "engine/sound/Patch.h"
#include "engine/sound/Synthesizer.h"

using testing::Each;
using testing::ElementsAre;
using testing::Le;

namespace {

std::shared_ptr<Recording> Steady(int pairs) {
    auto recording = std::make_shared<Recording>();
    recording->samples.assign(std::size_t(2 * pairs), 16384);
    recording->ready = true;
    return recording;
}

std::vector<float> Mixed(Mixer& mixer, int pairs) {
    std::vector<float> out(std::size_t(2 * pairs));
    mixer.Mix(out.data(), pairs);
    return out;
}

}  // namespace

TEST(Mixer, AddsUpWithoutCutting) {
    Mixer mixer;
    mixer.Play(Steady(10), {.volume = 0.5f, .side = 1}, false, 0);
    auto out = Mixed(mixer, 20);
    EXPECT_EQ(out[0], 0) << "it comes from the right";
    EXPECT_NEAR(out[1], 0.25, 1e-3);
    EXPECT_EQ(out[21], 0) << "it has ended";
    for (int i = 0; i < 30; ++i) mixer.Play(Steady(1000), {}, false, 0);
    EXPECT_THAT(Mixed(mixer, 1000), Each(Le(1)));
}

TEST(Mixer, LoopsUntilItHasFadedOut) {
    Mixer mixer;
    int voice = mixer.Play(Steady(7), {.speed = 1.3f}, true, 0);
    EXPECT_NEAR(Mixed(mixer, 1000).back(), 0.5, 1e-3);
    mixer.Stop(voice, 0.1f);
    auto fading = Mixed(mixer, 4410);
    EXPECT_NEAR(fading[4410], 0.25, 1e-2);
    EXPECT_NEAR(fading.back(), 0, 1e-2);
    EXPECT_EQ(Mixed(mixer, 10).back(), 0);
}

TEST(Synthesizer, PlaysNotesInTimeAndInTune) {
    Patch whistle{.layers = {{.length = 0}}, .tracks = {}};
    Synthesizer synthesizer([&](auto& name) { return name == "Whistle" ? &whistle : nullptr; });
    Patch song{.layers = {}, .tracks = {{.play = "Whistle", .notes = "A4 - . A5", .step = 1}}, .tempo = 60};
    EXPECT_NEAR(synthesizer.LengthOf(song), 4, 0.05);
    auto samples = synthesizer.Render(song);
    auto rises = [&](double from) {
        int count = 0;
        for (auto i = std::size_t(from * Synthesizer::rate), end = i + Synthesizer::rate / 2; i < end; ++i)
            count += samples[i].x <= 0 && samples[i + 1].x > 0;
        return count * 2;
    };
    EXPECT_NEAR(rises(0.2), 440, 2);
    EXPECT_EQ(rises(2.2), 0);
    EXPECT_NEAR(rises(3.2), 880, 2);
}

TEST(Notes, FollowTheChordOfTheirBarAndRepeatIt) {
    const Chords chords("C G/B | Am7,F", 4);
    auto keys = [&](const std::string& text, const std::string& above = "") {
        double beats;
        std::vector<int> keys;
        for (auto& note : ReadNotes({text, 2, above}, beats, chords))
            for (float pitch : note.pitches) keys.push_back(int(std::lround(12 * std::log2(pitch))));
        return keys;
    };
    EXPECT_THAT(keys("1 3 *2 | 1 1"), ElementsAre(-12, -5, -13, -5, -15, -19)) << "C3 G3, B2 G3, A2, F2";
    EXPECT_THAT(keys("1+2+3 - 1+2+3 -", "G3"), ElementsAre(-5, 0, 4, -5, -1, 2)) << "small steps";
    for (auto* bad : {"Hm", "C/", "Cmajor", "C/Em"}) EXPECT_THROW(Chords(bad, 4), Error) << bad;
    EXPECT_THROW(keys("0"), Error);
    EXPECT_THAT(keys("Cb4 B#3"), ElementsAre(-1, 0));
}
