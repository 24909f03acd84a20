#include "ui/hud/HitPopupText.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "battle/actors/combat/Combat.h"
#include "battle/actors/combat/CombatEvents.h"
#include "battle/actors/superboss/SharedHealth.h"
#include "battle/level/map/CurrentMap.h"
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
#include "engine/text/GroupDigits.h"
#include "engine/ui/Rectangle.h"
#include "ui/hud/BesideHero.h"
#include "ui/hud/CharacterUI.h"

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

/// Shows one waiting hit in each frame, unless its fighter is gone by now.
void HitPopupText::OnLateFrame() {
    if (!delayJobs.empty()) {
        auto next = delayJobs.back();
        delayJobs.pop_back();
        if (next.to) ShowDamage(*next.to, next);
    }
    if (++frames >= 6) EndBatch();

    for (auto& label : labels) {
        label.age += Engine::Time().Delta();
        if (label.target) label.place = label.target->Position();
    }
    std::erase_if(labels, [this](auto& label) { return label.age >= animationDuration + label.showTextDuration; });
    if (auto* view = ArenaView::Current()) LiftOlderLabels(*view);
}

void HitPopupText::EndBatch() {
    frames = 0;
    delayJobs.insert(delayJobs.end(), frameHits.begin(), frameHits.end());
    for (auto& heal : frameHeals)
        if (heal.to) ShowHeal(*heal.to, heal.sum);
    for (auto& missed : frameMiss)
        if (missed) ShowMiss(*missed);
    frameHits.clear();
    frameHeals.clear();
    frameMiss.clear();
}

// ---- drawing the texts

// Heights of numbers, as factors for the font's size: that of a number which stands out, and the greatest of all.
constexpr float large = 1.3f, largest = 2;

static std::string Digits(float damage) {
    return GroupDigits(std::to_string(ToInt(damage)));
}

void HitPopupText::ShowDamage(Combat& target, const Damage& damage) {
    const bool isCriticalHit = !target.IsPlayer() && (damage.isCritical || damage.isDeadShot);
    if (damage.isDeadShot)
        return Add(target, {.text = "DEADSHOT!",
                            .size = fontSize * 2,
                            .colour = red,
                            .isCriticalHit = isCriticalHit,
                            .bursts = isCriticalHit});
    const bool isRed = isCriticalHit || target.IsPlayer();
    const float size = isRed ? 2 : 1, height = HeightFor(target, damage);
    const bool isLarge = height > large;
    Label label{.text = Digits(damage.sum) + (damage.isCritical ? "!" : ""),
                .size = fontSize * size,
                .colour = isRed ? red : Colour(),
                .scale = height / size,
                .isCriticalHit = isCriticalHit,
                .bursts = isCriticalHit && isLarge,
                .standsAside = !target.IsPlayer()};
    if (target.IsBoss() && (isCriticalHit || !isLarge)) return CountOnBoss(target, damage.sum, std::move(label));
    Add(target, std::move(label));
}

/// Adds a hit to a number that counts up for a second; then the next one begins. Critical hits have a number of their
/// own. All bosses of a section share both, as they share the health bar at the top: a boss may consist of several
/// fighters, which are often hit together.
void HitPopupText::CountOnBoss(Combat& boss, float damage, Label label) {
    constexpr float period = 1;
    const bool isCritical = label.isCriticalHit;
    auto counting = std::ranges::find_if(
        labels, [&](auto& one) { return one.sum > 0 && one.age < period && one.isCriticalHit == isCritical; });
    if (counting == labels.end()) {
        label.showTextDuration = period - animationDuration / 2;
        label.sum = damage;
        return Add(boss, std::move(label));
    }
    counting->sum += damage;
    counting->text = Digits(counting->sum) + (isCritical ? "!" : "");
    counting->extent = Engine::Font().Measure(counting->text, 1);
    const float height = std::min(ComparedToUsual(counting->sum), isCritical ? largest : large);
    counting->scale = height * fontSize / counting->size;
    counting->isOutdated = false;
}

