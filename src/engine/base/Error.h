#pragma once

#include <stdexcept>

/// What went wrong, in words that can stand in the log or on the screen.
class Error : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};
