#include "battle/actors/combat/AttackLine.h"

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/draw/arena/LineView.h"
#include "engine/flow/Tween.h"
#include "engine/world/Template.h"

/// The line has several layers. `width` is that of the middle layer; the template says how
/// much wider each other layer is.
AttackLine& AttackLine::Create(Object& owner, Colour colour, float width) {
    auto& line = LoadAsset<Template>("AttackLine")->Copy(&owner);
    for (auto* layer : line.FindAllInChildren<LineView>()) {
        layer->colour = Fade(layer->colour, colour.a);
        TweenTo(*layer, layer->width, layer->width + width, 0.12f).From(0).Ease(Ease::OutBack).InGameTime();
    }
    line.Find<LineView>()->colour = colour;
    return *line.Find<AttackLine>();
}

void AttackLine::Show(const std::vector<glm::vec3>& points) {
    for (auto* layer : Owner().FindAllInChildren<LineView>()) layer->points = points;
}

void AttackLine::OnFrame() {
    float passed = Engine::Time().Delta();
    age += passed;
    for (auto* layer : Owner().FindAllInChildren<LineView>()) layer->patternOffset -= passed * (2 + 4 * age);
}
