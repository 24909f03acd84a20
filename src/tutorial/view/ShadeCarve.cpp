/*
 * Moves and resizes a hole in the shade by changing which part of an image is displayed. Smooth
 * calls go into a queue, and m_canProcessNext is false while one of its animations runs. Each
 * animation starts the next when it completes, and between animations the hole follows its marker
 * every frame.
 */
#include "tutorial/view/ShadeCarve.h"

#include "core/time/Scheduler.h"

constexpr float closeInSeconds = 0.3f, openOutSeconds = 0.4f;

// ---- the functions for other classes

void ShadeCarve::StartCarveSmooth(UIMarker& marker, Action callback) {
    // The closing and the later opening share this target, so the opening still knows the last
    // position if the marker has gone.
    m_lastMarker = std::make_shared<Target>(Target{&marker, marker.GetRect()});
    m_carveQueue.push_back([this, target = m_lastMarker, callback] { CloseHole(target, callback); });
    CheckCanProcessNext();
}

void ShadeCarve::UnCarveSmooth(Action callback) {
    if (!m_lastMarker) return callback ? callback() : void();
    m_carveQueue.push_back([this, target = m_lastMarker, callback] { OpenHole(target, callback); });
    CheckCanProcessNext();
}

Handle ShadeCarve::StartCarve(UIMarker& marker) {
    return Follow(std::make_shared<Target>(Target{&marker, marker.GetRect()}));
}

void ShadeCarve::Dispose() {
    m_carveQueue.clear();
    StopAll();
    m_lastMarker.reset();
    // Besides freeing the queue, this tells a running animation in Resize that it must not call
    // back.
    m_canProcessNext = true;
}

void ShadeCarve::CheckCanProcessNext() {
    if (!m_canProcessNext || m_carveQueue.empty()) return;
    m_canProcessNext = false;
    // Ends the following of the previous marker, which would otherwise move the hole during the
    // animation.
    StopAll();
    auto next = std::move(m_carveQueue.front());
    m_carveQueue.pop_front();
    next();
}

// ---- animations

float ShadeCarve::CalculateFactor(const Rect& rect) {
    float smaller = std::min(rect.size.x, rect.size.y);
    // A marker of 0.2 by 0.1 gives 2 / 0.1 = 20, so its hole grows to 4 by 2 screens. A side of
    // nearly zero gives 1 to avoid the division.
    return std::abs(smaller) < 1e-6f ? 1 : 2 / smaller;
}

void ShadeCarve::CloseHole(std::shared_ptr<Target> target, Action callback) {
    Resize(target, CalculateFactor(target->GetRect()), 1, closeInSeconds, [this, target, callback] {
        // Must come before CheckCanProcessNext, so that a queued animation can stop it again.
        m_stopCarve += Follow(target);
        m_canProcessNext = true;
        CheckCanProcessNext();
        if (callback) callback();
    });
}

void ShadeCarve::OpenHole(std::shared_ptr<Target> target, Action callback) {
    Resize(target, 1, CalculateFactor(target->GetRect()), openOutSeconds, [this, callback] {
        if (callback) callback();
        m_canProcessNext = true;
        CheckCanProcessNext();
    });
}

void ShadeCarve::Resize(std::shared_ptr<Target> target, float fromFactor, float toFactor, float seconds,
                        Action onComplete) {
    auto carve = [this, target](glm::vec2 size) { Carve({target->GetRect().Centre() - size / 2.f, size}); };
    glm::vec2 size = target->GetRect().size;
    // After Dispose, an old animation may still be running when a new one begins.
    motion.Kill();
    motion = TweenBetween(*this, size * fromFactor, size * toFactor, seconds, carve).OnComplete([this, onComplete] {
        bool wasDisposed = m_canProcessNext;
        if (!wasDisposed) onComplete();
    });
}

Handle ShadeCarve::Follow(std::shared_ptr<Target> target) {
    return Scheduler::OnEveryFrame([shade = Ref<ShadeCarve>(this), target] {
        // The handle may outlive the component, hence the check.
        if (shade) shade->Carve(target->GetRect());
    });
}

// ---- position of the hole

void ShadeCarve::Carve(const Rect& rect) {
    SetTestRect(rect);
    MatchTestRect();
}

void ShadeCarve::SetTestRect(const Rect& rect) {
    glm::vec2 shade = Rectangle::On(m_rawImage->Owner()).Size(), size = rect.size * 2.f * shade;
    // On a shade of 1000 by 500, a hole of 0.2 by 0.1 centred at (0.5, 0.45) gives a picture of
    // 400 by 100 at (-200, -75).
    m_testRect = {(rect.Centre() - 0.5f) * shade - size / 2.f, size};
}

void ShadeCarve::MatchTestRect() {
    glm::vec2 shade = Rectangle::On(m_rawImage->Owner()).Size();
    Rect uv;
    if (!m_testRect.IsEmpty()) {
        uv = {m_testRect.at, shade / m_testRect.size};
        uv.at = -uv.Centre() / shade * uv.size - uv.size / 2.f;
    }
    m_rawImage->uvRect = uv;
}
