#pragma once

#include "engine/world/Template.h"

/// Adds and removes its object's children, and says how many there are then.
class ChildInsertController : public Component {
public:
    Signal<int> OnChildCountChange;

    Object& Insert(const Template& pref) {
        auto& child = pref.Copy(&Owner());
        Report();
        return child;
    }
    /// Only what lies below it, or itself.
    void Remove(Object& child) {
        auto* above = &child;
        while (above && above != &Owner()) above = above->Parent();
        if (!above) return;
        child.Destroy();
        Report();
    }
    void Purge() {
        while (!Owner().Children().empty()) Owner().Children().back()->Destroy();
        Report();
    }

    FIELDS(ChildInsertController)
    CALLS(Purge)

private:
    void Report() const { OnChildCountChange.Raise(int(Owner().Children().size())); }
};
