/*
 * Lets scripts play a battle. Each `fight` builds its own simulated player, asks him on every
 * sixth frame where to steer, pushes the virtual stick that way and lets him tap his ready skills;
 * in between it answers the popups. His way is the cheapest of standing still and sixteen
 * directions, weighed between what he wants and what would endanger him there. `CanFight` must
 * hold before he is built or asked, as he reads the battle's level, hero and section unchecked.
 */
#include "debug/PlainPlayer.h"

#include <algorithm>
#include <limits>
#include <map>
#include <optional>
#include <string>

#include "abilities/IAbilityEnemy.h"
#include "abilities/bullets/BulletWorld.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/drops/AbilityDrop.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/PlayerMovement.h"
#include "battle/level/map/LevelController.h"
#include "core/Runtime.h"
#include "core/tools/AITools.h"
#include "debug/HazardSense.h"
#include "engine/base/Error.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/script/Script.h"
#include "engine/ui/Ui.h"
#include "engine/world/Scenes.h"
#include "settings/catalogue/Ability.h"
#include "settings/catalogue/GameObjectsFactory.h"
#include "ui/hud/abilities/AbilitySlot.h"
#include "ui/hud/abilities/ActiveAbilityExecutor.h"
#include "ui/screens/luckyspin/LuckySpinPopup.h"
#include "ui/screens/popups/Popup.h"
#include "ui/screens/wheel/AbilityWheel.h"

namespace {

// Holds what must outlast a single look, for the length of one `fight`. The helpers rely on
// `hero`, `speed` and `hazards`, which `Steer` renews before it calls them.
class PlainPlayer {
public:
    explicit PlainPlayer(bool dodges) : dodges(dodges) {}

    /// Where he steers; zero: he stands and shoots.
    glm::vec3 Steer() {
        hero = level.Player()->Owner().Position();
        speed = level.Player()->Movement()->speed.Value();
        // He was told to move, yet came less than 0.05 further since the last look. Who stood on
        // purpose has a zero `last` and doesn't count as stuck.
        bool isStuck = last != glm::vec3(0) && glm::distance(hero, before) < 0.05f;
        before = hero;
        if (isStuck) return last = AITools::GetRandomDirection();
        hazards.emplace(*level.GetCurrentSectionData());
        // Must come before `Wish`, which asks `IsInAHurry` through `WayTo`.
        alone = Enemies().empty() ? alone + 1 : 0;
        if (IsInAHurry() || !dodges) return last = Wish();
        glm::vec3 wish = Wish(), best{0};
        float least = std::numeric_limits<float>::max();
        // The ways are a sixteenth of a full turn apart: step 0 is (0, 0, 1), step 4 about (1, 0,
        // 0). On a tie the way tried first stays, as only a lower cost replaces it.
        for (int step = -1; step < 16; ++step) {
            glm::vec3 way{0};  // first he thinks of standing still
            if (step >= 0) way = {std::sin(float(step) * 0.3927f), 0, std::cos(float(step) * 0.3927f)};
            float cost = Cost(way, wish);
            if (cost < least) least = cost, best = way;
        }
        return last = best;
    }

    /// Skills are for a fight.
    void UseSkills() const {
        auto* first = Engine::Scenes().FindFirst<AbilitySlot>();
        if (!first || Enemies().empty() || !level.Player()->Enabled()) return;
        for (auto* slot : first->Owner().Parent()->FindAllInChildren<AbilitySlot>())
            if (slot->IsReady()) Engine::Ui().pointer.Tap(slot->Owner());
    }

private:
    /// Who has dithered between the hazards of a clean section for so long walks straight through them.
    bool IsInAHurry() const { return alone > 150; }

