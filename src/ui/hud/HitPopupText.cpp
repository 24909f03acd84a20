#include "ui/hud/HitPopupText.h"

#include <algorithm>
#include <cmath>
#include <ranges>
#include <utility>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/Combat.h"
#include "battle/actors/combat/CombatEvents.h"
#include "battle/actors/superboss/SharedHealth.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/SectionData.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/Engine.h"
#include "engine/base/Letters.h"
#include "engine/base/Number.h"
#include "engine/base/Time.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Rect.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Theme.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/draw/fonts/Font.h"
#include "engine/text/WriteNumbers.h"
#include "engine/ui/Rectangle.h"
#include "ui/hud/BesideHero.h"
#include "ui/hud/CharacterUI.h"
#include "ui/hud/IsSeen.h"

constexpr Colour red{1, 0, 0}, green{0.24f, 1, 0.28f}, grey{0.5f, 0.5f, 0.5f}, blue{0.5f, 0.5f, 1};

void HitPopupText::OnCreate() {
    auto& battle = Runtime::EventService().Battle;
    auto onHit = [this](const HitEventData& hit) { OnHitEvent(hit); };
    auto onHeal = [this](const HealEventData& heal) { OnHealEvent(heal); };
    auto onMiss = [this](const MissEventData& miss) { OnMissEvent(miss); };
    disposables += battle.EnemyHit.Subscribe(onHit);
    disposables += battle.PlayerHit.Subscribe(onHit);
    disposables += battle.HealEnemy.Subscribe(onHeal);
    disposables += battle.HealPlayer.Subscribe(onHeal);
    disposables += battle.MissEnemy.Subscribe(onMiss);
    disposables += battle.MissPlayer.Subscribe(onMiss);
    disposables += battle.CustomHitText.Subscribe(
        [this](const CustomHitTextEventData& words) { ShowText(words.to, words.value, words.style); });
}

// ---- collecting the hits of a few frames

void HitPopupText::OnHitEvent(const HitEventData& hit) {
    Damage next{hit.to, hit.attackType, hit.isCritical, hit.isDeadShot, float(hit.value)};
    auto same = std::ranges::find_if(frameHits, [&](const Damage& known) {
        return known.to == next.to && known.attackType == next.attackType && known.isCritical == next.isCritical &&
               known.isDeadShot == next.isDeadShot;
    });
    if (same == frameHits.end())
        frameHits.push_back(next);
    else
        same->sum += next.sum;
}

void HitPopupText::OnHealEvent(const HealEventData& heal) {
    if (heal.to.isDie) return;
    auto same = std::ranges::find(frameHeals, Ref<Combat>(&heal.to), &Heal::to);
    if (same == frameHeals.end())
        frameHeals.push_back({&heal.to, heal.value});
    else
        same->sum += heal.value;
}

void HitPopupText::OnMissEvent(const MissEventData& miss) {
    if (!std::ranges::count(frameMiss, Ref<Combat>(&miss.to))) frameMiss.push_back(&miss.to);
}

/// Whether so many enemies fight that large numbers would hide them.
static bool IsCrowd() {
    constexpr int crowd = 5;
    if (!Runtime::InBattleNow() || !Runtime::OnBattle().LevelController) return false;
    return std::ranges::count(CurrentMap().GetEnemies(BattleSide::Enemy()), false, &Combat::isDie) >= crowd;
}

static bool HasFallen(const Object* target) {
    auto* fighter = target ? target->FindInParents<Combat>() : nullptr;
    return fighter && fighter->isDie;
}

/// Shows one waiting hit in each frame, unless its fighter is gone by now. Bosses' hits don't wait.
void HitPopupText::OnLateFrame() {
    isCrowded = IsCrowd();
    if (!delayJobs.empty()) {
        auto next = delayJobs.back();
        delayJobs.pop_back();
        if (next.to) ShowDamage(*next.to, next);
    }
    if (++frames >= 6) EndBatch();

    for (auto& label : labels) {
        // In a crowd, the number of an enemy who has fallen soon makes way for those who fight on.
        const bool hastens = isCrowded && label.sum > 0 && HasFallen(label.target.Get());
        label.age += Engine::Time().Delta() * (hastens ? 2 : 1);
        if (label.target) label.place = label.target->Position();
    }
    std::erase_if(labels, [this](auto& label) { return label.age >= animationDuration + label.showTextDuration; });
    LeaveOutSome();
    if (auto* view = ArenaView::Current()) {
        MoveBesideHealth(*view);
        LiftOlderLabels(*view);
    }
}

