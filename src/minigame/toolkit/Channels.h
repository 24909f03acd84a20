#pragma once

#include "core/events/Channel.h"
#include "core/events/ReactiveProperty.h"

/// The squad road. It knows nothing of the game around it, and has a room of names to itself.
namespace RozizuzuZizizod {

using ::Channel;
using Subscription = Handle;
using Unsubcriber = Handle;

/// A new subscriber always hears the present value first.
template <class T>
class ReactiveProperty : public ::ReactiveProperty<T> {
public:
    using ::ReactiveProperty<T>::ReactiveProperty;
    Unsubcriber Subscribe(std::function<void(const T&)> action) {
        return ::ReactiveProperty<T>::Subscribe(std::move(action), true);
    }
};

}  // namespace RozizuzuZizizod
