#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Signal.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "ui/widgets/input/UIMarker.h"

/// Filters what the player touches: it can allow only some markers, and it reports the markers that are touched.
class CustomStandaloneInputModule {
public:
    /// The module of this run of the engine. It listens to the pointer from the first call on.
    static CustomStandaloneInputModule& Current();
    /// Allows all touches again, and removes all subscribers of OnUIMarkClick.
    static void Dispose();
    CustomStandaloneInputModule();

    /// The only markers that may be touched. An empty list allows everything, a list with one empty entry nothing.
    const std::vector<Ref<UIMarker>>& RecieverList() const { return recievers; }
    void SetRecieverList(std::vector<Ref<UIMarker>>);
    /// Lets everything through while none of the markers can be reached, so that the player is never stuck.
    bool SafeBlockInput = true;
    /// Raised with the marker's Id.
    Signal<const std::string&> OnUIMarkClick;

    bool CanProcessEvent(const PointerEvent&) const;
    bool IsDragForbidden() const { return !recievers.empty(); }
    /// The object that key presses go to; nullptr while it is blocked.
    Object* FocusedObject() const;

private:
    bool MayReach(const Object&) const;
    bool IsAnyReachable() const;
    void Report(InteractionType) const;

    struct Touched {
        std::string id;
        InteractionType type;
    };
    std::vector<Ref<UIMarker>> recievers;
    // A flag of its own, since a marker that was destroyed also leaves an empty entry in the list.
    bool blocksAll = false;
    // Noted before the widgets react to the touch, since a click may destroy its own marker.
    std::optional<Touched> touched;
    Disposables disposables;
};
