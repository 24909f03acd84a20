/*
 * Ties the values of one tutorial model to fades, a hole in the shade, a hand, a message and a
 * block of input. Represent() clears the tutorial before it, and a frame later Subscribe()
 * connects the model's values to Fade(), FadeScreen(), Mark() and Block(). Marking runs in stages:
 * Mark() ends the old hole, Point() waits for the marker, and OnCarve() fills in the words and
 * schedules the popover. As these stages are spread over frames, `markings` and the Disposables
 * cut off those of an earlier step. Init() has to set the service before RepresentPlay() uses it.
 */
#include "tutorial/view/TutorialView.h"

#include "core/Runtime.h"
#include "core/time/Scheduler.h"
#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/flow/SkipFrames.h"
#include "engine/input/Input.h"
#include "engine/text/Terms.h"
#include "engine/ui/Ui.h"
#include "sound/SoundsManager.h"
#include "tutorial/TutorialService.h"
#include "ui/widgets/WidgetMoves.h"
#include "ui/widgets/input/BlockInputService.h"

constexpr float viewFadeSeconds = 0.2f, screenDarkness = 0.8f, pauseBeforeWords = 0.4f;
// Frames to wait before the second and last attempt to block input.
constexpr int s_framesRetry = 5;

void TutorialView::OnStart() {
    m_popover = m_messageGo->Find<Popover>();
    auto* service = TutorialService::Find();
    if (!service) return;
    service->SetTutorialView(*this);
    RepresentPlay();
}

void TutorialView::Init(TutorialService& service) {
    m_tutorialService = &service;
}

// ---- showing a tutorial

void TutorialView::RepresentPlay() {
    if (m_tutorialService->interruptTutorials()) return;
    // Each Represent() replaces the one before, so of several leading models the last in the list
    // stays.
    for (auto& model : m_tutorialService->TutorialModels())
        if (model->IsLeading()) Represent(*model);
}

void TutorialView::Represent(TutorialModel& model) {
    Dispose();
    SetState(true);
    m_model = &model;
    // While the component isn't working, the start is left to OnEnable().
    isStartDeferred = !IsWorking();
    if (!isStartDeferred) Run(SubscribeAfterFrame());
}

bool TutorialView::IsRepresentMe(const TutorialModel& model) const {
    return m_model == &model;
}

void TutorialView::OnEnable() {
    if (isStartDeferred) Run(SubscribeAfterFrame());
}

Routine TutorialView::SubscribeAfterFrame() {
    co_await NextFrame();
    if (m_model) Subscribe();
}

void TutorialView::Subscribe() {
    // `isStartDeferred` stays set after OnEnable() has used it, so a second enable subscribes
    // again. Without this line each handler would then run twice.
    m_unsubscribe.Dispose();
    m_shadeCarve->Image().uvRect = {};  // removes the last tutorial's hole
    m_unsubscribe += m_model->IsPlay.Subscribe([this](bool is) { Fade(is); }, true);
    m_unsubscribe += m_model->IsFade.Subscribe([this](bool is) { FadeScreen(is); }, true);
    m_unsubscribe += m_model->CurrentStepMarkElement.Subscribe([this](auto& id) { Mark(id); }, true);
    m_unsubscribe += m_model->BlockInputTarget.Subscribe([this](auto& id) { Block(id); }, true);
}

void TutorialView::Unsubscribe() {
    EndRoutines();
    // A callback of the shade that is still due now finds a different number and does nothing.
    ++markings;
    m_unsubscribe.Dispose();
    m_unlockInput.Dispose();
    m_cancelPopover.Dispose();
}

void TutorialView::Dispose() {
    Unsubscribe();
    m_shadeCarve->Dispose();
    isStartDeferred = false;
    SetState(false);
    OnEndCarve();
    darkening.Kill();
    m_fade->Owner().SetActive(false);
    Fade(false);
}

void TutorialView::SetState(bool takesInput) {
    if (m_graphicRaycaster) m_graphicRaycaster->hits = takesInput;
}

// ---- fades

void TutorialView::Fade(bool state) {
    if (state) m_content->SetActive(true);
    // A fade-out that is still running would deactivate the content at its end, even if the
    // content is being shown again by then.
    m_fadeCanvasGroup.Kill();
    m_fadeCanvasGroup = TweenTo(*this, m_canvasGroup->opacity, state ? 1 : 0, viewFadeSeconds).Ease(Ease::InCirc);
    if (!state) m_fadeCanvasGroup.OnComplete([this] { m_content->SetActive(false); });
}

void TutorialView::FadeScreen(bool isDark) {
    if (isDark) m_fade->Owner().SetActive(true);
    darkening.Kill();
    darkening = TweenTo(*this, m_fade->colour.a, isDark ? screenDarkness : 0, viewFadeSeconds);
    if (!isDark) darkening.OnComplete([this] { m_fade->Owner().SetActive(false); });
}

// ---- hole, hand and message

