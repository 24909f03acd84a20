#pragma once

#include "engine/base/Signal.h"

/// The popups that want the screen when the menu opens.
class PopupQueue {
public:
    static inline Signal<> OnEnd;  ///< the menu is free
};
