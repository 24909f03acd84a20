#pragma once

#include <deque>
#include <functional>
#include <optional>

#include "engine/flow/Tween.h"
#include "tutorial/view/ShadeImage.h"
#include "ui/widgets/input/UIMarker.h"

/// Animates the hole in the tutorial's shade: it closes in on a marker, stays on it, and opens again. Animations run
/// one after the other, in the order of the calls. Rectangles are fractions of the screen, from its lower left corner.
class ShadeCarve : public Component {
public:
    using Action = std::function<void()>;

    void StartCarveSmooth(UIMarker&, Action callback = {});
    /// Enlarges the hole beyond the screen, so that no shade is left. If there is no hole, calls back at once.
    void UnCarveSmooth(Action callback = {});
    /// The hole follows the marker until the handle is disposed.
    Handle StartCarve(UIMarker&);
    /// Forgets the marker and all queued animations. The running one continues to its end, but doesn't call back.
    void Dispose();

    void OnDestroy() override { Dispose(); }

    void Carve(const Rect&);
    void Test() { Carve(m_marker->GetRect()); }
    /// The factor that enlarges a hole until its smaller side is twice as long as the screen.
    static float CalculateFactor(const Rect&);
    ShadeImage& Image() const { return *m_rawImage; }

private:
    /// A marker and its last position, which is used when its popup closes during an animation.
    struct Target {
        Ref<UIMarker> marker;
        Rect seen;
        const Rect& GetRect() { return marker ? seen = marker->GetRect() : seen; }
    };
    void CloseHole(std::shared_ptr<Target>, Action callback);
    void OpenHole(std::shared_ptr<Target>, Action callback);
    void Resize(std::shared_ptr<Target>, float fromFactor, float toFactor, float seconds, Action onComplete);
    Handle Follow(std::shared_ptr<Target>);
    void CheckCanProcessNext();
    void StopAll() { m_stopCarve.Dispose(); }
    void SetTestRect(const Rect&);
    void MatchTestRect();

    Ref<ShadeImage> m_rawImage;
    Ref<UIMarker> m_marker;
    // The imaginary picture of the ShadeImage, twice as large as the hole, in canvas units from the screen's centre.
    Rect m_testRect;
    std::shared_ptr<Target> m_lastMarker;
    std::deque<Action> m_carveQueue;
    bool m_canProcessNext = true;
    Disposables m_stopCarve;
    Tween motion;

public:
    FIELDS(ShadeCarve, m_rawImage, m_marker)
    CALLS(Test)
};
