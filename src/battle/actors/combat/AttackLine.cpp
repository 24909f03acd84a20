#include "battle/actors/combat/AttackLine.h"

#include <algorithm>
#include <map>

#include "abilities/AbilityNextGen.h"
#include "abilities/IAbilityEnemy.h"
#include "abilities/bullets/BulletFlight.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/PendingBlows.h"
#include "engine/Engine.h"
#include "engine/EngineLocal.h"
#include "engine/base/Time.h"
#include "engine/draw/Theme.h"
#include "engine/draw/arena/LineView.h"
#include "engine/flow/Tween.h"
#include "engine/world/Template.h"

/// All lines in the world. Enemies ask for each other's lines so often that a search of their objects would take a
/// fifth of the time of a crowded battle.
static std::vector<AttackLine*>& ShownLines() {
    return EngineLocal<std::vector<AttackLine*>>();
}

/// The line has several layers. `width` is that of the middle layer; the template says how
/// much wider each other layer is. Layers that run beside the line are the edges of a wide one.
AttackLine& AttackLine::Create(Object& owner, Colour colour, float width) {
    const bool isWide = width >= 0.8f;
    auto& line = LoadAsset<Template>(isWide ? "WideAttackLine" : "AttackLine")->Copy(&owner);
    for (auto* layer : line.FindAllInChildren<LineView>()) {
        if (layer->beside != 0) {
            layer->beside *= width;
            continue;
        }
        if (isWide) layer->colour = Fade(layer->colour, colour.a);  // it covers much of the fight
        TweenTo(*layer, layer->width, layer->width + width, 0.12f).From(0).Ease(Ease::OutBack).InGameTime();
    }
    line.Find<LineView>()->colour = isWide ? colour : Colour{colour.r, colour.g, colour.b};
    auto& made = *line.Find<AttackLine>();
    made.ofEnemy = colour;
    made.ShowSide();
    return made;
}

/// An enemy may be charmed, or come to himself again, while he aims.
void AttackLine::ShowSide() {
    auto* fighter = Owner().Parent()->Find<Enemy>();
    const bool isFriend = fighter && fighter->BattleSide() == BattleSide::Player1();
    if (ofFriend == isFriend) return;
    ofFriend = isFriend;
    const Colour shown = isFriend ? Engine::Theme()["ally"] : ofEnemy;
    auto& colour = Owner().Find<LineView>()->colour;
    colour = {shown.r, shown.g, shown.b, colour.a};
    for (auto* layer : Owner().FindAllInChildren<LineView>())
        if (layer->patternIcon) layer->patternIcon = LoadAsset<Icon>(isFriend ? "FriendsArrow" : "WarningArrow");
}

/// The rest of the way, without its first `passed` units.
static std::vector<glm::vec3> Rest(const std::vector<glm::vec3>& way, float passed) {
    for (std::size_t i = 1; i < way.size(); ++i) {
        const float length = glm::distance(way[i - 1], way[i]);
        if (passed < length) {
            std::vector<glm::vec3> rest(way.begin() + std::ptrdiff_t(i) - 1, way.end());
            rest[0] = glm::mix(way[i - 1], way[i], passed / length);
            return rest;
        }
        passed -= length;
    }
    return {};
}

void AttackLine::Show(const std::vector<glm::vec3>& points) {
    way = points;
    for (auto* layer : Owner().FindAllInChildren<LineView>()) layer->points = points;
}

void AttackLine::StayFor(Blow expected, Enemy& enemy) {
    blow = expected;
    striker = &enemy;
    ranFrom = Flat(enemy.Owner().Position());
    if (blow == Blow::Shots) disposables += enemy.onAttack.Subscribe([this](Ability& ability) { Begin(ability); });
}

void AttackLine::FadeAfterBounce() {
    for (auto* layer : Owner().FindAllInChildren<LineView>()) layer->endOpacity = 0.2f;
}