void HitPopupText::EndBatch() {
    frames = 0;
    // A boss has a single number, which counts up at once: if its hits waited, too, those of a boss of many parts would
    // still appear long after the health bar has shown them.
    for (auto& hit : frameHits)
        if (hit.to && hit.to->IsBoss())
            ShowDamage(*hit.to, hit);
        else
            delayJobs.push_back(hit);
    for (auto& heal : frameHeals)
        if (heal.to) ShowHeal(*heal.to, heal.sum);
    for (auto& missed : frameMiss)
        if (missed) ShowMiss(*missed);
    frameHits.clear();
    frameHeals.clear();
    frameMiss.clear();
}

// ---- drawing the texts

// Heights of numbers, as factors for the font's size: that of a number which stands out, and the least and the greatest
// of all.
constexpr float large = 1.3f, smallest = 0.72f, largest = 2;

/// The fighter's health bar, or the fighter himself if he has none.
static Object& PlaceOver(const Combat& fighter) {
    auto* bar = fighter.Owner().FindInChildren<CharacterUI>(Object::Look::All);
    return bar ? bar->Owner() : fighter.Owner();
}

static std::string Digits(float damage) {
    return WriteNumbers(std::to_string(ToInt(damage)));
}

void HitPopupText::ShowDamage(Combat& target, const Damage& damage) {
    if (damage.isDeadShot) {
        const bool isOfEnemy = !target.IsPlayer();
        return Add(target, {.text = "DEADSHOT!",
                            .size = fontSize * 2,
                            .colour = red,
                            .isCriticalHit = isOfEnemy,
                            .bursts = isOfEnemy});
    }
    if (!target.IsPlayer()) return Count(target, damage);
    // The more of his health the hero loses, the larger is the number.
    const float part = damage.sum / std::max(target.hp.InitialValue, 1.f);
    const float height = std::clamp(largest * std::sqrt(part / 0.15f), 1.2f, largest);
    std::string text = Digits(damage.sum) + (damage.isCritical ? "!" : "");
    Add(target, {.text = std::move(text), .size = fontSize * 2, .colour = red, .scale = height / 2});
}

/// Over whom a boss's number stands: if he has several parts, over the one in the middle, so that it doesn't jump
/// about.
static Combat& MiddleOf(Combat& boss) {
    if (!boss.Owner().Find<SharedHealth>()) return boss;
    Combat* middle = &boss;
    const float x = CurrentMap().GetCurrentSectionData()->bounds.centre.x;
    auto apart = [x](const Combat* part) { return std::abs(part->Owner().Position().x - x); };
    for (auto* part : CurrentMap().GetEnemies(BattleSide::Enemy()))
        if (part->Owner().Find<SharedHealth>() && apart(part) < apart(middle)) middle = part;
    return *middle;
}

