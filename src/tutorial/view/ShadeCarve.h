#pragma once

#include <deque>
#include <functional>
#include <optional>

#include "engine/flow/Tween.h"
#include "tutorial/view/ShadeImage.h"
#include "ui/widgets/input/UIMarker.h"

/// Closes the shade in on a marker, keeps the hole on it, and opens it again; one motion at a time, in the order asked.
/// Rectangles run from 0 to 1 across and up the screen.
class ShadeCarve : public Component {
public:
    using Action = std::function<void()>;

    void StartCarveSmooth(UIMarker&, Action callback = {});
    /// Without a hole it calls back at once.
    void UnCarveSmooth(Action callback = {});
    /// The hole follows the marker until the handle is disposed.
    Handle StartCarve(UIMarker&);
    /// Forgets the marker and all that waits. A motion under way comes to its end, and calls nobody.
    void Dispose();

    void OnDestroy() override { Dispose(); }

    void Carve(const Rect&);
    void Test() { Carve(m_marker->GetRect()); }
    /// What makes the smaller side twice as long as the screen.
    static float CalculateFactor(const Rect&);
    ShadeImage& Image() const { return *m_rawImage; }

private:
    /// A marker, and where it was last seen: its popup may close under a motion.
    struct Target {
        Ref<UIMarker> marker;
        Rect seen;
        const Rect& GetRect() { return marker ? seen = marker->GetRect() : seen; }
    };
    void CloseIn(std::shared_ptr<Target>, Action callback);
    void OpenOut(std::shared_ptr<Target>, Action callback);
    void Resize(std::shared_ptr<Target>, float fromFactor, float toFactor, float seconds, Action onComplete);
    Handle Follow(std::shared_ptr<Target>);
    void CheckCanProcessNext();
    void StopAll() { m_stopCarve.Dispose(); }
    void SetTestRect(const Rect&);
    void MatchTestRect();

    Ref<ShadeImage> m_rawImage;
    Ref<UIMarker> m_marker;
    Rect m_testRect;  // the shade's picture, in its own units from its middle
    std::shared_ptr<Target> m_lastMarker;
    std::deque<Action> m_carveQueue;
    bool m_canProcessNext = true;
    Disposables m_stopCarve;
    Tween motion;

public:
    FIELDS(ShadeCarve, m_rawImage, m_marker)
    CALLS(Test)
};
