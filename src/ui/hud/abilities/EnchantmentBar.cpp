#include "ui/hud/abilities/EnchantmentBar.h"

#include <algorithm>

#include "abilities/AbilityEvents.h"
#include "battle/actors/combat/Combat.h"
#include "core/events/BattleEvents.h"
#include "engine/draw/arena/IconView.h"

void EnchantmentBar::OnCreate() {
    self = Owner().FindInParents<Combat>();
    if (!self) return;
    auto& events = BattleEvents();
    auto& applied = self->IsPlayer() ? events.AbilityEnchantmentApplyPlayer : events.AbilityEnchantmentApplyEnemy;
    auto& ended = self->IsPlayer() ? events.AbilityEnchantmentCancelPlayer : events.AbilityEnchantmentCancelEnemy;
    disposables += applied.Subscribe([this](auto& data) { AddAbility(data); });
    disposables += ended.Subscribe([this](auto& data) { RemoveAbility(data); });
}

void EnchantmentBar::AddAbility(const NextGenEnchantmentEventData& data) {
    if (&data.self != self.Get() || data.iconEnchantment.empty() || std::ranges::count(effects, data.id, &Effect::id))
        return;
    auto& sign = Object::Make("eff_" + std::to_string(++counter), &Owner());
    sign.tag = "FX";
    // The sign's view registers its layer when it is enabled, so the layer is set while it is disabled.
    sign.SetActive(false);
    auto& view = sign.Add<IconView>();
    view.icon = Engine::Assets().Find<Icon>(data.iconEnchantment);
    view.width = 1.5f;
    view.centred = true;
    view.layer = DrawLayer::Labels;
    sign.SetActive(true);
    effects.push_back({data.id, &sign});
    ReAlign();
}

void EnchantmentBar::RemoveAbility(const NextGenEnchantmentEventData& data) {
    auto shown = std::ranges::find(effects, data.id, &Effect::id);
    if (&data.self != self.Get() || shown == effects.end()) return;
    if (shown->sign) shown->sign->Destroy();
    effects.erase(shown);
    ReAlign();
}

void EnchantmentBar::ReAlign() {
    float x = float(effects.size() - 1) * -0.5f;
    for (auto& effect : effects)
        if (effect.sign) effect.sign->SetLocalPosition({1.5f * x++, 0, 0});
}
