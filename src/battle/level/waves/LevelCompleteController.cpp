#include "battle/level/waves/LevelCompleteController.h"

#include <algorithm>

#include "abilities/AbilityContext.h"
#include "abilities/AbilityContextController.h"
#include "abilities/AbilityNextGen.h"
#include "abilities/IAbilityEnemy.h"
#include "abilities/owners/FighterAbilityEnemy.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/drops/AbilityDrop.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/result/ILevelCompleteView.h"
#include "core/Runtime.h"
#include "core/events/BattleEvents.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/physics/Physics.h"
#include "engine/world/Scenes.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "ui/hud/Joystick.h"
#include "ui/hud/abilities/ActiveAbilityExecutor.h"
#include "ui/screens/popups/PauseActivator.h"

void LevelCompleteController::OnCreate() {
    // The last battle may have ended while a revived hero could still walk through walls.
    Engine::Physics().RestoreLayers();
    disposables += BattleEvents().LevelLoaded.Subscribe([this] { allowProcess = true; });
    disposables +=
        BattleEvents().SectionClean.Subscribe([this](const SectionData& section) { Run(OnSectionClean(section)); });
    disposables += BattleEvents().SectionChanged.Subscribe([this](const SectionData&) {
        detectClearSectionTime = -1;
        sectionCleanUpComplete = false;
        lastWaveTime = Engine::Time().Game();
    });
}

/// When the battle is shown again after a mini-game, the time until the next wave starts anew, because the clock has
/// gone on meanwhile.
void LevelCompleteController::OnEnable() {
    lastWaveTime = Engine::Time().Game();
}

void LevelCompleteController::OnFrame() {
    if (allowProcess && Engine::Time().Frame() % 20 == 0) CheckEnemyAlive();
}

/// Whether the section can be cleared although this fighter is there. Charmed enemies prevent that, since they will
/// turn against the hero again. Creatures that were summoned to help him don't.
static bool IsBeaten(const Combat* fighter) {
    auto& object = fighter->Owner();
    auto isCharm = [](auto& held) {
        auto* ability = dynamic_cast<const AbilityNextGen*>(held.ability.get());
        return ability && ability->type == AbilityType::Enchantment && ability->enchantment.setBattleSideEnable;
    };
    if (fighter->isDie) return true;
    if (object.Find<Attacker>()->BattleSide() == &BattleSide::Enemy()) return false;
    auto* self = object.Find<FighterAbilityEnemy>();
    return !self || std::ranges::none_of(self->Enchantments(), isCharm);
}

void LevelCompleteController::CheckEnemyAlive() {
    bool heroIsDead = levelController->Player()->isDie;
    if (levelFinished || (sectionCleanUpComplete && !heroIsDead)) return;
    if (heroIsDead) return FinishLost();
    if (!std::ranges::all_of(levelController->GetAllEnemies(), IsBeaten)) return CheckWave();
    if (levelController->IsLastSection())
        Run(FinishWon());
    else
        CheckClean();
}

// ---- Starting the next wave

/// The next wave comes when all enemies of the current waves are dead, or when the hero takes too long.
void LevelCompleteController::CheckWave() {
    constexpr double patience = 10;
    auto& section = *levelController->GetCurrentSectionData();
    if (activatingWave || section.waveAvailable.empty()) return;
    bool someLeft = std::ranges::any_of(section.enemies, [&](auto& enemy) {
        return enemy && !enemy->isDie && enemy->BattleSide() == BattleSide::Enemy() &&
               std::ranges::count(section.currentWave, enemy->wave);
    });
    if (!someLeft || Engine::Time().Game() - lastWaveTime > patience) Run(BringWave());
}

Routine LevelCompleteController::BringWave() {
    activatingWave = true;
    lastWaveTime = Engine::Time().Game();
    co_await levelController->ActivateNextWave(lastWaveTime + 1);
    activatingWave = false;
}

// ---- After the section's last enemy has died

/// Waits half a second, because an enemy that dies may summon others.
void LevelCompleteController::CheckClean() {
    double now = Engine::Time().Game();
    if (detectClearSectionTime < 0)
        detectClearSectionTime = now;
    else if (now - detectClearSectionTime >= 0.5)
        DoSectionClean();
}

void LevelCompleteController::DoSectionClean() {
    sectionCleanUpComplete = true;
    BattleEvents().SectionClean.Publish(*levelController->GetCurrentSectionData());
    Runtime::OnBattle().AbilityContextController->EndAllBulletAbilitiesNow();
}

