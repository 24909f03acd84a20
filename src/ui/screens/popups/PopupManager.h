#pragma once

#include <functional>
#include <optional>

#include "ui/screens/popups/OpenPopup.h"

/// A popup that is loaded once for a battle, and shown many times.
class ICachedPopup {
public:
    virtual ~ICachedPopup() = default;
    virtual void InCacheContext() = 0;  ///< called once, before the popup is first shown
    virtual Routine PaintAhead() = 0;   ///< run after InCacheContext(), while the popup is still hidden
    virtual void Init() = 0;            ///< called each time the popup is shown
};

/// Loads popups that must open without delay during a fight. It is part of the battle's scene. Without it, or before it
/// has loaded them, they open like any other popup.
class PopupManager : public Component {
public:
    Routine InitForBattle();
    void InitPopup(const std::string& name);
    void Unload();

    template <class T>
    static void OpenPopup(const std::string& name, const std::function<void(T&)>& onActive) {
        if (!IsOpenedPopup(name).has_value()) return ::OpenPopup<T>(name, onActive);
        if (auto* popup = GetComponentInScene<T>(Show(name)))
            onActive(*popup);
        else
            ReportMissingPopup(name);
    }
    /// Whether the popup is shown. No value if it wasn't loaded in advance.
    static std::optional<bool> IsOpenedPopup(std::string_view name);
    /// Returns false if the popup wasn't loaded in advance.
    static bool ClosePopup(std::string_view name);

    /// Finds a component on one of the roots or, if there is none, below one. Inactive objects count.
    template <class T>
    static T* GetComponentInScene(const std::vector<Object*>& roots) {
        for (auto* root : roots)
            if (auto* found = root->Find<T>()) return found;
        for (auto* root : roots)
            if (auto* found = root->FindInChildren<T>(Object::Look::All)) return found;
        return nullptr;
    }

    void OnStart() override { Run(InitForBattle()); }
    void OnDestroy() override { Unload(); }

    FIELDS(PopupManager)

private:
    static Scene* Cached(std::string_view name);
    static std::vector<Object*> Show(const std::string& name);

    static inline Ref<PopupManager> instance;
    std::vector<std::string> popups;
};
