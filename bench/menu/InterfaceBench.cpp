#include <benchmark/benchmark.h>

#include <optional>

#include "app/Game.h"
#include "engine/draw/Picture.h"
#include "engine/script/Script.h"
#include "engine/world/Scenes.h"
#include "engine/world/Template.h"
#include "engine/world/Types.h"
#include "measure/CpuTime.h"
#include "measure/FrameTimes.h"
#include "players/Gallery.h"
#include "support/PlayersDevice.h"
#include "ui/widgets/cards/Card.h"
#include "ui/widgets/tabs/TabController.h"

namespace {

/// The started game, showing a scene of the widget gallery instead of the menu.
struct Sheet {
    PlayersDevice device;
    Game game{device.Options()};

    explicit Sheet(const std::string& scene) {
        Engine::Types().Add<Gallery>();
        Play("expect scene Main within 5\nopen " + scene + "\nwait 0.5");
    }
    void Play(const std::string& script) { Script(script, "sheet").Run(game.engine); }
    void Step(int frames = 1) { DrawnFrames(game.engine, frames); }
};

}  // namespace

/// Switches between two pages of the gallery each second: the page of gradients, rays and particles, and the page whose
/// number is the argument. Goal: at most 8 ms in 99 of 100 frames.
static void GalleryChangesItsTab(benchmark::State& state) {
    Sheet sheet("Gallery");
    auto& tabs = *Engine::Scenes().FindFirst<TabController>();
    const int effectsTab = 8;
    std::vector<double> frames;
    for (auto _ : state) {
        double start = CpuMilliseconds();
        if (frames.size() % 60 == 0) tabs.SetActiveTab(frames.size() % 120 ? int(state.range(0)) : effectsTab);
        sheet.Step();
        frames.push_back(CpuMilliseconds() - start);
    }
    ReportFrames(state, frames);
}
BENCHMARK(GalleryChangesItsTab)->Arg(2)->Arg(5)->Iterations(1800)->Unit(benchmark::kMillisecond);  // cards, shapes

/// Goal: a page that doesn't change paints no new pictures.
static void PageAtRest(benchmark::State& state) {
    Sheet sheet("Gallery");
    sheet.Play("tap ShapesTab");
    sheet.Step(60);
    auto before = Picture::Made();
    for (auto _ : state) sheet.Step();
    state.counters["new_pictures"] = double(Picture::Made() - before);
}
BENCHMARK(PageAtRest)->Iterations(300)->Unit(benchmark::kMillisecond);

/// Opens a popup with sixty visible cards, all of them different, over the menu. Goal: at most 50 ms to its first
/// picture.
static void PopupWithSixtyCards(benchmark::State& state) {
    std::optional<Sheet> sheet;
    for (auto _ : state) {
        state.PauseTiming();
        sheet.emplace("Main");
        sheet->Step(5);
        auto names = Engine::Assets().NamesOf("Icon");
        state.ResumeTiming();
        auto& popup = LoadAsset<Template>("Popup")->Copy();
        for (int i = 0; i < 60; ++i) {
            auto& card = *LoadAsset<Template>("Card")->Copy(&popup).Find<Card>();
            Rectangle::On(card.Owner()).SetPosition({-450 + 180 * (i % 6), 900 - 200 * (i / 6)});
            card.SetPicture(LoadAsset<Icon>(names[std::size_t(i)]));
            card.SetQuality(GearQuality(i % 4));
            card.SetLevel(std::to_string(i % 10 + 1));
            card.SetCount(std::to_string(i));
        }
        sheet->Step();
    }
}
BENCHMARK(PopupWithSixtyCards)->Iterations(5)->Unit(benchmark::kMillisecond);