/// Adds a hit to the only number of this enemy, which counts up for a moment; then the next one takes its place. All
/// bosses of a section share one number, as they share the health bar at the top: a boss may consist of several
/// fighters, which are often hit together.
void HitPopupText::Count(Combat& enemy, const Damage& damage) {
    if (damage.attackType != AttackType::PassiveEnchantment) {
        const float plain = damage.isCritical ? damage.sum / 2 : damage.sum;
        usualHit = usualHit > 0 ? glm::mix(usualHit, plain, 0.1f) : plain;
    }
    // Before a boss, the numbers of his helpers would hide him and what he announces.
    const bool isBossFight = bossBar && IsSeen(bossBar->Owner());
    if (isBossFight && !enemy.IsBoss()) return;
    // Poison and fire come again and again, so the number waits for the next of their hits.
    const bool comesAgain = damage.attackType == AttackType::PassiveEnchantment && !enemy.IsBoss();
    const float period = enemy.IsBoss() ? 1 : comesAgain ? 1.2f : 0.6f, half = animationDuration / 2;
    auto isHis = [isBoss = enemy.IsBoss(), place = &PlaceOver(enemy)](auto& label) {
        return label.sum > 0 && (label.isOfBoss ? isBoss : label.target.Get() == place);
    };
    auto counting = std::ranges::find_if(labels, isHis);
    if (counting != labels.end() && counting->age < counting->showTextDuration + half) {
        constexpr float longest = 3;
        float& shown = counting->showTextDuration;
        if (comesAgain) shown = std::max(shown, std::min(counting->age + period, longest) - half);
        return AddTo(*counting, damage);
    }
    std::erase_if(labels, isHis);
    Label label{.size = fontSize, .showTextDuration = period - half};
    label.isOfBoss = enemy.IsBoss();
    AddTo(label, damage);
    label.bursts = label.isCriticalHit && label.scale > large;
    Add(MiddleOf(enemy), std::move(label));
}

void HitPopupText::AddTo(Label& label, const Damage& damage) const {
    label.sum += damage.sum;
    label.isOutdated = false;
    label.isCriticalHit |= damage.isCritical;
    label.text = Digits(label.sum) + (label.isCriticalHit ? "!" : "");
    label.colour = label.isCriticalHit ? red : Colour();
    label.extent = Engine::Font().Measure(label.text, 1);
    // The number of an enemy in a crowd is about as wide as he is. The short ones of a new player's hits stay large.
    const float breadth = label.isOfBoss ? 3 : 1;
    const float fitting = std::clamp(breadth / (label.extent.x * label.size), smallest, 1.f);
    label.scale = std::min(ComparedToUsual(label.sum), AreMany() ? fitting : largest);
}

/// How high an enemy's number is drawn, as a factor for the font's size: the more damage compared with the hero's usual
/// hit, the higher. So fire and poison, which come all the time, have small numbers that don't hide the enemies.
float HitPopupText::ComparedToUsual(float damage) const {
    return std::clamp(std::sqrt(damage / std::max(usualHit, 1.f)), smallest, largest);
}

void HitPopupText::ShowHeal(Combat& target, int value) {
    Add(target, {"+ " + WriteNumbers(std::to_string(value)), fontSize, green});
}

void HitPopupText::ShowMiss(Combat& target) {
    Add(target, {"MISS", fontSize, grey, 2, 1, 0.5f});
}

void HitPopupText::ShowText(Combat& target, std::string text, CustomHitTextStyle style) {
    constexpr Colour colours[]{red, red, grey, green, blue};  // the colours of the texts, in the order of the styles
    if (style == CustomHitTextStyle::LikeCritical) return ShowLoudly(target, UpperCase(text));
    if (style == CustomHitTextStyle::ForPlayer) return ShowForPlayer(target, UpperCase(text));
    constexpr float widest = 5;  // about half of the arena
    text = UpperCase(text);
    const float scale = std::min(1.5f, widest / (Engine::Font().Measure(text, 1).x * fontSize));
    Add(target, {std::move(text), fontSize, colours[int(style)], 2, scale, 0.5f});
}

/// The same words aren't shown twice at a time, such as the name of two things that the hero uses at once.
void HitPopupText::ShowForPlayer(Combat& target, std::string text) {
    constexpr float widest = 6.5f;  // half of the arena: longer names are written smaller
    const float size = std::min(fontSize, widest / Engine::Font().Measure(text, 1).x);
    std::erase_if(labels, [&](const Label& former) { return former.text == text; });
    Add(target, {.text = std::move(text), .size = size, .intensity = 0, .showTextDuration = 1, .isForPlayer = true});
}

