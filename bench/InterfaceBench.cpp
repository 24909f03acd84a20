/*
 * Measures the drawing of the interface without a game around it: a screen full of effects, a page
 * on which nothing happens, and a popup filled with cards. Each benchmark makes a Sheet, which
 * holds an engine and one canvas, puts copies of templates on it and calls Step for a frame with
 * its picture. What belongs to the start is done before the clock or the counter is read.
 */
#include <benchmark/benchmark.h>

#include <algorithm>

#include "CpuTime.h"
#include "app/Game.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/effects/Timeline.h"
#include "engine/world/Template.h"
#include "ui/widgets/WidgetMoves.h"

namespace {

// The engine is built first, as a member, and the types are registered before Add loads a template
// that may use them. The content folders are relative to the working directory.
struct Sheet {
    Engine engine{{.content = {"content", "tests/content"}}};
    Object* canvas = nullptr;

    Sheet() {
        RegisterGame(Engine::Types());
        canvas = &Object::Make("Canvas");
        canvas->Add<Canvas>();
    }
    // Without a parent the copy goes right under the canvas. Adding a name twice gives two
    // separate objects.
    Object& Add(const char* name, Object* parent = nullptr) const {
        return LoadAsset<Template>(name)->Root().Copy(parent ? parent : canvas);
    }
    void Step() {
        engine.Frame(1 / 60.f);
        Engine::Screen().DrawFrame();
    }
};

}  // namespace

/// Goal: at most 8 ms in 99 of 100 frames. The whole screen is a celebration, and each second another tab is chosen.
static void CelebrationWithTabs(benchmark::State& state) {
    Sheet sheet;
    auto& page = sheet.Add("EffectsPage");
    std::vector<Object*> tabs;
    for (int i = 0; i < 4; ++i) {
        tabs.push_back(&sheet.Add("Button"));
        // The four tabs are at -405, -135, 135 and 405, evenly about the middle.
        Rectangle::On(*tabs.back()).SetPosition({-405 + 270 * i, -1050});
    }
    std::vector<double> frames;
    // Half a second of frames that aren't measured, so that first-time work stays out of the
    // percentile.
    for (int i = 0; i < 30; ++i) sheet.Step();
    for (auto _ : state) {
        double start = CpuMilliseconds();
        // The number of frames so far is also the number of this one. The celebration starts again
        // at 179, 359 and so on, every three seconds.
        if (frames.size() % 180 == 179) page.Find<Timeline>()->Play();
        // The loop has rounds just in each sixtieth frame. Frame 60 chooses tab 1, and frame 240
        // comes round to tab 0.
        for (std::size_t i = 0; frames.size() % 60 == 0 && i < tabs.size(); ++i) {
            bool isChosen = i == frames.size() / 60 % tabs.size();
            auto& face = *tabs[i]->Find<Image>();
            ResizeTo(Rectangle::On(*tabs[i]), isChosen ? glm::vec2(340, 240) : glm::vec2(240, 190), 0.3f);
            TweenTo(face, face.colour, ReadColour(isChosen ? "lilac" : "pill"), 0.3f);
        }
        sheet.Step();
        frames.push_back(CpuMilliseconds() - start);
    }
    std::ranges::sort(frames);
    // Index 891 of 900, so at most eight frames were slower.
    state.counters["p99_ms"] = frames[frames.size() * 99 / 100];
}
BENCHMARK(CelebrationWithTabs)->Iterations(900)->Unit(benchmark::kMillisecond);

/// Goal: no new picture.
static void PageAtRest(benchmark::State& state) {
    Sheet sheet;
    sheet.Add("Sunburst");
    sheet.Add("ShapesPage");
    for (int i = 0; i < 30; ++i) sheet.Step();
    // Taken after the first frames, in which the page's own pictures are made; what is counted
    // from here on was made at rest.
    auto before = Picture::Made();
    for (auto _ : state) sheet.Step();
    state.counters["new_pictures"] = double(Picture::Made() - before);
}
BENCHMARK(PageAtRest)->Iterations(300)->Unit(benchmark::kMillisecond);

/// Goal: at most 50 ms to its first picture, with all of them in sight and no two pictures alike.
static void PopupWithSixtyCards(benchmark::State& state) {
    for (auto _ : state) {
        // Building the sheet isn't timed. The inner block ends while the clock stands, so tearing
        // the sheet down isn't either.
        state.PauseTiming();
        {
            Sheet sheet;
            // Draws a text before the clock runs, so that finding the fonts isn't charged to the
            // popup.
            sheet.Add("Label").Find<Text>()->SetValue("The fonts are found at the start");
            sheet.Step();
            auto names = Engine::Assets().NamesOf("Icon");
            state.ResumeTiming();
            sheet.Add("Popup");
            for (int i = 0; i < 60; ++i) {
                auto& card = sheet.Add("Card");
                // Six columns from -450 to 450 and ten rows from 900 down to -900: card 59 is at
                // 450, -900.
                Rectangle::On(card).SetPosition({-450 + 180 * (i % 6), 900 - 200 * (i / 6)});
                // Each card takes another name from the list, which must have at least sixty.
                card.FindDeep("Picture")->Find<Image>()->icon = LoadAsset<Icon>(names[std::size_t(i)]);
                card.FindDeep("Count")->Find<Text>()->SetValue(std::to_string(i));
            }
            sheet.Step();
            state.PauseTiming();
        }
        state.ResumeTiming();
    }
}
BENCHMARK(PopupWithSixtyCards)->Iterations(5)->Unit(benchmark::kMillisecond);