    /// What lies in his section. One that he can't reach or take he leaves after a while.
    std::optional<glm::vec3> DropToFetch() {
        constexpr int patience = 50;  // of his looks around
        for (auto& drop : level.GetDrop()) {
            auto* object = drop ? drop->GetTransform() : nullptr;
            auto* ability = object ? object->Find<AbilityDrop>() : nullptr;
            if (ability && ability->nextGenAbility->pickableOnlyOnSectionClean && !Enemies().empty()) continue;
            // The count rises only for a drop that passed the tests before it, so one that must
            // wait for a clean section loses no patience meanwhile. Each drop holds him for 49
            // looks, about five seconds; then the next gets its turn.
            if (object && object->IsActive() && ++fetching[object] < patience) return Flat(object->Position());
        }
        return {};
    }

    // An enemy who is alive but not active is missing here, though the level lists him. By that
    // difference `Wish` tells a pause in the fight from a cleared section.
    std::vector<Combat*> Enemies() const {
        auto enemies = level.GetEnemies(BattleSide::Enemy());
        std::erase_if(enemies, [](auto* enemy) { return enemy->isDie || !enemy->Owner().IsActive(); });
        return enemies;
    }

    // Going straight after the wish earns 0.6, going against it costs as much. With a zero wish,
    // moving costs 0.15 and a new way 0.1 more: if he stands already, another way must be less
    // dangerous by over 0.25 before he moves.
    float Cost(glm::vec3 way, glm::vec3 wish) const {
        float doubt = way == last ? 0 : 0.1f;  // who changes his mind all the time neither shoots nor gets away
        float unrest = wish == glm::vec3(0) && way != wish ? 0.15f : 0;
        return doubt + Danger(way) - 0.6f * glm::dot(way, wish) + unrest;
    }

    /// Where he would go if nothing could hit him; zero: he has somebody to shoot at.
    glm::vec3 Wish() {
        if (auto drop = DropToFetch()) return WayTo(*drop);
        if (!Enemies().empty()) return NearerToTarget();
        if (!std::ranges::all_of(level.GetEnemies(BattleSide::Enemy()), &Combat::isDie)) return {};  // more will come
        auto& bounds = level.GetCurrentSectionData()->bounds;
        glm::vec3 exit{bounds.centre.x, 0, bounds.Max().z - 0.8f};
        // With the section's edge at z = 20 the exit is 19.2. Past 18.6 he walks straight on, or
        // he would stop at the goal instead of going through.
        if (hero.z > exit.z - 0.6f) return {0, 0, 1};
        return WayTo(exit);
    }

    glm::vec3 WayTo(glm::vec3 goal) const {
        auto path = Engine::Navigation().FindPath(hero, goal, 1u << Navigation::Area("Walkable"));
        // The first search keeps to `Walkable` ground; the second drops that limit, when there is
        // no complete path or he has waited too long.
        if (path.status != NavPath::Status::Complete || IsInAHurry()) path = Engine::Navigation().FindPath(hero, goal);
        // Corners within 0.3 count as reached, or he would turn about on the spot. If none is
        // farther, he heads straight for the goal.
        for (auto& corner : path.corners)
            if (glm::distance(Flat(corner), Flat(hero)) > 0.3f) return Normalized(Flat(corner - hero));
        return Normalized(Flat(goal - hero));
    }

    /// He shoots only what he can see: behind a wall he looks for a better place.
    glm::vec3 NearerToTarget() const {
        // Needs at least one enemy: without any, `nearest` would stay at the origin and be taken
        // for the goal.
        glm::vec3 nearest{0};
        float least = std::numeric_limits<float>::max();
        for (auto* enemy : Enemies()) {
            glm::vec3 place = enemy->Owner().Position();
            if (!AITools::FindBetween(hero, place, Walls())) return glm::vec3(0);
            float apart = glm::length(Flat(place - hero));
            if (apart < least) least = apart, nearest = place;
        }
        return WayTo(nearest);
    }

    // Serves both the line of sight and the way ahead. `Danger` adds water, which stops his feet
    // but not his view.
    static unsigned Walls() {
        return BattleSide::Enemy().AbilityTargetLayerMask & ~BattleSide::Enemy().CollisionLayerMaskTarget;
    }

