/*
 * Shows or hides the bars according to the state of their Enemy, and fills a debug label. The
 * setters store a flag and leave the decision to Init, so hiding the health bar and hiding
 * everything don't undo each other.
 */
#include "battle/actors/enemies/EnemyUI.h"

#include <fmt/format.h>

#include "battle/actors/enemies/Enemy.h"
#include "engine/draw/arena/LabelView.h"

void EnemyUI::Init() {
    auto* enemy = Owner().FindInParents<Enemy>();
    // Without an Enemy, the flags are kept but nothing changes on the screen.
    if (!enemy) return;
    if (hpIndicator) hpIndicator->SetActive(!inHideMode && !enemy->IsBoss());
    Owner().SetActive(isVisible && enemy->Enabled() && !enemy->isDie);
}

void EnemyUI::HideHpIndicator() {
    inHideMode = true;
    Init();
}

void EnemyUI::ToggleVisible(bool value) {
    isVisible = value;
    Init();
}

void DebugEnemyName::OnLateFrame() {
    auto* label = Owner().Find<LabelView>();
    auto* enemy = Owner().FindInParents<Enemy>();
    if (!label || !enemy) return;
    label->text = fmt::format("{} lvl. {} {} [{}/{}]", enemy->Owner().name, enemy->level, enemy->power.Value(),
                              enemy->hp.Value(), enemy->hp.InitialValue);
}
