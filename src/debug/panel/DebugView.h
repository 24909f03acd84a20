#pragma once

#include <functional>

#include "engine/world/Object.h"

/// A page of the debug panel. Only one that is active hears of it.
class IDebugPanelEvents {
public:
    virtual ~IDebugPanelEvents() = default;

    virtual void OnPanelEnable() = 0;
    virtual void OnPanelDisable() {}

    /// Tells all pages at and below that object.
    static void Tell(const Object&, bool isOpen);
};

/// Holds the one debug panel, which outlives the scenes and also a reset of the game.
struct DebugView {
    static inline Ref<Object> instance;

    /// Does nothing when it stands already.
    static void Setup();
    /// Closes it, after a command.
    static void Close();

    /// A reset drops every listener of the game's channels and counters. This one subscribes now, and after each.
    static void Listen(Component& page, std::function<Handle()> subscribe);
    static void ListenAgain();
};

/// Takes its object out of the game of everybody who isn't a tester.
class RemoveOnProduction : public Component {
public:
    void OnCreate() override;

    FIELDS(RemoveOnProduction)
};