    /// What would hit him within the next second if he went that way, and how cornered he would be then.
    float Danger(glm::vec3 way) const {
        glm::vec3 eye = hero;
        eye.y = 0.4f;
        // The farthest he gets within a second. A wall or water cuts it short, so that he isn't
        // thought to run through: met at 2, it leaves him 1.7.
        float room = speed;
        if (way != glm::vec3(0))
            if (auto wall = Engine::Physics().SphereCast(eye, 0.3f, way, speed, Walls() | Layers::Mask({"Water"})))
                room = std::max(0.f, wall->distance - 0.3f);
        float cost = 0;
        glm::vec3 there = hero;
        // Ten moments, from 0.1 to 1.45 seconds. What comes sooner weighs more: a hazard counts
        // 0.9 times at 0.1 seconds, 0.45 times at 0.55, and not at all later.
        for (float time = 0.1f; time < 1.5f; time += 0.15f) {
            there = hero + way * std::min(speed * time, room);
            if (time < 0.6f) cost += hazards->At(there, time) * (1 - time);
            for (auto& bullet : Runtime::OnBattle().BulletWorld->Bullets())
                if (time < 1) cost += Near(bullet, there, time) * (1.3f - time);
            for (auto* enemy : Enemies()) {
                glm::vec3 apart = Flat(there - enemy->Owner().Position());  // they come after him meanwhile
                // Each enemy is taken to close in by 1.8 a second. One that is 3 away counts as
                // 1.2 away after a second and adds (2.6 - 1.2) * 0.2 = 0.28.
                cost += std::max(0.f, 2.6f - std::max(0.f, glm::length(apart) - 1.8f * time)) * 0.2f;
            }
        }
        return cost + (Enemies().empty() ? 0 : Cornered(there));
    }

    /// Near a wall there are few ways out, in a corner none.
    float Cornered(glm::vec3 place) const {
        auto& bounds = level.GetCurrentSectionData()->bounds;
        // The distance left to the edge on each axis. What it lacks to 2.5 is squared: 0.5 from
        // one edge costs 0.15 * 4 = 0.6, and 0.5 from two edges costs 1.2.
        glm::vec3 room = bounds.extents - glm::abs(place - bounds.centre);
        float across = std::max(0.f, 2.5f - room.x), along = std::max(0.f, 2.5f - room.z);
        return 0.15f * (across * across + along * along);
    }

    // From 0, out of reach, up to 1.8 at the very spot. A shot that flies to a point threatens its
    // landing place the whole time, others the place where their present velocity takes them:
    // passing 0.4 away gives 0.7. Shots without an owner count as hostile.
    static float Near(const Bullet& bullet, glm::vec3 there, float time) {
        auto* owner = bullet.emission->run.Owner.Get();
        if (owner && owner->BattleSide() == BattleSide::Player1()) return 0;
        bool lands = bullet.FliesToPoint();
        glm::vec3 then = lands ? bullet.destinationPoint : bullet.position + bullet.velocity * time;
        return std::max(0.f, (lands ? 1.8f : 1.1f) - glm::distance(Flat(then), Flat(there)));
    }

