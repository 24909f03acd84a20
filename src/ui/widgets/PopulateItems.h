#pragma once

#include <vector>

#include "engine/world/Template.h"

/// Lets a list of item views grow or shrink to a count, at its end. Those that stay are used again.
template <class View>
void PopulateItems(std::size_t count, const Template& prefab, std::vector<Ref<View>>& views, Object& container) {
    while (views.size() < count) views.push_back(prefab.Copy(&container).Find<View>());
    for (; views.size() > count; views.pop_back())
        if (views.back()) views.back()->Owner().Destroy();
}
