/*
 * Turns the battle's hits, heals and misses into short texts that rise over the fighters. The
 * handlers of these events only gather them in frameHits, frameHeals and frameMiss. OnLateFrame
 * closes the batch on every sixth call through EndBatch, which shows heals and misses at once but
 * queues the hits in delayJobs. The Show methods choose wording, size and colour, and Add
 * completes the Label and stores it in labels, which OnLateFrame ages and Draw paints. Custom
 * texts go straight to ShowText, past the batch.
 */
#include "ui/hud/HitPopupText.h"

#include <algorithm>
#include <ranges>

#include "battle/actors/combat/Combat.h"
#include "battle/actors/combat/CombatEvents.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/Engine.h"
#include "engine/base/Letters.h"
#include "engine/base/Number.h"
#include "engine/base/Time.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Theme.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/draw/fonts/Font.h"
#include "engine/text/WriteNumbers.h"
#include "ui/hud/CharacterUI.h"

// DrawLabel compares a label's colour with this red to choose the rim, so a text in any other
// shade of red gets the dark rim.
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
    // Target, attack type and both flags must all match for hits to be added up. Two plain hits of
    // 12 and 30 become one 42, while a critical 30 beside them stays a number of its own.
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

// Misses are not counted: three misses of one fighter in a batch give a single text.
void HitPopupText::OnMissEvent(const MissEventData& miss) {
    if (!std::ranges::count(frameMiss, Ref<Combat>(&miss.to))) frameMiss.push_back(&miss.to);
}

/// Shows one waiting hit in each frame, unless its fighter is gone by now.
void HitPopupText::OnLateFrame() {
    // This runs before EndBatch, so a hit is first shown in the frame after its batch was closed.
    // One hit per frame makes six per batch; if more come in, the rest wait behind the newer ones.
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
}

void HitPopupText::EndBatch() {
    frames = 0;
    // OnLateFrame takes from the back, so with A and B appended here, B is shown first. The
    // references may have become null since the events came, hence the checks below.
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

void HitPopupText::ShowDamage(Combat& target, const Damage& damage) {
    if (damage.isDeadShot) return Add(target, {"DEADSHOT!", fontSize * 2, red});
    // Hits on the player look as grave as critical ones, large and red, but only a critical hit
    // gets the exclamation mark.
    const bool isGrave = damage.isCritical || target.IsPlayer();
    Add(target, {.text = WriteNumbers(std::to_string(ToInt(damage.sum))) + (damage.isCritical ? "!" : ""),
                 .size = fontSize * (isGrave ? 2 : 1),
                 .colour = isGrave ? red : Colour()});
}

void HitPopupText::ShowHeal(Combat& target, int value) {
    Add(target, {"+ " + WriteNumbers(std::to_string(value)), fontSize, green});
}

void HitPopupText::ShowMiss(Combat& target) {
    Add(target, {"MISS", fontSize, grey, 2, 1, 0.5f});
}

void HitPopupText::ShowText(Combat& target, std::string text, CustomHitTextStyle style) {
    using enum CustomHitTextStyle;
    const Colour colour = style == LikeDamage || style == LikeCritical ? red
                          : style == LikeMiss                          ? grey
                          : style == LikeHeal                          ? green
                          : style == LikeText                          ? blue
                                                                       : Colour();
    // The scale of 1.5 multiplies the font size: LikeCritical ends at 0.7 * 2 * 1.5 = 2.1 units of
    // the arena, the other styles at 1.05.
    Add(target, {UpperCase(text), fontSize * (style == LikeCritical ? 2 : 1), colour, 2, 1.5f, 0.5f});
}

/// Adds a text over the fighter. Texts drift to the right and to the left in turn.
void HitPopupText::Add(Combat& target, Label label) {
    // The text follows the fighter's CharacterUI if there is one, or else the fighter's own
    // object.
    auto* bar = target.Owner().FindInChildren<CharacterUI>();
    label.target = bar ? &bar->Owner() : &target.Owner();
    label.place = label.target->Position();
    label.extent = Engine::Font().Measure(label.text, 1);
    // The counter is raised first, so the first text takes randomMaxX and the second randomMinX.
    // An intensity of 2 doubles the range, from 0.5 to 1 unit.
    label.drift = (++eventsCountEmitted % 2 ? randomMaxX : randomMinX) * label.intensity * chance.Part();
    labels.push_back(std::move(label));
}

void HitPopupText::Draw(Batch& batch, DrawLayer) {
    auto* view = ArenaView::Current();
    if (!view) return;
    for (auto& label : labels) DrawLabel(batch, *view, label);
    // Each label leaves its own transform in the batch, so the identity is put back for whatever
    // is drawn next.
    batch.SetTransform({1, 0, 0, 1, 0, 0});
}

// How far a text has risen, which takes the first half of animationDuration. With a duration of 1,
// age 0.25 gives 0.5 before easing, and from age 0.5 on the result stays at the end of the curve.
float HitPopupText::Risen(const Label& label, Ease ease) const {
    return Eased(ease, std::min(label.age / (animationDuration / 2), 1.f));
}

/// Where a text is shown. Texts rise up the screen, whichever way the fighter looks.
glm::vec2 HitPopupText::PlaceOf(const ArenaView& view, const Label& label) const {
    const glm::vec3 end = offsetFinalPosition + glm::vec3(label.drift, 0, 0);
    const glm::vec3 offset = glm::mix(offsetInitialPosition, end, Risen(label, Ease::Default));
    // The offsets count y upwards but pixels count it downwards, hence the minus. At 50 pixels per
    // unit, the final offset of 3 puts the text 150 pixels above its place.
    return view.ToPixels(label.place) + glm::vec2(offset.x, -offset.y) * view.PixelsPerUnit();
}

/// The text springs up to its size, stays to be read while it rises, and shrinks.
void HitPopupText::DrawLabel(Batch& batch, const ArenaView& view, const Label& label) const {
    const float half = animationDuration / 2;
    // Stays 1 until the rise and showTextDuration are over, then falls to 0 just when OnLateFrame
    // removes the label. For a miss, with 0.5 seconds of extra time, it is 1 up to age 1, 0.75 at
    // 1.25 and 0 at 1.5.
    const float left =
        1 - Eased(Ease::InQuad, std::clamp((label.age - half - label.showTextDuration) / half, 0.f, 1.f));
    const float scale = label.scale * Risen(label, Ease::OutBack) * left, size = label.size * view.PixelsPerUnit();
    const glm::vec2 extent = label.extent * size;
    glm::vec2 at = PlaceOf(view, label);
    const float margin = extent.x * scale / 2 + 3;  // all of the text stays on the screen
    // On a screen 400 wide, a margin of 50 keeps the centre between 50 and 350. The left limit is
    // applied last, so a text wider than the screen keeps its beginning in view.
    at.x = std::max(std::min(at.x, Engine::Screen().Size().x - margin), margin);
    batch.SetTransform({scale, 0, 0, scale, at.x, at.y});
    const bool isDark = label.colour == red;  // it needs a light rim to be read
    const Colour rim = isDark ? Engine::Theme().light : Engine::Theme().ink;
    const TextLook look{size, label.colour, std::max(size * 0.1f, 1.5f), rim, targetAlpha * left};
    Engine::Font().Draw(batch, label.text, -extent * 0.5f, look);
}
