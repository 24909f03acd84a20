#pragma once

#include <string>

/// Keeps one secret of the player in the kernel's key store. It is never written to a disk, and is deleted when the
/// player logs out of the device. If the kernel refuses to store it, it is only kept as long as this object exists.
class ProtectedStorage {
public:
    /// Secrets of the same name are separate for each data folder.
    explicit ProtectedStorage(const std::string& name);

    void Set(const std::string& secret, int lifetimeSeconds);
    std::string Get() const;  ///< empty if there is no secret

private:
    std::string description, inMemory;
};
