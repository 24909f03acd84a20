/*
 * Fills in the hero's health and attack and animates their rise. ShowStats writes the numbers and,
 * on request, the gains of the next level. AnimateLevelUp then counts from the old numbers to
 * those of the hero's present level, so the level must be raised before it is called. It chains
 * one AnimateStat for health and one for attack, which fade out the gains that ShowGain brings
 * back.
 */
#include "ui/screens/heroes/HeroPanel.h"

#include <fmt/format.h>

#include "core/Runtime.h"
#include "core/device/Haptic.h"
#include "engine/animation/Animator.h"
#include "engine/text/Terms.h"
#include "sound/SoundsManager.h"
#include "ui/widgets/WidgetMoves.h"
#include "ui/widgets/texts/TextValueAnimator.h"

// What AnimateStat needs for one number. The sound is a pointer to a member function, so that
// health and attack can share the same steps.
struct HeroPanel::Stat {
    Object& icon;
    Ref<Particles> effect;
    Text &addition, &count;
    void (UISoundsManager::*sound)() const;
};

static std::string AttackInDetail(const DetailStats& stats) {
    // These values are shown as whole numbers, while the attack speed keeps its fraction, such as
    // 1.25.
    auto whole = [](float value) { return std::to_string(ToInt(value)); };
    return FillIn(Engine::Terms().Find("heroes.attack_info"),
                  {whole(stats.dps), whole(stats.damage), fmt::format("{:g}", stats.attackSpeed),
                   whole(stats.critDamage), whole(stats.critDamageChance)});
}

static void ShowGain(Text& addition, int gain) {
    addition.SetValue(gain < 1 ? "" : fmt::format("+{}", gain));
    // AnimateStat fades the gain out, so it has to be faded in again here.
    OpacityTo(*addition.Owner().Find<FadeGroup>(), 1, 0.3f);
}

ShownStats HeroPanel::StatsOf(const std::string& hero) {
    return ShownStats::Of(PlayerSettingsSync(hero), Runtime::EquipData().EquippedGear());
}

void HeroPanel::ShowStats(const std::string& name, bool showAdditions) {
    PlayerSettingsSync hero(name);
    auto worn = Runtime::EquipData().EquippedGear();
    auto now = ShownStats::Of(hero, worn);
    heroHealth->SetValue(std::to_string(now.health));
    heroAttack->SetValue(std::to_string(now.attack));
    attackInfo->text = AttackInDetail(hero.GetDetailStats(false, worn));
    attackInfo->UpdateTexts();

    for (auto& addition : {heroAdditionHealth, heroAdditionAttack}) addition->Owner().SetActive(showAdditions);
    if (!showAdditions) return;
    // Gear adds a part of the hero's own numbers, so it also adds more at the next level.
    auto next = ShownStats::Of(PlayerSettingsSync(name, hero.Level() + 1, hero.Rating()), worn);
    // With 100 health now and 110 at the next level, this shows "+10"; a gain below 1 leaves the
    // text empty.
    ShowGain(*heroAdditionHealth, next.health - now.health);
    ShowGain(*heroAdditionAttack, next.attack - now.attack);
}

void HeroPanel::Cheer() {
    // The picture may have no animated figure below it.
    if (auto* figure = heroImage->Owner().FindInChildren<Animator>()) figure->Trigger("Hello");
}

Sequence HeroPanel::AnimateLevelUp(const std::string& hero, std::function<void()> refreshButton,
                                   std::function<void()> showLevel, std::optional<ShownStats> before) {
    // Both ends are fixed now, while the sequence is built, and not when the counting begins.
    // Without `before`, the old numbers must therefore still be on the screen at this call.
    auto from = before.value_or(ShownStats::In(*heroHealth, *heroAttack)), target = StatsOf(hero);
    Stat health{*hpIcon, healthFx, *heroAdditionHealth, *heroHealth, &UISoundsManager::PlayHeroUpgradeHP};
    Stat attack{*attackIcon, attackFx, *heroAdditionAttack, *heroAttack, &UISoundsManager::PlayHeroUpgradeAttack};
    return Sequence(*this)
        .Call([this, refreshButton] {
            Haptic::Hap(HapticTypes::HeavyImpact);
            refreshButton();
            Cheer();
            shieldFx->Play();
            Haptic::Hap(HapticTypes::LightImpact);
            Runtime::SoundsManager().UI.PlayHeroUpgradeDefence();
        })
        .Append(ScaleTo(*shieldIcon, 1.6f, 0.08f).Ease(Ease::OutQuad))
        .Call(std::move(showLevel))
        .Append(ScaleTo(*shieldIcon, 1, 0.08f).Ease(Ease::InQuad))
        .Wait(0.1f)
        .Append(AnimateStat(health, from.health, target.health, before.has_value()))
        .Append(AnimateStat(attack, from.attack, target.attack, before.has_value()))
        .Call([this] {
            // AnimateStat leaves the gains enlarged to 1.4. They are invisible by now, so the
            // reset is not seen.
            for (auto& addition : {heroAdditionHealth, heroAdditionAttack})
                addition->Owner().SetLocalScale(glm::vec3(1));
        });
}

// The steps run after this function has returned and `stat` is gone, so they keep copies of its
// effect and sound.
Sequence HeroPanel::AnimateStat(const Stat& stat, int from, int target, bool gainFallsIn) {
    auto& gain = stat.addition.Owner();
    // Remembered before anything moves; the last step puts the gain back here.
    glm::vec3 rest = gain.Local().position;
    Sequence steps(*this);
    steps.Append(ScaleTo(stat.icon, 1.6f, 0.08f).Ease(Ease::OutQuad))
        .Append(ScaleTo(gain, 1.4f, 0.1f).Ease(Ease::OutQuad));
    // Slides the gain to x = 0 at its own height. The fade joined below then runs along with this
    // slide, or with the enlarging if there is no slide.
    if (gainFallsIn) steps.Append(MoveLocalTo(gain, {0, rest.y, 0}, 0.1f).Ease(Ease::InQuad));
    return steps.Join(OpacityTo(*gain.Find<FadeGroup>(), 0, 0.1f).Ease(Ease::InQuad))
        .Call([effect = stat.effect, sound = stat.sound] {
            effect->Play();
            Haptic::Hap(HapticTypes::LightImpact);
            (Runtime::SoundsManager().UI.*sound)();
        })
        .Append(TextValueAnimator::CountInt(from, target, stat.count, 0.1f, 1.6f))
        .Join(ScaleTo(stat.icon, 1, 0.1f).Delay(0.1f))
        .Call([&gain, rest] { gain.SetLocalPosition(rest); });
}
