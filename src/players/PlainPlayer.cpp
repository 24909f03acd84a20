/*
 * Plays battles for scripts by moving a virtual stick and tapping, one frame at a time. Fight is
 * the main loop: Footwork says where to go, Push turns that into finger movement, and popups are
 * answered between the frames. Meet prepares a battle in the test arena and keeps the hero from
 * attacking until Fight allows it. Waiting loops count frames and most throw an Error at their
 * limit, so a script can't hang there.
 */
#include "players/GameCommands.h"

#include <optional>
#include <string>

#include "battle/actors/enemies/EnemyDesignerData.h"
#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/level/map/LevelController.h"
#include "core/Constants.h"
#include "core/Runtime.h"
#include "debug/battle/TestEnemyBattle.h"
#include "debug/battle/TestersHero.h"
#include "engine/EngineLocal.h"
#include "engine/base/Error.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "engine/script/Script.h"
#include "engine/ui/Ui.h"
#include "engine/world/Scenes.h"
#include "players/Footwork.h"
#include "settings/catalogue/Ability.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjectsFactory.h"
#include "ui/hud/abilities/AbilitySlot.h"
#include "ui/hud/abilities/ActiveAbilityExecutor.h"
#include "ui/screens/luckyspin/LuckySpinPopup.h"
#include "ui/screens/popups/Popup.h"
#include "ui/screens/wheel/AbilityWheel.h"