/// How high a number is drawn, as a factor for the font's size: the more damage, the higher. An enemy's damage is
/// compared with the hero's usual hit. So fire and poison, which come all the time, have small numbers that don't hide
/// the enemies. The hero's own damage is compared with his full health.
float HitPopupText::HeightFor(const Combat& target, const Damage& damage) {
    if (target.IsPlayer()) {
        const float part = damage.sum / std::max(target.hp.InitialValue, 1.f);
        return std::clamp(largest * std::sqrt(part / 0.15f), 1.2f, largest);
    }
    if (damage.attackType != AttackType::PassiveEnchantment) {
        const float plain = damage.isCritical ? damage.sum / 2 : damage.sum;
        usualHit = usualHit > 0 ? glm::mix(usualHit, plain, 0.1f) : plain;
    }
    return ComparedToUsual(damage.sum);
}

float HitPopupText::ComparedToUsual(float damage) const {
    return std::clamp(std::sqrt(damage / std::max(usualHit, 1.f)), 0.72f, largest);
}

void HitPopupText::ShowHeal(Combat& target, int value) {
    Add(target, {"+ " + GroupDigits(std::to_string(value)), fontSize, green});
}

void HitPopupText::ShowMiss(Combat& target) {
    Add(target, {"MISS", fontSize, grey, 2, 1, 0.5f});
}

void HitPopupText::ShowText(Combat& target, std::string text, CustomHitTextStyle style) {
    constexpr Colour colours[]{red, red, grey, green, blue};  // the colours of the texts, in the order of the styles
    float size = fontSize * (style == CustomHitTextStyle::LikeCritical ? 2 : 1);
    Add(target, {UpperCase(text), size, colours[int(style)], 2, 1.5f, 0.5f});
}

/// On which side of a boss of several parts this one stands: right if above 0, 0 for the middle and for other fighters.
/// Numbers of the outer parts move outwards, away from the boss's face.
static float SideOfBoss(const Combat& part) {
    if (!part.Owner().Find<SharedHealth>()) return 0;
    float middle = 0, parts = 0;
    for (auto* other : CurrentMap().GetAllEnemies())
        if (other->Owner().Find<SharedHealth>()) middle += other->Owner().Position().x, ++parts;
    const float side = part.Owner().Position().x - middle / std::max(parts, 1.f);
    return std::abs(side) > 0.5f ? side : 0;
}

/// How far right of the middle of the screen a place is, as a part of the screen's width.
static float FromMiddleOfScreen(glm::vec3 place) {
    auto* view = ArenaView::Current();
    return view ? view->ToPixels(place).x / Engine::Screen().Size().x - 0.5f : 0;
}

/// Adds a text over the fighter. Texts drift to the right and to the left in turn.
void HitPopupText::Add(Combat& target, Label label) {
    auto* over = target.Owner().FindInChildren<CharacterUI>(Object::Look::All);
    label.target = over ? &over->Owner() : &target.Owner();
    label.isOfHero = target.IsPlayer();
    label.isOfBoss = target.IsBoss();
    label.extent = Engine::Font().Measure(label.text, 1);
    label.place = label.target->Position();
    bool toTheRight = ++eventsCountEmitted % 2;
    if (const float side = SideOfBoss(target); side != 0) {
        toTheRight = side > 0;
    } else if (label.isOfBoss && label.standsAside) {
        // Beside a boss near the edge of the screen, there is room only on one side.
        constexpr float nearEdge = 0.2f;
        const float fromMiddle = FromMiddleOfScreen(label.place);
        if (std::abs(fromMiddle) > nearEdge) toTheRight = fromMiddle < 0;
    }
    label.drift = (toTheRight ? randomMaxX : randomMinX) * label.intensity * chance.Part();
    if (label.standsAside) label.pivot = toTheRight ? -0.08f : 1.08f;
    // A boss is hit so often that the numbers would hide what he is about to do. So they leave his body free.
    constexpr float besideBoss = 2;
    if (label.standsAside && label.isOfBoss) label.beside = toTheRight ? besideBoss : -besideBoss;
    auto height = [](const Label& one) { return one.size * one.scale; };
    for (auto& older : labels)
        if (older.target == label.target && height(older) <= height(label)) older.isOutdated = true;
    if (label.isOfBoss) MakeRoomOnBoss();
    labels.push_back(std::move(label));
}