/// Only one loud text is shown, above the fight. The next one takes its place and is larger, so that a count grows.
void HitPopupText::ShowLoudly(Combat& target, std::string text) {
    constexpr float narrowest = 4, widest = 6, growth = 1.12f;  // widths, in units of the arena
    const float size = fontSize * 2, plain = Engine::Font().Measure(text, 1).x * size;
    float width = narrowest;
    for (auto& former : labels)
        if (former.isLoud) width = std::min(former.extent.x * former.size * former.scale * growth, widest);
    std::erase_if(labels, &Label::isLoud);
    Add(target, {.text = std::move(text),
                 .size = size,
                 .colour = red,
                 .intensity = 0,
                 .scale = std::min(1.5f, width / plain),
                 .showTextDuration = 0.1f,
                 .isCriticalHit = true,
                 .bursts = true,
                 .isLoud = true});
}

/// Adds a text over the fighter. Words drift to the right and to the left in turn; the number of an enemy stays over
/// him.
void HitPopupText::Add(Combat& target, Label label) {
    label.target = &PlaceOver(target);
    label.isOfHero = target.IsPlayer();
    label.isOfBoss = target.IsBoss();
    label.extent = Engine::Font().Measure(label.text, 1);
    label.place = label.target->Position();
    const float side = ++eventsCountEmitted % 2 ? randomMaxX : randomMinX;
    auto* bar = label.target->Find<CharacterUI>();
    if (auto* view = ArenaView::Current(); view && bar && label.sum > 0)
        label.beside = view->ToScreen(label.place).x > 0.5f ? -bar->beside : bar->beside;
    if (label.sum == 0) label.drift = side * label.intensity * chance.Part();
    if (!label.isOfHero)  // the same word twice says no more than once
        std::erase_if(labels, [&](auto& one) { return one.target == label.target && one.text == label.text; });
    auto height = [](const Label& one) { return one.size * one.scale; };
    for (auto& older : labels)
        if (older.target == label.target && !older.isLoud && height(older) <= height(label)) older.isOutdated = true;
    // The last labels are drawn over the others, which make way for them: those are the hero's.
    auto place = label.isOfHero ? labels.end() : std::ranges::find(labels, true, &Label::isOfHero);
    labels.insert(place, std::move(label));
}

/// The height on the screen, in pixels from the top, that no text exceeds while a boss's health bar or a banner is
/// shown.
float HitPopupText::Ceiling() const {
    const glm::vec2 screen = Engine::Screen().Size();
    float ceiling = -INFINITY;
    for (auto& widget : {bossBar, banner})
        if (widget && IsSeen(widget->Owner()))
            ceiling = std::max(ceiling, screen.y - widget->WorldCorners()[0].y + 0.03f * screen.x);
    return ceiling;
}

/// Where a text of this width begins: at `left`, or shifted so that all of it is on the screen.
static float OnScreen(float left, float width) {
    const float screen = Engine::Screen().Size().x, margin = 0.03f * screen;
    return std::max(std::min(left, screen - width - margin), margin);
}

bool HitPopupText::AreMany() const {
    return isCrowded || labels.size() + delayJobs.size() >= 4;
}

bool HitPopupText::LiesBehindWords(const ArenaView& view, const Label& number) const {
    const Rect own = Shown(view, number, number.scale);
    return std::ranges::any_of(labels, [&](const Label& words) {
        return (words.isForPlayer || words.isLoud) && !Shown(view, words, words.scale).Common(own).IsEmpty();
    });
}

/// Many numbers would hide the fight. So one number stands for neighbours who were hit equally hard, and of the others
/// only the newest are seen. The rest fade out, but go on counting. So do those that would disturb words for the
/// player.
void HitPopupText::LeaveOutSome() {
    constexpr float near = 3, fading = 0.1f;  // in units of the arena, and in seconds
    auto* view = ArenaView::Current();
    std::vector<const Label*> seen;
    auto saysNoMore = [&](const Label& label) {
        return int(seen.size()) >= mostNumbers || std::ranges::any_of(seen, [&](const Label* other) {
                   return other->text == label.text && glm::distance(other->place, label.place) < near;
               });
    };
    for (auto& label : std::views::reverse(labels)) {
        const bool isNumber = label.sum > 0 && !label.isOfBoss;
        const bool isLeftOut =
            isNumber && ((AreMany() && saysNoMore(label)) || (view && LiesBehindWords(*view, label)));
        if (isNumber && !isLeftOut) seen.push_back(&label);
        const float step = Engine::Time().Delta() / fading;
        label.clearness = std::clamp(label.clearness + (isLeftOut ? -step : step), 0.f, 1.f);
    }
}

