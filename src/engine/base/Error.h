#pragma once

#include <stdexcept>

/// An error whose message can be logged or shown on the screen.
class Error : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};