void TutorialView::Mark(const std::string& markId) {
    int mine = ++markings;
    m_markReposition.Dispose();
    OnEndCarve();
    if (!markId.empty()) m_shadeCarve->Owner().SetActive(true);
    // The old hole goes first. Only then does Point() look for the new marker or, for an empty id,
    // is the shade switched off.
    m_shadeCarve->UnCarveSmooth([this, mine, markId] {
        if (mine != markings) return;
        if (!markId.empty()) return m_markReposition += Run(Point(markId));
        m_shadeCarve->Owner().SetActive(false);
        m_shadeCarve->Dispose();
    });
}

/// The angle of the hand, in degrees. It points from below; near the bottom of the screen, from the side with more
/// room.
static float TiltOfHand(glm::vec2 target) {
    // For example, a target at (0.7, 0.03) gives -80 degrees, one at (0.3, 0.03) gives 80, and any
    // target higher than 0.055 gives 0.
    return target.y > 0.055f ? 0 : target.x > 0.5f ? -80 : 80;
}

/// Waits for the marker, then keeps the hand on it. While the marker is gone, input isn't blocked.
Routine TutorialView::Point(std::string markId) {
    Ref<UIMarker> marker;
    // A marker counts as present once its area is above 1: a size of 0 by 50 keeps waiting, 2 by 1
    // is enough.
    co_await Until([&] {
        marker = m_tutorialService ? m_tutorialService->FindMarker(markId) : nullptr;
        auto* shape = marker ? marker->RectTransform() : nullptr;
        return shape && shape->Size().x * shape->Size().y > 1;
    });
    m_shadeCarve->StartCarveSmooth(*marker, [this, mine = markings] {
        if (mine == markings) OnCarve();
    });
    m_hand->SetLocalRotation(FromAngles({0, 0, TiltOfHand(marker->GetRect().Centre())}));
    m_hand->SetActive(true);  // the target can be tapped before the hole has closed in
    while (marker && marker->Owner().IsActive()) {
        m_markerGo->Owner().SetPosition({marker->Middle(), 0});
        co_await NextFrame();
    }
    m_unlockInput.Dispose();
    // Starts over with the same id, so that a new Point() waits for the marker to return. This
    // comes last because Mark() disposes `m_markReposition`, which holds this very routine.
    Mark(markId);
}

void TutorialView::OnCarve() {
    if (!m_model) return;
    isCarved = true;
    auto& message = m_model->CurrentStepMessage.Value();
    m_message->SetValue(Engine::Terms().Find(message));
    m_title->SetValue(Engine::Terms().Find(m_model->CurrentStepTitle.Value()));
    // The title is hidden if its translated text is empty, but the message, below, if its key is.
    m_title->Owner().SetActive(!m_title->Value().empty());
    m_messagePosDelta->SetPosition(m_model->CurrentMessagePosDelta.Value());
    m_popover->transformOrigin = m_model->TailOrigin.Value();
    m_messageGo->SetActive(!message.empty());
    if (!message.empty()) m_cancelPopover += Scheduler::AfterGameTime([this] { ShowPopover(); }, pauseBeforeWords);
}

void TutorialView::ShowPopover() {
    // Replaces the origin that OnCarve() took from the model. It has to be set before the popover
    // is built.
    if (m_model && m_model->IsIntelligenceTailOrigin()) m_popover->transformOrigin = GetIntelligenceTailOrigin();
    m_popover->Build();
    m_popover->Show();
}

Origin TutorialView::GetIntelligenceTailOrigin() const {
    return Popover::TailBelow(Rectangle::On(*m_messageGo));
}

/// When the player taps beside the hole, the hand shows again where to tap.
void TutorialView::OnFrame() {
    auto& input = Engine::Input();
    if (!input.WasPressed() || !Engine::Ui().pointer.IsBlocked()) return;
    // Hole() is empty while the hole is closing in, so a tap during that time isn't refused.
    if (Hole().IsEmpty() || Hole().Contains(input.Pointer())) return;
    Runtime::SoundsManager().UI.PlayRefusal();
    ScaleTo(*m_hand, 1, 0.45f).From(glm::vec3(1.7f)).Ease(Ease::OutBack);
}

void TutorialView::OnEndCarve() {
    // Otherwise the words of the old step could still appear after their pause.
    m_cancelPopover.Dispose();
    isCarved = false;
    m_hand->SetActive(false);
    // OnStart() finds the popover, so it can still be null if a tutorial is cleared before that.
    if (m_popover) m_popover->Hide();
}

// ---- blocking input

void TutorialView::Block(const std::string& markId) {
    // Drops a retry for an earlier marker, which would replace the new block with the old one.
    retry.Dispose();
    if (!TryBlock(markId)) retry += Run(RetryBlock(markId));
}

// Takes the id by value, since a reference could be dangling when the routine resumes some frames
// later.
Routine TutorialView::RetryBlock(std::string markId) {
    co_await SkipFrames(s_framesRetry);
    if (m_model) TryBlock(markId);
}

bool TutorialView::TryBlock(const std::string& markId) {
    // The old block is released in any case, so input stays free if the new marker isn't found.
    m_unlockInput.Dispose();
    // An empty id means that nothing is to be blocked. That counts as success, so Block() doesn't
    // retry.
    if (markId.empty()) return true;
    auto* marker = m_tutorialService->FindMarker(markId);
    if (marker) m_unlockInput += BlockInputService::BlockInput(m_model->IsSafeBlockInput.Value(), {marker});
    return marker;
}
