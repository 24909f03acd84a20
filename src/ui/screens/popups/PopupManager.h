#pragma once

#include <functional>
#include <optional>

#include "ui/screens/popups/OpenPopup.h"

/// A popup that is loaded once for a battle, and shown again and again.
class ICachedPopup {
public:
    virtual ~ICachedPopup() = default;
    virtual void InCacheContext() = 0;  ///< once, while it is still switched off
    virtual void Init() = 0;            ///< each time it is shown
};

/// Keeps the popups ready that must open in the middle of a fight without a hitch. It stands in the battle's scene;
/// without one, or before it is through, they open like any other.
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
    /// Nothing when it isn't kept here.
    static std::optional<bool> IsOpenedPopup(std::string_view name);
    /// Whether it is one of those that are kept. The game's clock is the caller's to start again.
    static bool ClosePopup(std::string_view name);

    /// On one of the roots, or else below one; also what is switched off.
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