static Routine MoveAbilityDropToTarget(Ref<IAnyDrop> drop, Ref<Object> target) {
    for (float left = 1; drop && !drop->IsAnimateDropComplete() && left > 0; left -= Engine::Time().Delta())
        co_await NextFrame();
    co_await Seconds(0.5);
    while (drop && target && !drop->IsExecuted()) {
        bool isDead = target->Find<Player>()->isDie;
        if (isDead && dynamic_cast<AbilityDrop*>(drop.Get())) {
            // A dead hero still gets his gear, but would lose an ability. So that waits until he is revived.
            co_await NextFrame();
            continue;
        }
        auto& object = *drop->GetTransform();
        glm::vec3 way = target->Position() - object.Position();
        float step = 50 * Engine::Time().Delta();
        object.SetPosition(glm::length(way) < 1 ? target->Position()
                                                : object.Position() + Flat(Normalized(way)) * step);
        co_await NextFrame();
    }
}

Routine LevelCompleteController::OnSectionClean(const SectionData& section) {
    co_await NextFrame();  // the drops of the last enemy appear one frame later
    for (auto& drop : std::vector(section.drop)) {
        if (!drop || drop->IsExecuted() || !drop->ShouldBePickedOnSectionClean()) continue;
        drop->BeforeAutoPickup();
        Run(MoveAbilityDropToTarget(drop, &levelController->Player()->Owner()));
    }
}

// ---- The end of the battle

void LevelCompleteController::SetLevelFinished(bool finished) {
    if (std::exchange(levelFinished, finished) == finished) return;
    if (auto* pause = Engine::Scenes().FindFirst<PauseActivator>()) finished ? pause->Disable() : pause->Enable();
    auto* hero = levelController->Player();
    bool mayBeRevived = hero && hero->isDie;  // the abilities of a hero who may be revived go on
    if (finished && !mayBeRevived) Runtime::OnBattle().AbilityContextController->EndAllAbilitiesNow();
}

void LevelCompleteController::AllowControl(bool allowed) {
    levelController->Player()->Enable(allowed);
    Joystick::Allow(allowed);
}

void LevelCompleteController::FinishLost() {
    SetLevelFinished(true);
    AllowControl(false);
    Runtime::OnBattle().LevelCompleteView->DoCompleteLevel(true, false);
}

/// From now on nothing can kill the winner, such as a saw that still runs.
Routine LevelCompleteController::FinishWon() {
    SetLevelFinished(true);
    levelController->Player()->AddDamageMiddleware([](auto&) { return std::nullopt; });
    DoSectionClean();
    auto isOnItsWay = [](auto& drop) { return drop && !drop->IsExecuted() && drop->ShouldBePickedOnSectionClean(); };
    auto drops = levelController->GetAllLevelDrop();
    for (float waited = 0; waited < 4 && std::ranges::any_of(drops, isOnItsWay); waited += 0.1f) co_await Seconds(0.1);
    AllowControl(false);
    Runtime::OnBattle().LevelCompleteView->DoCompleteLevel(false, false);
}

void LevelCompleteController::DoQuitLevel() {
    SetLevelFinished(true);  // otherwise the battle could still be won while its scene closes
    Runtime::OnBattle().LevelCompleteView->DoCompleteLevel(true, true);
}

void LevelCompleteController::FinalLevelComplete(const LevelCompleteData& data) {
    auto result = data.isQuit ? SectionResult::Quit : data.isWin ? SectionResult::Win : SectionResult::Loose;
    BattleEvents().SectionEnded.Publish(result, *levelController->GetCurrentSectionData());
    (result == SectionResult::Win ? BattleEvents().LevelSuccess : BattleEvents().LevelFailed).Publish(data);
}

void LevelCompleteController::DoRevivePlayer() {
    levelController->ReplacePlayer();
    AllowControl(true);
    SetLevelFinished(false);
    for (auto* enemy : levelController->GetAllEnemies())
        if (enemy->Owner().IsActiveSelf()) enemy->Enable(true);  // inactive enemies belong to later waves
    // The hero may be surrounded by enemies in a corner. So for a moment he can't be hurt, and can walk through walls.
    auto& abilities = Runtime::ConstantGameSettings().runtimeAbilities;
    if (auto& executor = Runtime::OnBattle().ActiveAbilityExecutor)
        for (auto& ability : {abilities.unbreakableRevive, abilities.walkThroughWallsRevive})
            executor->Execute(*ability);
}
