#pragma once

#include <string>

/// One secret of the player, in the kernel's key store: it is on no disk, and ends with the login session. Where the
/// kernel refuses, it lasts as long as this object.
class ProtectedStorage {
public:
    /// Each data folder has its own secret of that name.
    explicit ProtectedStorage(const std::string& name);

    void Set(const std::string& secret, int lifetimeSeconds);
    std::string Get() const;  ///< empty when there is none

private:
    std::string description, inMemory;
};
