/*
 * Keeps a secret in the kernel's session keyring, described by an absolute path, with a copy in
 * this object. Set fills both. Get prefers the copy and asks the keyring only if there is none, as
 * after a restart.
 */
#include "engine/system/ProtectedStorage.h"

#include <linux/keyctl.h>
#include <sys/syscall.h>
#include <unistd.h>

#include "engine/Engine.h"
#include "engine/system/Files.h"

ProtectedStorage::ProtectedStorage(const std::string& name)
    : description(std::filesystem::absolute(Engine::Files().Path(name)).string()) {}

void ProtectedStorage::Set(const std::string& secret, int lifetimeSeconds) {
    inMemory = secret;
    // If the keyring already has a key of this type and description, the kernel updates it instead
    // of adding a second one.
    long key =
        syscall(SYS_add_key, "user", description.c_str(), secret.data(), secret.size(), KEY_SPEC_SESSION_KEYRING);
    if (key >= 0) syscall(SYS_keyctl, KEYCTL_SET_TIMEOUT, key, lifetimeSeconds);
}

std::string ProtectedStorage::Get() const {
    if (!inMemory.empty()) return inMemory;
    long key = syscall(SYS_keyctl, KEYCTL_SEARCH, KEY_SPEC_SESSION_KEYRING, "user", description.c_str(), 0);
    if (key < 0) return {};
    std::string secret(32767, '\0');  // the greatest size of a key in the kernel
    long size = syscall(SYS_keyctl, KEYCTL_READ, key, secret.data(), secret.size());
    // A failed read returns -1, which max() turns into 0 and thus into an empty text.
    return secret.substr(0, std::size_t(std::max(size, 0L)));
}
