#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Signal.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "ui/widgets/input/UIMarker.h"

/// Stands between the finger and the interface: confines it to some markers, and reports those that it touches.
class CustomStandaloneInputModule {
public:
    /// The one of this run. It listens to the pointer from the first call on.
    static CustomStandaloneInputModule& Current();
    /// Nothing is blocked any more, and nobody is told.
    static void Dispose();
    CustomStandaloneInputModule();

    /// The markers that alone may be touched. None: all is free. One empty entry: nothing is.
    const std::vector<Ref<UIMarker>>& RecieverList() const { return recievers; }
    void SetRecieverList(std::vector<Ref<UIMarker>>);
    /// Lets everything through while none of the markers can be reached, so that nobody is locked out.
    bool SafeBlockInput = true;
    /// With the marker's Id.
    Signal<const std::string&> OnUIMarkClick;

    bool CanProcessEvent(const PointerEvent&) const;
    bool IsDragForbidden() const { return !recievers.empty(); }
    /// Where keys go; nothing while that is blocked.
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
    bool blocksAll = false;          // a marker that was destroyed later reads empty too, but doesn't mean this
    std::optional<Touched> touched;  // noted before the widgets answer: a click may destroy its own marker
    Disposables disposables;
};