/// Removes the oldest text of a boss if there is no room for one more. Numbers that count up stay.
void HitPopupText::MakeRoomOnBoss() {
    constexpr int most = 4;
    if (std::ranges::count_if(labels, &Label::isOfBoss) < most) return;
    auto oldest = std::ranges::find_if(labels, [](auto& label) { return label.isOfBoss && label.sum == 0; });
    if (oldest != labels.end()) labels.erase(oldest);
}

/// The height on the screen, in pixels from the top, that no text exceeds while a boss's health bar is shown.
float HitPopupText::Ceiling() const {
    if (!bossBar || !bossBar->Owner().IsActive()) return -INFINITY;
    const glm::vec2 screen = Engine::Screen().Size();
    return screen.y - bossBar->WorldCorners()[0].y + 0.03f * screen.x;
}

/// Where a text of this width begins: at `left`, or shifted so that all of it is on the screen.
static float OnScreen(float left, float width) {
    const float screen = Engine::Screen().Size().x, margin = 0.03f * screen;
    return std::max(std::min(left, screen - width - margin), margin);
}

/// Lifts older texts until the newer ones don't cover them, but not so far that they no longer seem to belong to their
/// fighter. Where there is no room above, they move down.
void HitPopupText::LiftOlderLabels(const ArenaView& view) {
    constexpr float highest = 2.5f;
    const float ceiling = Ceiling();
    std::vector<Rect> taken;
    for (auto& label : std::views::reverse(labels)) {
        glm::vec2 extent = label.extent * (label.size * label.scale * view.PixelsPerUnit());
        extent.y *= 0.75f;  // letters don't fill the height of a line, so texts may overlap a little
        Rect own{PlaceOf(view, label) - extent * glm::vec2(label.pivot, 0.5f), extent};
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
        float wanted = std::min((lowest - own.at.y) / view.PixelsPerUnit(), highest);
        label.lift += (wanted - label.lift) * std::min(12 * Engine::Time().Delta(), 1.f);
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
    if (label.isOfHero) offset.y = barTop + label.size * 0.4f + heroRise * risen;
    return view.ToPixels(label.place) + glm::vec2(offset.x + label.beside, -offset.y) * view.PixelsPerUnit();
}

Rect HitPopupText::Shown(const ArenaView& view, const Label& label, float scale) const {
    const glm::vec2 extent = label.extent * (label.size * scale * view.PixelsPerUnit());
    const glm::vec2 middle = PlaceOf(view, label) - glm::vec2(0, label.lift * view.PixelsPerUnit());
    const glm::vec2 at = middle - extent * glm::vec2(label.pivot, 0.5f);
    return {{OnScreen(at.x, extent.x), std::max(at.y, Ceiling())}, extent};
}

/// The text springs up to its size, stays to be read while it rises, and shrinks.
void HitPopupText::DrawLabel(Batch& batch, const ArenaView& view, const Label& label) const {
    float half = animationDuration / 2;
    float left = 1 - Eased(Ease::InQuad, std::clamp((label.age - half - label.showTextDuration) / half, 0.f, 1.f));
    const float scale = label.scale * Risen(label, Ease::OutBack) * left, size = label.size * view.PixelsPerUnit();
    const Rect shown = Shown(view, label, scale), words{{}, label.extent * size};
    batch.SetTransform({scale, 0, 0, scale, shown.at.x, shown.at.y});
    const float clear = label.isOfHero ? 1 : BesideHero(view, shown);
    if (label.bursts) DrawBurst(batch, label, words, clear);
    Colour rim = label.isCriticalHit ? Engine::Theme()["yellow"] : Engine::Theme().ink;
    TextLook look{size, label.colour, std::max(size * 0.1f, 1.5f), rim, targetAlpha * left * clear};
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
