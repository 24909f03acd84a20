/*
 * Connects two buttons of the debug panel to the battle, and closes the panel once they have done
 * their work. Without a hero or a battle a tap does nothing and the panel stays open.
 * `KillAllOnSection` also serves the on-screen buttons and the remote control.
 */
#include "debug/battle/DebugBattleCommands.h"

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/level/map/LevelController.h"
#include "core/Runtime.h"
#include "debug/battle/TestersHero.h"
#include "debug/panel/DebugView.h"
#include "engine/base/Number.h"

void DebugBattleCommands::OnStart() {
    toggleAttack->onClick.Subscribe([] {
        auto* hero = TestersHero();
        if (!hero) return;
        hero->Attack()->SetEnabled(!hero->Attack()->IsEnabled());
        DebugView::Close();
    });
    killAll->onClick.Subscribe([] {
        if (!Runtime::InBattleNow()) return;
        KillAllOnSection();
        DebugView::Close();
    });
}

void DebugBattleCommands::KillAllOnSection() {
    auto* hero = TestersHero();
    if (!hero) return;
    auto all = Runtime::OnBattle().LevelController->GetEnemies(BattleSide::Enemy());
    // Works on a copy of the list, and tests each enemy just before his turn, since an earlier hit
    // may have changed things for those after it.
    for (auto& enemy : std::vector<Ref<Combat>>(all.begin(), all.end()))
        if (enemy && !enemy->isDie)
            enemy->TakeDamage("debug", hero->Attack(), {ToInt(enemy->hp.Value()), false, false}, AttackType::Default);
}
