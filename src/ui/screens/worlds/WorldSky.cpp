/*
 * Paints the background for a world and a mode, and switches the particles that go with the mode.
 * Paint handles the colours and ShowWeather the objects, so a change of mode needs both, while a
 * change of world needs only Paint.
 */
#include "ui/screens/worlds/WorldSky.h"

#include "engine/Engine.h"
#include "engine/flow/Sequence.h"
#include "settings/catalogue/WorldItemView.h"
#include "ui/widgets/WidgetMoves.h"

constexpr float calmClouds = 0.5f, ringSeconds = 0.3f;
constexpr Colour transparent{0, 0, 0, 0};

// Zero seconds writes the colour at once. The tween belongs to `owner`, which is how a later Kill
// finds it.
static void Recolour(Graphic& owner, Colour& colour, Colour to, float seconds) {
    if (seconds > 0)
        TweenTo(owner, colour, to, seconds);
    else
        colour = to;
}

void PaintGradient(Gradient& gradient, const ColourGradient& stops, float seconds) {
    // Older tweens would go on writing the same colours.
    Engine::Tweens().Kill(gradient);
    // The middle colour is optional, and a tween needs a value to start from. Halfway between the
    // two ends looks the same as having none.
    if (!gradient.middle) gradient.middle = Mix(gradient.colorA, gradient.colorB, 0.5f);
    Recolour(gradient, gradient.colorA, ColourAt(stops, 0), seconds);
    Recolour(gradient, *gradient.middle, ColourAt(stops, 0.5f), seconds);
    Recolour(gradient, gradient.colorB, ColourAt(stops, 1), seconds);
}

void WorldSky::Paint(const WorldItemView& world, bool isHard, bool animated) {
    float seconds = animated ? backgroundChangeDuration : 0;
    PaintGradient(*background, isHard ? world.hardModeGradient : world.lineGradientBackground, seconds);
    // Hard mode has no circle: it fades to transparent.
    PaintGradient(*circleBackground, isHard ? ColourGradient{{0, transparent}} : world.circularGradientBackground,
                  seconds);
    Engine::Tweens().Kill(*cloudBank);
    Recolour(*cloudBank, cloudBank->colour, isHard ? hardCloudBank : Colour{}, seconds);
}

void WorldSky::ShowWeather(bool isHard, bool animated) {
    for (auto& clouds : cloudsParticles) clouds->Owner().SetActive(!isHard);
    for (auto& clouds : blackCloudsParticles) clouds->Owner().SetActive(isHard);
    embersParticle->Owner().SetActive(isHard);
    // The transition embers belong to the moment of switching, so they stay off when the map is
    // merely set up.
    embersTransitionParticle->Owner().SetActive(isHard && animated);
    ringFx->Owner().SetActive(isHard);
    if (isHard) ShowRing(animated);
}

void WorldSky::ShowRing(bool animated) {
    auto growing = Sequence(*this)
                       .Append(OpacityTo(*ringFx, 1, ringSeconds).From(0))
                       .Join(ScaleTo(ringFx->Owner(), 1, ringSeconds).From({0.8f, 0.4f, 1}).Ease(Ease::OutBack));
    // Jumps to the end values, so both ways leave the ring in the same state.
    if (!animated) growing.Complete();
}

void WorldSky::SpeedUpClouds() {
    for (auto& clouds : cloudsParticles) {
        // A second call during the rush starts over from the present speed. By default the clouds
        // take half a second to reach 10 and one second to calm down to 0.5.
        Engine::Tweens().Kill(*clouds);
        Sequence(*clouds)
            .Append(TweenTo(*clouds, clouds->simulationSpeed, cloudMaxSpeedValue, cloudSpeedChangeDuration / 2))
            .Append(TweenTo(*clouds, clouds->simulationSpeed, calmClouds, cloudSpeedChangeDuration));
    }
}
