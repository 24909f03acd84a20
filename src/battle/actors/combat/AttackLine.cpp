#include "battle/actors/combat/AttackLine.h"

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/draw/Theme.h"
#include "engine/draw/arena/LineView.h"
#include "engine/flow/Tween.h"
#include "engine/world/Template.h"

/// The line has several layers. `width` is that of the middle layer; the template says how
/// much wider each other layer is. Layers that run beside the line are the edges of a wide one.
AttackLine& AttackLine::Create(Object& owner, Colour colour, float width) {
    auto* fighter = owner.Find<Enemy>();
    const bool isFriend = fighter && fighter->BattleSide() == BattleSide::Player1();
    if (isFriend) colour = Fade(Engine::Theme()["ally"], colour.a);
    auto& line = LoadAsset<Template>(width < 0.8f ? "AttackLine" : "WideAttackLine")->Copy(&owner);
    for (auto* layer : line.FindAllInChildren<LineView>()) {
        layer->colour = Fade(layer->colour, colour.a);
        if (isFriend && layer->patternIcon) layer->patternIcon = LoadAsset<Icon>("FriendsArrow");
        if (layer->beside != 0)
            layer->beside *= width;
        else
            TweenTo(*layer, layer->width, layer->width + width, 0.12f).From(0).Ease(Ease::OutBack).InGameTime();
    }
    line.Find<LineView>()->colour = colour;
    return *line.Find<AttackLine>();
}

void AttackLine::Show(const std::vector<glm::vec3>& points) {
    for (auto* layer : Owner().FindAllInChildren<LineView>()) layer->points = points;
}

void AttackLine::OnFrame() {
    const float passed = Engine::Time().Delta();
    age += passed;
    for (auto* layer : Owner().FindAllInChildren<LineView>()) layer->patternOffset -= passed * (2 + 4 * age);
}
