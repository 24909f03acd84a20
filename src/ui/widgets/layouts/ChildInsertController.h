#pragma once

#include "engine/world/Template.h"

/// Adds and removes children of its object, and reports their number. The children that it destroys still count.
class ChildInsertController : public Component {
public:
    Signal<int> OnChildCountChange;

    Object& Insert(const Template& pref) {
        auto& child = pref.Copy(&Owner());
        OnChildCountChange.Raise(Count());
        return child;
    }
    /// Destroys `child` if it is this object or lies anywhere below it.
    void Remove(Object& child) {
        auto* above = &child;
        while (above && above != &Owner()) above = above->Parent();
        if (!above) return;
        const int count = Count();
        child.Destroy();
        OnChildCountChange.Raise(count);
    }
    void Purge() {
        const int count = Count();
        while (!Owner().Children().empty()) Owner().Children().back()->Destroy();
        OnChildCountChange.Raise(count);
    }

    FIELDS(ChildInsertController)
    CALLS(Purge)

private:
    int Count() const { return int(Owner().Children().size()); }
};