    const bool dodges;
    LevelController& level = *Runtime::OnBattle().LevelController;
    glm::vec3 hero{0}, last{0}, before{0};
    float speed = 0;
    int alone = 0;  // looks around since he last saw an enemy
    std::map<const Object*, int> fetching;
    std::optional<HazardSense> hazards;
};

// The order matters: the earlier tests make sure that there is a battle and a level to ask. A
// stopped clock also counts as no fight.
bool CanFight() {
    if (!Runtime::IsCreated() || !Runtime::InBattleNow() || !Runtime::OnBattle().LevelController) return false;
    auto& level = *Runtime::OnBattle().LevelController;
    return level.Player() && !level.Player()->isDie && level.GetCurrentSectionData() && Engine::Time().scale > 0;
}

/// Pushes the stick that way, or lets it go.
void Push(Script& script, glm::vec3 way) {
    auto& input = Engine::Input();
    const glm::vec2 stick{0.5f, 0.15f};
    if (way == glm::vec3(0)) return input.Release();
    if (!input.IsDown()) {
        input.Move(stick);
        input.Press();
        script.Frames(1 / 60.0);  // the stick stands where the finger came down
    }
    input.Move(stick + glm::vec2(way.x, way.z) * 0.08f);
}

bool IsWheelOpen() {
    return Engine::Scenes().FindFirst<AbilityWheel>();
}

/// Waits for the reels to stop, and takes any of the offers.
void TakeAnOffer(Script& script) {
    Engine::Input().Release();
    // The tap is repeated in each frame with offers until the wheel is gone. After 600 frames,
    // about ten seconds, the script fails rather than hangs.
    for (int frames = 0; IsWheelOpen(); ++frames) {
        if (frames > 600) throw Error("the wheel offers nothing");
        auto offers = Engine::Scenes().FindFirst<AbilityWheel>()->Owner().FindAllInChildren<AbilitySelectButton>();
        if (!offers.empty())
            Engine::Ui().pointer.Tap(offers[std::size_t(Engine::Random().Range(0, int(offers.size())))]->Owner());
        script.Frames(1 / 60.0);
    }
}

LuckySpinPopup* WheelOfLuckOnTop() {
    return Popup::Top() ? Popup::Top()->Owner().Find<LuckySpinPopup>() : nullptr;
}

/// Spins the free wheel of luck, if it is open, and declines the one for an ad.
void TryHisLuck(Script& script) {
    for (int frames = 0; auto* popup = WheelOfLuckOnTop(); ++frames) {
        if (frames > 600) throw Error("the wheel of luck doesn't close");
        Engine::Input().Release();
        auto* button = popup->Owner().FindDeep(popup->IsAdvTry() ? "Close" : "Spin");
        // Tapping only in every 30th frame leaves the popup half a second to react.
        if (frames % 30 == 29 && button->IsActive()) Engine::Ui().pointer.Tap(*button);
        script.Frames(1 / 60.0);
    }
}

void Fight(Script& script, const Script::Words& words) {
    int frames = int(std::stod(words.at(0)) * 60);
    // In `fight 30 until wheel` the words are counted from 30, so the third one names the popup to
    // leave open. `without dodging` matches none of these and is recognised by its last word.
    bool stopsAtWheel = words.size() > 1 && words.at(2) == "wheel";
    bool stopsAtSpin = words.size() > 1 && words.at(2) == "spin";
    bool stopsAtAny = words.size() > 1 && words.at(2) == "popup";
    auto answerPopups = [&] {
        if (stopsAtAny) return;
        if (!stopsAtSpin) TryHisLuck(script);
        if (stopsAtWheel || !IsWheelOpen() || WheelOfLuckOnTop()) return;
        TakeAnOffer(script);
        if (!stopsAtSpin) TryHisLuck(script);  // it may have lain below
    };
    answerPopups();
    if (!CanFight()) return;
    PlainPlayer player(words.back() != "dodging");
    for (; frames > 0 && CanFight(); --frames) {
        // `Push` may let a frame pass, in which the fight can end, so `CanFight` is asked again
        // before the skills. Such frames, and those spent on popups, don't use up the given time.
        if (frames % 6 == 0) {
            Push(script, player.Steer());
            if (CanFight()) player.UseSkills();
        }
        script.Frames(1 / 60.0);
        answerPopups();
    }
    Engine::Input().Release();
    script.Frames(1 / 60.0);
}

void Give(Script& script, const Script::Words& words) {
    auto& battle = Runtime::OnBattle();
    if (!battle.LevelController->Player()) throw Error("the hero isn't there yet");
    // A refused pickup fails the script, so that it doesn't go on without the ability it asked
    // for.
    if (!battle.ActiveAbilityExecutor->Pickup(battle.GameObjectsFactory->AbilityInstantiate(words.at(0))))
        throw Error("the hero has no slot for it");
    script.Frames(1 / 60.0);
}

}  // namespace

void TeachScriptsToFight() {
    Script::Add("fight", Fight);
    Script::Add("give", Give);
}