bool AttackLine::AnyAnnounced(const Object& striker) {
    return std::ranges::any_of(
        ShownLines(), [&](auto* line) { return line->IsAnnounced() && AttackAsOne(striker, *line->Owner().Parent()); });
}

int AttackLine::CountOthers(const Object& striker, int stretches) {
    std::map<const Object*, int> shown;
    for (auto* line : ShownLines())
        if (auto* owner = line->Owner().Parent(); owner != &striker && line->IsAnnounced())
            shown[owner] += std::max(int(line->way.size()) - 1, 1);
    return int(std::ranges::count_if(shown, [&](auto& other) { return other.second >= stretches; }));
}

bool AttackLine::AnyNear(glm::vec3 place, float distance) {
    auto isNear = [&](const AttackLine* line) {
        const auto rest = Rest(line->way, line->passedWay);
        for (std::size_t i = 1; i < rest.size(); ++i)
            if (glm::distance(NearestOnLine(place, Flat(rest[i - 1]), Flat(rest[i])), place) < distance) return true;
        return false;
    };
    return std::ranges::any_of(ShownLines(), isNear);
}

void AttackLine::EndAll(const Object& striker) {
    for (auto* line : std::vector(ShownLines()))
        if (AttackAsOne(striker, *line->Owner().Parent())) line->Owner().Destroy();
}

void AttackLine::OnEnable() {
    ShownLines().push_back(this);
}

void AttackLine::OnDisable() {
    std::erase(ShownLines(), this);
}

/// From now on, the line is paler than the shots that fly along it, and vanishes behind them.
void AttackLine::Begin(const Ability& ability) {
    auto* shots = dynamic_cast<const AbilityNextGen*>(&ability);
    if (hasBegun || way.size() < 2 || !shots || shots->bullet.emissions.empty()) return;
    auto& bullet = shots->bullet;
    hasBegun = true;
    speed = glm::length(StretchedForView(Normalized(Flat(way[1] - way[0])) * bullet.speed));
    for (auto& shot : bullet.AllEmissions())
        if (shot.useDelay) untilLastShot = std::max(untilLastShot, shot.delay);
    for (auto* layer : Owner().FindAllInChildren<LineView>()) layer->colour = Fade(layer->colour, 0.6f);
}

void AttackLine::FollowRun(float passed) {
    constexpr float firstStep = 0.3f, slowest = 0.5f;
    const float ran = glm::distance(ranFrom, Flat(striker->Owner().Position()));
    noFartherFor = ran < passedWay + slowest * passed ? noFartherFor + passed : 0;
    passedWay = std::max(passedWay, ran);
    hasBegun = hasBegun || passedWay > firstStep;
}

bool AttackLine::IsOver() const {
    constexpr float hasStopped = 0.1f;
    if (!striker || striker->isDie) return true;
    auto* fighter = striker->Owner().Find<IAbilityEnemy>();
    // Something may keep him from striking. He runs at once, but his shots leave him only in the middle of his attack.
    const float longestWait = blow == Blow::Run ? 0.6f : 1.5f;
    if (!hasBegun) return waited > longestWait || (fighter && fighter->Stunned());
    return Rest(way, passedWay).empty() || (blow == Blow::Run && noFartherFor > hasStopped);
}

void AttackLine::OnFrame() {
    const float passed = Engine::Time().Delta(), before = passedWay;
    age += passed;
    ShowSide();
    if (striker) {
        waited += passed;
        if (blow == Blow::Run)
            FollowRun(passed);
        else if (hasBegun && (untilLastShot -= passed) < 0)
            passedWay += speed * passed;
        if (IsOver()) return Owner().Destroy();
    }
    for (auto* layer : Owner().FindAllInChildren<LineView>()) {
        layer->patternOffset -= passed * (2 + 4 * age);
        if (passedWay == before) continue;
        layer->points = Rest(way, passedWay);
        // The arrows are counted from the beginning of what is left.
        if (layer->patternLength > 0) layer->patternOffset += (passedWay - before) / layer->patternLength;
    }
}
