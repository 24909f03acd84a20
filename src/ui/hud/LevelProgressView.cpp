/*
 * Shows progress through a level as a sliding handle, a filling bar and a section counter. Battle
 * events feed the model, whose CurrentLevelProgress drives MoveTo; that tween calls SetSlider at
 * each step, and SetSlider places the handle and lets the filling trail behind. Boss events pass
 * through Show, which hides or restores the bar's opacity.
 */
#include "ui/hud/LevelProgressView.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/actors/enemies/Enemy.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/flow/Moves.h"
#include "engine/flow/Sequence.h"
#include "settings/catalogue/WorldFormatter.h"

void LevelProgressView::OnStart() {
    auto& battle = Runtime::EventService().Battle;
    disposables += battle.LevelLoaded.Subscribe([this] { OnMapLoaded(); });
    disposables += battle.SectionClean.Subscribe([this](auto&) { model->OnSectionClean(); });
    disposables += battle.SectionChanged.Subscribe([this](auto&) {
        model->OnSectionChanged();
        UpdateVisual();
    });
    disposables += model.emplace().CurrentLevelProgress.Subscribe([this](float part) { MoveTo(part); }, true);
    disposables += battle.BossSectionStart.Subscribe([this](Enemy&) { Show(false); });
    disposables += battle.BossSectionSuccess.Subscribe([this] { Show(true); });
}

void LevelProgressView::OnMapLoaded() {
    model->OnMapLoaded();
    levelName->SetValue(WorldFormatter::GetName(Runtime::LevelSettingsProvider().Current().LevelDataToLoad().world));
    auto& sections = Runtime::OnBattle().LevelController->GetAllSectionData();
    // Only the last section is searched for a boss. The check for an empty list must come first,
    // since back() needs an element, and enemy entries may be null.
    bool hasBoss = !sections.empty() &&
                   std::ranges::any_of(sections.back().enemies, [](auto& enemy) { return enemy && enemy->IsBoss(); });
    SetLayout(hasBoss);
    SetSlider(0);
    // SetSlider has just started a slow change of the filling; finishing it here lets the new
    // level begin with an empty bar.
    filling.Complete();
    UpdateVisual();
}

void LevelProgressView::UpdateVisual() {
    auto& level = *Runtime::OnBattle().LevelController;
    // The index counts from zero, so index 2 of 10 sections reads 3/10.
    sectionNumbers->SetValue(fmt::format("{}/{}", level.CurrentSectionIndex() + 1, level.GetAllSectionData().size()));
}

void LevelProgressView::MoveTo(float part) {
    moving.Kill();
    // Starts from sliderValue, the place reached so far, so a new target during a move causes no
    // jump.
    moving = TweenBetween(*this, sliderValue, part, 0.2f, [this](float now) { SetSlider(now); });
    moving.OnComplete([this] { ScaleHangle(); });
}

void LevelProgressView::SetSlider(float part) {
    sliderValue = part;
    // During a move this runs at each step, so the filling starts anew from its current amount
    // towards the newest target.
    filling.Kill();
    // The filled part of the bar follows the handle, which is at its new place at once.
    filling = TweenTo(*healthBar, healthBar->amount, part, 0.4f).Ease(Ease::OutQuad);
    handleRect->SetAnchors({part, 0.5f}, {part, 0.5f});
}

void LevelProgressView::ScaleHangle() {
    auto& handle = handleRect->Owner();
    // From sets the scale back to 1, so a bounce that interrupts another does not start from an
    // enlarged handle.
    Sequence(*this).Append(ScaleTo(handle, 1.2f, 0.1f).From(glm::vec3(1))).Append(ScaleTo(handle, 1, 0.1f));
}

void LevelProgressView::SetLayout(bool hasBoss) {
    bossPointer->SetActive(hasBoss);
}

void LevelProgressView::SetAlpha(float alpha) {
    // Kept even while the bar is hidden: after SetAlpha(0.5f) in a boss fight the opacity is 0,
    // and Show(true) then makes it 0.5.
    wantedAlpha = alpha;
    canvasGroup->opacity = canShowBar ? alpha : 0;
}

void LevelProgressView::Show(bool on) {
    canShowBar = on;
    SetAlpha(wantedAlpha);
}
