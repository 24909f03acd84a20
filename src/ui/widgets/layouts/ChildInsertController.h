#pragma once

#include "engine/world/Template.h"

/// Adds and removes children of its object, and then reports their number.
class ChildInsertController : public Component {
public:
    Signal<int> OnChildCountChange;

    Object& Insert(const Template& pref) {
        auto& child = pref.Copy(&Owner());
        Report();
        return child;
    }
    /// Destroys `child` if it is this object or lies anywhere below it.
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
