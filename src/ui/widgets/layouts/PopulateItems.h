#pragma once

#include <functional>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/base/Log.h"
#include "engine/world/Template.h"

template <class View>
using ItemCallback = std::type_identity_t<std::function<void(View&)>>;

/// Adds `diff` views to the end of a list or, if it is negative, removes as many from there; the others are kept. A
/// view is a component or an object. `onRemove` is called in place of destroying a view.
template <class View>
std::vector<Ref<View>>& PopulateItemsWithData(int diff, const Template& prefab, std::vector<Ref<View>>& views,
                                              Object& container, ItemCallback<View> onSpawn = {},
                                              ItemCallback<View> onRemove = {}) {
    constexpr bool isObject = std::is_same_v<View, Object>;
    for (; diff > 0; --diff) {
        View* view = nullptr;
        if constexpr (isObject)
            view = &prefab.Copy(&container);
        else
            view = prefab.Copy(&container).Find<View>();
        if (onSpawn && view) onSpawn(*view);
        views.push_back(view);
    }
    for (; diff < 0 && !views.empty(); ++diff) {
        View* view = views.back().Get();
        views.pop_back();
        if (!view) continue;
        if (onRemove)
            onRemove(*view);
        else if constexpr (isObject)
            view->Destroy();
        else if constexpr (requires { view->Owner(); })
            view->Owner().Destroy();
        else  // an interface of a component doesn't know its object
            Log::Error(std::string("Cannot destroy item view ") + typeid(*view).name());
    }
    return views;
}

/// Adds or removes views until there are `count`.
template <class View>
void PopulateItems(std::size_t count, const Template& prefab, std::vector<Ref<View>>& views, Object& container,
                   ItemCallback<View> onSpawn = {}, ItemCallback<View> onRemove = {}) {
    PopulateItemsWithData(int(count) - int(views.size()), prefab, views, container, onSpawn, onRemove);
}