namespace {

constexpr const char* testArena = "test_enemy";

bool CanFight() {
    // Each check makes the next one possible, so their order must stay. A time scale of 0 counts
    // as unable to fight, which ends the loop in Fight when the game is paused.
    if (!Runtime::IsCreated() || !Runtime::InBattleNow() || !Runtime::OnBattle().LevelController) return false;
    auto& level = *Runtime::OnBattle().LevelController;
    return level.Player() && !level.Player()->isDie && level.GetCurrentSectionData() && Engine::Time().scale > 0;
}

bool IsBattleBeingBuilt() {
    return Runtime::IsCreated() && Runtime::InBattleNow() &&
           !(Runtime::OnBattle().LevelController && Runtime::OnBattle().LevelController->Player());
}

/// Returns the same Footwork during a whole battle, even if a script uses `fight` several times: its counters must go
/// on.
Footwork& BattleFootwork() {
    struct Kept {
        Ref<Player> hero;
        std::optional<Footwork> footwork;
    };
    auto& kept = EngineLocal<Kept>();
    auto& level = *Runtime::OnBattle().LevelController;
    // A different hero means a different battle, and only then does the Footwork start anew.
    if (kept.hero != level.Player()) {
        kept.hero = level.Player();
        kept.footwork.emplace(level);
    }
    return *kept.footwork;
}

/// Moves the stick in this direction; zero releases it.
void Push(Script& script, glm::vec3 way) {
    auto& input = Engine::Input();
    const glm::vec2 stick{0.5f, 0.15f};
    if (way == glm::vec3(0)) return input.Release();
    if (!input.IsDown()) {
        input.Move(stick);
        input.Press();
        script.Frames(1 / 60.0);  // in this frame, the stick appears where the finger went down
    }
    // The offset from the point of the first touch gives the direction: a way of (1, 0, 0) puts
    // the finger at (0.58, 0.15), and (0, 0, 1) at (0.5, 0.23). The height of `way` is ignored.
    input.Move(stick + glm::vec2(way.x, way.z) * 0.08f);
}

void UseSkills() {
    auto& battle = Runtime::OnBattle();
    if (!battle.ActiveAbilityExecutor || !battle.LevelController->Player()->Enabled()) return;
    for (auto* slot : battle.ActiveAbilityExecutor->Owner().Root().FindAllInChildren<AbilitySlot>())
        if (slot->IsReady()) Engine::Ui().pointer.Tap(slot->Owner());
}

/// Called in each frame, so it must not search the whole scene.
AbilityWheel* OpenWheel() {
    auto* scene = Popup::Top() ? Engine::Scenes().Find(AbilityWheel::scene) : nullptr;
    return scene && scene->IsShown() ? PopupManager::GetComponentInScene<AbilityWheel>(scene->Roots()) : nullptr;
}

/// Waits for the wheel to stop, and takes a random offer.
void ChooseAbility(Script& script) {
    // The finger may still hold the stick from the fight, so it is lifted before anything is
    // tapped.
    Engine::Input().Release();
    // Goes on until the wheel has closed, and taps again in each frame in which there are offers.
    // While there are none, it just waits. The limit of 600 frames is ten seconds.
    for (int frames = 0; auto* wheel = OpenWheel(); ++frames) {
        if (frames > 600) throw Error("the wheel offers nothing");
        auto offers = wheel->Owner().FindAllInChildren<AbilitySelectButton>();
        if (!offers.empty())
            Engine::Ui().pointer.Tap(offers[std::size_t(Engine::Random().Range(0, int(offers.size())))]->Owner());
        script.Frames(1 / 60.0);
    }
}

LuckySpinPopup* LuckySpinOnTop() {
    return Popup::Top() ? Popup::Top()->Owner().Find<LuckySpinPopup>() : nullptr;
}

/// Takes all free spins of the lucky spin. Then takes or declines the spin for an ad.
void PlayLuckySpin(Script& script, bool watchesAds) {
    for (int frames = 0; auto* popup = LuckySpinOnTop(); ++frames) {
        if (frames > 1500) throw Error("the lucky spin doesn't close");
        Engine::Input().Release();
        // "Close" is chosen only when the next spin costs an ad and ads are declined; a free spin
        // and an accepted ad both use "Spin".
        auto* button = popup->Owner().FindDeep(popup->IsAdvTry() && !watchesAds ? "Close" : "Spin");
        // One tap in 30 frames, the first after half a second, leaves the popup time to react in
        // between.
        if (frames % 30 == 29 && button->IsActive()) Engine::Ui().pointer.Tap(*button);
        script.Frames(1 / 60.0);
    }
}

void Fight(Script& script, const Script::Words& words) {
    int frames = int(Script::Number(words.at(0)) * 60);
    // The words are counted after the command: in `fight 30 until wheel`, word 2 is "wheel". Ads
    // and dodging depend on the last word alone, so `fight 30 until wheel without dodging`
    // combines both.
    bool stopsAtWheel = words.size() > 1 && words.at(2) == "wheel";
    bool stopsAtSpin = words.size() > 1 && words.at(2) == "spin";
    bool stopsAtAny = words.size() > 1 && words.at(2) == "popup";
    bool watchesAds = words.back() == "ads";
    bool dodges = words.back() != "dodging";
    auto answerPopups = [&] {
        // Leaves every popup open. Nothing here ends the fight directly; the main loop stops once
        // CanFight is false.
        if (stopsAtAny) return;
        if (!stopsAtSpin) PlayLuckySpin(script, watchesAds);
        if (stopsAtWheel || !OpenWheel() || LuckySpinOnTop()) return;
        ChooseAbility(script);
        // The lucky spin may have been open below the ability wheel, and is now on top.
        if (!stopsAtSpin) PlayLuckySpin(script, watchesAds);
    };
    // A popup left from before may have stopped the time, and CanFight would then end the command
    // at once.
    answerPopups();
    for (int waited = 0; waited < 180 && IsBattleBeingBuilt(); ++waited) script.Frames(1 / 60.0);
    if (!CanFight()) return;
    if (Engine::Scenes().Find(testArena)) TestersHero()->Attack()->AllowAttack();
    auto& footwork = BattleFootwork();
    // Frames that pass while popups are answered don't count, so `fight 30` means 1800 frames of
    // fighting and can take longer. Steering happens in every sixth of them, ten times a second.
    for (; frames > 0 && CanFight(); --frames) {
        if (frames % 6 == 0) {
            Push(script, footwork.Steer(dodges));
            // CanFight is asked again because Push may have let a frame pass, in which the battle
            // can have ended.
            if (CanFight() && !footwork.Enemies().empty()) UseSkills();  // skills are saved until there is an enemy
        }
        script.Frames(1 / 60.0);
        answerPopups();
    }
    Engine::Input().Release();
    script.Frames(stopsAtAny && Popup::Top() ? 3 : 1 / 60.0);  // until the popup has shown what it offers
}

void Meet(Script& script, const Script::Words& words) {
    auto enemy = LoadAsset<EnemyDesignerData>(words.at(0));
    for (int frames = 0; !Engine::Scenes().Find(Constants::SceneNames::Main); ++frames) {
        if (frames > 300)
            throw Error("the menu isn't open. A new player begins with a battle; see docs/working.md for a save");
        script.Frames(1 / 60.0);
    }
    auto& isDebug = Runtime::ConstantGameSettings().isDebug;
    bool wasDebug = std::exchange(isDebug, true);  // the test enemy only appears in debug mode
    StartTestBattle(enemy);
    script.Do({"expect", "scene", testArena, "within", "5"});
    // The hero may not exist in the first of these frames, so the attack is denied again in each
    // one for a second. Debug mode also stays on until then.
    for (int frames = 0; frames < 60; ++frames) {
        script.Frames(1 / 60.0);
        if (auto* hero = TestersHero()) hero->Attack()->DenyAttack();
    }
    isDebug = wasDebug;
}

void Give(Script& script, const Script::Words& words) {
    auto& battle = Runtime::OnBattle();
    if (!battle.LevelController->Player()) throw Error("the hero isn't there yet");
    // Pickup reports by its result whether the ability found a place; a refusal must fail the
    // script, which would otherwise go on without the ability.
    if (!battle.ActiveAbilityExecutor->Pickup(battle.GameObjectsFactory->AbilityInstantiate(words.at(0))))
        throw Error("the hero has no free slot for this ability");
    script.Frames(1 / 60.0);
}

}  // namespace

void AddFightCommands() {
    Script::Add("meet", Meet);
    Script::Add("fight", Fight);
    Script::Add("give", Give);
}