/// Moves a text's `offset` towards what is wanted.
static void Follow(const HitPopupText::Label& label, float& offset, float wanted) {
    const bool isNew = label.age < 0.1f;  // still so small that nobody sees it jump
    offset += (wanted - offset) * (isNew ? 1 : std::min(12 * Engine::Time().Delta(), 1.f));
}

/// Near the upper end of the screen, a banner or a boss's health bar leaves no room above the hero's health. What would
/// be shown there moves to the side where the screen has more room, so that it doesn't cover his health.
void HitPopupText::MoveBesideHealth(const ArenaView& view) {
    constexpr float halfBar = 1.2f;  // half the width of the hero's health bar and a gap, in units of the arena
    const float ceiling = Ceiling();
    for (auto& label : labels) {
        if (!label.isOfHero || label.isLoud || label.isForPlayer) continue;
        const glm::vec2 extent = label.extent * (label.size * label.scale);
        const bool hasRoom = PlaceOf(view, label).y - extent.y / 2 * view.PixelsPerUnit() >= ceiling;
        const bool isToLeft = label.beside != 0 ? label.beside < 0 : view.ToScreen(label.place).x > 0.5f;
        const float aside = halfBar + extent.x / 2 + std::abs(label.drift);
        Follow(label, label.beside, hasRoom ? 0 : isToLeft ? -aside : aside);
    }
}

/// Lifts older texts until the newer ones don't cover them, but not so far that they no longer seem to belong to their
/// fighter. Where there is no room above, they move down. Numbers of enemies also make way for the hero's health bar.
void HitPopupText::LiftOlderLabels(const ArenaView& view) {
    constexpr float highest = 2.5f;
    const float ceiling = Ceiling();
    std::vector<Rect> taken;
    auto bar = RoomOfHero(view);
    if (bar) bar->size.y *= 0.2f;
    for (auto& label : std::views::reverse(labels)) {
        if (label.clearness <= 0 || label.isLoud) continue;
        if (bar && !label.isOfHero) taken.push_back(*std::exchange(bar, {}));
        glm::vec2 extent = label.extent * (label.size * label.scale * view.PixelsPerUnit());
        extent.y *= 0.75f;  // letters don't fill the height of a line, so texts may overlap a little
        Rect own{PlaceOf(view, label) - extent * 0.5f, extent};
        own.at.x = OnScreen(own.at.x, extent.x);
        const float lowest = own.at.y;
        own.at.y = std::max(own.at.y, ceiling);
        const float start = own.at.y;
        auto isInTheWay = [&own](const Rect& other) { return !own.Common(other).IsEmpty(); };
        auto other = taken.end();
        while ((other = std::ranges::find_if(taken, isInTheWay)) != taken.end()) own.at.y = other->at.y - extent.y - 1;
        if (own.at.y < ceiling) {
            own.at.y = start;
            while ((other = std::ranges::find_if(taken, isInTheWay)) != taken.end()) own.at.y = other->End().y + 1;
        }
        taken.push_back(own);
        const float wanted = std::min((lowest - own.at.y) / view.PixelsPerUnit(), highest);
        Follow(label, label.lift, wanted);
    }
}

void HitPopupText::Draw(Batch& batch, DrawLayer) {
    auto* view = ArenaView::Current();
    if (!view) return;
    for (auto& label : labels) DrawLabel(batch, *view, label);
    batch.SetTransform({1, 0, 0, 1, 0, 0});
}

float HitPopupText::Risen(const Label& label, Ease ease) const {
    return Eased(ease, std::min(label.age / (animationDuration / 2), 1.f));
}

