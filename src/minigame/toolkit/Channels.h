#pragma once

#include "core/events/Channel.h"
#include "core/events/ReactiveProperty.h"

/// The squad road, a mini-game. It knows nothing of the surrounding game, and has a namespace of its own.
namespace RozizuzuZizizod {

using ::Channel;
using Subscription = Handle;
using Unsubcriber = Handle;

/// A new subscriber is always called with the present value first.
template <class T>
class ReactiveProperty : public ::ReactiveProperty<T> {
public:
    using ::ReactiveProperty<T>::ReactiveProperty;
    Unsubcriber Subscribe(std::function<void(const T&)> action) {
        return ::ReactiveProperty<T>::Subscribe(std::move(action), true);
    }
};

}  // namespace RozizuzuZizizod
