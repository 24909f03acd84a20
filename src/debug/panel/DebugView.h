#pragma once

#include <functional>

#include "engine/world/Object.h"

/// A page of the debug panel. Only active pages are notified when the panel opens or closes.
class IDebugPanelEvents {
public:
    virtual ~IDebugPanelEvents() = default;

    virtual void OnPanelEnable() = 0;
    virtual void OnPanelDisable() {}

    /// Notifies all pages at and below the object.
    static void Tell(const Object&, bool isOpen);
};

/// Holds the only debug panel, which survives changes of scenes and a reset of the game.
struct DebugView {
    static inline Ref<Object> instance;

    /// Creates the panel, unless it exists already.
    static void Setup();
    /// Closes the panel; called after a command.
    static void Close();

    /// Calls `subscribe` now, and again after each reset of the game, since a reset drops all listeners.
    static void Listen(Component& page, std::function<Handle()> subscribe);
    static void ListenAgain();
};

/// Destroys its object unless the player is a tester.
class RemoveOnProduction : public Component {
public:
    void OnCreate() override;

    FIELDS(RemoveOnProduction)
};