/// Where a text is shown. Texts rise up the screen, whichever way the fighter looks. Those of the hero begin above the
/// hero's health bar, so that it stays visible, and rise only a little, so that they aren't taken for an enemy's.
glm::vec2 HitPopupText::PlaceOf(const ArenaView& view, const Label& label) const {
    // The hero's health is also written as a number above the bar. This is the number's upper end, measured from the
    // middle of the bar.
    constexpr float barTop = 0.75f;
    constexpr float heroRise = 0.4f;
    const float risen = Risen(label, Ease::Default);
    glm::vec3 offset = glm::mix(offsetInitialPosition, offsetFinalPosition + glm::vec3(label.drift, 0, 0), risen);
    offset.x += label.beside;
    if (label.isOfHero) offset.y = barTop + label.size * std::max(label.scale, 1.f) * 0.4f + heroRise * risen;
    return view.ToPixels(label.place) + glm::vec2(offset.x, -offset.y) * view.PixelsPerUnit();
}

/// A loud text stands at the upper end of the arena, where it covers no enemies: just below the battle's progress, or
/// below what Ceiling() says. If the hero is there, it makes way to the side.
Rect HitPopupText::AboveFight(const ArenaView& view, glm::vec2 extent) const {
    constexpr float belowProgress = 0.15f;  // as a part of the screen's width
    const float width = Engine::Screen().Size().x;
    Rect shown{{(width - extent.x) / 2, std::max(Ceiling(), belowProgress * width)}, extent};
    if (auto hero = RoomOfHero(view); hero && !shown.Common(*hero).IsEmpty())
        shown.at.x = OnScreen(hero->Centre().x < width / 2 ? width : 0, extent.x);
    return shown;
}

Rect HitPopupText::Shown(const ArenaView& view, const Label& label, float scale) const {
    const glm::vec2 extent = label.extent * (label.size * scale * view.PixelsPerUnit());
    if (label.isLoud) return AboveFight(view, extent);
    const glm::vec2 middle = PlaceOf(view, label) - glm::vec2(0, label.lift * view.PixelsPerUnit());
    const glm::vec2 at = middle - extent * 0.5f;
    return {{OnScreen(at.x, extent.x), std::max(at.y, Ceiling())}, extent};
}

/// The text springs up to its size, stays to be read while it rises, and shrinks.
void HitPopupText::DrawLabel(Batch& batch, const ArenaView& view, const Label& label) const {
    if (label.clearness <= 0) return;
    float half = animationDuration / 2;
    float left = 1 - Eased(Ease::InQuad, std::clamp((label.age - half - label.showTextDuration) / half, 0.f, 1.f));
    const float scale = label.scale * Risen(label, Ease::OutBack) * left, size = label.size * view.PixelsPerUnit();
    const Rect shown = Shown(view, label, scale), words{{}, label.extent * size};
    batch.SetTransform({scale, 0, 0, scale, shown.at.x, shown.at.y});
    const float clear = label.isOfHero || label.isLoud ? 1 : BesideHero(view, shown);
    if (label.bursts) DrawBurst(batch, label, words, clear);
    Colour rim = label.isCriticalHit ? Engine::Theme()["yellow"] : Engine::Theme().ink;
    TextLook look{size, label.colour, std::max(size * 0.1f, 1.5f), rim, targetAlpha * left * clear * label.clearness};
    if (label.isOutdated) look.opacity *= 0.5f;
    Engine::Font().Draw(batch, label.text, words.at, look);
}

/// The picture behind a critical hit. It flashes for a fifth of a second, too short to hide the fight.
void HitPopupText::DrawBurst(Batch& batch, const Label& label, const Rect& words, float opacity) const {
    const float left = 1 - label.age / 0.2f;
    auto picture = burst && left > 0 ? burst->In(glm::ivec2(words.size.y * 2)) : nullptr;
    if (!picture) return;
    glm::vec2 size = words.size + words.size.y * 0.8f;
    batch.Image(picture, {words.Centre() - size * 0.5f, size}, Fade(Colour(), std::min(left * 2, 1.f) * opacity));
}
